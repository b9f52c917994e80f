/*
 * Lets the player support the opponent found in the result data. Setup enables the button while
 * that is possible, and a click runs OpenSupportWindow, which asks the same question again before
 * it changes anything.
 */
#include "client/formation/FollowButton.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/profile/supporters/Supporting.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Pravel.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"

using Qm::DialogManager;
using namespace Qm::Supporting;
using Qm::WorkData::Work;
using Qm::WorkData::Common::OtherUserWork;

STORED(FollowButton, _button)
HANDLERS(FollowButton, OnClickFollowUser)

bool IsSupportEnable(std::uint64_t userId) { return userId != Work::User().UserId() && !IsSupport(StateOf(userId)); }

OtherUserWork FollowButton::Opponent() { return Work::Result().Mode().Pravel().OtherUser(); }
void FollowButton::Setup() { _button->SetInteractable(IsSupportEnable(Opponent().UserId())); }

void FollowButton::OnClickFollowUser() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    Start(OpenSupportWindow(Opponent()));
}

Routine FollowButton::OpenSupportWindow(OtherUserWork user) {
    const auto dialogs = DialogManager::Instance();
    const std::uint64_t userId = user.UserId();
    // The state may be another one than at Setup, so a refusal is explained here: one text for the
    // player's own id, another for somebody already supported.
    if (!IsSupportEnable(userId)) {
        co_await dialogs->Tell("TXT_SL__00020", userId == Work::User().UserId() ? "TXT_TM__00149" : "TXT_TM__00150");
        co_return;
    }
    // Unless the answer is true, the button stays usable for another try.
    if (co_await Change(user, true, true)) _button->SetInteractable(false);
}
