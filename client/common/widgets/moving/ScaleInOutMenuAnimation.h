// Brings its object from one scale to another, and may fade it meanwhile:
//
//     co_await _stamp->doScale();
//
// While it's on its way it isn't begun again.
#pragma once

#include "client/Client.h"
#include "engine/anim/Curve.h"

namespace engine { class CanvasGroup; }

class ScaleInOutMenuAnimation : public Component {
    COMPONENT(ScaleInOutMenuAnimation, Component)

    Vec3 _startScale{0, 0, 0}, _endScale{0, 0, 0};
    float _scaleSec = 1;
    Curve _animeCurve = Curve::Lines({{0, 0}, {1, 1}});    // how far it is after which part of the time
    Ref<CanvasGroup> _cgFade;
    float _startAlpha = 1, _endAlpha = 1;

    Running _scaling;

    Routine scale();
    void show(float part);

public:
    Running doScale();
    bool IsDoScale() const { return bool(_scaling); }
};
