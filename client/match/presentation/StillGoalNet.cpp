/*
 * Judges from the ball's place alone whether the goal net is at rest; ForcedUpdate moves the time
 * that IsStable compares with the match clock.
 */
#include "client/match/presentation/StillGoalNet.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/stage/MatchStageMan.h"

namespace match {

STORED(StillGoalNet)

bool StillGoalNet::IsStable() const { return MatchTime::time >= _restsFrom; }

void StillGoalNet::ForcedUpdate() {
    constexpr double SWING = 1;
    const auto ball = MatchCommon::Common().Stats->FindNamedObject("ball");
    if (!_isOn || !ball) return;
    const Vec3 place = ball->Place().WorldPosition();
    // Absolute values let one test serve both goals.
    const float behind = std::abs(place.x), aside = std::abs(place.z);
    const bool isNear = behind > 52.74F && behind < 55.2F && aside < 4.2F && place.y < 2.95F;
    const bool isInTheAir = InToOut && behind < 53.9F && aside < 3.4F && place.y < 2.3F;
    // At x = 54.5 within the net the rest begins a second from now, and is put off again at each
    // update there.
    if (isNear && !isInTheAir) _restsFrom = MatchTime::time + SWING;
}

}    // namespace match
