/*
 * Each update adds a z rotation scaled by the elapsed time, so frame rate doesn't change the
 * speed.
 */
#include "client/common/Turning.h"

STORED(Turning, _degrees)

void Turning::OnUpdate() {
    Placement& place = Owner()->Place();
    place.SetRotation(place.Rotation() * Quaternion::Euler({0, 0, _degrees * float(World::Delta())}));
}
