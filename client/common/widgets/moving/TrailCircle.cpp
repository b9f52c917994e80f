/*
 * Leads an object around an ellipse, working out its place afresh from the time into the round.
 * The trail stays off for the first round, and OnUpdate switches it on when that is over.
 * TrailCircleEx lets the base do its setup, then sets the sorting.
 */
#include "client/common/widgets/moving/TrailCircle.h"

#include "engine/effect/TrailRenderer.h"

#include <numbers>

STORED(TrailCircle, posCenter, speed, a, b, degDelay, degGrad, isReverse)
STORED(TrailCircleEx, OrderInLayer, _SortingLayer)

void TrailCircle::OnCreated() {
    // At 0 or less no round would ever end, and the trail would stay off.
    if (speed <= 0) speed = 1;
    if (const auto trail = Owner()->Get<TrailRenderer>()) {
        trail->SetEnabled(false);          // for the first round
        trail->Clear();
    }
    setPos();
}

void TrailCircleEx::OnCreated() {
    TrailCircle::OnCreated();
    if (const auto trail = Owner()->Get<TrailRenderer>()) {
        trail->SortingLayer = _SortingLayer;
        trail->SortingOrder = OrderInLayer;
    }
}

void TrailCircle::OnUpdate() {
    _time += float(World::Delta());
    if (_time * speed > 1) {
        _time = 0;
        const auto trail = Owner()->Get<TrailRenderer>();
        if (trail && !trail->IsEnabled()) trail->SetEnabled(true);
    }
    setPos();
}

void TrailCircle::setPos() {
    constexpr float RADIANS = std::numbers::pi_v<float> / 180;
    // With speed 0.5 and degDelay 90, one second leads to 270 degrees.
    const float degrees = degDelay + 360 * _time * speed, angle = (isReverse ? -degrees : degrees) * RADIANS;
    const float height = b * std::sin(angle), tilt = degGrad * RADIANS;
    Place().SetPosition(posCenter + Vec3(a * std::cos(angle), height * std::cos(tilt), -height * std::sin(tilt)));
}
