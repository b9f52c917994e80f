#include "client/match/playback/stage/MatchPlayback.h"

#include "client/match/MatchResume.h"
#include "client/match/engine/AIMessageQueue.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"

namespace match::playback {

MatchPlayback::MatchPlayback(aiparser::AIMessageQueue& queue) : _queue(queue), _stats(MatchCommon::Common().Stats) {
    MatchEventMan::Init();
    _hub = MatchEventMan::GetInstance();
}

MatchPlayback::~MatchPlayback() {
    _hub = nullptr;
    MatchEventMan::Quit();
}

double MatchPlayback::UpdateDelta(double seconds) {
    const double speed = _skip ? (Speed > 0 ? SkipSpeed : 0) : Speed;
    const double target = _currentTime + takeMessages(std::max(0.0, speed * seconds)), end = fenced(target);
    if (end > _currentTime) {
        _currentTime = end;
        _scheduler.Update(end);
        if (_nextTime > _currentTime) {
            _currentTime = std::exchange(_nextTime, -1);
            _scheduler.SetCurrentTime(_currentTime);
        }
    }
    return speed > 0 ? (target - end) / speed : target - end;
}

// How far playback may go of the time that it wants.
double MatchPlayback::takeMessages(double seconds) {
    _queue.SetPlaybackUpdateTime(_currentTime + seconds);
    const double released = _queue.Invoke(*this);
    const double step = std::min(seconds, released - _currentTime);
    _queue.SetPlaybackTime(_currentTime + step, true);
    return step;
}

double MatchPlayback::fenced(double target) {
    while (!_fences.empty() && _fences.front() <= target) {
        target = _fences.front();
        _fences.pop_front();
        if (target > _currentTime) break;          // the first one ahead is the end
    }
    return target;
}

void MatchPlayback::SetSkip(bool skip) {
    if (_skip == skip) return;
    _skip = skip;
    _hub->InvokeSkipStateChanged(skip);
    _hub->InvokeExcitementPointEffectEnableChanged(!skip);
    _hub->InvokeMatchUpEffectEnableChanged(!skip);
}

DemoStage MatchPlayback::PopDemoStage() {
    if (_demoStages.empty()) return DemoStage::None;
    const DemoStage stage = _demoStages.front();
    _demoStages.pop_front();
    if (stage == DemoStage::Timeup1stHalf) IsFinished = true;
    return stage;
}

}    // namespace match::playback
