// The managers of matches. They live for the whole run; what each does comes with the match itself.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

// Hands a match to its 3D pitch.
class Match3DManager : public SingletonBehaviour<Match3DManager> {
    COMPONENT(Match3DManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }
};

// Keeps two players who watch one match together.
class MatchSyncManager : public SingletonBehaviour<MatchSyncManager> {
    COMPONENT(MatchSyncManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }
};

// Builds what the pitch needs to know of a match.
class MatchConfigManager : public SingletonBehaviour<MatchConfigManager> {
    COMPONENT(MatchConfigManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }
};

// The stamps that players send one another during a match.
class MatchStampManager : public SingletonBehaviour<MatchStampManager> {
    COMPONENT(MatchStampManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }
};

}    // namespace Qm
