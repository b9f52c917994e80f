// How the card list is sorted and filtered. What players choose while they look at their cards is remembered; where they choose
// cards for something it begins as a copy, and the list of material has an order of its own.
#pragma once

#include "client/storage/LocalRecords.h"

#include <array>

class CardListSettings {
public:
    using SORT = Constants::Card::SORT;
    enum class SortPage { None = -1, Top, Sub, Fusion };

    CardListSettings();
    void ChangePage(SortPage page);
    const CardListSortFilter& Now() const { return _sortParamAry[std::size_t(_sortPage)]; }
    void Set(CardListSortFilter settings);         // of this page

private:
    static constexpr std::size_t MAX_SORT_PAGE = 3;

    SortPage _sortPage = SortPage::Top;
    std::array<CardListSortFilter, MAX_SORT_PAGE> _sortParamAry;
};
