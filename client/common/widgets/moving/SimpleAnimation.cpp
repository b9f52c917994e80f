/*
 * Takes numbers from a start to an end and hands them to a callback frame by frame, with sounds
 * around it. The routines for widgets just pack their values and supply the callback that writes
 * them; animate adds the delay and the sounds, and CalcAnim keeps the time. The labels played are
 * kept in one list for all animations, so StopSEAll reaches them whoever started them.
 */
#include "client/common/widgets/moving/SimpleAnimation.h"

#include "client/common/widgets/NumberPlate.h"
#include "client/sound/Sound.h"
#include "engine/anim/Ease.h"
#include "engine/device/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace SimpleAnimation {

const SoundTable dicSEAnimLevelDefault{{SE_TIMING::ANIM, {"se_s_level_gauge_01_lp"}}};
const SoundTable dicSEAnimEpDefault{{SE_TIMING::ANIM, {"se_s_ep_gauge_01_lp"}}};

// ---- Sounds --------------------------------------------------------------------------------------------------------

static std::vector<std::string> startedLabels;

// Each label is listed once, however often it plays. StopSE leaves it listed, so StopSEAll may
// stop it a second time.
void PlaySE(SE_TIMING timing, const SoundTable& dicSE) {
    const auto labels = dicSE.find(timing);
    if (labels == dicSE.end()) return;
    for (auto& label : labels->second) {
        Tonvi::AudioManager::Play(label);
        if (std::ranges::find(startedLabels, label) == startedLabels.end()) startedLabels.push_back(label);
    }
}

void StopSE(SE_TIMING timing, const SoundTable& dicSE) {
    const auto labels = dicSE.find(timing);
    if (labels == dicSE.end()) return;
    for (auto& label : labels->second) Tonvi::AudioManager::StopLabel(label);
}

void StopSEAll() {
    // The exchange leaves an empty list behind, so another call stops nothing until something has
    // been played again.
    for (auto& label : std::exchange(startedLabels, {})) Tonvi::AudioManager::StopLabel(label);
}

// ---- The way from one value to the other ---------------------------------------------------------------------------

double Easing(EaseType type, double t, double d) {
    // This rests on the order of EaseType, where the six quadratic and cubic kinds are neighbours,
    // and on their names, by which FindEase looks them up.
    if (type >= EaseType::easeInQuad && type <= EaseType::easeInOutCubic) return FindEase(NameOf(type))(t / d);
    if (type != EaseType::easeInOutBack) return t / d;
    // v goes from 0 to 2. At a quarter of the time it is 0.5, and the result is 0.5 * 0.25 *
    // (2.2625 - 3), about -0.09, so the value first backs away from its start. Towards the middle
    // it nears 0.7625, goes on from 0.2375 and ends at 1.
    const double v = t / (d / 2), w = v - 2;               // jumps in the middle, and is meant to
    return v < 1 ? 0.5 * v * v * (4.525 * v - 3) : 0.5 * (w * w * (4.525 * w + 3) + 2);
}

// valueEnd needs at least as many numbers as valueStart. The first callback comes at once, with
// one frame's time already counted. The last one gets valueEnd itself and not a computed value,
// after a tap too, and one more frame passes before the routine ends.
Routine CalcAnim(EaseType type, float timeAnim, Values valueStart, Values valueEnd,
                 std::function<void(const Values&)> callback, bool canSkip) {
    Values values = valueStart;
    double timer = 0;
    for (bool playing = true; playing; co_await NextFrame) {
        timer += World::Delta();
        playing = timer <= timeAnim && !(canSkip && Input::WentDown());
        const double part = playing ? Easing(type, timer, timeAnim) : 1;
        for (std::size_t i = 0; i < values.size(); ++i)
            values[i] = playing ? valueStart[i] + (valueEnd[i] - valueStart[i]) * part : valueEnd[i];
        callback(values);
    }
}

static Routine animate(EaseType type, float timeAnim, Values valueStart, Values valueEnd, float delay, bool canSkip,
                       SoundTable dicSE, std::function<void(const Values&)> callback) {
    // A tap during the delay skips nothing, because CalcAnim doesn't look for one until it runs.
    if (delay > 0) co_await Seconds(delay);                // else what comes in would blink
    PlaySE(SE_TIMING::START, dicSE);
    PlaySE(SE_TIMING::ANIM, dicSE);
    co_await CalcAnim(type, timeAnim, std::move(valueStart), std::move(valueEnd), std::move(callback), canSkip);
    // A skipped animation gets here too, since CalcAnim then ends in the usual way.
    StopSE(SE_TIMING::ANIM, dicSE);
    PlaySE(SE_TIMING::END, dicSE);
}

