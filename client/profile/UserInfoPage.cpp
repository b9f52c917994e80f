/*
 * Gives the profile's pages their two ways out, saving and leaving. Both hold the profile's busy
 * counter to their end, so no second tap gets in between, and both finish with BackToMain. Derived
 * pages say through HasChanges and Save what there is to keep.
 */
#include "client/profile/UserInfoPage.h"

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/profile/UserInfoBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(UserInfoPage)
HANDLERS(UserInfoPage, OnClickSave)

Ref<UserInfoBaseObj> UserInfoPage::Profile() const { return Owner()->GetAbove<UserInfoBaseObj>(); }

Routine UserInfoPage::OnClickSave() {
    if (Profile()->IsBusy()) co_return;
    const auto busy = Profile()->TakeBusy();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (HasChanges()) {
        // If saving fails, the page stays open with the player's choice. Without changes no
        // request is sent at all.
        if (!co_await Save()) co_return;
        Profile()->TakeOver();
    }
    Profile()->BackToMain();
}

Routine UserInfoPage::Leave() {
    const auto busy = Profile()->TakeBusy();
    // Leaving without changes needs no question. With changes, an answer other than 1 ends the
    // routine and the page stays as it was.
    if (!HasChanges()) Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    else if (1 != co_await DialogManager::Instance()->Ask({.message = TextResources::GetText("TXT_UD__00071"),
                                                           .templ = DialogManager::TemplateType::CancelOk,
                                                           .title = TextResources::GetText("TXT_UD__00070"),
                                                           .backKey = 0,
                                                           .height = 300,
                                                           .option = {.valign = true, .lineSpacing = 2}})) co_return;
    Profile()->BackToMain();
}
