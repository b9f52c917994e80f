// Premium balls for money. The phone's shop takes the money: here it's known who may buy what, and who has been given it.
#include "engine/data/Base64.h"
#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "standin/server/GameServer.h"
#include "standin/server/Purse.h"

namespace standin {

namespace {

enum Verdict { SUCCESS = 0, ERR_INVALID_RECEIPT = -2, ERR_ALREADY_FINISHED = -4, ERR_BAD_USER = -9 };

constexpr struct Offer {
    std::int64_t id;
    const char* product;                           // in the phone's shop
    int icon, balls, price, limit = 0;             // how often in a campaign of the store, if it's there only then
} OFFERS[] = {{1, "jp.orvane.vmard.pb.0250", 1, 250, 1220, 1}, {2, "jp.orvane.vmard.pb.0020", 2, 20, 160},   {3, "jp.orvane.vmard.pb.0085", 3, 85, 610},
              {4, "jp.orvane.vmard.pb.0180", 4, 180, 1220},    {5, "jp.orvane.vmard.pb.0740", 5, 740, 4900}, {6, "jp.orvane.vmard.pb.1600", 6, 1600, 10000}};

const Offer& offerOf(std::int64_t id) {
    const auto offer = std::ranges::find(OFFERS, id, &Offer::id);
    return offer == std::end(OFFERS) ? throw Refusal() : *offer;
}

Value campaignOf(const Owner& player) { return player.Mode["PbStore.CampaignDts.1"]; }

// How often, in this campaign.
Value boughtOf(const Owner& player, const Offer& offer) { return player.Notes["Billing.Bought"][campaignOf(player)["StartDt"].Text()][std::uint64_t(offer.id)]; }

// A slow payment may come on top of the last one that was allowed.
std::int64_t leftOf(const Owner& player, const Offer& offer) { return offer.limit ? std::max<std::int64_t>(offer.limit - boughtOf(player, offer).Number(), 0) : 0; }

// What the young may spend in a month, in yen.
constexpr int LIMITS_BY_AGE[] = {0, 5000, 20000, 0};

Value spentThisMonth(const Owner& player) { return player.Notes["Billing.Spent"][player.Now.ToText().substr(0, 7)]; }

bool isTooMuch(const Owner& player, const Offer& offer) {
    const int limit = LIMITS_BY_AGE[player.Notes["Billing.Age"].Number()];
    return limit && spentThisMonth(player).Number() + offer.price > limit;
}

// Older clients ask for the month of birth, and count ages from 0.
void tellUser(const Call& call, const Value& answer) {
    const Value age = call.Notes["Billing.Age"];
    answer["User"] = Data::Table{{"Age", age.Exists() ? age.Number() - 1 : -1}, {"PaymentTotal", spentThisMonth(call).Number()}, {"PaymentLimit", LIMITS_BY_AGE[age.Number()]}};
}

void getPurchases(Call& call) {
    tellUser(call, call.Result["Billing.GetPurchases"]);
    const Value campaign = campaignOf(call);
    for (auto& offer : OFFERS) {
        const Value entry = call.Result["Billing.GetPurchases.Purchases"][std::uint64_t(offer.id)];
        entry = Data::Table{{"PurchaseId", offer.id}, {"ProductId", offer.product}, {"Price", std::to_string(offer.price)}, {"Currency", "JPY"}, {"IconId", offer.icon},
                            {"Priority", int(offer.id)}, {"Kind", int(offer.limit > 0)}, {"LimitNum", offer.limit}, {"PurchaseCnt", leftOf(call, offer)},
                            {"VmAmounts", offer.balls}, {"VmAmountsFree", 0}, {"StartTime", offer.limit ? campaign["StartDt"].Text() : "2018-01-01 03:00:00"},
                            {"EndTime", offer.limit ? campaign["EndDt"].Text() : "2038-01-01 03:00:00"}};
    }
}

void verifyCanBuy(Call& call) {
    const Offer& offer = offerOf(call.Params["purchase_id"].Number());
    const bool isAgeKnown = call.Notes["Billing.Age"].Exists(), isPossible = !offer.limit || leftOf(call, offer) > 0;
    const Value answer = call.Result["Billing.VerifyCanBuy"];
    answer["IsRegistedAge"] = isAgeKnown;
    answer["CanBuy"] = isAgeKnown && isPossible && !isTooMuch(call, offer);
    tellUser(call, answer);
    if (!isAgeKnown || !isPossible || !isTooMuch(call, offer)) return;
    answer["ErrorDlgTitle.StrKey"] = "TXT_ST__LIMIT_TITLE";
    answer["ErrorDlgMessage.StrKey"] = "TXT_ST__LIMIT";
}

std::int64_t ageOf(engine::DateTime now, std::int64_t year, std::int64_t month) {
    constexpr std::int64_t TEEN = 16, ADULT = 20;
    const std::int64_t years = now.Year() - year - (now.Month() < month);
    return 1 + (years >= TEEN) + (years >= ADULT);
}

void setUserAge(Call& call) {
    const std::int64_t year = call.Params["birthyear"].Number();
    const std::int64_t age = year > 0 ? ageOf(call.Now, year, call.Params["birthmonth"].Number()) : call.Params["age"].Number();
    if (age < 1 || age >= std::ssize(LIMITS_BY_AGE)) throw Refusal();
    call.Notes["Billing.Age"] = age;
}

// The nonce names its player, and only the server knows the rest before it's used.
void regist(Call& call) {
    const Offer& offer = offerOf(call.Params["purchase_id"].Number());
    if (!call.Notes["Billing.Age"].Exists() || (offer.limit && leftOf(call, offer) <= 0) || isTooMuch(call, offer)) throw Refusal();
    const std::string secret = engine::NewIdentifier();
    call.Notes["Billing.Orders"][secret]["Offer"] = offer.id;
    call.Result["Billing.Regist.BillingState.Nonce"] = call.Caller->Id + "/" + secret;
}

Verdict credit(const Owner& owner, const std::string& secret, const std::string& product) {
    const Value order = owner.Notes["Billing.Orders"][secret];
    if (!order.Exists()) return ERR_INVALID_RECEIPT;
    if (order["IsDone"].Flag()) return ERR_ALREADY_FINISHED;
    const Offer& offer = offerOf(order["Offer"].Number());
    if (product != offer.product) return ERR_INVALID_RECEIPT;
    order["IsDone"] = true;
    owner.User["Pb"] += offer.balls;
    owner.User["PaidPb"] += offer.balls;
    if (offer.limit) boughtOf(owner, offer) += 1;
    spentThisMonth(owner) += offer.price;
    return SUCCESS;
}

// Who brings somebody else's receipt gets nothing, but its owner does: the phone forgets it then.
Verdict complete(Call& call, const std::string& text) {
    Data receipt = engine::ParseJson(text);
    const std::string signedText = Value(receipt)["receipt"].Text();
    if (Value(receipt)["signature"].Text() != engine::ToBase64(engine::Digest(signedText))) return ERR_INVALID_RECEIPT;
    Data purchase = engine::ParseJson(signedText), payload = engine::ParseJson(Value(purchase)["developerPayload"].Text());
    const std::string nonce = Value(payload)["nonce"].Text(), product = Value(purchase)["productId"].Text();
    const auto slash = nonce.find('/');
    Player* owner = slash == nonce.npos ? nullptr : call.Server.Players.Find(nonce.substr(0, slash));
    if (!owner) return ERR_INVALID_RECEIPT;
    const std::string secret = nonce.substr(slash + 1);
    if (owner == call.Caller) return credit(call, secret, product);
    const Value account(owner->Work);
    const Verdict verdict = credit({account["User"], account["Mode"], Value(owner->Notes), call.Now}, secret, product);
    return verdict == ERR_INVALID_RECEIPT ? verdict : ERR_BAD_USER;
}

void complete(Call& call) {
    Verdict verdict = ERR_INVALID_RECEIPT;
    try { verdict = complete(call, call.Params["receipt"].Text()); } catch (const std::exception&) {}    // it's no receipt at all
    call.Result["Billing.Complete.IabError"] = int(verdict);
}

}    // namespace

const Commands BILLING{
    {"billing.GetPurchases", getPurchases},
    {"billing.VerifyCanBuy", verifyCanBuy},
    {"billing.SetUserAge", setUserAge},
    {"billing.Regist", regist},
    {"billing.Complete", complete},
};

}    // namespace standin
