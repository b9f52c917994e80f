/*
 * Animates a gain of experience: each frame hands a growing share of it to level_exp_manager,
 * which works out the level, and the slider then shows the position within that level. SetData has
 * to come before Init, which draws the starting state that ExpUpable judges and Play moves on
 * from. Play ends when the time is up, the highest level is reached or the player skips, and the
 * callback runs after each redraw.
 */
#include "client/deck/ExpGaugeObj.h"

#include "client/common/widgets/moving/TweenManager.h"
#include "client/sound/Sound.h"
#include "engine/anim/Tween.h"
#include "engine/device/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"

STORED(ExpGaugeObj, slider_add, slider_before, level_up_pop, level_max_pop, level_up_pop_image, popFlash, popLight, popArrow, time_total)

namespace {

void show(Ref<TweenManager> sign, bool on) {
    if (!sign) return;
    sign->Owner()->SetActive(on);
    if (on) sign->Run(false, true);
}

}    // namespace

// Only stores the values; the gauge changes with the next Init or Play.
void ExpGaugeObj::SetData(std::uint64_t before, std::uint64_t add, LevelExpManager::Levels levels) {
    _exp_before = before;
    _exp_add = add;
    _level_exp_list = std::move(levels);
}

// Counted from the level's beginning, since a slider is less exact than experience is long.
void ExpGaugeObj::showGauge() {
    // A level from 1000 to 1500 with 1200 reached gives a slider of 500 that stands at 200.
    const auto& now = level_exp_manager;
    slider_add->SetMax(float(now.expMax - now.expMin));
    slider_add->SetValue(float(now.expNow - now.expMin));
    if (slider_before && now.levelAdd) slider_before->SetValue(0);
    _callback();
}

void ExpGaugeObj::Init() {
    level_exp_manager.SetLevelExpInfo(_exp_before, 0, _level_exp_list);
    level_exp_manager.Calculate();
    showGauge();
    if (slider_before) {
        // Copied from the first slider, so showGauge has to run before this.
        slider_before->SetMax(slider_add->Max());
        slider_before->SetValue(slider_add->Value());
    }
    for (const auto sign : {popLight, popArrow}) show(sign, false);
    for (const auto sign : {level_up_pop, level_max_pop}) if (sign) sign->SetActive(false);
}

bool ExpGaugeObj::ExpUpable() const {
    return !_level_exp_list.empty() && _exp_add && !level_exp_manager.isLevelMaxBefore &&
           level_exp_manager.expNow < level_exp_manager.expMax;
}

Routine ExpGaugeObj::Play() {
    // With zero or less the loop below would not run once, and the gauge would stay where it was.
    if (time_total <= 0) time_total = TIME_TOTAL_DEFAULT;
    auto& now = level_exp_manager;
    std::uint32_t shownLevel = now.levelBefore;
    for (double timer = 0; timer < time_total;) {
        // A skip moves the time to its end, so the same pass shows the final result.
        timer = Input::WentDown() || _IsSkip ? time_total : std::min<double>(timer + World::Delta(), time_total);
        const bool isOver = timer >= time_total;
        // Of 1000 over 3 seconds, 250 are added at 0.75. The last step takes the whole number
        // itself, since a double may round a large one.
        now.UpdateParam(_exp_before, isOver ? _exp_add : std::uint64_t(std::nearbyint(double(_exp_add) * timer / time_total)));
        now.Calculate();
        showGauge();
        // Compared with the level of the previous frame, so several levels gained within one frame
        // give a single pop.
        if (shownLevel < now.levelAfter) playLevelUpPop();
        shownLevel = now.levelAfter;
        if (now.isLevelMaxAfter && level_max_pop) level_max_pop->SetActive(true);
        if (now.isLevelMaxAfter) break;
        co_await NextFrame;
    }
    if (now.levelAdd) {
        if (popFlash) popFlash->Run(false, true);
        show(popArrow, true);
    }
}

void ExpGaugeObj::playLevelUpPop() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_LEVEL_UP);
    if (level_up_pop) level_up_pop->SetActive(true);
    show(popLight, true);
    if (!level_up_pop_image) return;
    const auto image = level_up_pop_image->Owner();
    // Taken only once: during a rise the image is below its place, and reading it again would let
    // it sink further with each level.
    if (!_posEnd) _posEnd = image->Place().Position();
    StopTweens(image, "rise");
    // The tween waits 0.2 seconds, so the image is put at its start by hand.
    rise(0);
    TweenValue(image, {.seconds = 0.2, .delay = 0.2, .name = "rise"}, {this, &ExpGaugeObj::rise});
}

// At 0 the image is invisible and 28 below its place, at 0.5 half visible and 14 below, at 1 fully
// there.
void ExpGaugeObj::rise(float part) {
    constexpr float HEIGHT = 28;
    level_up_pop_image->SetAlpha(part);
    level_up_pop_image->Owner()->Place().SetPosition(*_posEnd - Vec3{0, HEIGHT * (1 - part), 0});
}
