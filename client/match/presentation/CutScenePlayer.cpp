/*
 * Steps through a scene's takes: IsReady begins the next one when the last is over, and
 * UpdateDelta asks it first, so no time passes in a take that isn't ready.
 */
#include "client/match/presentation/CutScenePlayer.h"

namespace match::cutscene {

bool CutScenePlayer::IsReady() {
    if (_isFinished) return true;
    if (_take && !_take->IsFinished()) return _take->IsReady();
    // Before the next take is built, as the old one puts the camera back when destroyed.
    _take.reset();
    if (_next >= _scene->Takes.size()) return _isFinished = true;
    if (OnTakeStarted) OnTakeStarted();
    _take.emplace(_scene->Takes[_next++], _selector, _options);
    _take->OnEventStart = OnEventStart, _take->OnEventEnd = OnEventEnd;
    if (Loop && _next == _scene->Takes.size()) _next = 0;
    return _take->IsReady();
}

double CutScenePlayer::UpdateDelta(double seconds) {
    if (!IsReady()) return std::numeric_limits<double>::lowest();
    return _isFinished ? seconds : _take->UpdateDelta(seconds);
}

}    // namespace match::cutscene
