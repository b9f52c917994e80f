// Makes of the match that was started what playback is given: its settings, what it shows of teams and players, and what the
// match AI is told.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/match/playback/MatchConfig.h"

namespace Qm {

class MatchConfigManager : public SingletonBehaviour<MatchConfigManager> {
    COMPONENT(MatchConfigManager, Component)

    void OnCreated() override { SetupUniqueComponent(); }

public:
    std::shared_ptr<match::MatchConfig> SetMatchConfig();
};

}    // namespace Qm
