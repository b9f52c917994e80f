// Values that move from one number to another over some time.
//
//     TweenValue(window, {.seconds = 0.25, .ease = "easeOutBack"}, {this, &Window::Grow}, {this, &Window::OnGrown});
//
// A tween runs on game time, also while its object is inactive, and goes with the object without a word.
#pragma once

#include "engine/data/Geometry.h"
#include "engine/object/Callback.h"

namespace engine {

enum class Loop { NONE, RESTART, PING_PONG };

struct Tween {
    float from = 0, to = 1;
    double seconds = 1;
    std::string_view ease = "linear";    // the name of a curve: see Ease.h
    double delay = 0;
    Loop loop = Loop::NONE;          // the end is reported at each lap, and at each turn of a ping-pong
    std::string name = {};           // for who stops one of several
    bool realTime = false;           // goes on while the game's time is slowed down or stands still
};

// `onUpdate` gets each value, from the next frame on, and the goal at the end; `onEnd` follows it. What comes in shows
// its first value by itself, or it blinks. The number names the tween; 0 is none.
int TweenValue(Ref<Object> object, Tween tween, Callback<float> onUpdate, Callback<> onEnd = {});

// On the way between two values of any kind that has a Mix.
template <class T>
int TweenBetween(Ref<Object> object, Tween tween, T from, T to, Callback<T> onUpdate, Callback<> onEnd = {}) {
    const auto update = [=](float part) { onUpdate(Mix(from, to, part)); };
    return TweenValue(object, tween, Callback<float>(onUpdate.Owner(), update), onEnd);
}

// Allowed at any time, also in their own reports. Those that are stopped report nothing any more.
void StopTweens(Ref<Object> object, std::string_view name = {});
void StopTween(int id);
void PauseTweens(Ref<Object> object, bool paused, std::string_view name = {});
bool HasTween(Ref<Object> object, std::string_view name = {});
bool HasTween(int id);

}    // namespace engine