// ---- What changes --------------------------------------------------------------------------------------------------

static Values of(Vec3 v) { return {v.x, v.y, v.z}; }
static Vec3 toVec3(const Values& values) { return {float(values[0]), float(values[1]), float(values[2])}; }

Routine CountUpNumber(EaseType type, Ref<Text> text, float timeAnim, std::uint32_t valueStart, std::uint32_t valueEnd,
                      std::string format, float delay, bool canSkip, SoundTable dicSE) {
    if (format.empty()) format = "{0}";
    // A double holds each 32-bit number exactly. The max is for curves that dip below their start:
    // from 0 to 100, easeInOutBack gives about -9 after a quarter of the time, which an unsigned
    // number can't take.
    return animate(type, timeAnim, {double(valueStart)}, {double(valueEnd)}, delay, canSkip, std::move(dicSE),
                   [=](const Values& now) { text->SetText(Format(format, std::uint32_t(std::max(now[0], 0.)))); });
}

Routine CountUpNumber(EaseType type, Ref<NumberPlate> numberPlate, float timeAnim, std::uint32_t valueStart,
                      std::uint32_t valueEnd, float delay, bool canSkip, SoundTable dicSE) {
    return animate(type, timeAnim, {double(valueStart)}, {double(valueEnd)}, delay, canSkip, std::move(dicSE),
                   [=](const Values& now) { numberPlate->SetDispNum(std::int64_t(now[0])); });
}

Routine ChangeSize(EaseType type, Ref<Object> rect, float timeAnim, Vec2 valueStart, Vec2 valueEnd, float delay,
                   bool canSkip, SoundTable dicSE) {
    return animate(type, timeAnim, {valueStart.x, valueStart.y}, {valueEnd.x, valueEnd.y}, delay, canSkip, std::move(dicSE),
                   [=](const Values& now) { rect->Place().SetSize({float(now[0]), float(now[1])}); });
}

Routine ChangeScale(EaseType type, Ref<Object> rect, float timeAnim, Vec3 valueStart, Vec3 valueEnd, float delay,
                    bool canSkip) {
    return animate(type, timeAnim, of(valueStart), of(valueEnd), delay, canSkip, {},
                   [=](const Values& now) { rect->Place().SetScale(toVec3(now)); });
}

Routine Move(EaseType type, Ref<Object> rect, float timeAnim, Vec3 valueStart, Vec3 valueEnd, float delay, bool canSkip,
             SoundTable dicSE) {
    return animate(type, timeAnim, of(valueStart), of(valueEnd), delay, canSkip, std::move(dicSE),
                   [=](const Values& now) { rect->Place().SetPosition(toVec3(now)); });
}

Routine Rotate(EaseType type, Ref<Object> rect, float timeAnim, Vec3 valueStart, Vec3 valueEnd, float delay, bool canSkip,
               SoundTable dicSE) {
    // The three angles change separately and become a rotation only here, so going from 0 to 720
    // makes two full turns.
    return animate(type, timeAnim, of(valueStart), of(valueEnd), delay, canSkip, std::move(dicSE),
                   [=](const Values& now) { rect->Place().SetRotation(Quaternion::Euler(toVec3(now))); });
}

Routine AlphaFade(EaseType type, Ref<Image> image, float timeAnim, float valueStart, float valueEnd, float delay,
                  bool canSkip, SoundTable dicSE) {
    return animate(type, timeAnim, {valueStart}, {valueEnd}, delay, canSkip, std::move(dicSE),
                   [=](const Values& now) { image->SetAlpha(float(now[0])); });
}

Routine AlphaFade(EaseType type, Ref<CanvasGroup> canvasGroup, float timeAnim, float valueStart, float valueEnd, float delay,
                  bool canSkip) {
    return animate(type, timeAnim, {valueStart}, {valueEnd}, delay, canSkip, {},
                   [=](const Values& now) { canvasGroup->SetAlpha(float(now[0])); });
}

}    // namespace SimpleAnimation
