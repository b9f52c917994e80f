/*
 * Carries the ball along the playback timeline in steps. A step that lies ahead moves the solver
 * to its time, lets an anchor catch up, starts a new motion if one is asked for and, if it's a
 * commit, places the object. The place comes from the enabled anchor, else from the match AI's
 * target, else from the solver. The net and board limits act on the shown place alone, so it can
 * differ from the one the solver computes.
 */
#include "client/match/playback/common/Ball.h"

#include "client/match/playback/Pitch.h"
#include "client/match/playback/common/GoalNet.h"
#include "client/match/presentation/MatchSoundMan.h"

namespace match::playback {

using ball_physics::RADIUS;

namespace {

constexpr int RETRY_TIMES = 10;
constexpr float PITCH_X = GOAL_LINE - RADIUS, PITCH_Z = SIDE_LINE - RADIUS, STADIUM_X = 70, STADIUM_Z = 50;    // half of each, in metres

}    // namespace

void Ball::SetAnchor(std::shared_ptr<IBallAnchor> anchor) {
    // The rotation at this moment becomes the base onto which `commit` multiplies the anchor's
    // rotation. Letting go leaves the base as it was.
    if ((_anchor = std::move(anchor))) _attachedBaseRot = _solver.Rot();
}

// Runs a copy of the solver, so asking doesn't move the real ball. Anchor, AI target and limits
// play no part in the answer.
Vec3 Ball::GetFuturePos(double time) const {
    auto solver = _solver;
    solver.UpdateDelta(time - CurrentTime);
    return solver.Pos();
}

// What isn't ready is asked again, but not for ever.
TaskScheduler::Task Ball::CreateUpdateTask(Step step) {
    struct Course {
        std::vector<Handler> parts;
        std::size_t at = 0;
        int tries = 0;
    };
    return [this, step = std::move(step), course = std::optional<Course>()]() mutable {
        // Built on the first run and not with the task, because `begin` reads the anchor and
        // `CurrentTime` of that moment. It's kept between runs, so finished parts aren't done
        // twice.
        if (!course) course = Course{begin(step)};
        auto& [parts, at, tries] = *course;
        // An empty part is passed over. One that fails sends the task back with `at` unchanged; at
        // its tenth failure it's given up, and the next part runs with `tries` at 0 again.
        for (; at < parts.size(); at++, tries = 0)
            if (parts[at] && !parts[at]() && ++tries < RETRY_TIMES) return TaskScheduler::Next::AGAIN;
        return TaskScheduler::Next::DONE;
    };
}

std::vector<Ball::Handler> Ball::begin(const Step& step) {
    // The handlers share this copy, so the whole step deals with one anchor even if its move drops
    // it.
    const auto anchor = _anchor;
    if (step.move && !std::exchange(_committed, true)) commit(anchor);         // it moves on from where it's seen
    const double seconds = step.time - CurrentTime;
    // A step that isn't ahead of `CurrentTime` gets no physics, no net and no closing commit.
    if (seconds <= 0) return {step.move, step.after};

    CurrentTime = step.time;
    touchNet(step.isCommit, float(seconds));
    _solver.UpdateDelta(seconds);
    if (!anchor && _solver.Bounded()) {
        constexpr float LARGE = 10, SMALL = 2;     // metres a second; what lies between makes no sound
        const float speed = _solver.BoundedSpeedMagnitude();
        if (speed > LARGE) sound::MatchSoundMan::PlaySE("se_m_ball_bound_l");
        else if (speed < SMALL) sound::MatchSoundMan::PlaySE("se_m_ball_bound_s");
        NonSpinningBall = false;
    }
    const auto seek = [anchor, time = step.time] { return anchor->Seek(time); };
    // Makes the present state the start of the next motion. The velocity must be handed over too,
    // since the solver restarts from the last one set, not from what is left of it now.
    const auto rebase = [this, anchor] {
        if (anchor && anchor->Enable()) return true;
        const Vec3 velocity = _solver.Velocity();
        _solver.SetTransform(_solver.Pos(), _solver.Rot());
        _solver.SetVelocity(velocity);
        return true;
    };
    const auto finish = [this, anchor, isCommit = step.isCommit] {
        if (isCommit) commit(anchor);
        _committed = isCommit;
        return true;
    };
    // The order matters: the anchor reaches the time first, the move then starts from the rebased
    // state, and the commit follows both.
    return {anchor ? Handler(seek) : Handler(), step.move ? Handler(rebase) : Handler(), step.move, finish, step.after};
}

// A net that moves slows the ball down, by half in a sixtieth of a second.
void Ball::touchNet(bool isCommit, float seconds) {
    if (GoalNet && isCommit) GoalNet->ForcedUpdate();
    // No net counts as still. The sound belongs to the change from still to moving, which also
    // uses up the flag.
    const bool wasStill = std::exchange(_isNetStill, !GoalNet || GoalNet->IsStable());
    if (_isNetStill) return;
    if (wasStill && std::exchange(EnableGoalNetHitSE, false)) sound::MatchSoundMan::PlaySE(GoalNetHitSE);
    // A step of 1/60 s leaves 0.5 of the speed and one of 1/30 s leaves 0.25, so the frame rate
    // makes no difference. Falling speed is kept, so the ball still drops.
    const float left = std::pow(0.5F, 60 * seconds);
    const Vec3 velocity = _solver.Velocity();
    _solver.SetVelocity({velocity.x * left, velocity.y > 0 ? velocity.y * left : velocity.y, velocity.z * left});
}

void Ball::commit(const std::shared_ptr<IBallAnchor>& anchor) {
    Vec3 pos;
    if (anchor && anchor->Enable()) {
        pos = anchor->Pos();
        // `SetTransform` changes `Rot()` at once but `Pos()` only with the solver's next step,
        // hence the separate `pos`.
        _solver.SetTransform(pos, anchor->Rot() * _attachedBaseRot);
        _solver.SetVelocity({});
    } else if (_aiTargetEnable) {
        // While the AI target is on, it replaces the solver's place and velocity here; only the
        // rotation goes on.
        pos = clampToField({_aiTargetPos.x, std::max(_aiTargetPos.y, RADIUS), _aiTargetPos.z});
        _solver.SetTransform(pos, _solver.Rot());
        _solver.SetVelocity(_aiTargetVelocity);
    } else {
        pos = clampToField(_solver.Pos());
    }
    if (!_object) return;
    // `CurrentPos()` is still the place shown last, which tells both limits where the ball comes
    // from. So the object may be written only after them.
    if (GoalNet) pos = ClampToGoalNet(pos, CurrentPos(), GoalNet->InToOut);
    if (!anchor) pos = ClampToBoards(pos, CurrentPos());
    _object->Place().SetWorldPosition(pos);
    _object->Place().SetRotation(_solver.Rot());
}

Vec3 Ball::clampToField(Vec3 pos) const {
    const float x = CorrectPitch ? PITCH_X : STADIUM_X, z = CorrectPitch ? PITCH_Z : STADIUM_Z;
    return {std::clamp(pos.x, -x, x), std::max(pos.y, 0.F), std::clamp(pos.z, -z, z)};
}

void Ball::rest() {
    _solver.SetVelocity({});
    _solver.SetAngulerVelocity({1, 0, 0}, 0);
    NonSpinningBall = false;
}

Ball::Step Ball::SetPositionStep(double time, Vec3 pos, Quaternion rot) {
    return {.time = time, .move = [=, this] {
        const Vec3 place{pos.x, std::max(pos.y, RADIUS), pos.z};
        _solver.SetTransform(place, rot);
        rest();
        if (_object) {
            _object->Place().SetWorldPosition(place);
            _object->Place().SetWorldRotation(rot);
        }
        // Left on, the AI target would take the ball away again at the next commit.
        _aiTargetEnable = false;
        return true;
    }};
}

Ball::Step Ball::StopStep(double time) {
    // Speed and spin go, height doesn't: a ball in the air falls from where it is.
    return {.time = time, .move = [this] { return rest(), true; }};
}

// In a goal it stays before its back and below its roof; outside it doesn't come through the net.
Vec3 ClampToGoalNet(Vec3 pos, Vec3 before, bool isInside) {
    constexpr float LINE_IN = 52.52F, LINE_OUT = 52.74F, BACK_OUT = 54.13F, BACK_IN = 55.13F, BAR_OUT = 2.23F, BAR_IN = 2.93F,
                    POST_OUT = 3.47F, POST_IN = 4.17F;
    // Gives `length` the sign of `x`, so that one set of numbers serves both goals.
    const auto towards = [](float x, float length) { return x < 0 ? -length : length; };
    const float depth = std::abs(pos.x);
    if (isInside) {
        if (depth > BACK_IN) return {towards(pos.x, BACK_IN), pos.y, pos.z};
        if (depth > LINE_OUT) return {pos.x, std::min(pos.y, BAR_IN), std::clamp(pos.z, -POST_IN, POST_IN)};
        return pos;
    }
    // The edges count as outside, so a ball held on one is judged next time as coming from that
    // same side.
    if (depth <= LINE_IN || depth >= BACK_OUT || pos.y <= 0 || pos.y >= BAR_OUT || std::abs(pos.z) >= POST_OUT) return pos;
    // From (53, 1, 4) to (53.2, 1, 3.2) the ball came from the side, so z becomes 3.47 and x
    // stays. If it came from neither side, roof nor front, it came from behind and is put at
    // 54.13.
    const bool fromSide = std::abs(before.z) >= POST_OUT, fromAbove = before.y >= BAR_OUT;
    if (fromSide) pos.z = towards(before.z, POST_OUT);
    if (fromAbove) pos.y = BAR_OUT;
    if (std::abs(before.x) <= LINE_IN) pos.x = towards(pos.x, LINE_IN);
    else if (!fromSide && !fromAbove) pos.x = towards(before.x, BACK_OUT);
    return pos;
}

// What comes to the boards around the pitch below their upper edge rolls back from them.
Vec3 ClampToBoards(Vec3 pos, Vec3 before) {
    constexpr float MOST_X = 56.9F - RADIUS, MOST_Z = 38.4F - RADIUS, HEIGHT = 1, BACK = 0.3F;
    if (before.y > HEIGHT || std::abs(before.x) > MOST_X || std::abs(before.z) > MOST_Z) return pos;       // it flies over them, or has done so
    const float beyondX = std::abs(pos.x) - MOST_X, beyondZ = std::abs(pos.z) - MOST_Z;
    if (beyondX <= 0 && beyondZ <= 0) return pos;
    // Three tenths of the excess are turned back: an x of 57.79 is 1 beyond 56.79 and becomes
    // 56.49. The further the solver runs on, the further back the ball appears.
    const auto rollBack = [](float place, float boards, float beyond) { return beyond > 0 ? std::copysign(boards - beyond * BACK, place) : place; };
    return {rollBack(pos.x, MOST_X, beyondX), std::min(pos.y, HEIGHT), rollBack(pos.z, MOST_Z, beyondZ)};
}

}    // namespace match::playback
