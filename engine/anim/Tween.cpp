/*
 * Runs the tweens of the game from one shared list. TweenValue adds an entry, and stepAll moves
 * the entries on in the animation stage, calling onUpdate and, at the end of a lap, onEnd.
 * Stopping just sets a flag; the entry leaves the list when stepAll is through. So the callbacks
 * may start, stop or pause tweens while the list is being stepped.
 */
#include "engine/anim/Tween.h"

#include "engine/anim/Ease.h"

namespace engine {

namespace {

struct Playing {
    int id;
    Ref<Object> object;
    Tween tween;
    Callback<float> onUpdate;
    Callback<> onEnd;
    Ease ease;
    double time = 0;
    bool paused = false, stopped = false;
    int firstFrame;

    // An empty name matches whatever the tween is called; no object matches nothing.
    bool Is(Ref<Object> other, std::string_view name) const {
        return !stopped && other && object == other && (name.empty() || tween.name == name);
    }
};

std::vector<std::shared_ptr<Playing>> playing;    // a report may start and stop others
int lastId = 0;

// An error in a callback is logged and goes no further, so the other tweens still get their step.
void report(Playing& each, auto call) {
    try { call(); } catch (...) { LogError(each.object, "tween " + each.tween.name); }
}

void finishLap(Playing& each) {
    // Marked before onEnd is called, so that HasTween already says no in there.
    if (each.tween.loop == Loop::NONE) each.stopped = true;
    else if (each.tween.loop == Loop::PING_PONG) std::swap(each.tween.from, each.tween.to);
    // Later laps skip the delay, and time beyond the end of the lap is dropped.
    each.time = each.tween.delay;
    report(each, [&] { each.onEnd(); });
}

void step(Playing& each) {
    const auto& tween = each.tween;
    each.time += tween.realTime ? World::RealDelta() : World::Delta();
    if (each.time < tween.delay) return;
    // Without a duration the first step after the delay goes right to the goal.
    const float part = tween.seconds > 0 ? float((each.time - tween.delay) / tween.seconds) : 1;
    report(each, [&] { each.onUpdate(Mix(tween.from, tween.to, float(each.ease(std::min(part, 1.f))))); });
    // onUpdate may have stopped this tween; then onEnd must not follow.
    if (part >= 1 && !each.stopped) finishLap(each);
}

void stepAll() {
    // Goes over a copy, since a callback that starts a tween can make the list move in memory. The
    // shared pointers keep the entries alive meanwhile.
    for (auto& each : std::vector(playing))
        if (!each->object || !World::Contains(*each->object)) each->stopped = true;
        else if (!each->stopped && !each->paused && each->firstFrame < World::FrameCount()) step(*each);
    std::erase_if(playing, [](auto& each) { return each->stopped; });
}

[[maybe_unused]] const bool joined =
    World::At(Stage::ANIMATION, stepAll) && World::At(Stage::END, [] { playing.clear(); });

}    // namespace

int TweenValue(Ref<Object> object, Tween tween, Callback<float> onUpdate, Callback<> onEnd) {
    if (!object) return 0;
    // Looked up now, because tween.ease is just a view and its text may be gone by the next frame.
    const Ease ease = FindEase(tween.ease);
    playing.push_back(std::make_shared<Playing>(Playing{
        .id = ++lastId, .object = object, .tween = std::move(tween), .onUpdate = std::move(onUpdate),
        .onEnd = std::move(onEnd), .ease = ease, .firstFrame = World::FrameCount()}));
    return lastId;
}

void StopTweens(Ref<Object> object, std::string_view name) {
    for (auto& each : playing)
        if (each->Is(object, name)) each->stopped = true;
}

void StopTween(int id) {
    for (auto& each : playing)
        if (each->id == id) each->stopped = true;
}

void PauseTweens(Ref<Object> object, bool paused, std::string_view name) {
    for (auto& each : playing)
        if (each->Is(object, name)) each->paused = paused;
}

bool HasTween(Ref<Object> object, std::string_view name) {
    return std::ranges::any_of(playing, [&](auto& each) { return each->Is(object, name); });
}

bool HasTween(int id) {
    return std::ranges::any_of(playing, [&](auto& each) { return each->id == id && !each->stopped && each->object; });
}

}    // namespace engine
