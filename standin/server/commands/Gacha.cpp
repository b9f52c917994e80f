// Lotteries. How often which rarity is drawn, the plate and the priority stand beside what the client reads of them.
#include "standin/server/Deeds.h"
#include "standin/server/Mails.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using engine::DateTime;

// The bounds of lotteries without a limit of their own. doGacha counts the first moment as inside
// and the last as outside.
constexpr char ALWAYS_FROM[] = "2018-01-01 03:00:00", ALWAYS_TO[] = "2038-01-01 03:00:00";

// Rows about the next draw, by one of the two counters.
bool isNext(const content::Rows& row, const Value& gacha, const std::string& counter) {
    // The counters hold the draws already made, so a row for value 10 fits while the count is 9.
    // With is_first_counter the name becomes for example "FirstLotteryCnt", a counter that nothing
    // here sets back, so such a row fits only once.
    const std::string value = counter == "Lottery" ? "lottery_counter_value" : "reward_counter_value";
    return Whole(row, "gacha_id") == gacha["GachaId"].Number() &&
           Whole(row, value) == gacha[(row.Number("is_first_counter") ? "First" : "") + counter + "Cnt"].Number() + 1;
}

void pay(Call& call, const content::Rows& row, const Value& gacha) {
    if (call.Params["UseGachaTicket"].Flag()) {
        // A lottery without a ticket price, or one that takes only paid currency, can't be drawn
        // with tickets.
        if (!Whole(row, "gacha_ticket_consume_num") || Whole(row, "is_only_paid_pb")) throw Refusal();
        return Pay(call, {CATE::GACHA_TICKET, 0, 0, Whole(row, "gacha_ticket_consume_num")});
    }
    std::int64_t price = Whole(row, "consume_num");
    // The first fitting row wins. A value of 1 fits while FirstDiscountCnt is 0; a price of 300
    // with a discount of 200 becomes 100, and it never falls below 0.
    for (auto discount = Table("MasterGachaDiscount"); discount.Next();)
        if (discount.Number("gacha_id") == row.Number("id") && Whole(discount, "discount_counter_value") == gacha["FirstDiscountCnt"].Number() + 1) {
            price = std::max<std::int64_t>(0, price - Whole(discount, "discount_num"));
            break;
        }
    gacha["FirstDiscountCnt"] += 1;                    // which tickets leave alone
    if (!Whole(row, "is_only_paid_pb")) return Pay(call, {CATE::EB, 0, 0, price});
    const Value paid = call.User["PaidPb"];
    if (paid.Number() < price) throw Refusal();
    // The rest is worked out before Pay and written after it, so PaidPb falls by exactly the
    // price, however Pay itself divides the sum: 3000 at a price of 250 leaves 2750.
    const std::int64_t left = paid.Number() - price;
    Pay(call, {CATE::EB, 0, 0, price});
    paid = left;
}

// The highest promise among the rows for the coming draw, or 0 for none. It reads the counters as
// they stand before countDraw.
std::int64_t guaranteed(const Value& gacha) {
    std::int64_t rarity = 0;
    for (auto row = Table("MasterGachaLottery"); row.Next();)
        if (isNext(row, gacha, "Lottery")) rarity = std::max(rarity, Whole(row, "least_rarity"));
    return rarity;
}

// Only the last card carries the promise: of ten cards, nine are drawn with 0 and the tenth with
// the guaranteed rarity.
std::vector<Data::Table> draw(Scouting& scouting, std::int64_t count, std::int64_t guaranteed) {
    std::vector<Data::Table> cards;
    while (std::ssize(cards) < count) cards.push_back(scouting.Draw(std::ssize(cards) + 1 == count ? guaranteed : 0));
    return cards;
}

// After the last step it stays there, goes back by a lap, or begins anew.
void countDraw(const content::Rows& row, const Value& gacha) {
    // The order must match the numbers in lottery_counter_reset_cat.
    enum { NONE, REPEAT_LAST_TIME, REPEAT_LAST_LAP, BACK_TO_FIRST_LAP };
    for (auto counter : {"PlayCnt", "LotteryCnt", "FirstLotteryCnt"}) gacha[counter] += 1;
    const std::int64_t last = Whole(row, "lottery_counter_last_value"), category = Whole(row, "lottery_counter_reset_cat");
    if (category == NONE || gacha["LotteryCnt"].Number() < last) return;
    // With a last value of 10 and 5 per lap, the count goes to 9, so that the tenth step comes
    // again, or to 5 for steps 6 to 10, or to 0 for the first step.
    gacha["LotteryCnt"] = category == REPEAT_LAST_TIME ? last - 1 : category == REPEAT_LAST_LAP ? last - Whole(row, "count_per_lap") : 0;
    if (category == BACK_TO_FIRST_LAP) gacha["ResetCnt"] += 1;
}

