// Brings a match into the game: waits until the one before has gone, loads what it needs, and runs its stages. Whoever adds
// this to an object gives it the match's data; the match goes with the object.
#pragma once

#include "client/match/playback/MatchConfig.h"

namespace match {

class MatchComponent : public Component {
    COMPONENT(MatchComponent, Component)

    Ref<Object> _match, _prefetched;
    Running _beginning;
    bool _hasBegun = false;

    void OnStart() override { _beginning = Start(begin()), _hasBegun = true; }
    void OnDestroyed() override;
    Routine begin();
    void OnFinished() { Destroy(Ref<Component>(this)); }

public:
    std::shared_ptr<match::MatchConfig> MatchConfig;   // it waits for it
    void Prefetch(const match::MatchConfig& config);   // loads ball and stadium meanwhile
    bool IsAlive() const;                              // it is there, or will be
};

}    // namespace match
