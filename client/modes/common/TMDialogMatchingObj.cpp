/*
 * Shows the search dialog with its animation and locks cancelling for the first three seconds
 * after it has opened. The flag _canCancel decides for button and back key alike; while it is off,
 * the back key only makes a sound.
 */
#include "client/modes/common/TMDialogMatchingObj.h"

#include "client/assets/VanimLoader.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/sound/Sound.h"

STORED(TMDialogMatchingObj, _earthObj, _buttonActionCancel)
HANDLERS(TMDialogMatchingObj, OnClickCancel)

using Qm::SoundManager;

Routine TMDialogMatchingObj::Init(bool isSetParent) {
    co_await VanimLoader::Create(_earthObj, "qm/menu/match/common/menu_match_common", "Match_ani_tour_matching_vanim", "Match_ani_tour_matching_info");
    _buttonActionCancel->SetEnableRepeat(false);
    co_await DialogBase::Init(isSetParent);
}

Routine TMDialogMatchingObj::OpenPostProcess() {
    co_await DialogBase::OpenPostProcess();
    // Not awaited, or opening would last three seconds longer.
    Start(unlock());
}

Routine TMDialogMatchingObj::unlock() {
    constexpr double LOCKED = 3;
    co_await Seconds(LOCKED);
    _canCancel = true;
    _buttonActionCancel->SetEnableRepeat(true);
}

void TMDialogMatchingObj::OnClickCancel() {
    // The flag is taken back with the first tap, so Close is started only once.
    if (!std::exchange(_canCancel, false)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    Start(Close(true));
}

void TMDialogMatchingObj::OnBackKey() {
    if (_canCancel) OnClickCancel();
    else Tonvi::AudioManager::Play(SoundManager::SE_NG);
}
