/*
 * Fills a result window with one entry for each prize drawn and then uncovers the entries one
 * after another. Setup has to come before Show: it spawns the entries that Show loads and opens.
 * An entry starts with its contents transparent, and its own Open brings them into sight. The
 * confirm button's state is shared with the back key, so neither closes the window before the last
 * panel is open.
 */
#include "client/modes/road/BoxPrizes.h"

#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/task/TaskSet.h"
#include "client/modes/road/Road.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(CR2GetItemObj, _cgItem, _itemIcon, _itemNum, _objBest, _objPresent, _kujiIcon, _openEffect)
STORED(CR2BoxResultObj, _prize, _getItemTopFirst, _getItemTopSecond, _btnOk, _iselTextBg, _normalText, _specialText)

using namespace Qm;

void CR2GetItemObj::Setup(const WorkData::Common::RewardWork& prize) {
    RewardLabel::ShowIcon(_itemIcon, EventCommon::RewardData::Of(prize));
    _itemNum->SetText(std::to_string(prize.RewardValue()));
    _objBest->SetActive(prize.IsSpecial());
    _objPresent->SetActive(prize.IsMail());
    // A special prize gets the highlighted panel even if it isn't marked as a highlight itself.
    _kujiIcon->SetValue(prize.IsHighlight() || prize.IsSpecial());
    _cgItem->SetAlpha(0);
}

Routine CR2GetItemObj::Load() {
    if (co_await _openEffect->Load(Road::Second.Bundle, "Match_eff_road_box01_vanim", "Match_eff_road_box01_info")) _openEffect->Rest();
}

// Without its film it's open at once.
Routine CR2GetItemObj::Open() {
    co_await _openEffect->Play("panelIconOpen");
    // The panel goes and the item appears between the two waits, so the swap happens while the
    // film is still in use; it's cleared only after its end.
    _kujiIcon->Owner()->SetActive(false);
    _cgItem->SetAlpha(1);
    co_await _openEffect->Wait("openEffectEnd");
    _openEffect->Clear();
}

void CR2BoxResultObj::Setup(const WorkData::WorkNodeDic<WorkData::Common::RewardWork>& prizes, bool canChangeBox) {
    constexpr std::size_t ROW = 5;
    // The list is emptied before the old entries are destroyed. The row choice below counts from
    // zero again, and no destroyed entry stays in it.
    for (auto& old : std::exchange(_prizes, {})) Destroy(old->Owner());
    bool isBest = false;
    for (const auto prize : prizes) {
        // The size is read before the new entry is added. With seven prizes, the first five see 0
        // to 4 and go to the first row, the others see 5 and 6 and go to the second.
        const auto place = Spawn(*_prize->Owner(), _prizes.size() < ROW ? _getItemTopFirst : _getItemTopSecond);
        place->SetActive(true);
        _prizes.push_back(place->Get<CR2GetItemObj>());
        _prizes.back()->Setup(prize);
        isBest |= prize.IsSpecial();
    }
    _getItemTopSecond->SetActive(_prizes.size() > ROW);
    _specialText->SetActive(isBest && canChangeBox);
    _normalText->SetActive(!_specialText->IsOn());
}

Routine CR2BoxResultObj::Show() {
    constexpr double BETWEEN = 0.1, LAST_LOOK = 0.5;
    _iselTextBg->SetValue(0);
    _btnOk->SetInteractable(false);
    open();
    // All films are loaded before the first panel opens, so that loading can't stretch the pauses
    // between them.
    for (auto& prize : _prizes) co_await prize->Load();
    TaskSet opening(this);
    for (auto& prize : _prizes) {
        // Each opening is started without waiting for it, so they overlap: with three prizes they
        // start after about 0.1, 0.2 and 0.3 seconds. The wait below then lasts until all have
        // ended.
        co_await Seconds(BETWEEN);
        opening.StartTask(prize->Open());
    }
    co_await opening.Wait();
    _iselTextBg->SetValue(1);
    co_await Seconds(LAST_LOOK);
    _btnOk->SetInteractable(true);
    co_await closing();
}

void CR2BoxResultObj::OnBackKeyRecieved() {
    if (_btnOk->Interactable()) EventPopup::OnBackKeyRecieved();
    else Tonvi::AudioManager::Play(SoundManager::SE_NG);
}
