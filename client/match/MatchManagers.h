// The managers of matches. They live for the whole run; what each does comes with the match itself.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

// Keeps two players who watch one match together.
class MatchSyncManager : public SingletonBehaviour<MatchSyncManager> {
    COMPONENT(MatchSyncManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }

public:
    void StartSync() {}                                // if this match needs it
    bool IsSync() const { return false; }              // it runs
    bool IsSycFailed() const { return false; }         // the match goes on all the same
};

// The stamps that players send one another during a match.
class MatchStampManager : public SingletonBehaviour<MatchStampManager> {
    COMPONENT(MatchStampManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }
};

}    // namespace Qm
