// Points the match camera during playback: it follows the ball as the match AI has it, which moves more evenly than the one
// that is seen.
#pragma once

#include "client/match/playback/TaskScheduler.h"
#include "client/match/presentation/MatchCameraMan.h"

namespace match::playback {

class BallPlayback;

class CameraController {
public:
    CameraController(camera::MatchCameraMan& camera, TaskScheduler& scheduler);
    ~CameraController() { if (_lookAt) Destroy(_lookAt); }

    bool Enable = true;                            // off, it stays as it is
    bool EnableAutoTargeting = true;               // others may give it something to look at

    void Update(double time, const BallPlayback* ball);
    void UpdateDelta(double seconds, const BallPlayback* ball) { Update(_currentTime + seconds, ball); }
    void Skip(double time) { _currentTime = std::max(_currentTime, time); }
    void SetPanCtrl(float metres) { _camera.Pan = metres; }    // the player looks further to the right
    void SetPositionSmoothParameter(float seconds, float topSpeed) { _camera.SetPositionSmoothParameter(seconds, topSpeed); }    // for the next update
    void Reset() { _camera.ResetPosition(); }      // the next update moves it at once
    void Reset(double time) { _scheduler.AddTask(time, 0, this, [this] { Reset(); }); }

    void SetLookAtTarget(Ref<Object> target) { if (EnableAutoTargeting) SetOverrideCameraLookAtTarget(target); }
    void EnableOverrideCamera(const std::string& id) { _camera.SetOverrideCamera(id); }
    void DisableOverrideCamera() { _camera.SetOverrideCamera({}); }
    void SetOverrideCameraLookAtTarget(Ref<Object> target) { _camera.SetLookAtTarget(target ? target : _lookAt); }
    void DisableOverrideCameraLookAtTarget() { _camera.SetLookAtTarget(_lookAt); }

private:
    camera::MatchCameraMan& _camera;
    TaskScheduler& _scheduler;
    Ref<Object> _lookAt;
    double _currentTime = 0;
};

}    // namespace match::playback
