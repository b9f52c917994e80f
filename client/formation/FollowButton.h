// Beside the deck of another player: begins to support that player, if it isn't so already.
#pragma once

#include "client/Client.h"

namespace engine { class Button; }
namespace Qm::WorkData::Common { struct OtherUserWork; }

bool IsSupportEnable(std::uint64_t userId);            // somebody else, whom the player doesn't support yet

class FollowButton : public Component {
    COMPONENT(FollowButton, Component)

    Ref<Button> _button;

    void OnClickFollowUser();

public:
    void Setup();                                      // for the opponent whose deck the season's mode has brought

    static Qm::WorkData::Common::OtherUserWork Opponent();
    Routine OpenSupportWindow(Qm::WorkData::Common::OtherUserWork user);
};
