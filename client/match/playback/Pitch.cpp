/*
 * Resolves team targets to sides, and brings turns and angles to headings of at most half a turn
 * either way.
 */
#include "client/match/playback/Pitch.h"

#include <numbers>

namespace match {

using enum defines::TeamTarget;

defines::Side TeamTargetEx::GetSide(defines::TeamTarget target) {
    switch (target) {
        case Home: return defines::Side::Home;
        case Away: return defines::Side::Away;
        case Our: return _ours;
        case Their: return SideEx::Reverse(_ours);
    }
    throw std::invalid_argument("no such side of a match");
}

float EulerAngleYRad(Quaternion turn) {
    const float angle = std::asin(std::clamp(2 * turn.w * turn.y, -1.F, 1.F));
    // asin only reaches 90 degrees either way. Where y outweighs w the turn is wider: at 120
    // degrees asin gives 60, and 180 - 60 is 120.
    if (turn.w * turn.w >= turn.y * turn.y) return angle;
    return (angle > 0 ? 1.F : -1.F) * std::numbers::pi_v<float> - angle;
}

float NarrowAngle(float degrees) {
    const float rest = std::fmod(degrees, 360.F);
    return rest > 180 ? rest - 360 : rest < -180 ? rest + 360 : rest;
}

}    // namespace match
