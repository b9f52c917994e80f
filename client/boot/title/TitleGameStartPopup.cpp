/*
 * Offers the ways to begin without an account and hands the choice to the base window's answer,
 * which GameStartType later reads back. Setup looks for a stored backup of player id and token;
 * without one the recover button is hidden and the window is 540 high instead of 660.
 */
#include "client/boot/title/TitleGameStartPopup.h"

#include "client/sound/Sound.h"
#include "client/storage/UserSaveData.h"

using Qm::SoundManager;

STORED(TitleGameStartPopup, _btnRecoverObj)
HANDLERS(TitleGameStartPopup, OnClickBtnNewData, OnClickBtnInheritData, OnClickBtnRecoverData)

void TitleGameStartPopup::Setup() {
    TitlePopupBase::Setup();
    const bool canRecover = Qm::UserSaveData::LoadBackupPlayerIdAndAuthToken().has_value();
    _btnRecoverObj->SetActive(canRecover);
    setHeight(canRecover ? WINDOW_HEIGHT_FULL : WINDOW_HEIGHT_NO_RECOVER);
}

void TitleGameStartPopup::OnClickBtnNewData() { answer(int(Type::NewData), SoundManager::SE_OK); }
void TitleGameStartPopup::OnClickBtnInheritData() { answer(int(Type::InheritData), SoundManager::SE_OK); }
void TitleGameStartPopup::OnClickBtnRecoverData() { answer(int(Type::RecoverData), SoundManager::SE_OK); }
