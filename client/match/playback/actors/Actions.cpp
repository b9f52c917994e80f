// What he does besides running and playing the ball with his feet.
#include "client/match/playback/actors/Footballer.h"

namespace match::playback {

using namespace behavior;

// When to begin a motion: rather later than meet the ball too early.
double Footballer::inTime(const Parameters& record, double time, double hitTime) const {
    const auto& motion = infoOf(record);
    // With the first hit 0.4 s into the motion and the ball due at 12, it begins at 11.6. If time
    // is already 11.8 it begins then, and a motion without hits begins at time itself.
    return motion.HitInfoCount() ? std::max(time, hitTime - motion.HitInfoStartTime(0)) : time;
}

// Plays the save and, unless that stops early, the motion after it as one chain in a single push.
// The change holds a copy of the request, but the records behind Action and Next are not copied
// with it and are written to when it runs.
void Footballer::KeeperAction(double time, const KeeperRequest& request) {
    time = inTime(*request.Action, time, request.TargetTime);
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        aim(now, request.TargetTime, request.TargetPos);
        updateTarget();
        fill(*request.Action, prevClip);
        const auto& save = infoOf(*request.Action);
        const bool isSide = request.Action->Kind() == Kind::CatchSide;
        const bool stopsEarly = request.ChangeNextIfNotCancelable && save.CancelFrameCount() > 0;    // and needs nothing to get up by
        if (request.BecomeBallOwner) _ballCached = true;

        // Cut at its first hit, the save counts no hits in the chain, so hit 0 is then the first
        // one of Next. If that hit is 0.4 s into a save of 1.5 s, Next begins at 0.4.
        AnimInfo chain = request.ChangeAtHitFrame && save.HitInfoCount() && !stopsEarly ? AnimInfo(save, 0) : AnimInfo(save);
        if (request.Next && !stopsEarly) {
            fill(*request.Next, prevClip);
            // Next takes over at the speed the save ends with and keeps it. Both are set before
            // infoOf looks up its clip.
            request.Next->SetCurrentSpeed(request.Action->NextSpeed());
            request.Next->SetNextSpeed(request.Action->NextSpeed());
            chain.Push(infoOf(*request.Next));
        }
        // For a side catch exactly one of UseFirstHitInfo and ChangeAtHitFrame is set, and
        // StopAtFirstCancelFrame goes only with the former. For other kinds all three are off.
        push(std::move(chain), true, {
            .UseFirstHitInfo = isSide && (stopsEarly || !request.ChangeAtHitFrame),
            .ChangeAtHitFrame = isSide && !stopsEarly && request.ChangeAtHitFrame,
            .StopAtFirstCancelFrame = isSide && stopsEarly,
            .BallCtrl = request.BecomeBallOwner,
            .AcquireBallOwnership = request.BecomeBallOwner,
        });
        return Result::Finished;
    });
}

void Footballer::Throwin(double time, double throwTime, Vec3 throwToPos, KickParameters::RangeType range, Vec3 throwPos) {
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        aim(now, throwTime, throwPos);
        setActionRot(lookAngle(CurrentPos(), throwToPos));
        updateTarget();
        _player.IdleParameters.SetType(IdleParameters::IdleType::Idle);
        auto record = action<ThrowinParameters>(prevClip);
        record.SetRelease(true);
        record.SetRange(range);
        push(record, true, {.PositionCorrect = false});
        releaseBall();
        return Result::Finished;
    });
}

void Footballer::goDown(double now, double targetTime, Vec3 pos) {
    const float angle = lookAngle(CurrentPos(), pos);
    aim(now, targetTime, pos);
    setTargetRot(angle);
    setActionRot(angle);
    updateTarget();
    _player.IdleParameters.SetType(IdleParameters::IdleType::Idle);
}

void Footballer::Sliding(double time, double targetTime, Vec3 targetPos, bool isKeep) {
    // Only a slide that wins the ball is timed by its hit. The clip is looked up with default
    // parameters, as the previous clip isn't known until the change runs.
    if (isKeep) time = inTime(SlidingParameters(), time, targetTime);
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        // Whoever has the ball is told to lead it to targetPos by targetTime, so that the slide
        // finds it there.
        if (isKeep) expectBall(now, targetTime, targetPos);
        goDown(now, targetTime, targetPos);
        auto record = action<SlidingParameters>(prevClip);
        record.SetKeeper(_isKeeper);
        push(record, true, {.EnableAction = isKeep, .UseFirstHitInfo = true, .BallCtrl = isKeep, .AcquireBallOwnership = isKeep});
        releaseBall();
        return Result::Finished;
    });
}

void Footballer::Tumble(double time, double targetTime, Vec3 targetPos) {
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        goDown(now, targetTime, targetPos);
        push(action<TumbleParameters>(prevClip), true, {.AnimationCorrect = false, .EnableAction = false});
        releaseBall();
        return Result::Finished;
    });
}

