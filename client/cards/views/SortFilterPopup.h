// How a list of cards is sorted, and which it shows. It works on copies: whoever opens it saves what was chosen.
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/framework/dialog/WindowPopup.h"

namespace engine { class Button; class Toggle; }

class SortFilterPopup : public WindowPopup {
    COMPONENT(SortFilterPopup, WindowPopup)

public:
    using SORT = Constants::Card::SORT;
    using FILTER = Constants::Card::FILTER;
    using Filters = Qm::CardUtil::CardFilters;     // kinds that aren't in it aren't offered

    void Show(SORT sort, std::vector<SORT> sorts, std::vector<FILTER> disabled, Filters filters);
    SORT GetSortType() const { return _sortType; }
    Filters GetFilterDic() const { return _filterDic; }

    static std::vector<SORT> CreateSortItemList(const std::vector<SORT>& removed = {});
    static Filters GetInitFilterDic();

    // For filters that were saved some time ago.
    static void AdjustSpLeagueFilterSetting(Filters& filters);
    static void AdjustOverSeaFilterSetting(Filters& filters);

    void OnBackKeyRecieved() override { OnCancelButtonClicked(); }

private:
    enum class Page { Sort, Filter };

    Ref<Object> _sortPage, _sortContent, _filterPage;
    Ref<Toggle> _sortToggle, _sortTab, _filterTab;             // all keys are copies of the first
    std::vector<Ref<Object>> _filterCategoryLine;              // from RARITY on, each with the toggles of its values
    Ref<Button> _clearButton;

    Page _pageType = Page::Sort;                   // that was seen last
    SORT _sortType{};
    Filters _filterDic;
    std::map<SORT, Ref<Toggle>> _sortToggleDic;
    std::vector<SORT> _sortList;
    bool _isFilling = false;

    void showPage(Page page);
    void OnSortPageActivate(bool on);
    void OnFilterPageActivate(bool on);
    void OnValueChangeToggle(bool);
    void OnClearButtonClicked();
    void OnOkButtonClicked();
    void OnCancelButtonClicked();
};
