#pragma once

#include "client/match/playback/PlayerID.h"
#include "engine/asset/Blueprint.h"

namespace match::skill {

// What a skill looks like, by its kind and rank: SkillEffectDB.store.xml has those that differ from play.
struct MatchSkillEffectConfig : Asset {
    float SlowTime = 0, SlowSpeed = 1;                 // for so many seconds play goes on so much slower
    std::vector<std::shared_ptr<Blueprint>> Effects;   // on the player, in metres
    float EffectTime = 1.5F;                           // seconds after which they go
    std::string SE;
    RECORD(SlowTime, SlowSpeed, Effects, EffectTime, SE)
};

std::shared_ptr<const MatchSkillEffectConfig> EffectOf(SkillID skill);    // may be none

}    // namespace match::skill
