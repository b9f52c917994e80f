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
    using KeeperColors = std::array<std::uint32_t, 2>;    // rows of MasterUniformColor, where keepers wear a coloured kit
    std::shared_ptr<match::MatchConfig> SetMatchConfig(const KeeperColors& keeperColors = {1, 1});
};

}    // namespace Qm
