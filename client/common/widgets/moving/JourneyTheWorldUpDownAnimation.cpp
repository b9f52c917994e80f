/*
 * Moves its object along a triangle wave above its first height, computed from the world's time.
 */
#include "client/common/widgets/moving/JourneyTheWorldUpDownAnimation.h"

#include <cmath>

STORED(JourneyTheWorldUpDownAnimation, _PingPoneTime, _PingPoneHight)

void JourneyTheWorldUpDownAnimation::OnUpdate() {
    // With 0.05 and 15, way runs from 0 to 30 in 1.5 seconds: half of it up, half down.
    const double way = std::fmod(World::Time() / _PingPoneTime, 2. * _PingPoneHight);
    Vec3 position = Owner()->Place().Position();
    position.y = _firstPosition + float(way < _PingPoneHight ? way : 2. * _PingPoneHight - way);
    Owner()->Place().SetPosition(position);
}
