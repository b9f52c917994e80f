/*
 * Keeps sort and filter settings for each page, of which those of Top are saved. The constructor
 * completes what was loaded; afterwards Set writes to the page that ChangePage has made current.
 */
#include "client/cards/list/CardListSettings.h"

#include "client/cards/views/SortFilterPopup.h"
#include "client/storage/LocalSaveData.h"

using Constants::Card::FILTER;
using Qm::LocalSaveData;

CardListSettings::CardListSettings() {
    // Those of early versions knew no grades, and cards could be sorted by rarity.
    if (const auto& saved = LocalSaveData::LoadCardListSortFilterParam(); saved.filter.contains(FILTER::GRADE)) _sortParamAry[0] = saved;
    for (auto& settings : _sortParamAry) {
        // Must be asked before NONE is replaced below. try_emplace adds missing kinds and leaves
        // existing ones alone.
        if (settings.sortType == SORT::NONE)
            for (auto kind : {FILTER::GRADE, FILTER::POSITION, FILTER::TYPE, FILTER::CARD}) settings.filter.try_emplace(kind);
        if (settings.sortType == SORT::NONE || settings.sortType == SORT::RARITY) settings.sortType = SORT::GRADE;
        SortFilterPopup::AdjustSpLeagueFilterSetting(settings.filter);
    }
    LocalSaveData::SaveCardListSortFilterParam(_sortParamAry[0]);
}

void CardListSettings::ChangePage(SortPage page) {
    if (page == SortPage::None || page == _sortPage) return;
    // Now still means Top here, as _sortPage changes afterwards. Sub and Fusion begin anew when
    // entered from Top; between the two, or back to Top, the stored settings stay.
    if (_sortPage == SortPage::Top) _sortParamAry[std::size_t(page)] = page == SortPage::Sub ? Now() : CardListSortFilter{.sortType = SORT::GET};
    _sortPage = page;
}

void CardListSettings::Set(CardListSortFilter settings) {
    _sortParamAry[std::size_t(_sortPage)] = std::move(settings);
    if (_sortPage == SortPage::Top) LocalSaveData::SaveCardListSortFilterParam(Now());
}
