/*
 * Shows what one coin store sells and exchanges the player's coins for it. Setup copies the active
 * store's id and fills the screen through createShopItems, which spawns a plate for each buyable
 * item and lets filterPlates decide which are seen. A tapped plate comes back through
 * OnClickItemPlate, which starts exchangeItemProc; after a purchase that routine builds the plates
 * anew, so coins and states are read again.
 */
#include "client/store/coins/CoinStorePurchaseBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/store/AmountPopup.h"
#include "client/store/coins/CoinExchange.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using CoinStoreCommon::TradableState;

STORED(CoinStorePurchaseBaseObj, _storeNameText, _totalCoinNum, _coinIcon, _content, _template, _selectPopup, _toggleAll, _nothing)
HANDLERS(CoinStorePurchaseBaseObj, OnClickBackButton, OnValueChangeFilterToggle)

Answer<bool> CoinStorePurchaseBaseObj::Setup() {
    _storeId = CoinStoreCommon::ActiveStoreId;
    CoinStoreCommon::SetStoreDispDateTime(_storeId, HxTime::GetNowJST());    // nothing is new there any more
    _template->Owner()->SetActive(false);
    _selectPopup->Owner()->SetActive(false);
    _exchange = _selectPopup->Owner()->Add<CoinExchange>();
    _storeNameText->SetText(CoinStoreCommon::GetCoinStoreName(_storeId));
    ShowPicture(_coinIcon, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(_storeId)));
    // Set before there are plates: should this call OnValueChangeFilterToggle, it finds _plates
    // empty and returns without a sound.
    _toggleAll->SetOn(true);
    createShopItems();
    co_return true;
}

void CoinStorePurchaseBaseObj::createShopItems() {
    _totalCoinNum->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(_storeId)));
    for (auto plate : std::exchange(_plates, {})) Destroy(plate->Owner());
    for (auto id : CoinStoreCommon::GetBuyableItemIds(_storeId, HxTime::GetNowJST())) {
        // The template was switched off in Setup, so new plates wait for filterPlates to show
        // them.
        const auto plate = Spawn(*_template->Owner(), _content->Content())->Get<CoinStorePurchaseItemPlateObj>();
        plate->Setup(id, Owner());
        _plates.push_back(plate);
    }
    filterPlates();
}

void CoinStorePurchaseBaseObj::filterPlates() {
    const std::uint32_t coins = CoinStoreCommon::GetStoreCoinNum(_storeId);
    for (auto plate : _plates)
        plate->Owner()->SetActive(_toggleAll->IsOn() || CoinStoreCommon::GetTradableItemState(plate->ItemId(), coins) == TradableState::Tradable);
    // none_of is true for an empty list too, so a store without goods and a filter that hides 5 of
    // 5 plates both show _nothing.
    _nothing->SetActive(std::ranges::none_of(_plates, [](auto& plate) { return plate->Owner()->IsOn(); }));
}

void CoinStorePurchaseBaseObj::OnValueChangeFilterToggle() {
    if (_plates.empty()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    filterPlates();
}

void CoinStorePurchaseBaseObj::OnClickBackButton() {
    if (!IsBusy()) go(SceneManager::Action::Back);
}

void CoinStorePurchaseBaseObj::OnClickItemPlate(Ref<CoinStorePurchaseItemPlateObj> plate) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Only the id goes on to the routine, since createShopItems destroys this plate before the
    // routine ends.
    Start(exchangeItemProc(plate->ItemId()));
}

Routine CoinStorePurchaseBaseObj::exchangeItemProc(std::uint32_t itemId) {
    const auto busy = _busy.Take();
    const std::uint32_t count = co_await _exchange->Ask(itemId);
    if (!count) co_return;
    // Read before the request, because the purchase changes what is held and Tell needs the
    // earlier number.
    const auto before = _exchange->Held(itemId);
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::CoinStore::BuyCoinStoreItem{.CoinStoreItemId = itemId, .Value = count});
    if (reply.HasError) co_return;
    co_await _exchange->Tell(itemId, before);
    createShopItems();
}
