/*
 * Shows a whole number as text, at once or by counting towards a goal, and can pulse its scale
 * meanwhile. The setters store goal and start, and OnUpdate advances the count and the pulse
 * independently. Numbers pass through fit before they are stored. Enabling the component runs
 * Skip, which ends both at the goal.
 */
#include "client/common/widgets/NumberPlate.h"

#include "client/framework/util/Numbers.h"
#include "engine/text/Number.h"
#include "engine/ui/Text.h"

#include <numbers>

STORED(NumberPlate, IsAllDisp, IsCommaDisp, DisableDraw, maxDigit)

constexpr float LIMIT_NO_CHANGE_SEC = 0.05f;               // a count that stands still for so long is at its end
constexpr float EXPAND_MAX_ANIME_SEC = 0.4f, EXPAND_SCALE_MIN = 1, EXPAND_SCALE_MAX = 2;

int NumberPlate::fit(std::int64_t value) const {
    // With 3 digits the end is 1000 and the largest number 999. Ten digits would exceed an int, so
    // there the int's maximum is the end.
    const double end = std::min(std::pow(10., std::min(maxDigit, LIMIT_MAX_DIGIT)), double(std::numeric_limits<int>::max()));
    return int(std::clamp<std::int64_t>(value, 0, std::int64_t(end) - 1));
}

void NumberPlate::SetDispNum(std::int64_t value) {
    SetEnabled(true);
    _goalNum = fit(value);
    _dispNum = startNum = _goalNum;
    _isBusy = false;
    show(_dispNum);
}

void NumberPlate::SetGoalNum(std::int64_t value, float changeTimeSec) {
    // Also keeps count from dividing by a time of 0.
    if (changeTimeSec <= 0) return SetDispNum(value);
    // Has to come before the new goal is set: OnEnabled runs Skip, which would end the new count.
    SetEnabled(true);
    // Starts from the number on show, so a new goal in mid-count causes no jump.
    startNum = _dispNum;
    _goalNum = fit(value);
    animeTimer = noChangeSec = 0;
    maxAnimeTimer = changeTimeSec;
    _isBusy = _goalNum != _dispNum;
    show(_dispNum);
}

void NumberPlate::Skip() {
    SetDispNum(_goalNum);
    EndExpandAnime();
}

void NumberPlate::OnUpdate() {
    const auto seconds = float(World::Delta());
    if (_isBusy) count(seconds);
    if (_isExpandAnime) pulse(seconds);
}

void NumberPlate::count(float seconds) {
    animeTimer += seconds;
    int number = Qm::Util::Lerp(animeTimer / maxAnimeTimer, startNum, _goalNum);
    noChangeSec = number == _dispNum ? noChangeSec + seconds : 0;
    // Small steps end early: from 0 to 3 in one second, the number stands still for over 0.05 s
    // and jumps to 3.
    if (noChangeSec >= LIMIT_NO_CHANGE_SEC) number = _goalNum;
    _dispNum = number;
    show(number);
    _isBusy = _dispNum != _goalNum;
}

// ---- The pulse -----------------------------------------------------------------------------------------------------

void NumberPlate::StartExpandAnime(bool isLoop) {
    EndExpandAnime();
    _isExpandAnime = true;
    isExpandAnimeLoop = isLoop;
}

void NumberPlate::EndExpandAnime() {
    _isExpandAnime = false;
    expandAnimeTimer = 0;
    Place().SetScale({1, 1, 1});
}

void NumberPlate::pulse(float seconds) {
    expandAnimeTimer += seconds;
    if (expandAnimeTimer >= EXPAND_MAX_ANIME_SEC) {
        // A loop keeps the time left over, so 0.41 s goes on at 0.01 s. A single pulse stops at
        // exactly 0.4 s, where the scale is 1 again.
        expandAnimeTimer = isExpandAnimeLoop ? expandAnimeTimer - EXPAND_MAX_ANIME_SEC : EXPAND_MAX_ANIME_SEC;
        _isExpandAnime = isExpandAnimeLoop;
    }
    const float turn = 2 * std::numbers::pi_v<float> * expandAnimeTimer / EXPAND_MAX_ANIME_SEC;
    // The cosine makes a smooth swell: scale 1 at 0 s, 1.5 at 0.1 s, 2 at 0.2 s, then back.
    const float scale = Mix(EXPAND_SCALE_MIN, EXPAND_SCALE_MAX, (1 - std::cos(turn)) / 2);
    Place().SetScale({scale, scale, 1});
}

// ---- The text ------------------------------------------------------------------------------------------------------

void NumberPlate::show(int value) {
    const std::uint32_t digits = IsAllDisp ? std::clamp(maxDigit, 1u, LIMIT_MAX_DIGIT) : 1;
    std::string pattern = "D" + std::to_string(digits);
    // Four digits give "D4", or "000,0" with commas.
    if (IsCommaDisp) pattern = digits == 1 ? "#,0" : std::string(digits - 1, '0') + ",0";
    write(FormatNumber(std::int64_t(value), pattern));
}

void NumberPlate::SetDispText(const std::string& text) {
    // Stops OnUpdate, which could otherwise write a running count over the text.
    SetEnabled(false);
    write(text);
}

void NumberPlate::write(std::string text) {
    const auto label = Owner()->Get<Text>();
    if (label && !DisableDraw) label->SetText(std::move(text));
}

void NumberPlate::SetTextColor(Color col) {
    const auto label = Owner()->Get<Text>();
    if (label && !DisableDraw) label->SetColor(col);
}
