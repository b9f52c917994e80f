// On the row of another user: what the player and that user are to each other. A tap on the row begins to support them, unless the player
// does already.
#pragma once

#include "client/Client.h"
#include "client/workdata/nodes/Card.h"

namespace engine { class Button; class Image; }

class FollowMark : public Component {
    COMPONENT(FollowMark, Component)

    Ref<Image> _imgSupport;
    Ref<Button> _button;

    Qm::WorkData::Common::OtherUserWork _user;

    void refresh();
    Routine OnClickFollow();

public:
    void Show(const Qm::WorkData::Common::OtherUserWork& user);
    void Hide();                                       // it's the player's own row
};
