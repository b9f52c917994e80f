/*
 * Leads the player through an exchange of coins for goods. Ask first rules out what can't be had,
 * then lets choose alternate between the amount pop-up and a confirmation until there is a number
 * or the player gives up. The caller takes Held before it sends the exchange and hands that to
 * Tell, which reads the numbers again and shows both. Nothing here sends the exchange or changes
 * the coins.
 */
#include "client/store/coins/CoinExchange.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/sound/Sound.h"
#include "client/store/AmountPopup.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using CoinStoreCommon::STORE_ID, CoinStoreCommon::TradableState;
using MessageDialog::CreateAddItem;
using TextResources::GetText;

STORED(CoinExchange)

namespace {

STORE_ID storeOf(std::uint32_t itemId) { return STORE_ID(MasterData::CoinStoreItem[itemId].CoinStoreId()); }

}    // namespace

// Reads the current work data each time, so the same call serves for the state before and after an
// exchange.
CoinExchange::Having CoinExchange::Held(std::uint32_t itemId) const {
    const auto row = MasterData::CoinStoreItem[itemId];
    return {CoinStoreCommon::GetStoreCoinNum(storeOf(itemId)), ItemUtil::GetRewardHaveNum(row.RewardCat1(), row.RewardCat2(), row.RewardCat3())};
}

Ref<Object> CoinExchange::coinRow(std::uint32_t itemId, std::int64_t before, std::int64_t after) const {
    return CoinIcon ? CreateAddItem(CoinIcon, before, after) : CreateAddItem(CoinStoreCommon::GetStoreCoinName(storeOf(itemId)), before, after);
}

// Gives the confirmed number of exchanges, or 0 if the item can't be had or the player gives up.
Answer<std::uint32_t> CoinExchange::Ask(std::uint32_t itemId) {
    const auto user = WorkData::Work::User();
    auto state = CoinStoreCommon::GetTradableItemState(itemId, CoinStoreCommon::GetStoreCoinNum(storeOf(itemId)));
    const bool isDraw = MasterData::CoinStoreItem[itemId].RewardCat1() == ItemUtil::CATE::CARD_LOTTERY;
    // With no place left for a drawn card the state becomes LimitOver whatever it was before, so
    // this message wins over the one about missing coins.
    if (NeedsPlaceForDraws && isDraw && user.Cards().Count() >= user.CardMax()) state = TradableState::LimitOver;
    if (state != TradableState::Tradable) {
        // Only LimitOver has a text of its own; the other states share the shortage texts, which
        // the owner of this component can replace.
        const bool isFull = state == TradableState::LimitOver;
        co_await DialogManager::Instance()->Ask({.message = GetText(isFull ? "TXT_ST__00108" : ShortageMessage), .title = GetText(isFull ? "TXT_ST__00107" : ShortageTitle),
                                                 .size = DialogManager::SizeType::Small, .option = MessageDialog::Option::SpacedLeft()});
        co_return 0;
    }
    const std::uint32_t count = co_await choose(itemId);
    // Needed on both ways out of choose, which leaves the pop-up open after a confirmed number as
    // well as after a 0.
    co_await Owner()->Get<AmountPopup>()->Close();
    co_return count;
}

Answer<std::uint32_t> CoinExchange::choose(std::uint32_t itemId) {
    const auto popup = Owner()->Get<AmountPopup>();
    const auto row = MasterData::CoinStoreItem[itemId];
    const std::int64_t coins = CoinStoreCommon::GetStoreCoinNum(storeOf(itemId));
    // The number is kept only for the item last looked at: who picked 5, left and opens the same
    // item again starts at 5, while another item starts at 1.
    if (_lastChoice.first != itemId) _lastChoice = {itemId, 1};
    // Both amounts are changes per exchange: the coins go down, hence the minus, and the goods go
    // up.
    popup->Open({.cate1 = row.RewardCat1(), .cate2 = row.RewardCat2(), .cate3 = row.RewardCat3(), .most = CoinStoreCommon::GetMaxExchangeNum(itemId, std::uint32_t(coins)),
                 .num = _lastChoice.second, .coins = coins, .coinsEach = -std::int64_t(row.Price()), .thingsEach = row.RewardNum(),
                 .storeId = row.CoinStoreId(), .note = CoinStoreCommon::GetLimitNote(itemId)});
    // A 0 from the pop-up ends the loop. Anything but a yes to the confirmation comes back here,
    // with the chosen number already remembered.
    while (const std::uint32_t count = co_await popup->Choose()) {
        _lastChoice.second = count;
        // Widened before the multiplication: a price of 5'000'000 taken 999 times is
        // 4'995'000'000, more than 32 bits hold.
        const std::int64_t cost = std::int64_t(row.Price()) * count;
        const std::string goods = CoinStoreCommon::GetPurchaseItemName(itemId) + "\n" + Format(GetText("TXT_ST__00092"), count);
        if (1 == co_await DialogManager::Instance()->Ask({.message = Format(GetText("TXT_ST__00049"), CoinStoreCommon::GetStoreCoinName(storeOf(itemId)), cost),
                                                          .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_ST__00048"), .backKey = 0, .option = MessageDialog::Option::SpacedLeft(),
                                                          .addContents = {CreateAddItem(40u), coinRow(itemId, coins, std::max<std::int64_t>(coins - cost, 0)), CreateAddItem(20u),
                                                                          CreateAddItem(goods, Alignment::MIDDLE_CENTER, true)}})) co_return count;
    }
    co_return 0;
}

// The exchange must have reached the work data before this is called, since the new numbers are
// read from there; before has to come from Held, taken earlier.
Routine CoinExchange::Tell(std::uint32_t itemId, Having before) {
    const auto row = MasterData::CoinStoreItem[itemId];
    const Having now = Held(itemId);
    const std::string name = ItemUtil::GetRewardName(row.RewardCat1(), row.RewardCat2(), row.RewardCat3());
    std::vector rows{CreateAddItem(30u), coinRow(itemId, before.coins, now.coins)};
    // Goods that are counted get a row with the old and the new number. For others a number would
    // say nothing, so only the name is shown, in brackets.
    if (before.goods.isCounted) {
        rows.insert(rows.end(), {CreateAddItem(10u), CreateAddItem(name, std::int64_t(before.goods.num), std::int64_t(now.goods.num))});
    } else {
        rows.insert(rows.end(), {CreateAddItem(30u), CreateAddItem(GetText("TXT_EP__00007"), Alignment::MIDDLE_LEFT, true),
                                 CreateAddItem("[" + name + "]", Alignment::MIDDLE_CENTER, true)});
    }
    // Started ahead of the dialog, because the await below lasts until the player has answered it.
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET, DialogManager::SE_DELAY);
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_ST__00051"), .title = GetText("TXT_ST__00050"), .option = MessageDialog::Option::Spaced(), .addContents = std::move(rows)});
}
