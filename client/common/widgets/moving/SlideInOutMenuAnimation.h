// Slides its object into its place and out again, from wherever it stands, and may fade it meanwhile:
//
//     co_await _passport->doSlideIn();
//
// While one slide runs, another one isn't begun.
#pragma once

#include "client/Client.h"
#include "engine/anim/Curve.h"
#include "engine/data/Enum.h"

namespace engine { class CanvasGroup; }

ENUM(SLIDE_STATUS, NONE, SLIDE_IN, SLIDE_OUT)

class SlideInOutMenuAnimation : public Component {
    COMPONENT(SlideInOutMenuAnimation, Component)

    Vec3 _inPosition, _outPosition;
    float _slideSec = 1;
    Curve _animeCurve = Curve::Lines({{0, 0}, {1, 1}});    // how far it is after which part of the time
    Ref<CanvasGroup> _cgFade;
    bool _inAlpha = true, _outAlpha = true;            // it fades on its way

    SLIDE_STATUS _nowStatus = SLIDE_STATUS::NONE;
    Running _sliding;
    Vec3 _startPos;

    void OnCreated() override;
    Running begin(SLIDE_STATUS way, const std::string& sound);
    Routine slide(SLIDE_STATUS way);
    void setAlpha(float alpha);

public:
    Running doSlideIn(const std::string& sound = {}) { return begin(SLIDE_STATUS::SLIDE_IN, sound); }
    Running doSlideOut() { return begin(SLIDE_STATUS::SLIDE_OUT, {}); }
    void ResetSlide();                                 // to where it was drawn

    bool IsDoSlide() const { return bool(_sliding); }
    SLIDE_STATUS getSlideStatus() const { return _nowStatus; }    // of the last one that has ended
};