void Footballer::Stumble(double time, double targetTime, Vec3 targetPos) {
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        constexpr float FARTHEST = 3;
        const Vec3 way = targetPos - CurrentPos();
        // A place 5 metres away becomes one 3 metres away in the same direction; a nearer one is
        // taken as it is.
        aim(now, targetTime, way.Length() > FARTHEST ? CurrentPos() + Unit(way) * FARTHEST : targetPos);
        updateTarget();
        // Chosen before releaseBall, since it depends on whether he still has the ball.
        if (_ball) {
            _move.DisableClipPostSpeed = true;     // he carries on as fast as he was
            push(action<LoseDribbleParameters>(prevClip), true);
        } else {
            auto record = action<LoseMoveParameters>(prevClip);
            if (!record.CurrentSpeed()) record.SetCurrentSpeed(2);
            push(record, true);
        }
        releaseBall();
        return Result::Finished;
    });
}

void Footballer::StumbleTrap(double time, double targetTime, Vec3 targetPos, float targetRotY) {
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        aim(now, targetTime, targetPos);
        setActionRot(targetRotY);
        updateTarget();
        WinMoveParameters record;
        fill(record, prevClip);
        _move.DisableClipPostSpeed = true;
        // controlBall turns acquiring on only after the first touchBall, so the ball becomes his
        // at a later touch, and then only if it's within 2 metres and not kicked.
        push(record, true, {.BallCtrl = true, .AcquireBallOwnership = true});
        return Result::Finished;
    });
}

// In the midst of a run, which goes on afterwards.
void Footballer::Feint(double time, double targetTime, Vec3 targetPos, FixedFeintParameters::FeintType type) {
    change(time, Mode::Start, [=, this](double, const AnimInfo& prevClip, Cause) {
        setTarget(targetTime, targetPos);
        updateTarget();
        auto record = action<FixedFeintParameters>(prevClip);
        record.SetType(type);
        push(record, false, {.BallCtrl = true});
        return Result::Finished;
    });
}

void Footballer::WallJump(double time, double keyFrameTime, Vec3 targetPos, double endTime, bool isDefense, bool isSucceeded) {
    change(time, Mode::Start, [=, this](double, const AnimInfo& prevClip, Cause) {
        // Cleared first, so that an end time left from an earlier move doesn't apply to the jump.
        _move.EndTime = NONE;
        if (isSucceeded) setTarget(keyFrameTime, targetPos);
        else setTarget(endTime, CurrentPos());     // he stays where he is
        updateTarget();
        auto record = action<WallJumpParameters>(prevClip);
        record.SetIsDefense(isDefense);
        push(record, true);
        return Result::Finished;
    });
}

// Odd ids play a motion as it is, even ones its mirror image.
void Footballer::PlayMotion(double time, int motionId, Vec3, float) {
    // part lasts from call to call: Continue has the change called again for the next clip, until
    // the last one has been pushed. With two clips it returns Continue, then Finished.
    change(time, Mode::Start, [=, this, part = std::size_t(0)](double now, const AnimInfo& prevClip, Cause cause) mutable {
        const auto& motion = _player.AnimationDB().GetMotion(motionId / 2);
        // Ids 14 and 15 both mean motion 7: 15 takes the clip at AnimNo, 14 the one after it,
        // which is its mirror image.
        const auto infoOfPart = [&]() -> auto& { return _player.AnimationDB().Get(motion.Anims[part].AnimNo + (motionId % 2 == 0)); };
        if (motion.Anims.empty()) return Result::Finished;
        // A single idle clip isn't pushed as an action but becomes the one he idles with.
        if (motion.Anims.size() == 1 && infoOfPart().IsIdle) {
            _player.IdleAnim = &infoOfPart();
            return Result::Finished;
        }
        // Called again in the midst of a clip, it repeats that clip and leaves part alone, so that
        // none is skipped.
        if (part > 0 && (cause == Cause::AnimKnockTime || cause == Cause::AnimEventTime)) {
            pushAgain(prevClip);
            return Result::Continue;
        }
        if (part == motion.Anims.size()) return Result::Finished;
        const auto& info = infoOfPart();
        const auto& cut = motion.Anims[part];
        const Annotation how{.AnimationCorrect = false};
        _player.PushAnim({.Info = std::make_shared<AnimInfo>(info), .How = how, .Action = true, .StartMotionTime = TimeOf(info, cut.Start, true),
                          .MotionGeneration = motion.Generation, .StopTime = now + TimeOf(info, cut.Stop, false)});
        // This clip goes to PushAnim directly instead of through push, so how it was played is
        // noted here for a later pushAgain.
        _lastAnnotation = how;
        _lastIsAction = true;
        return ++part < motion.Anims.size() ? Result::Continue : Result::Finished;
    });
}

}    // namespace match::playback
