// How balls are bought, and how purchases end that the phone's shop still keeps.
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/framework/util/Texts.h"
#include "client/net/Net.h"
#include "client/net/commands/Billing.h"
#include "client/platform/Platform.h"
#include "client/store/billing/InAppBilling.h"
#include "client/store/premium/PBStoreAgePopup.h"
#include "client/store/premium/PBStorePurchaseBaseObj.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "engine/text/Format.h"

using namespace Qm;
using PBStorePurchase::AGE_STATE;
using TemplateType = DialogManager::TemplateType;
using TextResources::GetText;
using WorkData::Work;
namespace AndroidIAB = OrvaneCommonIAB::AndroidIAB;

namespace {

Answer<int> tell(std::string message, std::string title = {}) {
    // More than two lines need the default size. The lines are counted first, because the message
    // is moved into the dialog afterwards.
    const auto size = Util::GetLineNum(message) > 2 ? DialogManager::SizeType::Default : DialogManager::SizeType::Small;
    return DialogManager::Instance()->Ask({.message = std::move(message), .title = std::move(title), .size = size});
}

Answer<bool> ask(std::string title, std::string message) {
    // Only OK gives 1. The back key answers 0 and so counts as a no.
    co_return 1 == co_await DialogManager::Instance()->Ask({.message = std::move(message), .templ = TemplateType::CancelOk, .title = std::move(title), .backKey = 0});
}

}    // namespace

// Buys one product in a fixed order: finish what the shop still keeps, ask the server whether this
// purchase is allowed, then pay. Leftovers go first so that the server has dealt with them before
// it judges the new purchase. The rebuild waits until the end, so the offers do not change in
// between.
Routine PBStorePurchaseBaseObj::buyItemProc(std::string productId) {
    const auto busy = _busy.Take(), menus = MenuManager::TakeNonInteractable();
    const auto item = _purchaseDic.find(productId);
    if (item == _purchaseDic.end()) co_return;
    // A copy, so that nothing below depends on the iterator or on _purchaseDic across the waits.
    const StoreItem chosen = item->second;
    co_await unfinishedPurchaseItemProc();
    if (co_await verifyCanBuy(chosen.PurchaseId)) co_await payItemProc(chosen);
    if (_reqRebuildStoreItem) co_await rebuildSetup();
}

// The first purchase asks for the player's age, and then the server once more.
Answer<bool> PBStorePurchaseBaseObj::verifyCanBuy(std::uint32_t purchaseId) {
    for (;;) {
        const Net::CommandResult reply = co_await Net::Request(Net::Billing::VerifyCanBuy{.purchase_id = purchaseId});
        if (reply.HasError) co_return false;
        const auto verdict = Work::Result().Billing().VerifyCanBuy();
        if (verdict.CanBuy()) co_return true;
        const std::string title = WorkData::WorkUtil::GetDispStr(verdict.ErrorDlgTitle()), message = WorkData::WorkUtil::GetDispStr(verdict.ErrorDlgMessage());
        // The server's own words are shown only if title and message are both filled. A refusal
        // without them gets a general text if the age is known, and if it is not, the missing age
        // is taken as the reason and asked for.
        const bool isExplained = !title.empty() && !message.empty();
        if (isExplained || verdict.IsRegistedAge()) {
            co_await tell(isExplained ? message : GetText("TXT_ST__00056"), isExplained ? title : GetText("TXT_ST__00055"));
            co_return false;
        }
        // False if the player would rather not say or the age could not be stored. Either way the
        // purchase ends here.
        if (!co_await registAge()) co_return false;
    }
}

Answer<bool> PBStorePurchaseBaseObj::registAge() {
    for (;;) {
        const AGE_STATE age = co_await _ageSelectPopup->Ask();
        if (age == AGE_STATE::Unregistered) co_return false;
        const char* question = age == AGE_STATE::Kids ? "TXT_ST__00052" : age == AGE_STATE::Teen ? "TXT_ST__00053" : "TXT_ST__00054";
        // Saying no returns to the choice of age, so a slip can be corrected before anything is
        // sent.
        if (!co_await ask(GetText("TXT_ST__00020"), GetText(question))) continue;
        // The enum's number is sent as it stands, Teen as 2 for example, so the values of
        // AGE_STATE must not be renumbered.
        const Net::CommandResult reply = co_await Net::Request(Net::Billing::SetUserAge{.age = int(age)});
        co_return !reply.HasError;
    }
}

