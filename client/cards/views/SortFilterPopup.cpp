/*
 * Fills a window with sort keys and filter toggles, and reads the choice back from them on OK.
 * Show takes its own lists, spawns a toggle for each key and sets those of the filter lines;
 * OnOkButtonClicked turns the toggles into _sortType and _filterDic again, which the getters
 * return. Cancel reads nothing, so both stay as Show got them. While _isFilling is on, toggles set
 * by code neither sound nor change the page.
 */
#include "client/cards/views/SortFilterPopup.h"

#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using Constants::Card::FILTER;
using Constants::Card::SORT;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(SortFilterPopup, _sortPage, _sortContent, _filterPage, _sortToggle, _sortTab, _filterTab, _filterCategoryLine, _clearButton)
HANDLERS(SortFilterPopup, OnSortPageActivate, OnFilterPageActivate, OnValueChangeToggle, OnClearButtonClicked, OnOkButtonClicked,
         OnCancelButtonClicked)

namespace {

// A toggle's place below its line is its value, from 1 on. Show and OnOkButtonClicked must go
// through the same toggles in the same order, or saved values would mean others.
std::vector<Ref<Toggle>> valuesOf(Ref<Object> line) { return line->GetBelow<Toggle>(Among::ALL); }

}    // namespace

std::vector<SORT> SortFilterPopup::CreateSortItemList(const std::vector<SORT>& removed) {
    std::vector<SORT> sorts;
    for (auto& [name, value] : MembersOf<SORT>())
        if (const auto sort = SORT(value); sort != SORT::NONE && sort < SORT::DISPOSABLE && std::ranges::find(removed, sort) == removed.end())
            sorts.push_back(sort);
    return sorts;
}

SortFilterPopup::Filters SortFilterPopup::GetInitFilterDic() {
    using enum FILTER;
    // An empty list means that the kind is offered with nothing chosen.
    Filters filters{{RARITY, {}}, {POSITION, {}}, {TYPE, {}}, {CARD, {}}, {GRADE, {}}, {OVERSEA, {}}};
    AdjustSpLeagueFilterSetting(filters);
    return filters;
}

// Its cards can be looked for only while such a league runs.
void SortFilterPopup::AdjustSpLeagueFilterSetting(Filters& filters) {
    // An empty dictionary offers no filters at all, and stays that way.
    if (filters.empty()) return;
    // Values chosen earlier survive try_emplace; without a league they go together with the kind.
    if (Qm::CardUtil::GetSpLeagueFilterGroupId()) filters.try_emplace(FILTER::LEAGUE);
    else filters.erase(FILTER::LEAGUE);
}

void SortFilterPopup::AdjustOverSeaFilterSetting(Filters& filters) {
    if (!filters.empty()) filters.try_emplace(FILTER::OVERSEA);
}

void SortFilterPopup::Show(SORT sort, std::vector<SORT> sorts, std::vector<FILTER> disabled, Filters filters) {
    fill({});
    _isFilling = true;
    _sortType = sort;
    _sortList = std::move(sorts);
    _filterDic = std::move(filters);

    _sortToggleDic.clear();
    // The toggle that the new ones are copied from lives in the same content, so it has to be
    // spared.
    for (const auto old : _sortContent->Children()) if (old != _sortToggle->Owner()) Destroy(old);
    for (const auto key : _sortList) {
        if (key == SORT::NONE) continue;
        const auto toggle = Spawn(*_sortToggle->Owner(), _sortContent)->Get<Toggle>();
        toggle->Owner()->SetActive(true);
        toggle->Owner()->FindBelow("Label")->Get<Text>()->SetText(GetText("TXT_CARD_SORT__" + std::string(NameOf(key))));
        toggle->SetOn(key == sort);
        _sortToggleDic[key] = toggle;
    }

    for (std::size_t i = 0; i < _filterCategoryLine.size(); ++i) {
        const auto line = _filterCategoryLine[i];
        const auto kind = FILTER(i + 1);
        const auto chosen = _filterDic.find(kind);
        // The line of a disabled kind is hidden, but its toggles are set below like the others.
        line->SetActive(chosen != _filterDic.end() && !std::ranges::count(disabled, kind));
        // It's counted up for each toggle, chosen or not: values {1, 3} switch on the first and
        // third.
        int value = 0;
        for (const auto toggle : valuesOf(line))
            toggle->SetOn(++value && chosen != _filterDic.end() && std::ranges::count(chosen->second, value));
    }
    (_pageType == Page::Sort ? _sortTab : _filterTab)->SetOn(true);
    showPage(_pageType);
    _isFilling = false;
    Start(appear());
}

void SortFilterPopup::showPage(Page page) {
    _pageType = page;
    _sortPage->SetActive(page == Page::Sort);
    _filterPage->SetActive(page == Page::Filter);
    _clearButton->SetInteractable(page == Page::Filter);
}

void SortFilterPopup::OnValueChangeToggle(bool) {
    if (!_isFilling) Play(SoundManager::SE_SWITCH);
}

void SortFilterPopup::OnSortPageActivate(bool on) {
    if (on && !_isFilling) Play(SoundManager::SE_SWITCH), showPage(Page::Sort);
}

void SortFilterPopup::OnFilterPageActivate(bool on) {
    if (on && !_isFilling) Play(SoundManager::SE_SWITCH), showPage(Page::Filter);
}

void SortFilterPopup::OnClearButtonClicked() {
    Play(SoundManager::SE_CANCEL);
    _isFilling = true;
    for (const auto line : _filterCategoryLine) for (const auto toggle : valuesOf(line)) toggle->SetOn(false);
    _isFilling = false;
}

void SortFilterPopup::OnOkButtonClicked() {
    if (!IsOpened() || isMoving()) return;
    // If no toggle is on, _sortType stays what Show was given. NONE may be in the list but has no
    // toggle, so it's passed over.
    for (const auto key : _sortList)
        if (const auto toggle = _sortToggleDic.find(key); toggle != _sortToggleDic.end() && toggle->second->IsOn()) {
            _sortType = key;
            break;
        }
    for (auto& [kind, values] : _filterDic) {
        // Kinds beyond the last line have no toggles, and keep the values they came with.
        if (std::size_t(kind) > _filterCategoryLine.size()) continue;
        values.clear();
        int value = 0;
        for (const auto toggle : valuesOf(_filterCategoryLine[std::size_t(kind) - 1]))
            if (++value; toggle->IsOn()) values.push_back(value);
    }
    OnClickButton(OK);
}

void SortFilterPopup::OnCancelButtonClicked() { OnClickButton(CANCEL); }
