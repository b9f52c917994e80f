/*
 * Works out the rules of the coin stores from three sources: master data says what is sold, for
 * how much and how often, work data says what the player has and has exchanged, and local save
 * data says when each store was last seen. Screens get the list of a store from GetBuyableItemIds
 * and then ask about single items by id. Limits and counters come in the order total, daily,
 * weekly, monthly throughout, and a limit of 0 means none.
 */
#include "client/store/coins/CoinStoreCommon.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/net/HxTime.h"
#include "client/options/FirstExplainManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "engine/text/Format.h"

#include <set>

using namespace Qm;
using CSDEF::REWARD::CATE;

namespace CoinStoreCommon {

namespace {

auto countersOf(std::uint32_t itemId) { return WorkData::Work::Mode().CoinStore().BuyCounters()[itemId]; }

// As the server has sent them. It sends them anew when a day, week or month is over.
bool isUsedUp(std::uint32_t itemId) {
    const auto counter = countersOf(itemId);
    // Must keep the order of GetMaxBuyCounts, as the two are compared index by index.
    const std::array counts{counter.BuyCnt(), counter.DailyBuyCnt(), counter.WeeklyBuyCnt(), counter.MonthlyBuyCnt()};
    const auto most = GetMaxBuyCounts(itemId);
    for (std::size_t i = 0; i < most.size(); ++i)
        if (most[i] && counts[i] >= most[i]) return true;
    return false;
}

}    // namespace

void Explain(Ref<Component> screen, Counted& busy) {
    constexpr std::uint32_t FIRST_EXPLAIN_ID = 13;
    FirstExplainManager::Explain(screen, FIRST_EXPLAIN_ID, busy);
}

// Collects what is on sale at baseDt, takes out what another offered item replaces, and sorts the
// rest.
std::vector<std::uint32_t> GetBuyableItemIds(STORE_ID storeId, DateTime baseDt, bool noCountCheck) {
    std::vector<std::uint32_t> offered;
    std::set<std::uint32_t> replaced;              // by others, while these are offered
    for (auto item : MasterData::CoinStoreItem) {
        // The start belongs to the sale and the end doesn't: at exactly SaleEndDt the item is
        // gone.
        if (item.CoinStoreId() != std::uint32_t(storeId) || baseDt < item.SaleStartDt() || item.SaleEndDt() <= baseDt) continue;
        // Comes before the item is noted as a replacement, so one that is used up no longer hides
        // its original, which is then offered again.
        if (!noCountCheck && isUsedUp(item.Id())) continue;
        offered.push_back(item.Id());
        replaced.insert(item.OriginalCoinStoreItemId());
    }
    // Only after the loop, because a replacement may stand before or after its original in the
    // table.
    std::erase_if(offered, [&](auto id) { return replaced.contains(id); });
    // Highest priority first, equal ones by rising id: ids 1, 2, 3 with priorities 5, 9, 5 come
    // out as 2, 1, 3. The cast to a signed type lets the minus reverse the order without wrapping
    // round.
    std::ranges::sort(offered, {}, [](auto id) { return std::pair(-std::int64_t(MasterData::CoinStoreItem[id].OrderPriority()), id); });
    return offered;
}

std::array<std::uint32_t, 4> GetMaxBuyCounts(std::uint32_t itemId) {
    const auto item = MasterData::CoinStoreItem[itemId];
    return {item.MaxBuyCnt(), item.MaxDailyBuyCnt(), item.MaxWeeklyBuyCnt(), item.MaxMonthlyBuyCnt()};
}

// A daily, weekly or monthly counter holds only until the first boundary after its last update. A
// daily count of 3 from yesterday therefore reads as 0 today, even if the work data still says 3.
std::uint32_t GetBuyCount(std::uint32_t itemId, BUYCOUNT_TYPE type, DateTime checkDt) {
    const auto counter = countersOf(itemId);
    const DateTime last = counter.LastUpdateDt();
    switch (type) {
        case BUYCOUNT_TYPE::Total: return counter.BuyCnt();
        case BUYCOUNT_TYPE::Daily: return checkDt < HxTime::GetBoundaryNextDay(last) ? counter.DailyBuyCnt() : 0;
        case BUYCOUNT_TYPE::Weekly: return checkDt < HxTime::GetBoundaryNextWeek(last) ? counter.WeeklyBuyCnt() : 0;
        case BUYCOUNT_TYPE::Monthly: return checkDt < HxTime::GetBoundaryNextMonth(last) ? counter.MonthlyBuyCnt() : 0;
    }
    return 0;
}

// The tightest limit decides: with 4 of 10 used in total and 1 of 3 today, 6 and 2 are left, so
// the result is 2.
int GetExchangeTimeNum(std::uint32_t itemId) {
    const auto most = GetMaxBuyCounts(itemId);
    int rest = -1;
    for (std::size_t i = 0; i < most.size(); ++i) {
        if (!most[i]) continue;
        // Subtracted as int and held at 0, since a counter above its limit would otherwise give a
        // negative number, which here means that no limit has been met yet.
        const int here = std::max(int(most[i]) - int(GetBuyCount(itemId, BUYCOUNT_TYPE(i), HxTime::GetNowJST())), 0);
        rest = rest < 0 ? here : std::min(rest, here);
    }
    return rest;
}

// The smallest of four bounds: what the coins pay for, a fixed maximum at once, the room for the
// goods and the limits on exchanges.
std::uint32_t GetMaxExchangeNum(std::uint32_t itemId, std::uint32_t haveCoinNum) {
    constexpr std::uint32_t MAX_CHANGE_TIME = 999;
    const auto item = MasterData::CoinStoreItem[itemId];
    const auto [cate1, cate2, cate3] = std::tuple(item.RewardCat1(), item.RewardCat2(), item.RewardCat3());
    // An item without a price gives 0, which also avoids a division by zero.
    std::uint32_t most = item.Price() ? std::min(haveCoinNum / item.Price(), MAX_CHANGE_TIME) : 0;
    const std::uint32_t room = ItemUtil::GetRewardMaxHaveNum(cate1, cate2, cate3), have = ItemUtil::GetRewardHaveNum(cate1, cate2, cate3).num;
    // Rounds up: with room for 100, 95 held and 3 per exchange, (100 - 95 - 1) / 3 + 1 allows 2,
    // which ends at 101. The test for have < room keeps the unsigned subtraction from wrapping
    // round; a stock that is already full sets no bound here.
    if (have < room && item.RewardNum()) most = std::min(most, (room - have - 1) / item.RewardNum() + 1);    // the last one may go beyond
    const int rest = GetExchangeTimeNum(itemId);
    return rest < 0 ? most : std::min(most, std::uint32_t(rest));
}

std::string GetLimitNote(std::uint32_t itemId) {
    constexpr const char* TEXTS[] = {"TXT_ST__00091", "TXT_ST__00090", "TXT_ST__00089", "TXT_ST__00088"};
    const auto most = GetMaxBuyCounts(itemId);
    std::string note;
    // Runs backwards, so the monthly limit is named first and the total last. Limits of 0 are left
    // out, and an item without limits gets an empty note.
    for (std::size_t i = most.size(); i--;)
        if (most[i]) note += (note.empty() ? "" : "　") + Format(TextResources::GetText(TEXTS[i]), most[i]);
    return note;
}

// The order of the tests decides what the player is told: goods that are full count as LimitOver
// even if the coins are short too.
TradableState GetTradableItemState(std::uint32_t itemId, std::uint32_t haveCoinNum) {
    if (!itemId) return TradableState::Invalid;
    const auto item = MasterData::CoinStoreItem[itemId];
    const auto have = ItemUtil::GetRewardHaveNum(item.RewardCat1(), item.RewardCat2(), item.RewardCat3());
    // Counted goods are full if one more would be too many; others can be had once, so owning them
    // is enough.
    if (have.isCounted ? ItemUtil::CheckItemGetMax(1, item.RewardCat1(), item.RewardCat2(), item.RewardCat3()) : have.num != 0) return TradableState::LimitOver;
    // Looks at the price of a single exchange; GetMaxExchangeNum says how many the coins allow.
    return item.Price() > haveCoinNum ? TradableState::NotCoin : TradableState::Tradable;
}

std::string GetPurchaseItemName(std::uint32_t itemId) {
    const auto item = MasterData::CoinStoreItem[itemId];
    const auto [cate1, cate2, cate3] = std::tuple(item.RewardCat1(), item.RewardCat2(), item.RewardCat3());
    // For money the amount is part of the name itself, so it isn't added a second time.
    if (cate1 == CATE::MONEY) return ItemUtil::GetRewardName(cate1, cate2, cate3, 0, item.RewardNum());
    const std::string name = ItemUtil::GetRewardName(cate1, cate2, cate3);
    return ItemUtil::GetRewardHaveNum(cate1, cate2, cate3).isCounted ? Format(TextResources::GetText("TXT_ST__00067"), name, item.RewardNum()) : name;
}

std::uint32_t GetStoreCoinNum(STORE_ID storeId) {
    return storeId == STORE_ID::NONE ? 0 : ItemUtil::GetRewardHaveNum(CATE::STORE_COIN, std::uint32_t(storeId), 0).num;
}

std::string GetStoreCoinName(STORE_ID storeId) { return storeId == STORE_ID::NONE ? "" : MasterData::CoinStore[std::uint32_t(storeId)].StoreCoinName(); }
std::string GetCoinStoreName(STORE_ID storeId) { return storeId == STORE_ID::NONE ? "" : MasterData::CoinStore[std::uint32_t(storeId)].CoinStoreName(); }

bool IsHideStore(STORE_ID storeId) {
    const auto id = std::uint32_t(storeId);
    // Exists is asked before the row is read, so an id without a row counts as hidden.
    return storeId == STORE_ID::NONE || !MasterData::CoinStore.Exists(id) || MasterData::CoinStore[id].Hide();
}

// A store where the player has never been has nothing new.
bool IsNewArrivalStore(STORE_ID storeId, DateTime checkDt) {
    const auto seen = LocalSaveData::LoadDispCoinStoreItemList();
    const auto last = seen.find(std::uint32_t(storeId));
    // Compares what was on offer at the last visit with what is on offer at checkDt. Both lists
    // use today's counters, so an exchange by the player doesn't by itself make a store look new.
    return !IsHideStore(storeId) && last != seen.end() && GetBuyableItemIds(storeId, last->second) != GetBuyableItemIds(storeId, checkDt);
}

void SetStoreDispDateTime(STORE_ID storeId, DateTime dispDt) {
    if (storeId == STORE_ID::NONE) return;
    // The whole list is loaded and saved again, because it holds the times of the other stores
    // too.
    auto seen = LocalSaveData::LoadDispCoinStoreItemList();
    seen[std::uint32_t(storeId)] = dispDt;
    LocalSaveData::SaveDispCoinStoreItemList(seen);
}

bool IsNewArrivalStoreAll() {
    for (auto store : MasterData::CoinStore)
        if (IsNewArrivalStore(STORE_ID(store.Id()), HxTime::GetNowJST())) return true;
    return false;
}

}    // namespace CoinStoreCommon
