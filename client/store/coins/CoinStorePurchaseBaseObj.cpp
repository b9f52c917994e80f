#include "client/store/coins/CoinStorePurchaseBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/store/AmountPopup.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using CoinStoreCommon::TradableState;
using MessageDialog::CreateAddItem;
using TextResources::GetText;

STORED(CoinStorePurchaseBaseObj, _storeNameText, _totalCoinNum, _coinIcon, _content, _template, _selectPopup, _toggleAll)
HANDLERS(CoinStorePurchaseBaseObj, OnClickBackButton, OnValueChangeFilterToggle)

namespace {

MessageDialog::Option look() {
    auto option = MessageDialog::Option::Default();
    option.lineSpacing = 1.2f;
    return option;
}

}    // namespace

Answer<bool> CoinStorePurchaseBaseObj::Setup() {
    _storeId = CoinStoreCommon::ActiveStoreId;
    CoinStoreCommon::SetStoreDispDateTime(_storeId, HxTime::GetNowJST());    // nothing is new there any more
    _template->Owner()->SetActive(false);
    _selectPopup->Owner()->SetActive(false);
    _storeNameText->SetText(CoinStoreCommon::GetCoinStoreName(_storeId));
    ShowPicture(_coinIcon, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(_storeId)));
    _toggleAll->SetOn(true);
    createShopItems();
    co_return true;
}

void CoinStorePurchaseBaseObj::createShopItems() {
    _totalCoinNum->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(_storeId)));
    for (auto plate : std::exchange(_plates, {})) Destroy(plate->Owner());
    for (auto id : CoinStoreCommon::GetBuyableItemIds(_storeId, HxTime::GetNowJST())) {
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
    Start(exchangeItemProc(plate->ItemId()));
}

// Until the player is sure, or wants none.
Answer<std::uint32_t> CoinStorePurchaseBaseObj::chooseAmount(std::uint32_t itemId) {
    const auto item = MasterData::CoinStoreItem[itemId];
    const std::int64_t coins = CoinStoreCommon::GetStoreCoinNum(_storeId);
    const std::string coinName = CoinStoreCommon::GetStoreCoinName(_storeId);
    if (_lastChoice.first != itemId) _lastChoice = {itemId, 1};
    _selectPopup->Open({.cate1 = item.RewardCat1(), .cate2 = item.RewardCat2(), .cate3 = item.RewardCat3(), .most = CoinStoreCommon::GetMaxExchangeNum(itemId, std::uint32_t(coins)),
                        .num = _lastChoice.second, .coins = coins, .coinsEach = -std::int64_t(item.Price()), .thingsEach = item.RewardNum(),
                        .storeId = std::uint32_t(_storeId), .note = CoinStoreCommon::GetLimitNote(itemId)});
    while (const std::uint32_t count = co_await _selectPopup->Choose()) {
        _lastChoice.second = count;
        const std::int64_t cost = std::int64_t(item.Price()) * count;
        const std::string goods = CoinStoreCommon::GetPurchaseItemName(itemId) + "\n" + Format(GetText("TXT_ST__00092"), count);
        if (1 == co_await DialogManager::Instance()->Ask({.message = Format(GetText("TXT_ST__00049"), coinName, cost), .templ = DialogManager::TemplateType::CancelOk,
                                                          .title = GetText("TXT_ST__00048"), .backKey = 0, .option = look(),
                                                          .addContents = {CreateAddItem(40u), CreateAddItem(coinName, coins, std::max<std::int64_t>(coins - cost, 0)),
                                                                          CreateAddItem(20u), CreateAddItem(goods, Alignment::MIDDLE_CENTER, true)}})) co_return count;
    }
    co_return 0;
}

Routine CoinStorePurchaseBaseObj::exchangeItemProc(std::uint32_t itemId) {
    const auto busy = _busy.Take();
    const std::int64_t coins = CoinStoreCommon::GetStoreCoinNum(_storeId);
    const auto state = CoinStoreCommon::GetTradableItemState(itemId, std::uint32_t(coins));
    if (state != TradableState::Tradable) {
        const bool isFull = state == TradableState::LimitOver;
        co_await DialogManager::Instance()->Ask({.message = GetText(isFull ? "TXT_ST__00108" : "TXT_ST__00070"), .title = GetText(isFull ? "TXT_ST__00107" : "TXT_ST__00069"),
                                                 .size = DialogManager::SizeType::Small, .option = look()});
        co_return;
    }
    const std::uint32_t count = co_await chooseAmount(itemId);
    co_await _selectPopup->Close();
    if (!count) co_return;

    const auto item = MasterData::CoinStoreItem[itemId];
    const auto held = [&] { return ItemUtil::GetRewardHaveNum(item.RewardCat1(), item.RewardCat2(), item.RewardCat3()); };
    const auto before = held();
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::CoinStore::BuyCoinStoreItem{.CoinStoreItemId = itemId, .Value = count});
    if (reply.HasError) co_return;

    const std::string name = ItemUtil::GetRewardName(item.RewardCat1(), item.RewardCat2(), item.RewardCat3());
    std::vector rows{CreateAddItem(30u), CreateAddItem(CoinStoreCommon::GetStoreCoinName(_storeId), coins, std::int64_t(CoinStoreCommon::GetStoreCoinNum(_storeId)))};
    if (before.isCounted) {
        rows.insert(rows.end(), {CreateAddItem(10u), CreateAddItem(name, std::int64_t(before.num), std::int64_t(held().num))});
    } else {
        rows.insert(rows.end(), {CreateAddItem(30u), CreateAddItem(GetText("TXT_EP__00007"), Alignment::MIDDLE_LEFT, true),
                                 CreateAddItem("[" + name + "]", Alignment::MIDDLE_CENTER, true)});
    }
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET, DialogManager::SE_DELAY);
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_ST__00051"), .title = GetText("TXT_ST__00050"), .option = look(), .addContents = std::move(rows)});
    createShopItems();
}
