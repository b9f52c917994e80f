#include "client/modes/road/BoxContents.h"

#include "client/common/events/EventRewards.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(BoxPrize, _line, _restNumText, _iselBg, _bestIcon, _grayImg)
STORED(BoxPage, _prize, _list, _objLastBox, _objNowBox, _txtBoxCnt, _txtBoxItemNum)
STORED(BoxContents, _page, _btnLeft, _btnRight)
HANDLERS(BoxContents, OnTabValueChangedLeft, OnTabValueChangedRight)

void BoxPrize::Show(const RoadBox::Prize& prize) {
    enum Look { ORDINARY, HIGHLIGHTED, BEST };
    const auto& row = prize.Row;
    _line->Show({row.RewardCat1Id(), row.RewardCat2Id(), row.RewardCat3Id(), row.RewardNum()});
    _restNumText->SetText(Format("{0}/{1}", prize.Left, prize.All));
    _grayImg->SetActive(!prize.Left);
    _bestIcon->SetActive(row.IsSpecial());
    _iselBg->SetValue(row.IsSpecial() ? BEST : row.IsHighlight() ? HIGHLIGHTED : ORDINARY);
}

void BoxPage::Show(const RoadBox& box) {
    for (auto& old : std::exchange(_prizes, {})) Destroy(old->Owner());
    for (auto& prize : box.Prizes) {
        const auto row = Spawn(*_prize->Owner(), _list->Content());
        row->SetActive(true);
        _prizes.push_back(row->Get<BoxPrize>());
        _prizes.back()->Show(prize);
    }
    _list->Content()->Place().SetAnchoredPosition({});
    _txtBoxCnt->SetText(std::to_string(box.Lap));
    _txtBoxItemNum->SetText(Format("{0}/{1}", box.CountLeft(), box.CountAll()));
    _objLastBox->SetActive(box.IsLast);
    _objNowBox->SetActive(box.IsNow);
}

void BoxContents::Setup(bool isNewBox) {
    if (isNewBox) for (auto& old : std::exchange(_pages, {})) Destroy(old->Owner());
    for (std::size_t i = 0; auto& box : RoadBox::FromNowOn()) {
        const bool isMade = i < _pages.size();
        if (!isMade) _pages.push_back(Spawn(*_page->Owner(), _page->Owner()->Parent())->Get<BoxPage>());
        if (!isMade || box.IsNow) _pages[i]->Show(box);
        ++i;
    }
}

// The pages of the others keep their places.
void BoxContents::changeTabPage(std::size_t page) {
    _activeTab = page;
    for (std::size_t i = 0; i < _pages.size(); ++i) _pages[i]->Owner()->SetActive(i == page);
    _btnLeft->SetInteractable(page > 0);
    _btnRight->SetInteractable(page + 1 < _pages.size());
}

void BoxContents::OnTabValueChangedLeft() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    changeTabPage(_activeTab - 1);
}

void BoxContents::OnTabValueChangedRight() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    changeTabPage(_activeTab + 1);
}

Routine BoxContents::Show() {
    changeTabPage(0);
    open();
    co_await closing();
}