void giveBonuses(Call& call, const Value& gacha, const Value& shown) {
    Data::Table rewards;
    for (auto row = Table("MasterGachaReward"); row.Next();) {
        if (!isNext(row, gacha, "Reward")) continue;
        for (const std::string slot : {"reward_1_", "reward_2_", "reward_3_"}) {
            // An unknown category turns into NONE, and the slot is then passed over like an empty
            // one.
            const Reward reward{engine::ToEnum<CATE>(row.Text(slot + "reward_cat_1")).value_or(CATE::NONE), std::uint64_t(row.Number(slot + "reward_cat_2")),
                                std::uint64_t(row.Number(slot + "reward_cat_3")), Whole(row, slot + "reward_num")};
            if (reward.Cate == CATE::NONE || !reward.Number) continue;
            // Numbered from 1 through all fitting rows and slots, without gaps for the ones passed
            // over.
            const int index = int(rewards.size()) + 1;
            rewards[std::to_string(index)] = Merged(GiveOrPost(call, reward), {{"Index", index}});
        }
    }
    shown["Rewards"] = rewards;
    // The counters go up only after the loop, since isNext reads them for each row.
    gacha["RewardCnt"] += 1;
    gacha["FirstRewardCnt"] += 1;
}

Scouting scoutingOf(const Owner& owner, const content::Rows& row) { return Scouting(owner, row.Text("chances"), Whole(row, "club_id")); }

// As long as the player may draw again, the cards are nobody's.
void offer(Call& call, const content::Rows& row) {
    const Value choice = call.Notes["GachaChoice"], shown = choice["Shown"];
    Scouting scouting = scoutingOf(call, row);
    // The promise comes from the note, as the counters have already moved on; so each retry has
    // the same one as the first draw. The false shows the cards without giving them.
    ShowDraw(call, draw(scouting, Whole(row, "card_num"), choice["Guaranteed"].Number()), scouting.Balls(), shown, false);
    // doSelectRetry compares this with the lottery that the client names.
    shown["GachaId"] = Whole(row, "id");
    shown["IsConfirmedRetryDlg"] = true;
    shown["RetryCnt"] = choice["Retries"].Number();
    shown["RetryRestCnt"] = Whole(row, "max_retry_count") - choice["Retries"].Number();
    call.Result["Mode.Gacha.DoGacha.GachaDisp"] = shown;
}

void doGacha(Call& call) {
    const std::int64_t id = call.Params["GachaId"].Number();
    const auto row = FindRow("MasterGacha", "id", id);
    const Value gacha = call.Mode["Gacha.Gachas"][std::uint64_t(id)];
    // While a choice is open no other lottery can be drawn either. It ends only when doSelectRetry
    // takes the cards.
    if (!gacha.Exists() || call.Notes["GachaChoice"].Exists()) throw Refusal();
    if (call.Now < DateTime::Parse(gacha["StartDt"].Text())) throw Refusal();
    if (call.Now >= DateTime::Parse(gacha["EndDt"].Text())) throw Refusal{.Error = "DRAW_OVER"};
    // A max_play_count of 0 means no limit.
    if (Whole(row, "max_play_count") && gacha["PlayCnt"].Number() >= Whole(row, "max_play_count")) throw Refusal();
    if (std::int64_t(call.User["Cards"].Table().size()) > call.User["CardMax"].Number()) throw Refusal();
    // The checks above come before the payment, so a draw that they refuse costs nothing.
    pay(call, row, gacha);
    // This has to come before countDraw, or it would find the promise of the following draw.
    const std::int64_t least = guaranteed(gacha);
    countDraw(row, gacha);
    Count(call, Deed::DRAW);
    if (Whole(row, "max_retry_count")) {
        constexpr double HOURS = 24;
        // Payment and counters are done once, here; retries are free. The bonuses wait until the
        // cards are taken. Until limits only further retries, not the taking.
        call.Notes["GachaChoice"] = Data::Table{{"Retries", 0}, {"Guaranteed", least}, {"Until", call.Now.AddSeconds(HOURS * 3600).ToText()}};
        return offer(call, row);
    }
    const Value shown = call.Result["Mode.Gacha.DoGacha.GachaDisp"];
    Scouting scouting = scoutingOf(call, row);
    ShowDraw(call, draw(scouting, Whole(row, "card_num"), least), scouting.Balls(), shown, true);
    shown["GachaId"] = id;
    giveBonuses(call, gacha, shown);
}

