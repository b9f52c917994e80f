// Another user by name, level, club and main card: on plates, and where the player is asked about them.
#pragma once

#include "client/Client.h"

class CardView;
namespace engine { class Image; class Text; }
namespace Qm::WorkData::Common { struct OtherUserWork; }

class OtherUserView : public Component {
    COMPONENT(OtherUserView, Component)

    Ref<CardView> _cardView;
    Ref<Image> _emblem, _badge;
    Ref<Text> _name, _level;

public:
    void Show(const Qm::WorkData::Common::OtherUserWork& user);
    void Clear();                                      // the card
};
