/*
 * Turns requests into scheduled tasks on the ball and settles whether the match AI guides it.
 * Kicks and throws switch the AI target on, and the ball then follows samples blended for each
 * frame; setting an owner, a reset or a fixed position switches it off, which leaves the ball to
 * an anchor or the solver. `_importantMovingFence` holds the latest arrival of a kick or throw:
 * dribbles before it are dropped, and `IsKicked` reads it. `Update` queues the step that shows the
 * ball, so each frame needs it.
 */
#include "client/match/playback/common/BallPlayback.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchPlaybackManager.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/common/GoalNet.h"
#include "client/match/playback/record/ReplayData.h"
#include "client/match/presentation/MatchSoundMan.h"

namespace match::playback {

namespace {

constexpr double AI_FRAME = 1 / 30.0;

// The direction turns evenly, the length changes evenly.
Vec3 turn(Vec3 from, Vec3 to, float part) {
    // A vector of no length has no direction; its angle counts as 0, which leads to the plain mix
    // below. The clamp keeps rounding errors from taking `acos` out of its range.
    const float lengths = from.Length() * to.Length();
    const float angle = lengths > 0 ? std::acos(std::clamp(Dot(from, to) / lengths, -1.F, 1.F)) : 0;
    const float sine = std::sin(angle);
    // Parallel and opposite vectors would mean dividing by almost nothing.
    if (sine < 1e-4F) return Mix(from, to, part);
    // Halfway from (2, 0, 0) to (0, 0, 4) the angle is 90 degrees: the direction is (0.71, 0,
    // 0.71), the length 3 and the result (2.12, 0, 2.12).
    const Vec3 way = from * (std::sin((1 - part) * angle) / sine / from.Length()) + to * (std::sin(part * angle) / sine / to.Length());
    return way * Mix(from.Length(), to.Length(), part);
}

}    // namespace

// ---- Where the match AI has it -------------------------------------------------------------------------------------

// A frame early, so that playback always stands between two of them.
void BallPlayback::SetAITarget(double time, Vec3 pos, Vec3 velocity) {
    // The old `_post` becomes `_prev`. Just two samples are kept, so requests have to take effect
    // in order of time.
    _scheduler.AddTask(std::max(0.0, time - AI_FRAME), 0, this, [=, this] { _prev = std::exchange(_post, {pos, velocity, time}); });
}

Vec3 BallPlayback::between(Vec3 Sample::*value, double time) const {
    const double length = _post.time - _prev.time;
    if (length <= 0) return _prev.*value;
    // With samples at 1.0 and 1.1, a time of 1.025 gives 0.25. Outside the two the nearer one
    // holds; nothing is extended beyond them.
    return turn(_prev.*value, _post.*value, float(std::clamp((time - _prev.time) / length, 0.0, 1.0)));
}

void BallPlayback::Update(double time) {
    // Blended when the task runs, not now, so that samples shifted in by then count. It's queued
    // ahead of the commit step, which reads the target.
    _scheduler.AddTask(time, 0, this, [=, this] { _ball.SetAITarget(between(&Sample::pos, time), between(&Sample::velocity, time)); });
    add({.time = time, .isCommit = true});
}

void BallPlayback::SetAITargetEnable(bool on) {
    // Without the fence dribbles are let in again and `IsKicked` ends. `startMove` switches the
    // target on `_ball` directly and so keeps the fence.
    _importantMovingFence = 0;
    _ball.SetAITargetEnable(on);
}

// ---- Whose it is ---------------------------------------------------------------------------------------------------

void BallPlayback::SetBallOwner(double time, PlayerID playerId) {
    _scheduler.AddTask(time, -1, nullptr, [=, this] { SetBallOwnerImmediatery(playerId); });
}

void BallPlayback::SetBallOwnerImmediatery(PlayerID playerId) {
    SetAITargetEnable(false);
    // An owner who is named again keeps the anchor, though the AI target is off by now in that
    // case too.
    if (!playerId.IsValid() || playerId != _owner) _ball.SetAnchor(nullptr);    // nobody else's hands hold it
    if (playerId == _owner) return;
    // The old controller loses the ball before the new one gets it. Either may be null; the
    // ownership changes all the same.
    if (auto* before = _owner.IsValid() ? _man.GetPlayerCtrl(_owner) : nullptr) before->SetBallCtrl(nullptr);
    _owner = playerId;
    if (!playerId.IsValid()) return;
    if (auto* now = _man.GetPlayerCtrl(playerId)) now->SetBallCtrl(this);
    // Not reached when the ball is set free, so `BallPlayer` isn't changed then.
    if (const auto stats = MatchCommon::Common().Stats) stats->BallPlayer = playerId;
}

// ---- How it moves --------------------------------------------------------------------------------------------------

void BallPlayback::SetPosition(double time, Vec3 pos, Quaternion rot) { add(_ball.SetPositionStep(time, pos, rot)); }
void BallPlayback::Stop(double time) { add(_ball.StopStep(time)); }

void BallPlayback::Kick(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) { move(BallMoveType::Kick, time, targetTime, targetPos, orbit); }
void BallPlayback::Throw(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) { move(BallMoveType::Throw, time, targetTime, targetPos, orbit); }
void BallPlayback::Dribble(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) { move(BallMoveType::Dribble, time, targetTime, targetPos, orbit); }

void BallPlayback::move(BallMoveType type, double time, double targetTime, Vec3 targetPos, BallOrbit orbit) {
    targetPos.y = std::max(targetPos.y, ball_physics::RADIUS);
    // The starting place is read when the step runs; `Ball::begin` has committed the ball by then,
    // so `CurrentPos` is up to date. The answer is true even for a dropped dribble, so nothing is
    // retried.
    add({.time = time, .move = [=, this] { return startMove(type, time, targetTime, targetPos, orbit), true; }});
}

void BallPlayback::startMove(BallMoveType type, double time, double targetTime, Vec3 targetPos, BallOrbit orbit) {
    const Vec3 from = _ball.CurrentPos(), way = targetPos - from;
    if (type == BallMoveType::Dribble) {
        constexpr float FAR = 4;
        // Dropped as a whole, before any sound, event or change to the solver.
        if (time < _importantMovingFence) return;
        _ball.CorrectPitch = true;
        const char* label = way.Length() > FAR ? "se_m_ball_dribble_l" : "se_m_ball_dribble_s";
        if (!sound::MatchSoundMan::IsSEPlaying(label)) sound::MatchSoundMan::PlaySE(label);
    } else {
        _ball.SetAITargetEnable(true);
        // A shorter kick that comes later can't bring the fence forward.
        _importantMovingFence = std::max(_importantMovingFence, targetTime);
        _ball.CorrectPitch = false;
        if (type == BallMoveType::Throw) _ball.SetAnchor(nullptr);
    }
    MatchEventMan::GetInstance()->InvokeBallMoveTypeChanged(type);
    if (auto* replay = _man.ReplayData()) replay->SetEvent(time, replay::EventType::BallMoveTypeChanged, {}, std::int64_t(type));
    _moveFrom = from;

    using ball_physics::ParabolaSolver;
    auto& solver = _ball.Solver();
    const double seconds = targetTime - _ball.CurrentTime;
    // No time is left to travel, so the ball is put at its target without speed.
    if (seconds <= 0) {
        solver.SetTransform(targetPos, solver.Rot());
        solver.SetVelocity({});
        return;
    }
    constexpr float ROLLING_BELOW = 0.5F, SPIN = -1000, NO_SPIN = -100;        // metres; degrees a second
    // A grounder from higher up has to fly first, as the rolling formula ignores height.
    const bool isRolling = orbit == BallOrbit::Grounder && from.y <= ROLLING_BELOW;
    _ball.NonSpinningBall = orbit == BallOrbit::NoRotate;
    solver.SetVelocity(isRolling ? ParabolaSolver::CalcRollingVelocityOnTime(from, targetPos, seconds)
                                 : ParabolaSolver::CalcMovingVelocityOnTime(from, targetPos, seconds));
    // The level axis across the way, as in the solver's `forwardAxis`: positive rates about it
    // roll forwards, so these negative ones are backspin. A ball on the ground uses the axis alone
    // and turns by the distance it covers. A way straight up gives no axis, hence the fixed one.
    const Vec3 axis{way.z, 0, -way.x};
    solver.SetAngulerVelocity(axis.Length() > 0 ? Unit(axis) : Vec3(1, 0, 0), _ball.NonSpinningBall ? NO_SPIN : SPIN);
}

bool BallPlayback::IsKicked(double time) const {
    constexpr double ARRIVES = 0.2;                // seconds: whoever takes it begins a little earlier
    // A kick that arrives at 10 s counts until 9.8 s.
    return time < _importantMovingFence - ARRIVES;
}

// ---- The goal nets -------------------------------------------------------------------------------------------------

void BallPlayback::SetGoalNetHitDirection(double time, bool scored) {
    // As `after` runs last, the step's own motion and net contact still use the old side and
    // sound.
    add({.time = time, .after = [=, this] {
        if (!_ball.GoalNet) return true;
        _ball.GoalNet->InToOut = scored;
        _ball.GoalNetHitSE = scored ? "se_m_goal_net_l" : "se_m_goal_net_s";
        return true;
    }});
}

// Owner, anchor and AI samples stay as they are; only the nets, the AI target and the fence are
// put back.
void BallPlayback::Reset() {
    if (const auto net = _ball.GoalNet) {
        net->WaitStable();
        net->InToOut = false;
        net->SetEnable(false);
        _ball.GoalNetHitSE = "se_m_goal_net_s";        // a shot beside the goal or onto its roof
    }
    SetAITargetEnable(false);
}

void BallPlayback::AttachGoalNet(Ref<model3d::GoalNet> net) {
    if ((_ball.GoalNet = net)) net->InToOut = false;
}

void BallPlayback::SetGoalNetHitEnable(bool playsSound) {
    if (!_ball.GoalNet) return;
    _ball.GoalNet->SetEnable(true);
    // Good for one hit: `Ball::touchNet` clears it when the net starts to move.
    _ball.EnableGoalNetHitSE = playsSound;
}

}    // namespace match::playback
