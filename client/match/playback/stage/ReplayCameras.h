// How replays are filmed. Each camera is made from a record of the store of stages.
#pragma once

#include "client/match/playback/record/ReplayPlayer.h"
#include "engine/asset/Store.h"

namespace match::stage {

struct MatchStageReplayCameraConfig : Asset {
    std::string Camera;                                // whose lens it has
    RECORD(Camera)
};

std::unique_ptr<replay::IReplayCamera> CreateReplayCamera(std::shared_ptr<const MatchStageReplayCameraConfig> config);

}    // namespace match::stage
