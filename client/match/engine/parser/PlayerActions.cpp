// What players do besides kicking. How long before and after the contact their motions take is in seconds.
#include "client/match/engine/parser/Action.h"

#include "client/match/playback/actors/PlayerAnimationDB.h"

#include <numbers>

namespace match::playback::aiparser {

// Takes the time up to the given hit from the motion itself, and the rest of its blend time as the
// time after: a hit at 0.5 in a blend time of 1.4 gives 0.5 and 0.9. Without motion data the usual
// times come back unchanged; without that hit only the usual time before it is kept.
Action::MotionTimes Action::timesOf(const behavior::Parameters& motion, int hit, MotionTimes usual) const {
    if (!_info.Motions) return usual;
    const auto& info = _info.Motions->Get(motion.SelectAnimation(Util::RndType::Parser));
    if (hit < info.HitInfoCount()) usual.before = info.HitInfoStartTime(hit);
    return {usual.before, info.BlendTime() - usual.before};
}

void Feint::EndAction(double aiTime) {
    MotionTimes times{0.7, 0.5};
    if (_type != FeintType::None && _type != FeintType::SkillElastico) {
        behavior::FixedFeintParameters motion;
        motion.SetType(_type);
        // The hit that counts differs by feint: the second for a double touch, the third for
        // scissors, otherwise the first.
        times = timesOf(motion, _type == FeintType::SkillDoubleTouch ? 1 : _type == FeintType::SkillScissors ? 2 : 0, times);
    }
    const auto [before, after] = times;
    commit(aiTime, aiTime - before - after, std::max(aiTime - after, _startTime), aiTime, aiTime,
           [target = _info.Pos(), type = _type](auto& times, auto& player, auto&) { player.Feint(times.StartTime, times.EndTime, target, type); });
}

// Only notes the contact; the slide is queued by EndAction. A second contact replaces the first.
Action::Result Sliding::DoAction(double aiTime, Vec3 targetPos) {
    _isKeep = true;
    _targetTime = aiTime;
    _targetPos = targetPos;
    return Result::Return;
}

void Sliding::EndAction(double aiTime) {
    // The motion begins half a second before the word and lasts two seconds at most. Begun at 10
    // without a contact and ended at 12, it runs from 9.5 to 11.5.
    const double start = _startTime - 0.5, longest = start + 2;
    double keyFrame = _isKeep ? _targetTime : _startTime, end = _isKeep ? _targetTime + 0.5 : aiTime;
    if (end > longest) {
        end = longest;
        keyFrame = std::max(keyFrame, end);
    }
    commit(aiTime, start, keyFrame, end, end,
           [target = _isKeep ? _targetPos : _info.Pos(), isKeep = _isKeep || _isMatchUpWin](auto& times, auto& player, auto& man) {
        player.Sliding(times.StartTime, isKeep ? times.KeyFrameTime : times.EndTime, target, isKeep);
        man.PlaySE(times.StartTime, "se_m_move_sliding_01", false);
    });
}

void Tumble::EndAction(double aiTime) {
    stand(aiTime);
    // The window reaches ten seconds past the end of the action, and Tumble is given that later
    // time as its end.
    _info.Ask(_startTime - 0.2, _startTime, aiTime + 10, [target = _info.Pos()](auto& times, auto& player, auto& man) {
        player.Tumble(times.StartTime, times.EndTime, target);
        man.PlaySE(times.StartTime, "se_m_move_bodyfall_01", false);
    });
}

Action::Result Stumble::DoAction(double aiTime, Vec3 targetPos) {
    // Set before SetAction below, which calls EndAction; otherwise a plain stumble would be queued
    // on top of this one.
    _isTrapped = true;
    commit(aiTime, _startTime, aiTime, aiTime, aiTime, [targetPos, rotY = _info.RotY()](auto& times, auto& player, auto&) {
        player.StumbleTrap(times.StartTime, times.KeyFrameTime, targetPos, rotY);
    });
    _info.SetAction(aiTime, nullptr);
    return Result::Return;
}

void Stumble::EndAction(double aiTime) {
    if (_isTrapped) return;
    commit(aiTime, _startTime, _startTime, aiTime, aiTime,
           [target = _info.TargetPos](auto& times, auto& player, auto&) { player.Stumble(times.StartTime, times.EndTime, target); });
}

// Starts 0.32 before the contact. A steal that succeeds goes on for 0.3 after it, a failed one
// ends there.
Action::Result Steal::steal(double aiTime, Vec3 targetPos, bool isSucceeded) {
    commit(aiTime, aiTime - 0.32, aiTime, aiTime + (isSucceeded ? 0.3 : 0), aiTime,
           [targetPos, rotY = _info.RotY(), isSucceeded](auto& times, auto& player, auto&) {
        player.Steal(times.StartTime, times.KeyFrameTime, targetPos, rotY, isSucceeded);
    });
    _info.SetAction(aiTime, nullptr);
    return Result::Return;
}

Action::Result Trap::trap(double aiTime, Vec3 targetPos, bool isSucceeded, Vec3 kickFrom) {
    if (isSucceeded && _info.Style.IsMovingDribble)
        commit(aiTime, aiTime, aiTime, aiTime, aiTime, [](auto& times, auto& player, auto&) { player.AcquireBallOwnership(times.StartTime - 0.1); });
    else
        commit(aiTime, aiTime - 0.32, aiTime, aiTime, aiTime,
               [targetPos, rotY = _info.RotY(), isSucceeded, kickFrom](auto& times, auto& player, auto&) {
            player.Trap(times.StartTime, times.KeyFrameTime, targetPos, rotY, isSucceeded, kickFrom);
        });
    _info.SetAction(aiTime, nullptr);
    return Result::Return;
}

Action::Result WallJump::DoAction(double aiTime, Vec3 targetPos) {
    // Keeps EndAction, which SetAction calls below, from queueing a second jump without a ball.
    _isCommitted = true;
    // The contact lies in the middle of the jump, 0.6 from either end, which makes the same 1.2
    // seconds that EndAction uses.
    commit(aiTime, aiTime - 0.6, aiTime, aiTime + 0.6, aiTime, [targetPos, isDefense = _isDefense](auto& times, auto& player, auto&) {
        player.WallJump(times.StartTime, times.KeyFrameTime, targetPos, times.EndTime, isDefense, true);
    });
    _info.SetAction(aiTime, nullptr);
    return Result::Return;
}

// He jumped without touching the ball, so the jump counts from the start of the action and has no
// key frame.
void WallJump::EndAction(double aiTime) {
    if (_isCommitted) return;
    commit(aiTime, _startTime, AIMessage::NO_KEY_FRAME, _startTime + 1.2, aiTime, [isDefense = _isDefense](auto& times, auto& player, auto&) {
        player.WallJump(times.StartTime, times.KeyFrameTime, {}, times.EndTime, isDefense, false);
    });
}

void PlayMotion::EndAction(double aiTime) {
    // Adds up the parts of the motion, each from its start to its stop: parts of 0.7 and 0.5 make
    // 1.2. Without motion data 0.1 stands in.
    double length = _info.Motions ? 0 : 0.1;
    // The lookup drops the lowest bit of the id, while playback below gets the id whole.
    if (_info.Motions) for (const auto& part : _info.Motions->GetMotion(_id >> 1).Anims) {
        const auto& info = _info.Motions->Get(part.AnimNo);
        length += TimeOf(info, part.Stop, false) - TimeOf(info, part.Start, true);
    }
    commit(aiTime, _startTime, _startTime, _startTime + length, _startTime + length,
           [id = _id, pos = _info.Pos(), rotY = _info.RotY()](auto& times, auto& player, auto&) { player.PlayMotion(times.StartTime, id, pos, rotY); });
}

// --- Keepers

Action::Result KeeperAction::MoveStart(double aiTime, Vec3 targetPos, double duration) {
    // Runs given during a save tell its timing and are never played as runs. The first sets start,
    // target and end, the second moves only the end, and later ones are ignored: 0.8 seconds from
    // 5, then 1 second from 5.8, makes a save from 5 to 6.8.
    if (_step == Step::Nop) return Result::Return;
    if (_step == Step::Action) {
        _startTime = aiTime;
        _targetPos = targetPos;
    }
    _endTime = aiTime + duration;
    _step = _step == Step::Action ? Step::Rise : Step::Nop;
    return Result::Return;
}

// The keeper reached the ball, so the save is queued with this time as its contact. The action
// stays on and takes further runs without playing them; a second contact is passed over.
Action::Result KeeperAction::DoAction(double aiTime, Vec3) {
    if (_committed) return Result::Continue;
    _targetTime = aiTime;
    commit(false);
    _step = Step::Nop;
    _committed = true;
    return Result::Return;
}

void KeeperAction::EndAction(double aiTime) {
    if (_committed) return;
    // Nine tenths of the way from start to end, so a save from 5 to 6 gets its contact at 5.9.
    _targetTime = std::lerp(_startTime, aiTime, 0.9);    // he never touched the ball
    const float height = _targetPos.y;
    _targetPos = Mix(_startPos, _info.Pos(), 0.9F);
    // Mix has overwritten the whole vector, so the height the save was aimed at is put back.
    _targetPos.y = height;
    _endTime = aiTime;
    commit(true);
    _step = Step::Nop;
    _committed = true;
}

// Queues the save with whatever the keeper's motion asks for. The contact time goes into the
// request when the handler runs, from the times it is given then, which is why the handler is
// mutable.
void KeeperAction::save(double after, KeeperRequest request, bool releasesBody) {
    request.TargetPos = _targetPos;
    _info.Ask(_startTime, _targetTime, _endTime + after, [request, releasesBody](auto& times, auto& player, auto&) mutable {
        if (releasesBody) player.SetBodyDirTarget(times.StartTime, BodyDirTarget::MovingDestination, {});
        request.TargetTime = times.KeyFrameTime;
        player.KeeperAction(times.StartTime, request);
    });
}

void CatchForward::commit(bool fumble) {
    const auto action = std::make_shared<behavior::CatchForwardParameters>();
    action->SetHeight(height());
    action->SetForward(_forward);
    save(0, {.BecomeBallOwner = !fumble, .Action = action});
}

void CatchSide::commit(bool fumble) {
    const Vec3 way = _targetPos - _startPos;
    const float right = (_info.RotY() + 90) * std::numbers::pi_v<float> / 180;
    // Projects the way to the ball on his right-hand side. At a heading of 0 that is +x, so a ball
    // at x + 2 gives -_side; a ball to the left or straight ahead gives _side.
    const int side = way.x * std::sin(right) + way.z * std::cos(right) > 0 ? -_side : _side;
    const auto action = std::make_shared<behavior::CatchSideParameters>();
    action->SetHeight(height());
    action->SetSide(side);
    const auto rise = std::make_shared<behavior::CatchSideRiseUpParameters>();
    rise->SetHeight(height());
    rise->SetSide(side);
    rise->SetFumble(fumble);
    // Allows time after the save for getting up, a second less after a fumble. A fumble also
    // changes to the second motion at the hit frame and doesn't give him the ball.
    save(fumble ? 2 : 3, {.BecomeBallOwner = !fumble, .Action = action, .Next = rise, .ChangeAtHitFrame = fumble, .ChangeNextIfNotCancelable = true});
}

// Ends the same with or without a contact, as a punch never gives him the ball. His body is
// released at the start in playback, and at the contact in what the parser knows of him.
void Punching::commit(bool) {
    const auto action = std::make_shared<behavior::PunchingParameters>();
    action->SetHeight(height());
    action->SetForward(_forward);
    save(1, {.Action = action}, true);
    _info.UnlockBodyDirTarget(_targetTime);
}

}    // namespace match::playback::aiparser
