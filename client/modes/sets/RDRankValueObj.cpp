/*
 * Shows a number or text on a row of drums and turns them over one after another. The row gives
 * each drum one character, units first, and starts the drums 0.1 seconds apart. From then on each
 * drum moves itself in OnUpdate() and tells the callback, with its ObjId, when it starts, passes
 * edge-on and ends. The row hands out these ids in its OnStart(), so that has to run before the
 * first turn.
 */
#include "client/modes/sets/RDRankValueObj.h"

#include "client/framework/util/Numbers.h"
#include "engine/ui/Text.h"

STORED(RDRankNumObj, _valueText, _board, _backObj)
STORED(RDRankValueObj, _numObjs)

using enum RDCommon::NumSurface;

namespace {

constexpr float HALF = 180, ROUND = 360;

// Both edges count as the back: 90 and 270 give Back, 89 and 271 give Face, and 360 folds to 0,
// which is Face.
RDCommon::NumSurface surfaceAt(float angle) {
    const float turned = std::fmod(angle, ROUND);
    return turned >= HALF / 2 && turned <= HALF * 3 / 2 ? Back : Face;
}

}    // namespace

// ---- A drum --------------------------------------------------------------------------------------------------------

void RDRankNumObj::OnStart() {
    if (_surface == None) order(_surface = surfaceAt(Place().Rotation().Euler().y));
}

void RDRankNumObj::SetValue(const std::string& text, Surface surface) {
    _valueText->SetText(text);
    _board->SetActive(!text.empty());
    SetSurface(surface);
}

void RDRankNumObj::SetValue(int value, Surface surface) { SetValue(value < 0 ? "" : std::to_string(std::min(value, 9)), surface); }

void RDRankNumObj::SetSurface(Surface surface) {
    if (surface == None) return;
    _surface = surface;
    Place().SetRotation(Quaternion::Euler({0, _surface == Back ? HALF : 0, 0}));
    order(_surface);
}

void RDRankNumObj::order(Surface surface) { _backObj->SetSiblingIndex(surface == Back ? 1 << 30 : 0); }

void RDRankNumObj::ExecTurn(float sec, Surface surface, Turned callback) {
    if (_isBusy) return;
    // A drum that has no side yet stays at None here, equals _surface and returns below without
    // telling the callback anything.
    if (surface == None) surface = _surface == Face ? Back : _surface == Back ? Face : None;
    _turnSurface = surface;
    if (_turnSurface == _surface) return;
    if (sec <= 0) return SetSurface(surface);
    _isBusy = true;
    _speed = HALF / sec;
    _callback = std::move(callback);
    _turnEvent = TurnEvent::None;
}

void RDRankNumObj::OnUpdate() {
    if (!_isBusy) return;
    if (_turnEvent == TurnEvent::None) tell(TurnEvent::Start);
    const float from = Place().Rotation().Euler().y, way = _speed * float(World::Delta());
    // Angles grow in both directions, 0 to 180 and 180 to 360, and 360 is stored as 0 for the next
    // turn. A turn of 0.15 seconds makes 1200 degrees a second: frames of 0.05 seconds give 60,
    // then 120, where Change is told, then 180. One long frame can tell Start, Change and End
    // together.
    const float goal = _turnSurface == Back ? HALF : ROUND;
    const bool isThere = from + way >= goal;
    const float to = isThere ? std::fmod(goal, ROUND) : from + way;
    if (isThere) _isBusy = false;
    Place().SetRotation(Quaternion::Euler({0, to, 0}));
    if (surfaceAt(to) != surfaceAt(from)) {
        order(_surface = surfaceAt(to));
        tell(TurnEvent::Change);
    }
    if (!_isBusy) {
        tell(TurnEvent::End);
        _callback = {};
    }
}

void RDRankNumObj::tell(TurnEvent event) {
    _turnEvent = event;
    _callback(ObjId, event);
}

// ---- All of them ---------------------------------------------------------------------------------------------------

void RDRankValueObj::OnStart() {
    for (std::size_t i = 0; i < _numObjs.size(); ++i) _numObjs[i]->ObjId = int(i);
}

void RDRankValueObj::SetValue(int num, Surface surface) {
    if (num < 0) return SetText("", surface);
    const auto digits = Qm::Util::DecimalDecompose(std::uint32_t(num), MaxDigit(), false);
    for (std::size_t i = 0; i < _numObjs.size(); ++i) _numObjs[i]->SetValue(digits[i], surface);
}

void RDRankValueObj::SetText(const std::string& text, Surface surface) {
    // Of "1284" drum 0 gets the 4 and drum 3 the 1. Drums beyond the text are emptied, and a text
    // longer than the row loses its front.
    for (std::size_t i = 0; i < _numObjs.size(); ++i) _numObjs[i]->SetValue(i < text.size() ? std::string(1, text[text.size() - 1 - i]) : "", surface);
}

void RDRankValueObj::SetSurface(Surface surface) {
    for (auto& num : _numObjs) num->SetSurface(surface);
}

// Both parts are needed: with five drums the last one starts at about 0.4 seconds and _isTurning
// falls at about 0.5, while that drum turns until about 0.55.
bool RDRankValueObj::IsBusy() const { return _isTurning || std::ranges::any_of(_numObjs, [](auto& num) { return num->IsBusy(); }); }

void RDRankValueObj::ExecTurn(Surface surface, RDRankNumObj::Turned callback) {
    if (IsBusy()) return;
    _isTurning = true;
    Start(turn(surface, std::move(callback)));
}

Routine RDRankValueObj::turn(Surface surface, RDRankNumObj::Turned callback) {
    constexpr float NUMBER_TURN_SEC = 0.15f;
    constexpr double TURN_INTERVAL_SEC = 0.1;
    for (auto& num : _numObjs) {
        num->ExecTurn(NUMBER_TURN_SEC, surface, callback);
        co_await Seconds(TURN_INTERVAL_SEC);
    }
    _isTurning = false;
}
