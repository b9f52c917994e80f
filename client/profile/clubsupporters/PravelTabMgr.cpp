/*
 * Runs the strip of tabs over the matchdays. setup labels the buttons and gathers those in use;
 * changeTab lights one, scrolls it into view and tells the owner through the callback. Tab numbers
 * count the buttons in use, so setup must run before a tab is chosen.
 */
#include "client/profile/clubsupporters/PravelTabMgr.h"

#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(PravelTabMgr, _listButtons, _btnLeftArrow, _btnRightArrow, _viewport, _contentRect)

void PravelTabMgr::TabButton::setButton(bool isOn) const {
    btnOff->SetActive(!isOn);
    btnOn->SetActive(isOn);
}

// The last one may have fewer.
std::string PravelTabMgr::labelOf(int tab, int matches) {
    // With 20 matches tab 2 starts at 15 and ends at 20, not 21.
    const int first = tab * MATCHES_PER_TAB + 1;
    return matches < first ? Format("{0}節", first) : Format("{0}-{1}節", first, std::min(matches, first + MATCHES_PER_TAB - 1));
}

void PravelTabMgr::setup(int matchCnt, int playoffCnt, bool isPlayoff, Callback<int, bool> changeCallback) {
    _changeCallBack = std::move(changeCallback);
    _nowBtnNo = -1;
    // 14 matches give 13 / 7 = 1 as the last tab, 15 give 2. Without matches it is 0, so the first
    // tab stays.
    const int regular = matchCnt - playoffCnt, last = std::max(regular - 1, 0) / MATCHES_PER_TAB;
    _workButtons.clear();
    for (int i = 0; i < std::ssize(_listButtons); ++i) {
        const auto& tab = _listButtons[std::size_t(i)];
        if (!tab.isPlayoff) for (auto text : {tab.textOff, tab.textOn}) text->SetText(labelOf(i, regular));
        const bool isUsed = tab.isPlayoff ? playoffCnt > 0 && isPlayoff : i <= last;
        tab.btnRoot->SetActive(isUsed);
        if (isUsed) _workButtons.push_back(tab);
    }
}

int PravelTabMgr::PlayoffTab() const { return !_workButtons.empty() && _workButtons.back().isPlayoff ? int(_workButtons.size()) - 1 : -1; }

int PravelTabMgr::changeTab(int btnNo) {
    constexpr float TAB_WIDTH = 145;
    // The play-offs' place in the full list is turned into that among the tabs in use: with three
    // ordinary tabs before it, it becomes 3.
    if (btnNo >= 0 && btnNo < std::ssize(_listButtons) && _listButtons[std::size_t(btnNo)].isPlayoff) btnNo = PlayoffTab();
    if (btnNo == _nowBtnNo) return btnNo;
    // Stays -1 if no tab has this number; then none is lit and both arrows are off.
    _nowBtnNo = -1;
    for (int i = 0; i < std::ssize(_workButtons); ++i) {
        _workButtons[std::size_t(i)].setButton(i == btnNo);
        if (i == btnNo) _nowBtnNo = i;
    }
    _btnLeftArrow->SetInteractable(checkTabMove(-1));
    _btnRightArrow->SetInteractable(checkTabMove(1));

    const float room = _viewport->Place().Size().x, hidden = std::max(TAB_WIDTH * float(_workButtons.size()) - room, 0.f);
    // Centres the tab, but not past the strip's ends: in a room of 435 with six tabs, tab 2 gives
    // -145, while tab 0 would give 145 and is held at 0.
    const float middle = room / 2 - TAB_WIDTH * (float(_nowBtnNo) + 0.5f);
    _contentRect->Place().SetAnchoredPosition({std::clamp(middle, -hidden, 0.f), _contentRect->Place().AnchoredPosition().y});
    _changeCallBack(_nowBtnNo, _nowBtnNo >= 0 && _workButtons[std::size_t(_nowBtnNo)].isPlayoff);
    return _nowBtnNo;
}

bool PravelTabMgr::checkTabMove(int add) const {
    return _nowBtnNo >= 0 && _nowBtnNo + add >= 0 && _nowBtnNo + add < std::ssize(_workButtons);
}
