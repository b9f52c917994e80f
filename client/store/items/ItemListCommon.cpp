/*
 * Turns the item records of the user's work data into the sorted list that the item screen shows,
 * and answers questions about single entries. describe adds price, priority and tab from master
 * data. GetLocalItemList builds the list anew at each call and GetLocalItemData searches such a
 * fresh list, so both follow the data of the moment. The default tab is the only state kept here.
 */
#include "client/store/items/ItemListCommon.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/User.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"

#include <algorithm>

using CSDEF::ITEM::CATE;
using CSDEF::USER::MONEY_MAX;
using Qm::MasterData;

namespace ItemListCommon {

namespace {

TAB defaultTab = TAB::None;

LocalItemData describe(CATE category, std::uint32_t id, std::uint32_t num) {
    constexpr std::uint32_t LIMIT_BREAK_CARD_FILTER_GROUP_ID_THRESHOLD = 1000;
    // Price 0, priority 0 and the consumption tab hold unless a branch below changes them. A price
    // of 0 also makes MostToSell answer 0.
    LocalItemData item{GetLocalId(category, id), id, num, category, 0, 0, TAB::Consumption};
    if (category == CATE::PARAM_RECOVERY) item.priority = MasterData::ItemRecovery[id].OrderPriority();
    if (category == CATE::SP_SKILL_MATERIAL) {
        const auto row = MasterData::ItemSkillMaterial[id];
        std::tie(item.price, item.priority, item.tab) = std::tuple(row.Price(), row.OrderPriority(), TAB::Material);
    }
    if (category == CATE::CARD_EXP) {
        const auto row = MasterData::ItemCardExp[id];
        // Group 999 goes to Training, 1000 to LimitBreak.
        const TAB tab = row.CardFilterGroupId() < LIMIT_BREAK_CARD_FILTER_GROUP_ID_THRESHOLD ? TAB::Training : TAB::LimitBreak;
        std::tie(item.price, item.priority, item.tab) = std::tuple(row.Price(), row.OrderPriority(), tab);
    }
    return item;
}

}    // namespace

TAB GetDefaultTab() { return defaultTab; }
void SetDefaultTab(TAB tab) { defaultTab = tab; }

std::vector<LocalItemData> GetLocalItemList() {
    std::vector<LocalItemData> items;
    for (auto category : {CATE::PARAM_RECOVERY, CATE::SP_SKILL_MATERIAL, CATE::CARD_EXP, CATE::SP_MATCH_UNLOCK, CATE::UNIVERSAL_GLORY})
        for (auto item : Qm::WorkData::Work::User().Items()[category])
            if (!item.IsDeleted() && item.ItemNum()) items.push_back(describe(category, item.ItemId(), item.ItemNum()));
    // Among equal priorities SP_MATCH_UNLOCK goes last, then the lower id comes first; the
    // category settles what is still equal.
    std::ranges::sort(items, {}, [](auto& item) { return std::tuple(item.priority, item.category == CATE::SP_MATCH_UNLOCK, item.itemId, item.category); });
    return items;
}

std::uint32_t MostToSell(const LocalItemData& item, std::int64_t money) {
    const std::int64_t price = item.price;
    if (!price || money >= MONEY_MAX) return 0;
    // Rounded up, so the last one sold may overfill: with 250 to go and a price of 100, 349 / 100
    // gives 3. The check above keeps a price of 0 from dividing.
    return std::uint32_t(std::min<std::int64_t>(item.itemNum, (MONEY_MAX - 1 + price - money) / price));
}

LocalItemData GetLocalItemData(std::uint64_t localId) {
    for (auto& item : GetLocalItemList())
        if (item.localId == localId) return item;
    return {};
}

}    // namespace ItemListCommon
