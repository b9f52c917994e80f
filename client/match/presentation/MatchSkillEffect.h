#pragma once

#include "client/match/playback/PlayerID.h"
#include "engine/asset/Asset.h"

namespace match::skill {

// What a skill looks like, by its kind and rank: SkillEffectDB.store.xml has those that differ from play.
struct MatchSkillEffectConfig : Asset {
    float SlowTime = 0, SlowSpeed = 1;                 // for so many seconds play goes on so much slower
    RECORD(SlowTime, SlowSpeed)
};

std::shared_ptr<const MatchSkillEffectConfig> EffectOf(SkillID skill);    // may be none

}    // namespace match::skill
