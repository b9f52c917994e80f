/*
 * Plays up to three tweens side by side, for offset, scale and alpha, between the object's resting
 * placement and a placement away from it. Starting launches a tween for each enabled part with a
 * positive duration and counts it in _running. Each tween value goes through apply, each end
 * through onTweenEnd, and the last end calls the handler.
 */
#include "client/framework/scene/TransitionWorkerSimple.h"

#include "client/framework/scene/TransitionEase.h"
#include "engine/anim/Tween.h"
#include "engine/ui/CanvasGroup.h"

STORED(TransitionWorkerSimple, autoInit, transInfo, scaleInfo, alphaInfo)

namespace {

using Type = TransitionWorkerSimple::TargetType;
constexpr Type TYPES[] = {Type::Trans, Type::Scale, Type::Alpha};

Vec2 between(Vec2 from, Vec2 to, float rate) { return from + (to - from) * std::clamp(rate, 0.f, 1.f); }

}    // namespace

void TransitionWorkerSimple::OnCreated() {
    if (autoInit) InitAppear();
}

const TransitionWorkerSimple::ITwInfo& TransitionWorkerSimple::infoOf(TargetType type) const {
    return type == TargetType::Trans ? transInfo : type == TargetType::Scale ? scaleInfo : alphaInfo;
}

void TransitionWorkerSimple::apply(float rate, Transition::Action action) {
    for (auto type : TYPES) apply(type, rate, action);
}

// Coming in, the rate runs from 0 to 1, going out from 1 to 0.
void TransitionWorkerSimple::apply(TargetType type, float rate, Transition::Action action) {
    Placement& place = Owner()->Place();
    // Taken once, at the first call, so every later pose is computed from the resting placement
    // and repeated transitions don't add up.
    if (!_initial) _initial = {place.Position(), place.Scale()};
    const auto& info = infoOf(type);
    if (!info.enable) return;

    const bool in = action == Transition::Action::Appear;
    const Vec2 away = info.values[in ? 0 : 1].value.value_or(type == TargetType::Scale ? Vec2(1, 1) : Vec2());
    const auto& [position, scale] = *_initial;
    // The share of the way towards the away placement. With position x 100, offset 40 and rate
    // 0.25 coming in, it is 0.75 and x becomes 130.
    const float gone = in ? 1 - rate : 1 - std::clamp(rate, 0.f, 1.f);
    if (type == TargetType::Trans) {
        place.SetPosition(position + between({}, away, gone));
    } else if (type == TargetType::Scale) {
        place.SetScale(Vec3(between(scale, away, gone), 1));
    } else if (auto group = Owner()->Get<CanvasGroup>()) {
        group->SetAlpha(rate);
    }
}

bool TransitionWorkerSimple::start(Transition::Action action, Handler onComplete) {
    if (_running > 0 || !IsRunning()) return false;
    const bool in = action == Transition::Action::Appear;
    for (auto type : TYPES) {
        const auto& info = infoOf(type);
        const auto& values = info.values[in ? 0 : 1];
        if (!info.enable || values.sec <= 0) continue;
        ++_running;
        TweenValue(Owner(), {.from = in ? 0.f : 1.f, .to = in ? 1.f : 0.f, .seconds = values.sec, .ease = TransitionEase(values.ease)},
                   Callback<float>(this, [this, type, action](float rate) { apply(type, rate, action); }),
                   Callback<>(this, [this, action] { onTweenEnd(action); }));
        // Sets the starting pose within this call, whenever the tween first reports.
        apply(type, in ? 0 : 1, action);
    }
    // Nothing plays, so the handler is neither kept nor called.
    if (_running == 0) return false;
    _onComplete = onComplete;
    return true;
}

void TransitionWorkerSimple::onTweenEnd(Transition::Action action) {
    // The handler is emptied before the call, so that it can start the next transition and the new
    // handler stays.
    if (--_running == 0) std::exchange(_onComplete, {})(this, {action});
}
