// The items that players hold, as the item list shows them.
#pragma once

#include "client/workdata/enums/Item.h"

#include <vector>

namespace ItemListCommon {

enum class TAB { None = -1, Training = 0, Material = 1, LimitBreak = 2, Consumption = 3 };

// On which the list opens next. The one that was seen last, unless a screen that leads there knows better.
TAB GetDefaultTab();
void SetDefaultTab(TAB tab);

struct LocalItemData {
    std::uint64_t localId = 0;                     // its category and id
    std::uint32_t itemId = 0, itemNum = 0;
    CSDEF::ITEM::CATE category{};
    std::uint32_t price = 0;                       // what one is sold for
    std::uint32_t priority = 0;                    // the list begins with the lowest
    TAB tab{};
};
std::vector<LocalItemData> GetLocalItemList();     // sorted
LocalItemData GetLocalItemData(std::uint64_t localId);    // without an id if the player has none

std::uint32_t MostToSell(const LocalItemData& item, std::int64_t money);      // so many that the player's money is full, or all

constexpr std::uint64_t GetLocalId(CSDEF::ITEM::CATE category, std::uint32_t itemId) { return std::uint64_t(category) << 32 | itemId; }
constexpr CSDEF::ITEM::CATE GetCategory(std::uint64_t localId) { return CSDEF::ITEM::CATE(localId >> 32); }
constexpr std::uint32_t GetItemId(std::uint64_t localId) { return std::uint32_t(localId); }

}    // namespace ItemListCommon
