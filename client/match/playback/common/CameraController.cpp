/*
 * Gives the match camera an object of its own to look at and, in each enabled update, moves that
 * object to the match AI's ball before the camera advances.
 */
#include "client/match/playback/common/CameraController.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/common/BallPlayback.h"

namespace match::playback {

CameraController::CameraController(camera::MatchCameraMan& camera, TaskScheduler& scheduler)
    : _camera(camera), _scheduler(scheduler), _lookAt(NewObject("lookat", MatchCommon::Common().RootTransform)) {
    _camera.SetLookAtTarget(_lookAt);
}

void CameraController::Update(double time, const BallPlayback* ball) {
    if (!Enable || !_lookAt) return;
    // Time that runs back counts as 0 seconds, but is still remembered.
    const double seconds = std::max(0.0, time - std::exchange(_currentTime, time));
    if (ball) _lookAt->Place().SetPosition(ball->GetAITargetPos(time));
    _camera.UpdateDelta(seconds);
}

}    // namespace match::playback