// Lets the player confirm, registers the purchase with the server, has the shop take the money,
// and passes the result to onPurchaseFinished. The item comes by value, so product stays valid
// throughout.
Routine PBStorePurchaseBaseObj::payItemProc(StoreItem item) {
    constexpr double PATIENCE = 60;
    const ProductInfo& product = item.ProductInfo;
    if (!co_await ask(GetText("TXT_ST__00027"), Format("{0}\n\n\n{1}\n\n{2}", GetText("TXT_ST__00028"), product.title, product.displayedPrice))) co_return;

    // Registration must come before the shop, because buyItem needs the nonce from the reply.
    // Without a nonce the shop is not called and no money is taken.
    const Net::CommandResult reply = co_await Net::Request(Net::Billing::Regist{.purchase_id = item.PurchaseId, .price = product.price, .currency = product.currency});
    const std::string nonce = reply.HasError ? "" : Work::Result().Billing().Regist().BillingState().Nonce();
    if (nonce.empty()) co_return;
    const auto bought = AndroidIAB::buyItem(product, nonce);
    // No handle at all means that the purchase did not even start. A handle whose result holds no
    // purchase is the other case, further down.
    if (!bought) {
        co_await tell(GetText("TXT_ST__00081"));
        co_return;
    }
    {
        // The inner block takes the spinner away before one of the dialogs below opens.
        const auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom);
        co_await Until([bought, end = World::Time() + PATIENCE] { return bought->has_value() || World::Time() >= end; });
    }
    if (!bought->has_value()) {                        // it may still come, and then the shop keeps it for us
        // The rebuild also goes through the shop's inventory, so a purchase that has arrived by
        // then is finished straight away.
        _reqRebuildStoreItem = true;
        co_await tell(GetText("TXT_ST__00074"));
    } else if (const auto& purchase = **bought) {
        co_await onPurchaseFinished(*purchase);
    } else {
        // The shop answered within the 60 seconds, but without a purchase.
        co_await tell(GetText("TXT_ST__00083"));
    }
}

Routine PBStorePurchaseBaseObj::unfinishedPurchaseItemProc() {
    const auto owned = AndroidIAB::getInventory();
    co_await Until([owned] { return owned->has_value(); });
    // Most calls should find nothing, and then the player sees no dialog. Otherwise one notice
    // comes first, and the purchases follow one by one, each with its own request and result.
    if ((*owned)->empty()) co_return;
    co_await tell(GetText("TXT_ST__00079"));
    for (auto& purchase : **owned) co_await onPurchaseFinished(purchase);
}

// The shop forgets a purchase once the server has dealt with it. Price and currency come from the purchase itself, as it may no
// longer be on offer.
Routine PBStorePurchaseBaseObj::onPurchaseFinished(Purchase purchase) {
    // Fresh and leftover purchases both come through here, so it relies only on what the purchase
    // carries and not on the offer it came from.
    const auto payload = purchase.getPayload();
    const std::string adId = co_await AdManager::GetPlatformAdId();
    const Net::CommandResult reply = co_await Net::Request(Net::Billing::Complete{
        .receipt = purchase.getReceipt(), .price = payload.price, .currency = payload.currency, .adid = AdManager::GetAttributionId(), .idfv = AdManager::GetIdfv(),
        .idfa = AdManager::GetIdfa(), .android_id = AdManager::GetAndroidId(), .gps_adid = adId});
    // The purchase is not consumed, so the shop keeps it and the next visit or purchase tries
    // again.
    if (reply.HasError) co_return;

    const auto status = InAppBilling::VerdictIn(reply);
    // ERR_ALREADY_FINISHED counts as credited: the server dealt with this purchase before, but the
    // shop still had it, as happens when consuming failed the last time.
    const bool isCredited = status == InAppBilling::SUCCESS || status == InAppBilling::ERR_ALREADY_FINISHED;
    std::string message = GetText(status == InAppBilling::ERR_SERVER ? "TXT_ST__00074" : "TXT_ST__00076");
    // ERR_BAD_USER is consumed too, although it does not count as credited, so that the shop stops
    // returning it. After any other verdict the purchase stays in the shop, and the message set
    // above is shown.
    if (isCredited || status == InAppBilling::ERR_BAD_USER) {
        const auto consumed = AndroidIAB::consumeItem(purchase);
        co_await Until([consumed] { return consumed->has_value(); });
        // The product may be gone from the list by now. The message then does without its title.
        const auto product = std::ranges::find(_productList, purchase.productId(), &ProductInfo::productId);
        if (!isCredited) message = GetText("TXT_ST__00075");
        else if (!**consumed) message = GetText("TXT_ST__00071");
        else message = GetText("TXT_ST__00032") + "\n\n" + (product == _productList.end() ? "" : product->title);
        // With |= a rebuild that an earlier purchase asked for survives a later one that fails.
        _reqRebuildStoreItem |= isCredited && **consumed;      // one that stays there would come up again and again
    }
    co_await tell(message, GetText("TXT_ST__00031"));
}
