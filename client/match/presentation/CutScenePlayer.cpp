#include "client/match/presentation/CutScenePlayer.h"

namespace match::cutscene {

bool CutScenePlayer::IsReady() {
    if (_isFinished || (_take && !_take->IsFinished())) return true;
    _take.reset();
    if (_next >= _scene->Takes.size()) return _isFinished = true;
    if (OnTakeStarted) OnTakeStarted();
    _take.emplace(_scene->Takes[_next++], _selector, _mirror);
    _take->OnEventStart = OnEventStart, _take->OnEventEnd = OnEventEnd;
    if (Loop && _next == _scene->Takes.size()) _next = 0;
    return true;
}

double CutScenePlayer::UpdateDelta(double seconds) {
    IsReady();
    return _isFinished ? seconds : _take->UpdateDelta(seconds);
}

}    // namespace match::cutscene
