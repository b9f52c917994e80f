/*
 * Fills the popup that lists the prizes of the current box and of those after it. Setup() makes a
 * page for each box, or refreshes the current one, and each page makes a row for each prize.
 * Setup() has to come before Show(), which opens the popup at the first page and ends when it is
 * closed. The arrows move between pages by switching them on and off.
 */
#include "client/modes/road/BoxContents.h"

#include "client/common/events/EventRewards.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(CR2RewardBoxItemObj, _line, _restNumText, _iselBg, _bestIcon, _grayImg)
STORED(CR2RewardBoxPage, _prize, _list, _objLastBox, _objNowBox, _txtBoxCnt, _txtBoxItemNum)
STORED(CR2BoxGachaPopupObj, _page, _btnLeft, _btnRight)
HANDLERS(CR2BoxGachaPopupObj, OnTabValueChangedLeft, OnTabValueChangedRight)

void CR2RewardBoxItemObj::Show(const RoadBox::Prize& prize) {
    // The order is that of the pictures in _iselBg, so the two must change together.
    enum Look { ORDINARY, HIGHLIGHTED, BEST };
    const auto& row = prize.Row;
    _line->Show({row.RewardCat1Id(), row.RewardCat2Id(), row.RewardCat3Id(), row.RewardNum()});
    _restNumText->SetText(Format("{0}/{1}", prize.Left, prize.All));
    // With none left of three, the row reads "0/3" and is greyed out.
    _grayImg->SetActive(!prize.Left);
    _bestIcon->SetActive(row.IsSpecial());
    _iselBg->SetValue(row.IsSpecial() ? BEST : row.IsHighlight() ? HIGHLIGHTED : ORDINARY);
}

void CR2RewardBoxPage::Show(const RoadBox& box) {
    // A page can be shown again and again: the old rows are taken out of the list and destroyed
    // before new ones are added.
    for (auto& old : std::exchange(_prizes, {})) Destroy(old->Owner());
    for (auto& prize : box.Prizes) {
        const auto row = Spawn(*_prize->Owner(), _list->Content());
        row->SetActive(true);
        _prizes.push_back(row->Get<CR2RewardBoxItemObj>());
        _prizes.back()->Show(prize);
    }
    // Back to the start, as the list may have been scrolled before it was refilled.
    _list->Content()->Place().SetAnchoredPosition({});
    _txtBoxCnt->SetText(std::to_string(box.Lap));
    _txtBoxItemNum->SetText(Format("{0}/{1}", box.CountLeft(), box.CountAll()));
    _objLastBox->SetActive(box.IsLast);
    _objNowBox->SetActive(box.IsNow);
}

void CR2BoxGachaPopupObj::Setup(bool isNewBox) {
    // With a new box the whole sequence has moved on, so no old page fits its index any more.
    if (isNewBox) for (auto& old : std::exchange(_pages, {})) Destroy(old->Owner());
    for (std::size_t i = 0; auto& box : RoadBox::FromNowOn()) {
        const bool isMade = i < _pages.size();
        if (!isMade) _pages.push_back(Spawn(*_page->Owner(), _page->Owner()->Parent())->Get<CR2RewardBoxPage>());
        // A page that exists is filled again only for the current box, since drawing changes
        // nothing in the later ones.
        if (!isMade || box.IsNow) _pages[i]->Show(box);
        ++i;
    }
}

// The pages of the others keep their places.
void CR2BoxGachaPopupObj::changeTabPage(std::size_t page) {
    _activeTab = page;
    for (std::size_t i = 0; i < _pages.size(); ++i) _pages[i]->Owner()->SetActive(i == page);
    // With three pages, left is off on page 0 and right on page 2. This keeps the handlers in
    // range: _activeTab is unsigned, and 0 - 1 would wrap to a huge index.
    _btnLeft->SetInteractable(page > 0);
    _btnRight->SetInteractable(page + 1 < _pages.size());
}

void CR2BoxGachaPopupObj::OnTabValueChangedLeft() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    changeTabPage(_activeTab - 1);
}

void CR2BoxGachaPopupObj::OnTabValueChangedRight() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    changeTabPage(_activeTab + 1);
}

Routine CR2BoxGachaPopupObj::Show() {
    changeTabPage(0);
    open();
    co_await closing();
}
