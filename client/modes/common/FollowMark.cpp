/*
 * Shows by an icon how the player and another user stand to each other, and lets a tap begin the
 * support. The state isn't kept here: refresh asks Supporting for it by the id of the copied user,
 * and sets icon and button together.
 */
#include "client/modes/common/FollowMark.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/profile/supporters/Supporting.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"

STORED(FollowMark, _imgSupport, _button)
HANDLERS(FollowMark, OnClickFollow)

using namespace Qm;

void FollowMark::Show(const WorkData::Common::OtherUserWork& user) {
    _user = DeepCopy(user);                            // other replies come before it's tapped
    _imgSupport->Owner()->SetActive(true);
    refresh();
}

void FollowMark::Hide() {
    _imgSupport->Owner()->SetActive(false);
    _button->SetInteractable(false);
}

void FollowMark::refresh() {
    const auto state = Supporting::StateOf(_user.UserId());
    _button->SetInteractable(!Supporting::IsSupport(state));
    ShowPicture(_imgSupport, TextureLoader::SupportStateIconAgent::Load(state));
}

Routine FollowMark::OnClickFollow() {
    // Held until the change has been answered, so that no second tap sends it again.
    const auto still = MenuManager::TakeNonInteractable();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // If nothing was changed, icon and button stay as they were.
    if (co_await Supporting::Change(_user, true, true)) refresh();
}
