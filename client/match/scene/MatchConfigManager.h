// Makes of the match that was started what playback is given. There is one such record at a time; it lasts until the match
// is taken down.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/match/playback/MatchConfig.h"

namespace Qm {

class MatchConfigManager : public SingletonBehaviour<MatchConfigManager> {
    COMPONENT(MatchConfigManager, Component)

    std::shared_ptr<match::MatchConfig> _matchConfig;

    void OnCreated() override { SetupUniqueComponent(); }
    void Init();
    Routine SetPlayerModel();

public:
    Routine SetMatchConfig();                          // all of it. An opponent whose kit looks like the player's changes
    void SetMatchConfigPrefetch();                     // only the ball and the stadium
    std::shared_ptr<match::MatchConfig> GetMatchConfig() const { return _matchConfig; }
    void DestroyMatchConfig() { _matchConfig = nullptr; }
};

// The parts that are read from the match's row of settings, and what is shown of teams, cards and users.
void SetPlaybackConfig(match::MatchPlaybackConfig& config);
void SetSound(match::MatchConfig& config);
void SetMatchData(match::data::MatchData& data);

}    // namespace Qm
