/*
 * Builds the list of ball offers by joining what the game's server sells with what the phone's
 * shop knows of it, and turns touches into routines. Setup starts the loading and returns at once.
 * The loading waits for billing, fetches both lists, shows the plates, finishes purchases left in
 * the shop, and starts over if one of those was credited. Loading and buying hold _busy, which
 * keeps touches out while _purchaseDic and _productList change.
 */
#include "client/store/premium/PBStorePurchaseBaseObj.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/net/ServerUrl.h"
#include "client/net/commands/Billing.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/billing/InAppBilling.h"
#include "client/store/premium/PBStoreAgePopup.h"
#include "client/store/premium/PBStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"

using namespace Qm;
using OrvaneCommonIAB::AndroidIAB::canMakePayment;
using PBStorePurchase::StoreItem;
using TextResources::GetText;

STORED(PBStorePurchaseBaseObj, _content, _rule, _lawRuleButtonObj, _plateBlueprint, _ageSelectPopup)
HANDLERS(PBStorePurchaseBaseObj, OnClickBackButton, OnClickLawRuleButton, OnClickPbRuleButton)

StoreItem::StoreItem(const WorkData::Result::Billing::Billing::GetPurchases::PurchasesWork& work)
    : PurchaseId(work.PurchaseId()), ProductId(work.ProductId()), IconId(work.IconId()), Priority(work.Priority()), Kind(work.Kind()),
      LimitNum(work.LimitNum()), PurchaseCnt(work.PurchaseCnt()), VmAmounts(work.VmAmounts()), VmAmountsFree(work.VmAmountsFree()),
      StartDt(DateTime::TryParse(work.StartTime()).value_or(DateTime())), EndDt(DateTime::TryParse(work.EndTime()).value_or(DateTime())) {}

void PBStorePurchaseBaseObj::OnCreated() {
    // The blueprint exists only to be copied, and showPlates switches the copies on. It also
    // decides later whether the rule note appears.
    _plateBlueprint->Owner()->SetActive(false);
    _ageSelectPopup->Owner()->SetActive(false);
    _rule->SetActive(false);
    _lawRuleButtonObj->SetActive(Net::ServerUrl::IsJPN());
    // Opening this screen counts as the visit, so campaigns that began earlier no longer count as
    // new.
    PBStoreCommon::SetPBStoreDispDateTime();
}

// A web view lies over the screen without holding _busy, so it is asked about separately.
bool PBStorePurchaseBaseObj::IsBusy() const { return !_busy.IsFree() || WebViewManager::IsWebViewOpen(); }

// ---- What is on offer ----------------------------------------------------------------------------------------------

Answer<bool> PBStorePurchaseBaseObj::Setup() {
    Start(setupProc());                                // the screen appears meanwhile
    co_return true;
}

Routine PBStorePurchaseBaseObj::setupProc() {
    constexpr double PATIENCE = 3;
    const auto busy = _busy.Take(), menus = MenuManager::TakeNonInteractable();
    // Billing may not be ready yet, so it is restarted and given up to 3 seconds. If it still is
    // not ready, rebuildSetup finds nothing to show, says so and leaves the screen.
    if (!canMakePayment()) {
        InAppBilling::Restart();
        co_await Until([end = World::Time() + PATIENCE] { return canMakePayment() || World::Time() >= end; });
    }
    co_await rebuildSetup();
}

Routine PBStorePurchaseBaseObj::rebuildSetup() {
    do {
        _reqRebuildStoreItem = false;
        // Emptied before the fetch, so that a failure shows no plates from last time and the
        // message below can tell that no products came.
        _productList.clear();
        const bool isReached = canMakePayment() && co_await setupStoreItemDic();
        const int count = showPlates();
        // Runs after the fetch because the result dialogs take product titles from _productList. A
        // purchase credited here raises the flag and sends the loop round again.
        if (isReached) co_await unfinishedPurchaseItemProc();
        // TXT_ST__00077 is for an empty product list, TXT_ST__00078 for products of which none can
        // be offered now. If a rebuild is due, that comes first, as it may bring offers back.
        if (!count && !_reqRebuildStoreItem) {
            co_await DialogManager::Instance()->Ask({.message = GetText(_productList.empty() ? "TXT_ST__00077" : "TXT_ST__00078"), .size = DialogManager::SizeType::Small});
            co_return go(SceneManager::Action::Back);
        }
    } while (_reqRebuildStoreItem);
}

Answer<bool> PBStorePurchaseBaseObj::setupStoreItemDic() {
    _purchaseDic.clear();
    const Net::CommandResult reply = co_await Net::Request(Net::Billing::GetPurchases{});
    if (reply.HasError) co_return false;
    std::vector<std::string> ids;
    for (auto work : WorkData::Work::Result().Billing().GetPurchases().Purchases()) {
        // emplace keeps the first offer for a product id and ignores later ones with the same id.
        _purchaseDic.emplace(work.ProductId(), work);
        ids.push_back(work.ProductId());
    }
    // There is nothing to ask the shop about, but the server was reached, so the answer is true
    // and leftover purchases still get finished.
    if (ids.empty()) co_return true;
    const auto details = OrvaneCommonIAB::AndroidIAB::getItemDetails(std::move(ids));
    co_await Until([details] { return details->has_value(); });
    _productList = **details;
    co_return true;
}

int PBStorePurchaseBaseObj::showPlates() {
    for (auto plate : _content->Children()) Destroy(plate);
    // Sorts by priority, then by icon id, both ascending: (1, 5) comes before (2, 1). A multimap
    // keeps offers whose keys are equal. The pointers lead into _purchaseDic and hold until it is
    // cleared.
    std::multimap<std::pair<int, std::uint32_t>, const StoreItem*> items;
    for (auto& product : _productList) {
        const auto item = _purchaseDic.find(product.productId);
        // An offer needs both sides: the server must list it and it must be valid now, and the
        // shop must have returned details for it.
        if (item == _purchaseDic.end() || !item->second.IsValid(HxTime::GetNowJST())) continue;
        item->second.ProductInfo = product;
        items.emplace(std::pair(item->second.Priority, item->second.IconId), &item->second);
    }
    for (auto& [order, item] : items) {
        const auto plate = Spawn(*_plateBlueprint->Owner(), _content);
        plate->SetName("StoreItem_" + std::to_string(item->PurchaseId));
        plate->SetActive(true);
        plate->Get<PBStorePBPlateItemObj>()->Setup(*item, Owner());
    }
    _rule->SetActive(!items.empty() && Net::ServerUrl::IsJPN());
    return int(items.size());
}

// ---- What is touched -----------------------------------------------------------------------------------------------

void PBStorePurchaseBaseObj::OnClickPBPlate(Ref<PBStorePBPlateItemObj> plate) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // The routine takes its own copy of the id, because a rebuild during the purchase destroys the
    // plate.
    Start(buyItemProc(plate->ProductId()));
}

void PBStorePurchaseBaseObj::OnClickBackButton() {
    if (!IsBusy()) go(SceneManager::Action::Back);
}

void PBStorePurchaseBaseObj::OnClickLawRuleButton() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const std::string url = GetText("TXT_URL__00001");
    // A text that is already a complete URI is opened as it stands, and anything else is first
    // turned into an address.
    WebViewManager::OpenBrowser(WebViewManager::IsSchemeUri(url) ? url : WebViewManager::CreateUrl(url, {}, WebViewManager::Page::OUTSIDE));
}

void PBStorePurchaseBaseObj::OnClickPbRuleButton() {
    if (!IsBusy()) WebViewManager::OpenWebViewSite("legal/pb_terms.php");
}
