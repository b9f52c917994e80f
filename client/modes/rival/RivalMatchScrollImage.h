// Lets a texture run through its frame, once in so many seconds, again and again. It may hurry and linger on its way.
#pragma once

#include "client/Client.h"
#include "engine/anim/Curve.h"
#include "engine/ui/Slider.h"

namespace engine { class RawImage; }

class RivalMatchScrollImage : public Component {
    COMPONENT(RivalMatchScrollImage, Component)

    Ref<RawImage> _slideImage;
    float _slideSec = 1;
    Curve _animeCurve = Curve::Lines({{0, 0}, {1, 1}});    // how far it is after which part of the time
    SlideDirection _slideDirection = SlideDirection::RIGHT;

    double _startTime = 0;
    float _startX = 0;                                     // of the part that is seen

    void OnCreated() override;
    void OnUpdate() override;
};
