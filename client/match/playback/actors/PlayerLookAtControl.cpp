/*
 * Finds how far the head must nod and turn to face the point, limits both and goes part of the way
 * with each call.
 */
#include "client/match/playback/actors/PlayerLookAtControl.h"

#include <numbers>

namespace match::playback {

namespace {

constexpr float MAX_NOD = 20, MAX_TURN = 30, PART_A_FRAME = 0.3F;

float degrees(float y, float x) { return std::atan2(y, x) * 180 / std::numbers::pi_v<float>; }

}    // namespace

void PlayerLookAtControl::Update() {
    if (!Head) return;
    Placement& place = Head->Place();
    Quaternion turn;
    if (Enable) {
        // Seen from the bone below, x leads back and z to the right.
        const Quaternion below = place.WorldRotation() * place.Rotation().Inverse();
        const Vec3 way = below.Inverse() * (LookAt - place.WorldPosition());
        const float nod = std::clamp(-degrees(way.y, std::hypot(way.x, way.z)), -MAX_NOD, MAX_NOD);
        // A point as far to the right as ahead asks for 45 degrees and gets 30.
        const float side = std::clamp(degrees(way.z, -way.x), -MAX_TURN, MAX_TURN);
        turn = Quaternion::Euler({0, side, 0}) * Quaternion::Euler({0, 0, nod});
    }
    // Starts from the rotation that the bone has now, so the motion must have posed it before.
    place.SetRotation(Mix(place.Rotation(), turn, PART_A_FRAME));
}

}    // namespace match::playback
