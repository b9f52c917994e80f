/*
 * Drives the playback of a match: one clock moves ball, players, camera, stadium boards and the
 * replay recording together. In UpdateDelta the message queue first says how far the clock may go,
 * and a fence may stop it sooner. The way there is taken in one or more calls of step, which
 * records at its end where that is wanted, and a pending jump comes last. Time cut off by a fence
 * is given back to the caller. Ball, stadium and camera are made by separate calls and are checked
 * for before use.
 */
#include "client/match/playback/stage/MatchPlayback.h"

#include "client/match/engine/AIMessageQueue.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/common/BallPlayback.h"
#include "client/match/playback/common/CameraController.h"
#include "client/match/playback/common/GoalNet.h"
#include "client/match/playback/record/ReplayData.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/playback/stage/MatchSyncMan.h"
#include "client/model3d/animation/TexAnim3D.h"
#include "engine/anim/Animator.h"

namespace match::playback {

namespace {

// Shown again are the last seconds before a goal or an offside, in steps of about that length.
constexpr double REPLAY_TIME = 5, SHORTEST_REPLAY_STEP = 0.03, LONGEST_REPLAY_STEP = 0.05;

const MatchPlaybackConfig* settings() { return MatchCommon::Common().Config.get(); }

}    // namespace

// Mind the keys: the default speed is read from PlaybackSpeedMin and the maximum from
// PlaybackSpeed. Without a config both are 1.
float DefaultPlaybackSpeed() { return settings() ? settings()->GetFloat(1, "match/playback/PlaybackSpeedMin") : 1; }
float DefaultPlaybackSpeedMax() { return settings() ? settings()->GetFloat(1, "match/playback/PlaybackSpeed") : 1; }
bool SkipDemo() { return !settings() || settings()->GetBool(true, "match/playback/EnableDemoSkip"); }
bool WatchMode() { return !settings() || settings()->GetBool(true, "match/playback/WatchMode"); }
int SyncMode() { return settings() ? settings()->GetInt(0, "match/playback/SyncMode") : 0; }

MatchPlayback::MatchPlayback(aiparser::AIMessageQueue& queue) : _queue(queue) {
    // The instance is fetched only after Init, and Quit in the destructor is its counterpart.
    MatchEventMan::Init();
    _hub = MatchEventMan::GetInstance();
    _cameraSwitched = _hub->OnSwitchCamera.Listen([this] {
        if (!_camera) return;
        _cameraNo = (_cameraNo + 1) % _camera->Count();
        _camera->SetController(_cameraNo);
        _hub->InvokeCameraChanged(_cameraNo);
    });
}

MatchPlayback::~MatchPlayback() {
    removeHUD();
    // Controllers, the listener, which holds this object, and the hub are let go before Quit,
    // which therefore has to stay last.
    for (auto& slot : _players) slot.ctrl = nullptr;
    _cameraSwitched = nullptr;
    _hub = nullptr;
    MatchEventMan::Quit();
}

// ---- What it plays with --------------------------------------------------------------------------------------------

void MatchPlayback::CreateBall(Ref<Object> object) {
    _ball = std::make_unique<BallPlayback>(_scheduler, *this, _ballObject = object);
    // CreateStadium does the same if the ball is there already, so the two may be called in either
    // order.
    if (_stadium) _ball->AttachGoalNet(_stadium->GetFirstBelow<model3d::GoalNet>(Among::ALL));
}

void MatchPlayback::CreateStadium(Ref<Object> object) {
    _stadium = object;
    _animators = object->GetBelow<Animator>(Among::ALL);
    _boards = object->GetBelow<texanim3d::TexAnim3DComponent>(Among::ALL);
    UpdateDeltaTexAnim(0);
    if (_ball) _ball->AttachGoalNet(_stadium->GetFirstBelow<model3d::GoalNet>(Among::ALL));
}

void MatchPlayback::CreateCamera(std::shared_ptr<const camera::MatchCameraManConfig> config, Ref<Camera> camera) {
    // The controller was made with the old camera, so it goes before that camera is replaced.
    _cameraCtrl = nullptr;
    _camera = std::make_unique<camera::MatchCameraMan>(_cameraConfig = std::move(config), camera);
    _cameraCtrl = std::make_unique<CameraController>(*_camera, _scheduler);
    _cameraNo = 0;
}

void MatchPlayback::SetReplayDataSize(int frames, int events) {
    _replayData = std::make_unique<replay::ReplayData>(std::size_t(frames), std::size_t(events));
}

bool MatchPlayback::IsDelaySetupFinished() {
    if (!IsChangeMembersReady()) return false;
    // Once Busy has said no, the flag stays down and it isn't asked again. Before the members are
    // ready it isn't asked at all.
    if (_isWaitingForSync) _isWaitingForSync = sync::MatchSyncMan::Busy();
    return !_isWaitingForSync;
}

BallController* MatchPlayback::GetBallCtrl() { return _ball.get(); }
Vec3 MatchPlayback::GetBallPos() const { return _ball ? _ball->GetBall().CurrentPos() : Vec3(); }

void MatchPlayback::ResetCamera() {
    if (!_cameraCtrl) return;
    _cameraCtrl->Reset();
    _cameraCtrl->UpdateDelta(0, _ball.get());
}

void MatchPlayback::ReplaceCamera(const std::string& id) { if (_camera) _camera->ReplaceCamera(0, id); }

// ---- Its display ---------------------------------------------------------------------------------------------------

void MatchPlayback::CreateHUD(const std::vector<std::string>& panels, const std::vector<panel::PanelLayer>& layers) {
    removeHUD();
    _visibleCtrlLayers.clear();
    AddHUD(panels, layers);
    // Comes after AddHUD, so that the new layers are hidden too.
    SetHUDVisible(false);
}

void MatchPlayback::AddHUD(const std::vector<std::string>& panels, const std::vector<panel::PanelLayer>& layers) {
    for (auto& id : panels) {
        auto panel = panel::MatchPanel::CreatePanel(id);
        if (!panel) continue;
        panel::MatchPanelMan::AddPanel(panel::PanelLayer::HUD, panel.get());
        _huds.push_back(std::move(panel));
    }
    _visibleCtrlLayers.insert(_visibleCtrlLayers.end(), layers.begin(), layers.end());
}

void MatchPlayback::SetHUDVisible(bool visible) {
    for (const auto layer : _visibleCtrlLayers) panel::MatchPanelMan::SetVisible(layer, visible);
    _hub->InvokeHUDVisibleChanged(visible);
}

// ---- Frames --------------------------------------------------------------------------------------------------------

double MatchPlayback::UpdateDelta(double seconds) {
    // Skipping doesn't lift a pause: with Speed at 0 it stays 0, whatever SkipSpeed is.
    const double speed = _skip ? (Speed > 0 ? SkipSpeed : 0) : Speed;
    const double target = _currentTime + takeMessages(std::max(0.0, speed * seconds)), end = fenced(target);
    if (end > _currentTime) {
        // What is shown again is recorded in short steps. The first fence ends them all.
        while (isInReplayWindow(end) && end - _currentTime > LONGEST_REPLAY_STEP) {
            // From 10.00 to 10.12 this goes to 10.05 and 10.10 and leaves 0.02 for the step below.
            // Before the window opens only the clock moves: no tasks run and nothing is recorded.
            const double next = _currentTime + LONGEST_REPLAY_STEP;
            if (next < _sceneEnds.front().time - REPLAY_TIME) _currentTime = next;
            else step(next, true, UpdateMode::UpdateAnim);
            _lastReplayRecordTime = next;
        }
        // A short rest is played but not recorded: after a frame at 10.10, 10.12 is too close and
        // 10.14 isn't.
        const bool records = isInReplayWindow(end) && _lastReplayRecordTime + SHORTEST_REPLAY_STEP < end;
        if (records) _lastReplayRecordTime = end;
        step(end, records, UpdateMode::PlayAnim);
        jump();
    }
    // At speed 2 a target of 10.4 and a fence at 10.0 leave 0.4 of playback, which is 0.2 seconds
    // to the caller. Time that the queue didn't release isn't part of target and so isn't given
    // back.
    return speed > 0 ? (target - end) / speed : target - end;
}

// How far playback may go of the time that it wants.
double MatchPlayback::takeMessages(double seconds) {
    _queue.SetPlaybackUpdateTime(_currentTime + seconds);
    const double released = _queue.Invoke(*this);
    // The queue hears the time wanted before Invoke and the time granted after it. If nothing past
    // the current time is released, the step is 0 or less and UpdateDelta moves nothing.
    const double step = std::min(seconds, released - _currentTime);
    _queue.SetPlaybackTime(_currentTime + step, true);
    return step;
}

double MatchPlayback::fenced(double target) {
    while (!_fences.empty() && _fences.front() <= target) {
        // A fence is used up when it is reached. At 5, wanting 9, with fences at 7 and 8, playback
        // ends at 7 and the 8 stays for a later call.
        target = _fences.front();
        _fences.pop_front();
        if (target > _currentTime) break;          // the first one ahead is the end
    }
    return target;
}

bool MatchPlayback::isInReplayWindow(double end) const {
    // record() uses _replayData unchecked and relies on this test. Only the first scene end
    // counts: if it is at 100, the window opens at 95.
    return _enableReplayRecording && _replayData && !_sceneEnds.empty() && _sceneEnds.front().playsReplay &&
           end >= _sceneEnds.front().time - REPLAY_TIME;
}

void MatchPlayback::step(double time, bool records, UpdateMode mode) {
    const double seconds = time - std::exchange(_currentTime, time);
    // The order matters: ball and players are brought to the new time before the players look at
    // the ball and the camera follows it. Recording comes last, so that the frame holds the
    // finished poses.
    for (auto& slot : _players)
        if (slot.isActive) _scheduler.AddTask(time, 0, slot.ctrl.get(), slot.ctrl->CreateUpdateTask(time, mode));
    if (_ball) _ball->Update(time);
    _scheduler.Update(time);
    makeWay(float(seconds));

    const Vec3 ball = GetBallPos();
    for (auto& slot : _players) if (slot.ctrl) slot.ctrl->UpdateLookAt(float(seconds), ball);
    if (_cameraCtrl) _cameraCtrl->Update(time, _ball.get());
    UpdateDeltaTexAnim(seconds);
    if (records && _enableReplayRecording) record(time);
}

// As fast as playback goes, unless it jumps.
void MatchPlayback::UpdateDeltaTexAnim(double seconds) {
    constexpr double FASTEST = 10;
    const double frame = MatchTime::deltaTime, speed = frame > 0 ? seconds / frame : 0;
    // 0.05 seconds played in a frame of 0.02 give a speed of 2.5. From 10 upwards the animators
    // stand still, while the boards are set by time and follow any leap.
    for (const auto animator : _animators) if (animator) animator->SetSpeed(speed < FASTEST ? float(speed) : 0);
    TexAnimTime += seconds;
    for (const auto board : _boards) if (board) board->SetTime(TexAnimTime);
}

void MatchPlayback::record(double time) {
    auto& frame = _replayData->BeginFrame(time);
    if (_ballObject) {
        frame.BallPosition = _ballObject->Place().WorldPosition();
        frame.BallRotation = _ballObject->Place().WorldRotation();
    }
    for (std::size_t i = 0; i < _players.size(); i++) {
        const auto& slot = _players[i];
        auto& player = frame.Players[i];
        // For an absent player the slot keeps its old values; Valid being false keeps both the
        // replay and the stored file from using them.
        player.Valid = slot.ctrl && slot.object && slot.object->IsActive();
        if (player.Valid) slot.ctrl->Record(player);
    }
    if (_camera) {
        frame.CameraPosition = _camera->Position();
        frame.CameraLookAt = _camera->LookAt();
    }
    frame.TexAnimTime = TexAnimTime;
    _replayData->CameraNo = _cameraNo;
    _replayData->EndFrame();
}

void MatchPlayback::jump() {
    if (_nextTime <= _currentTime) return;
    // The -1 keeps the same jump from being made twice. Scheduler, ball, camera and players must
    // all hear of the new time, since step() works with absolute times.
    _currentTime = std::exchange(_nextTime, -1);
    _scheduler.SetCurrentTime(_currentTime);
    if (_ball) _ball->Skip(_currentTime);
    if (_cameraCtrl) _cameraCtrl->Skip(_currentTime);
    for (auto& slot : _players) if (slot.ctrl) slot.ctrl->Skip(_currentTime);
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
    // Playback counts as finished once this stage is taken from the queue, not while it still
    // waits there.
    if (stage == DemoStage::Timeup1stHalf) IsFinished = true;
    return stage;
}

}    // namespace match::playback
