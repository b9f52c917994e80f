// Buys balls step by step: each step can be switched off, to see what the others make of it.
#include "client/framework/dialog/DialogManager.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Billing.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/billing/InAppBilling.h"
#include "client/store/premium/PBStorePurchase.h"
#include "client/tools/SignIn.h"
#include "client/tools/TestScreen.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using OrvaneCommonIAB::ProductInfo, OrvaneCommonIAB::Purchase;
using WorkData::Work;
namespace AndroidIAB = OrvaneCommonIAB::AndroidIAB;

class StoreController : public tools::TestScreen {
    // The scene itself only gives its web buttons something to call; the shop is run by StoreBase.
    COMPONENT(StoreController, TestScreen)

    void ShowWeb(std::string url) { WebViewManager::OpenWebView(url, {}); }
};

STORED(StoreController)
HANDLERS(StoreController, ShowWeb)

class StoreBase : public Component {
    // The server's offers and the shop's products are two lists joined by productId.
    // getProductInfo fills both and makes a row for each match, and a row's button starts buyItem.
    // Fresh and left-over purchases alike end in onPurchaseFinished.
    COMPONENT(StoreBase, Component)

    Ref<Object> _guiListViewObject, _itemButton;       // the products, each a copy of this
    Ref<Object> _birthSelector;
    Ref<Dropdown> _year, _month;
    Ref<Toggle> _enableStore, _enableContentServer;    // the phone's shop, the game's server
    Ref<Toggle> _isVerbosLog, _isNoVerify, _isNoConsume, _isFroceRegistAge, _isSkipPayableCheck, _isSkipPaymentRegist;

    // An offer of the game's server, or one made up when that server is switched off. The made-up
    // ones have purchaseId 0, which is then sent nowhere, as isPayable and getNonce answer without
    // a request.
    struct ShopItem {
        std::uint32_t purchaseId = 0;
        std::string productId;
        int priority = 0;
        std::optional<DateTime> start, end;            // in Japan, both included
        bool IsValid() const;
    };

    static constexpr int UNREGISTERED = -1;            // the server doesn't know the month of birth
    std::vector<ShopItem> _itemList;
    std::vector<ProductInfo> _productList;             // what the shop says to them
    int _ageState = UNREGISTERED;
    // Empty while the selector waits for the player; checkAge clears it and OnClickBirth fills it.
    std::optional<bool> _birthAnswer;
    // Held by getProductInfo and buyItem for their whole run, early ends included. Neither is
    // started while it is held, so the lists can't be refilled under a purchase in progress.
    Counted _busy;

    void OnStart() override { initShop(); }
    void initShop() { if (_busy.IsFree()) Start(getProductInfo()); }
    Routine getProductInfo();
    Routine getProductList();
    void createBuyButtons();
    Routine buyItem(ProductInfo product);
    Answer<bool> checkAge();
    Answer<bool> isPayable(std::uint32_t purchaseId);
    Answer<std::string> getNonce(std::uint32_t purchaseId, ProductInfo product);
    Routine onPurchaseFinished(Purchase purchase);
    void OnClickBirth(bool isChosen) { _birthAnswer = isChosen; }

    void VerboseLog(const std::string& message) const { if (_isVerbosLog->IsOn()) Log(message); }
    std::string getItemName(const Purchase& purchase) const;
};

STORED(StoreBase, _guiListViewObject, _itemButton, _birthSelector, _year, _month, _enableStore, _enableContentServer, _isVerbosLog, _isNoVerify, _isNoConsume, _isFroceRegistAge,
       _isSkipPayableCheck, _isSkipPaymentRegist)
HANDLERS(StoreBase, initShop, OnClickBirth)

