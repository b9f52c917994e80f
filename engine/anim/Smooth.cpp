/*
 * Steps a value towards a goal by the closed formula of a damped spring, with the velocity carried
 * from call to call by the caller.
 */
#include "engine/anim/Smooth.h"

namespace engine {

// A critically damped spring, solved exactly: steps of any length come out alike.
Vec3 Smooth(Vec3 current, Vec3 goal, Vec3& velocity, float time, float seconds, float topSpeed) {
    time = std::max(time, 0.0001f);
    const float stiffness = 2 / time, reach = topSpeed * time;
    Vec3 away = current - goal;
    // Further off than reach, the spring pulls as if the goal were only that far away, which
    // limits the speed.
    if (const float distance = away.Length(); distance > reach) away = away * (reach / distance);

    const Vec3 pull = velocity + away * stiffness;
    const float left = std::exp(-stiffness * seconds);
    // With time 0.5, a step of 0.25 from 1 to 0 at rest has stiffness 4 and pull 4: (1 + 1) *
    // 0.368 = 0.736.
    const Vec3 next = current - away + (away + pull * seconds) * left;
    const Vec3 before = goal - current, after = goal - next;
    // A negative product means that the step has passed the goal, so it ends there at rest.
    if (before.x * after.x + before.y * after.y + before.z * after.z < 0) {
        velocity = {};
        return goal;
    }
    velocity = (velocity - pull * (stiffness * seconds)) * left;
    return next;
}

float Smooth(float current, float goal, float& velocity, float time, float seconds, float topSpeed) {
    Vec3 speed(velocity, 0);
    const float next = Smooth(Vec3(current, 0), Vec3(goal, 0), speed, time, seconds, topSpeed).x;
    velocity = speed.x;
    return next;
}

}    // namespace engine
