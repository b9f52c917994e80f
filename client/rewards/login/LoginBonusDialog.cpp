/*
 * Plays the window sounds and hands opening, closing and the questions about its state to the
 * window action.
 */
#include "client/rewards/login/LoginBonusDialog.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/sound/Sound.h"

using Qm::SoundManager;

STORED(LoginBonusDialog, _windowAction)

void LoginBonusDialog::onOpenPopUp(Ref<Object> backKeyReceiver) {
    // The log-in bonus body passes its own object here and takes the back key for OK.
    SetBackKeyMessageTransferObject(backKeyReceiver);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _windowAction->Open();
}

void LoginBonusDialog::onClosePopUp() {
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    _windowAction->Close();
}

bool LoginBonusDialog::IsBusy() const { return _windowAction->IsBusy(); }
bool LoginBonusDialog::IsOpen() const { return _windowAction->IsOpen(); }
