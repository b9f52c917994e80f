/*
 * Shows either a button or a request for a tap and suspends the caller until the player answers;
 * the back key stands in for whichever is awaited.
 */
#include "client/modes/tm2/ResultPage.h"

#include "client/sound/Sound.h"

namespace tm2 {

using Qm::SoundManager;

STORED(ResultPage, _ObjButton, _ObjTap, _tap)
HANDLERS(ResultPage, OnClick)

Answer<bool> ResultPage::Setup() {
    for (auto later : {_ObjButton, _ObjTap}) later->SetActive(false);
    return BaseObj::Setup();
}

Routine ResultPage::WaitForOk() {
    // The flag is still set from an earlier wait, and would end this one at once.
    _IsClick = false;
    _ObjButton->SetActive(true);
    co_await Until([this] { return _IsClick; });
    _ObjButton->SetActive(false);
}

Routine ResultPage::WaitForTap(bool isBackKeyActive) {
    _IsBackKeyActive = isBackKeyActive;
    _ObjTap->SetActive(true);
    co_await _tap->WaitForTap();
    _ObjTap->SetActive(false);
    _IsBackKeyActive = false;
}

void ResultPage::OnClick() {
    // The exchange lets only the first click through, so repeated ones make no second sound.
    if (!_ObjButton->IsOn() || std::exchange(_IsClick, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}

void ResultPage::OnClickBackButton() {
    if (_ObjButton->IsOn()) OnClick();
    else if (_IsBackKeyActive) _tap->Tap();
    else Tonvi::AudioManager::Play(SoundManager::SE_NG);
}

}    // namespace tm2
