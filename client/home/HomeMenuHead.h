// The head of the side menu, in the player's colours.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Text; }
class ClubColors;

class HomeMenuHead : public Component {
    COMPONENT(HomeMenuHead, Component)

    Ref<ClubColors> _clubColors;
    Ref<Image> _emblem;
    Ref<Text> _txtTeamName;

    void OnEnabled() override;
};
