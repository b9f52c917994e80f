// One tween of a TweenManager's list, as stored data describes it.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"
#include "engine/data/Geometry.h"

ENUM(tweenType, MoveTo, MoveFrom, MoveAdd, MoveBy, MoveUpdate, RotateTo, RotateFrom, RotateAdd, RotateBy, RotateUpdate,
     ScaleTo, ScaleFrom, ScaleAdd, ScaleBy, ScaleUpdate, ColorFade, AlphaFade, AlphaFade2, TextAnim,
     ShakePosition, ShakeRotation, ShakeScale, PunchPosition, PunchRotation, PunchScale, SizeTo, SizeFrom)

// But for the first one these are the engine's names.
ENUM(easeType, none, easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart,
     easeOutQuart, easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine,
     easeInExpo, easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce,
     easeOutBounce, easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic, easeOutElastic,
     easeInOutElastic, punch)

ENUM(loopType, none, loop, pingPong)

// Numbers stand in texts; an empty one is not given.
struct TweenData {
    Ref<Object> TargetObject;              // without one it is never started
    bool FirstStart = false;               // starts with the list
    tweenType TweenType = tweenType::MoveTo;
    std::string X, Y, Z;
    bool UseRelativePosition = false;      // X, Y, Z and positions count from where the target is
    std::vector<Vec3> Position;            // in place of X, Y, Z: a point, or a path
    std::string Time, Delay;
    easeType EaseType = easeType::none;
    loopType LoopType = loopType::none;
    std::vector<std::string> CompleteCallbackElementNumber;    // which elements start when this one has ended
    Color FromColor, ToColor;              // their alphas are those of alpha fades
    float AlphaFadeStartValue = 0;         // until the fade begins
    std::string SoundLabel, SoundDelay;

    RECORD(TargetObject, FirstStart, TweenType, X, Y, Z, UseRelativePosition, Position, Time, Delay, EaseType, LoopType,
           CompleteCallbackElementNumber, FromColor, ToColor, AlphaFadeStartValue, SoundLabel, SoundDelay)
};