namespace {

Routine tell(std::string message) { co_await DialogManager::Instance()->Ask({.message = std::move(message)}); }

// The shop adds the game's name to its titles.
std::string nameIn(const std::string& title) { return title.substr(0, title.rfind('(')); }

// A time that can't be read becomes none, and IsValid refuses an offer that lacks its start or its
// end.
std::optional<DateTime> timeIn(const std::string& text) {
    try { return DateTime::Parse(text); } catch (const std::exception&) { return std::nullopt; }
}

template <class T>
Answer<T> answerOf(OrvaneCommonIAB::Reply<T> reply) {
    // A reply is a handle to a value that comes later, hence the two stars: one for the handle,
    // one for the value. The handle itself must not be null, which buyItem checks before it waits.
    co_await Until([reply] { return reply->has_value(); });
    co_return **reply;
}

}    // namespace

// ---- What there is to buy ------------------------------------------------------------------------------------------

bool StoreBase::ShopItem::IsValid() const {
    const auto now = HxTime::GetNowJST();
    // Both ends are tested for presence before they are read.
    const bool isValid = start && end && *start <= now && now <= *end;
    if (!isValid) Log(productId + "is not valid now!");
    return isValid;
}

Routine StoreBase::getProductInfo() {
    const auto busy = _busy.Take();
    co_await getProductList();
    _productList.clear();
    std::vector<std::string> ids;
    // The ids are the only thing the shop is asked about. If the server gave no offers the shop
    // isn't asked at all, and the empty _productList leads to the message below.
    for (auto& item : _itemList) ids.push_back(item.productId);
    if (_enableStore->IsOn() && !ids.empty()) _productList = co_await answerOf(AndroidIAB::getItemDetails(ids));
    createBuyButtons();
    if (_productList.empty()) co_return co_await tell("商品情報を取得できませんでした");
    // The shop may know products whose sale isn't on at the moment. They get no row, so the list
    // can be empty though _productList isn't.
    if (_guiListViewObject->Children().empty()) co_return co_await tell("現在購入可能な商品はありません");

    // This comes after _productList is filled, because onPurchaseFinished looks there for the name
    // it shows. What is still in the inventory was paid for but not consumed.
    const std::vector<Purchase> owned = co_await answerOf(AndroidIAB::getInventory());
    if (owned.empty()) co_return Log("未完了の購入なし");
    Log(Format("未完了アイテム[{0}]\n", owned.size()));
    co_await tell("完了していない購入処理があります。処理を継続します。");
    for (auto& purchase : owned) co_await onPurchaseFinished(purchase);
}

Routine StoreBase::getProductList() {
    // Cleared before anything can fail, so a failed sign-in or request leaves no old offers
    // behind.
    _itemList.clear();
    if (!_enableContentServer->IsOn()) {
        // The priority is the place in the list: tier1 gets 1, tier4 gets 2, tier56 gets 6. The
        // wide period keeps IsValid true for them all.
        for (const int tier : {1, 4, 8, 25, 41, 56})
            _itemList.push_back({0, Format("jp.halvex.pomo.tier{0}", tier), int(_itemList.size()) + 1, timeIn("1900-01-01 00:00:00"), timeIn("3000-12-31 23:59:59")});
        co_return;
    }
    // The request is sent only if signing in succeeded.
    if (!co_await tools::EnsureSignedIn() || (co_await Net::Request(Net::Billing::GetPurchases())).HasError) co_return;
    const auto answer = Work::Result().Billing().GetPurchases();
    _ageState = answer.User().Age();
    VerboseLog(Format("AgeState:{0} PaymentTotal(/m):{1} PaymentLimit(/m):{2}", _ageState, answer.User().PaymentTotal(), answer.User().PaymentLimit()));
    for (const auto offer : answer.Purchases()) {
        VerboseLog(offer.Serialize());
        _itemList.push_back({offer.PurchaseId(), offer.ProductId(), offer.Priority(), timeIn(offer.StartTime()), timeIn(offer.EndTime())});
    }
    // This orders the ids sent to the shop. The rows themselves follow the order of its reply.
    std::ranges::sort(_itemList, {}, &ShopItem::priority);
}

