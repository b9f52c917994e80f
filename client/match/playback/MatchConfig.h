// All that a match is played from. It's filled before the match, and nobody changes it afterwards.
#pragma once

#include "client/match/engine/DravoRecords.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchPlaybackConfig.h"
#include "client/match/presentation/Commentary.h"
#include "client/model3d/player/PlayerModelAgent.h"
#include "client/model3d/stage/StadiumModel.h"
#include "client/sound/SoundManager.h"

namespace match {

struct MatchConfig {
    std::shared_ptr<MatchPlaybackConfig> PlaybackConfig = std::make_shared<MatchPlaybackConfig>();
    std::shared_ptr<data::MatchData> MatchData = std::make_shared<data::MatchData>();
    std::array<std::vector<model3d::PlayerLook>, defines::SIDE_NUM> Players;
    model3d::StadiumModelConfig Stadium;
    int BallID = 1;
    DravoInterface::drvInitData AI;
    std::uint32_t AIVersion = 0;

    using BGM_TYPE = Qm::SoundManager::BGM_TYPE;
    struct { BGM_TYPE MatchBGMType{}, ReplayBGMType{}, HalfTimeBGMType{}, WinBGMType{}; } BGMData;
    struct { std::string Variant; std::vector<sound::MatchVoice> Voices; } VoiceData;    // who speaks, and what he may say

    CSDEF::MATCH::FORCE_RESTART ForceRestart{};    // for developers: what happens first
};

}    // namespace match
