#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "tests/bench/Measure.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;

// What is stepped each frame beside play, while two skills after the other bring all that they have.
MEASURE(EffectsOfAMatch, 0.5ms) {
    World world;
    MadeUpMatch shown;
    using CSDEF::SPSKILL::CATEGORY, CSDEF::SPSKILL::RANK;
    MatchCommon::Common().Data->SkillData = {{SkillID(1), "", RANK::A, CATEGORY::SHOOT_POWER}, {SkillID(2), "", RANK::A, CATEGORY::DRIBBLE_TEC}};
    int frame = 0;
    for (auto _ : state) {
        if (++frame % 60 == 0) skill::MatchSkillMan::StartSkill({defines::Side::Home, frame / 60 % 11}, SkillID(1 + frame / 60 % 2), {});
        world.Frame(1 / 60.);
    }
}