void StoreBase::createBuyButtons() {
    // The old rows have to go at once, since getProductInfo takes a list without children to mean
    // that nothing is on sale.
    for (const auto before : _guiListViewObject->Children()) DestroyNow(before);
    for (auto& product : _productList) {
        const auto item = std::ranges::find(_itemList, product.productId, &ShopItem::productId);
        if (item == _itemList.end() || !item->IsValid()) continue;
        const auto row = Spawn(*_itemButton, _guiListViewObject);
        row->SetActive(true);
        // nameIn cuts at the last bracket, so "10 balls (Game)" becomes "10 balls " with its
        // space, and a title without a bracket stays whole.
        for (auto& [name, text] : {std::pair("Title", nameIn(product.title)), {"Note", product.displayedPrice}, {"Text", product.description}})
            row->FindBelow(name)->Get<Text>()->SetText(text);
        // The product is captured by copy, because the loop's variable refers into _productList,
        // which the next refresh clears.
        row->FindBelow("Button")->Get<Button>()->Clicked.Add({this, [this, product] { if (_busy.IsFree()) Start(buyItem(product)); }});
    }
}

std::string StoreBase::getItemName(const Purchase& purchase) const {
    const auto product = std::ranges::find(_productList, purchase.productId(), &ProductInfo::productId);
    // A purchase whose product isn't in the list has an empty name, and the player then sees "[]".
    return product == _productList.end() ? "" : nameIn(product->title);
}

// ---- One purchase --------------------------------------------------------------------------------------------------

Routine StoreBase::buyItem(ProductInfo product) {
    const auto busy = _busy.Take();
    Log("BUY Product ID: " + product.productId);
    // A product that is already paid for is finished rather than bought a second time.
    const std::vector<Purchase> owned = co_await answerOf(AndroidIAB::getInventory());
    if (const auto paid = std::ranges::find(owned, product.productId, &Purchase::productId); paid != owned.end()) {
        co_await tell("購入が完了していないため、再開します");
        co_return co_await onPurchaseFinished(*paid);
    }
    // The search can't miss: rows are made only for products found in _itemList, and both lists
    // stay as they are while _busy is held.
    const std::uint32_t id = std::ranges::find(_itemList, product.productId, &ShopItem::productId)->purchaseId;
    if (_isFroceRegistAge->IsOn()) _ageState = UNREGISTERED;
    // The month of birth is settled before isPayable, whose answer brings the server's age state
    // back into _ageState. Without the server nothing changes that state, so the question comes
    // with each purchase.
    if (_ageState == UNREGISTERED && !co_await checkAge()) co_return;
    if (!co_await isPayable(id)) co_return co_await tell("購入可能な月額上限額を超えるため購入できません");
    const std::string nonce = co_await getNonce(id, product);
    // An empty nonce is getNonce's sign of failure, so the shop isn't opened without a registered
    // payment.
    if (nonce.empty()) co_return co_await tell("エラーが起こりました");

    const auto bought = AndroidIAB::buyItem(product, nonce);
    if (!bought) co_return co_await tell("システムがアプリ内購入をサポートしていません。");
    // Two layers of optional: answerOf waits for the outer one, which says that the shop has
    // answered, and the inner one is empty if no purchase came of it.
    const std::optional<Purchase> purchase = co_await answerOf(bought);
    if (!purchase) co_return co_await tell("購入を中断しました");
    co_await onPurchaseFinished(*purchase);
}

// False: the player would rather not say.
Answer<bool> StoreBase::checkAge() {
    // Cancelling the confirmation opens the selector again. The loop ends only when the player
    // declines in the selector or confirms the month.
    for (;;) {
        Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
        // Without this the wait below would end at once on the answer of the round before.
        _birthAnswer.reset();
        _birthSelector->SetActive(true);
        co_await Until([this] { return _birthAnswer.has_value(); });
        _birthSelector->SetActive(false);
        if (!*_birthAnswer) co_return false;
        // The number is read from the text of the chosen option, not from its place in the list; a
        // text that is no number gives 0.
        const auto chosen = [](Ref<Dropdown> list) { return ReadNumber<std::int32_t>(list->Options().at(std::size_t(list->Value()))).value_or(0); };
        const int year = chosen(_year), month = chosen(_month);
        const std::string question = Format("{0}年{1}月生まれでよろしいですか？\n※一度登録された誕生月情報は変更できません！", year, month);
        if (1 != co_await DialogManager::Instance()->Ask({.message = question, .templ = DialogManager::TemplateType::CancelOk, .backKey = 0})) continue;
        if (_enableContentServer->IsOn())                          // which says with the next check whether that will do
            [[maybe_unused]] const auto reply = co_await Net::Request(Net::Billing::SetUserAge{.birthyear = year, .birthmonth = month});
        co_return true;
    }
}

