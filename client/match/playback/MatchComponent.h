// Brings a match into the game: waits until the one before has gone, loads what it needs, and runs its stages. Whoever adds
// this to an object gives it the match's data; the match goes with the object.
#pragma once

#include "client/match/playback/MatchConfig.h"

namespace match {

class MatchComponent : public Component {
    COMPONENT(MatchComponent, Component)

    Ref<Object> _match;

    void OnStart() override { Start(begin()); }
    void OnDestroyed() override;
    Routine begin();
    void OnFinished() { Destroy(Ref<Component>(this)); }

public:
    std::shared_ptr<match::MatchConfig> MatchConfig;   // it waits for it
};

}    // namespace match
