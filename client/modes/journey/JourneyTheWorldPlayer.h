// The captain of the player's team, who stands on the map in the home kit. Without a captain, or until he is whole, nobody is there.
#pragma once

#include "client/Client.h"

namespace engine { class RawImage; }
class HomePlayer;

class JourneyTheWorldPlayer : public Component {
    COMPONENT(JourneyTheWorldPlayer, Component)

    Ref<RawImage> _picture;
    Ref<Object> _template;                             // a HomePlayer

    Ref<HomePlayer> _model;

    void OnCreated() override;
    void OnDestroyed() override;
    Routine create(std::uint64_t userCardId, bool isKeeper);
    void rise(float part);

public:
    void Hop();                                        // he has just come here
};