Answer<bool> StoreBase::isPayable(std::uint32_t purchaseId) {
    if (!_enableContentServer->IsOn()) co_return true;
    if (_isSkipPayableCheck->IsOn()) {
        Log("Payable check skipped.");
        co_return true;
    }
    // An error counts as a refusal, so nothing is bought when the server couldn't be asked.
    if ((co_await Net::Request(Net::Billing::VerifyCanBuy{.purchase_id = purchaseId})).HasError) co_return false;
    const auto verdict = Work::Result().Billing().VerifyCanBuy();
    _ageState = verdict.User().Age();
    VerboseLog(Format("AgeState:{0} PaymentTotal(/m):{1} PaymentLimit(/m):{2}", _ageState, verdict.User().PaymentTotal(), verdict.User().PaymentLimit()));
    co_return verdict.CanBuy();
}

// None if the server doesn't give one.
Answer<std::string> StoreBase::getNonce(std::uint32_t purchaseId, ProductInfo product) {
    // Not empty, so that buyItem goes on with it when no payment is registered.
    constexpr char NOBODYS[] = "test";
    if (!_enableContentServer->IsOn()) co_return NOBODYS;
    if (_isSkipPaymentRegist->IsOn()) {
        Log("Skip payment regist.");
        co_return NOBODYS;
    }
    const Net::CommandResult reply = co_await Net::Request(Net::Billing::Regist{.purchase_id = purchaseId, .price = product.price, .currency = product.currency});
    co_return reply.HasError ? "" : Work::Result().Billing().Regist().BillingState().Nonce();
}

// Nothing is taken from the shop before the server has said that it may be.
Routine StoreBase::onPurchaseFinished(Purchase purchase) {
    Log("onPurchaseFinished");
    const std::string name = "[" + getItemName(purchase) + "]\n";
    // Stays like this when the server is off or the check is skipped, so the purchase goes
    // straight on to being consumed.
    auto status = InAppBilling::SUCCESS;
    if (_enableContentServer->IsOn() && !_isNoVerify->IsOn()) {
        const Net::CommandResult reply = co_await Net::Request(Net::Billing::Complete{.receipt = purchase.getReceipt()});
        // The purchase stays in the inventory, where the next getProductInfo or buyItem of the
        // same product can find it and try again.
        if (reply.HasError) co_return;
        status = InAppBilling::VerdictIn(reply);
        Log(Format("billing.Complete result:{0}", int(status)));
    }
    // Already finished is good too: the server completed it earlier but the shop still holds it,
    // so only the consuming is left to do.
    const bool isGood = status == InAppBilling::SUCCESS || status == InAppBilling::ERR_ALREADY_FINISHED;
    if (isGood && _isNoConsume->IsOn()) co_return Log("This purchase is not finished because debug flag \"isNoConsume\" is true.");
    if (status == InAppBilling::ERR_SERVER) co_return co_await tell("サーバーエラーです");
    // Another user's purchase is the one bad verdict that goes on to be consumed; after a server
    // error or a broken receipt the purchase stays in the inventory.
    if (!isGood && status != InAppBilling::ERR_BAD_USER) co_return co_await tell(name + "レシートが壊れているため、購入に失敗しました");
    const bool isConsumed = co_await answerOf(AndroidIAB::consumeItem(purchase));
    Log(isConsumed ? "consumed" : "consume failed");
    co_await tell(name + (!isGood ? "他のユーザーが購入したアイテムです" : isConsumed ? "購入が完了しました" : "購入に失敗しました"));
}
