/*
 * Gives the cup's dialogs their common window for supporting others, and a dialog with the gift's
 * text that closes on its button.
 */
#include "client/modes/tm2/dialogs/TMDialogObj.h"

#include "client/modes/tm2/Cup.h"
#include "client/sound/Sound.h"
#include "engine/ui/Text.h"

STORED(TMDialogBaseObj)
STORED(TMDialogRewardFollowObj, _text)
HANDLERS(TMDialogRewardFollowObj, OnClickButtonOK)

Routine TMDialogBaseObj::DispSupporterWindow(std::vector<AfterMatch::OtherUserWork> users) {
    return AfterMatch::OfferSupport(Owner(), std::move(users), {.size = SupportWindowPopup::WindowSize::Small, .isTournament = true});
}

Routine TMDialogRewardFollowObj::Init(bool isSetParent) {
    // Set back at each Init, so the button works again if the dialog is reused.
    _isClickButton = false;
    _text->SetText(tm2::DataManager::GetGiftText());
    return TMDialogBaseObj::Init(isSetParent);
}

void TMDialogRewardFollowObj::OnClickButtonOK() {
    // Only the first tap gets through; others during the closing would start Close again.
    if (std::exchange(_isClickButton, true)) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    Start(Close(true));
}
