/*
 * Shows a number of up to three digits on drums that spin freely or roll to a symbol. The
 * controller splits the value into digits and sends each to its reel, at once, after a spin or by
 * counting up. A reel keeps its strip within half a height of the middle by wrapping, which the
 * repeated last symbol hides.
 */
#include "client/gacha/staging/DrumReels.h"

#include "engine/anim/Tween.h"

STORED(DrumReelComponent, _reelObj, _verocity, _easeType)
STORED(DrumReelsController, _reels)

// ---- One drum --------------------------------------------------------------------------------------------------------

float DrumReelComponent::heightOf(std::size_t symbol) const { return _reelObj->Children().at(symbol)->Place().Size().y; }

// Without the last symbol: so far along, it looks the same again.
float DrumReelComponent::reelHeight() const {
    float height = 0;
    for (std::size_t i = 0; i + 1 < _reelObj->Children().size(); ++i) height += heightOf(i);
    return height;
}

void DrumReelComponent::moveTo(float y) {
    const float height = reelHeight();
    // Wraps by one height at most: with a height of 1000, y 620 becomes -380, which looks the
    // same.
    if (y > height / 2) y -= height;
    else if (y < -height / 2) y += height;
    const Vec3 at = _reelObj->Place().Position();
    _reelObj->Place().SetPosition({at.x, y, 0});
}

void DrumReelComponent::Play(bool forward) {
    _playing = true;
    _isMoveForward = forward;
}

void DrumReelComponent::OnUpdate() {
    const float way = _verocity * float(World::Delta());
    if (_playing) moveTo(_reelObj->Place().Position().y + (_isMoveForward ? way : -way));
}

void DrumReelComponent::move(const std::string& symbol, double seconds, bool forward) {
    const auto symbols = _reelObj->Children();
    const auto found = std::ranges::find(symbols, symbol, [](auto& each) { return each->Name(); });
    // An unknown symbol leaves the drum as it is, even a roll in progress.
    if (found == symbols.end()) return;
    StopTweens(Owner());
    const float now = _reelObj->Place().Position().y, height = reelHeight();
    // The first symbol shows at minus half the height. With ten symbols of 100, "3" shows at -500
    // + 300 = -200.
    float goal = -height / 2;
    for (auto each = symbols.begin(); each != found; ++each) goal += (*each)->Place().Size().y;
    float way = goal - now;
    if (std::abs(way) < 1) return Stop();
    if (forward && way < 0) way += height;
    // A goal on the wrong side is reached the other way round: at height 1000, a way of 300
    // becomes -700 when rolling backward.
    if (!forward && way > 0) way -= height;
    if (seconds <= 0) {
        moveTo(now + way);
        return Stop();
    }
    // Free spinning would otherwise move the strip alongside the tween.
    _playing = false;
    TweenValue(Owner(), {.from = now, .to = now + way, .seconds = seconds, .ease = _easeType}, {this, &DrumReelComponent::moveTo});
}

// ---- All of them -----------------------------------------------------------------------------------------------------

void DrumReelsController::showDigits(int value, double seconds, std::size_t from, std::size_t to) {
    // 407 gives 7, 0, 4, matching the order of _reels.
    const int digits[] = {value % 10, value % 100 / 10, value / 100};
    for (std::size_t i = from; i < std::min(to, _reels.size()); ++i) _reels[i]->MoveBackwardShortest(std::to_string(digits[i]), seconds);
}

void DrumReelsController::Play(int value, double seconds, PlayType type) {
    // An earlier run must not go on setting digits beside the new one.
    _showing.Stop();
    if (type == PlayType::Spin) _showing = Start(spin(value, seconds));
    else if (type == PlayType::Step) _showing = Start(step(value, seconds));
    else showDigits(value, 0);
    // Comes after the start, since step counts up from the value of the Play before.
    _lastValue = value;
}

// The units stop first.
Routine DrumReelsController::spin(int value, double seconds) {
    for (auto& reel : _reels) reel->Play(false);
    co_await Seconds(seconds / 2);
    showDigits(value, 0, 0, 1);
    co_await Seconds(seconds / 2);
    showDigits(value, 0, 1);
}

// One value after the other, as many in a frame as are due.
Routine DrumReelsController::step(int value, double seconds) {
    const int from = _lastValue, steps = value - from;
    const double begun = World::Time();
    int shown = 0;
    for (double passed = 0; steps > 0 && passed < seconds; passed = World::Time() - begun) {
        // From 20 to 25 in one second each value has 0.2 s. 21 is due at once, and after 0.5 s it
        // is 1 + 2 = 3 steps, so 23.
        const double each = seconds / steps;           // none rolls if it's gone in the next frame
        if (const int due = 1 + int(passed / each); due != shown) showDigits(from + (shown = due), each > World::Delta() ? each : 0);
        co_await NextFrame;
    }
    // Also covers a value that isn't higher than the last one, for which the loop doesn't run.
    showDigits(value, 0);
}