// Again, or the cards that were shown last are taken.
void doSelectRetry(Call& call) {
    const Value choice = call.Notes["GachaChoice"];
    const std::int64_t id = call.Params["GachaId"].Number();
    if (!choice.Exists() || choice["Shown.GachaId"].Number() != id) throw Refusal();
    const auto row = FindRow("MasterGacha", "id", id);
    if (call.Params["IsRetry"].Flag()) {
        if (choice["Retries"].Number() >= Whole(row, "max_retry_count") || DateTime::Parse(choice["Until"].Text()) <= call.Now) throw Refusal{.Error = "NO_RETRY"};
        choice["Retries"] += 1;
        // The new cards replace the ones shown before, which can't be had any more.
        return offer(call, row);
    }
    std::vector<Data::Table> cards;
    const Value results = choice["Shown.GachaResults"], shown = call.Result["Mode.Gacha.DoGacha.GachaDisp"];
    // The cards are read back from what was shown, not drawn again, so the player gets just what
    // he saw.
    for (auto& [index, ignored] : results.Table()) cards.push_back(results[index]["Card"].Table());
    ShowDraw(call, cards, choice["Shown.Balls"].Table(), shown, true);
    shown["GachaId"] = id;
    giveBonuses(call, call.Mode["Gacha.Gachas"][std::uint64_t(id)], shown);
    // Removed last, because the cards, the balls and the id are read from it above. After this
    // doGacha is open again.
    choice.Remove();
}

void begin(const Owner& player, bool isRich) {
    OfferDraws(player);
    constexpr std::int64_t FEATURED[] = {2014, 1116, 2026, 1085};
    Data::Table cards;
    // The right side of an assignment is evaluated first, before the new entry goes in, so key and
    // Index both run from 1 to 4.
    for (const auto id : FEATURED) cards[std::to_string(cards.size() + 1)] = Data::Table{{"Index", int(cards.size()) + 1}, {"Value", id}};
    player.Mode["Gacha.PickupCards.1"] = Data::Table{{"Index", 1}, {"CardIds", cards}, {"StartDt", ALWAYS_FROM}, {"EndDt", ALWAYS_TO}};
    if (isRich) player.User["PaidPb"] = 3000;
}

}    // namespace

// Some end soon after they have come to the player.
void OfferDraws(const Owner& player) {
    for (auto row = Table("MasterGacha"); row.Next();) {
        const double days = row.Number("days");
        const Value gacha = player.Mode["Gacha.Gachas"][std::uint64_t(row.Number("id"))];
        // Only missing entries are written, so calling this again brings new lotteries without
        // touching the counters or end dates of the old ones. With 3 days the end is 259200
        // seconds from now; 0 means ALWAYS_TO.
        if (!gacha.Exists()) gacha = Data::Table{
            {"GachaId", Whole(row, "id")}, {"Priority", Whole(row, "priority")}, {"PlateType", row.Text("plate_type")}, {"StartDt", ALWAYS_FROM},
            {"EndDt", days ? player.Now.AddSeconds(days * 24 * 3600).ToText() : ALWAYS_TO}, {"PlayCnt", 0}, {"LotteryCnt", 0}, {"RewardCnt", 0}, {"ResetCnt", 0},
            {"FirstDiscountCnt", 0}, {"FirstLotteryCnt", 0}, {"FirstRewardCnt", 0}};
    }
}

const Beginning GACHA_BEGINNING(begin);

// The two work together through Notes["GachaChoice"]: the first opens it for lotteries with
// retries, the second renews or closes it.
const Commands GACHA{
    {"mode.gacha.DoGacha", doGacha},
    {"mode.gacha.DoSelectRetry", doSelectRetry},
};

}    // namespace standin
