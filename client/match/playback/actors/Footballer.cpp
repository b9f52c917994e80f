/*
 * Puts a player's orders on the timeline of the match and turns them into motions, a stance and a
 * direction to look in. Orders are handed with their time to at() or change(), and their lambdas
 * do the work later. Records of behaviour are looked up with infoOf and queued in _player by push;
 * _player calls correctAnimation back to fit them to time and place. The stance is derived from
 * fields such as _idleType, _ballCached and _move, so updateIdleParameters has to follow a change
 * to them.
 */
#include "client/match/playback/actors/Footballer.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/common/BallController.h"
#include "client/match/playback/record/ReplayData.h"

#include <numbers>

namespace match::playback {

using behavior::IdleParameters;
using behavior::OutOfPlayParameters;

Footballer::Footballer(TaskScheduler& scheduler, MatchPlaybackManager& man, PlayerID id, Ref<Object> object, bool isKeeper,
                       std::shared_ptr<const PlayerAnimationDBCore> animationDB)
    : _scheduler(scheduler), _man(man), _id(id), _player(object, std::move(animationDB)), _isKeeper(isKeeper) {
    // The callback holds this, so the object must keep its address for as long as _player may call
    // it.
    _player.OnCorrectAnimation = [this](PlayerAnimation& anim) { correctAnimation(anim); };
    _player.IdleParameters.SetFoot(dominantFoot());
    // Left-footed players get the mirrored stance. Without a card the foot is NONE, which isn't
    // mirrored.
    _player.IdleParameters.SetMirror(dominantFoot() == CSDEF::CARD::FOOT::LEFT);
    _lookAt.AttachTo(object);
}

CSDEF::CARD::FOOT Footballer::dominantFoot() const {
    const auto& data = MatchCommon::Common().Data;
    const auto card = data ? data->FindCardOf(_id) : nullptr;
    return card ? card->DominantFoot : CSDEF::CARD::FOOT::NONE;
}

void Footballer::ChangeSceneObject(Ref<Object> object) {
    _player.ChangeSceneObject(object);
    // The head has to follow to the new object too, or _lookAt would go on with the old one.
    _lookAt.AttachTo(object);
}

void Footballer::Record(replay::PlayerReplayData& frame) const {
    frame.Position = CurrentPos() + _player.Aside;
    frame.Rotation = _player.CurrentRotY();
    replay::ReplayData::SetMotion(frame, &_player.Main(), &_player.Blend(), _player.CurrentBlendWeight());
    // Without a head, or with looking switched off, HeadRotation isn't written, so it counts only
    // where HeadControl is true.
    frame.HeadControl = _lookAt.Enable && _lookAt.Head;
    if (frame.HeadControl) frame.HeadRotation = _lookAt.Head->Place().Rotation();
}

// ---- Motions -------------------------------------------------------------------------------------------------------

const PlayerAnimationInfo& Footballer::push(const behavior::Parameters& record, bool isAction, const Annotation& how) {
    const auto& info = infoOf(record);
    // The motion gets an AnimInfo of its own, while the caller gets the entry that infoOf found.
    push(AnimInfo(info), isAction, how);
    return info;
}

void Footballer::push(AnimInfo chain, bool isAction, const Annotation& how) {
    _player.PushAnim({.Info = std::make_shared<AnimInfo>(std::move(chain)), .How = how, .Action = isAction});
    _lastAnnotation = how;
    _lastIsAction = isAction;
}

// ---- Standing ------------------------------------------------------------------------------------------------------

void Footballer::updateIdleParameters() {
    _player.IdleAnim = nullptr;
    const auto stance = [&] {
        using enum IdleParameters::IdleType;
        // The roles of a set piece come first, whoever has the ball: a PKKicker with the ball at
        // his feet still stands as PKKicker. After them come a ball held in the hands, a ball at
        // the feet, the keeper's stance, and last the delaying player, who gets Jockey.
        switch (_idleType) {
            case IdleType::DefenceWall: return Wall;
            case IdleType::OffenseWall: return PKEnclose;
            case IdleType::Throwin: return Throwin;
            case IdleType::PKKicker: return PKKicker;
            case IdleType::FKKicker: return FreeKick;
            default: break;
        }
        // The comma sets the Ball slot first and then returns the stance to its right.
        if (_ball && _ballCached) return _player.IdleParameters.SetBall(true), _man.BallOwnerKeeperIdleType;
        if (_ball) return _man.InPlay() ? Dribble : _man.BallOwnerIdleType;
        if (_idleType == IdleType::GoalKeeper) return _player.IdleParameters.SetBall(false), _man.KeeperIdleType;
        return _move.IsDelay ? Jockey : _man.PlayerIdleType;
    };
    _player.IdleParameters.SetType(stance());
}

void Footballer::UpdateIdleParameters(double time) { at(time, [this] { updateIdleParameters(); }); }
void Footballer::ChangeIdle(double time) {
    at(time, [=, this] {
        // The stance is brought up to date first, so the record is right by the time the selector
        // is knocked.
        updateIdleParameters();
        _player.KnockAnimSelector(time);
    });
}
void Footballer::SetIdleType(double time, IdleType type) {
    at(time, [=, this] {
        _idleType = type;
        updateIdleParameters();
    });
}
void Footballer::ChangeIdleTypeWithMotionId(double time, int motionId) {
    // An even id mirrors him: 4 does, 7 doesn't. This replaces what the constructor took from his
    // foot.
    at(time, [=, this] { _player.IdleParameters.SetMirror(motionId % 2 == 0); });
}
void Footballer::SetKeeper(double time, bool isKeeper) {
    at(time, [=, this] {
        _isKeeper = isKeeper;
        updateIdleParameters();
    });
}

void Footballer::StartSetplay(double time, bool isKickOff) {
    at(time, [=, this] { _isSetplay = true, _isKickOff = isKickOff; }, -1);
}
// _isKickOff keeps its last value here, so it has to be read together with _isSetplay.
void Footballer::EndSetplay(double time) { at(time, [this] { _isSetplay = false; }, -1); }

void Footballer::Reset(double time, int taskPriority) {
    change(time, Mode::Start, [this](double, auto&, Cause) {
        // Cleared before the stance is worked out, which would otherwise still be that of a keeper
        // holding the ball.
        _ballCached = false;
        updateIdleParameters();
        _lookAtTarget = LookAtTarget::Ball;
        return Result::Finished;
    }, taskPriority);
}

void Footballer::SetPosition(double time, Vec3 pos, float rotY) {
    change(time, Mode::Start, [this](double, auto&, Cause) {
        _move.EndTime = NONE;
        _move.IsDelay = false;
        updateIdleParameters();
        return Result::Finished;
    });
    // The order to move is dropped above; the place itself is set in an update task of the same
    // time. The lambda is mutable so that standBehindBall can work on its own copies of pos and
    // rotY before they are used.
    _scheduler.AddTask(time, 0, this, _player.CreateUpdateTask(time, UpdateMode::UpdateOnly, [=, this]() mutable {
        standBehindBall(pos, rotY);
        _player.SetPosition(pos, rotY);
        // Whoever is placed anew no longer walks off to the benches.
        _scheduler.SubTask(std::exchange(_walkAwayTask, {}));
    }));
}

void Footballer::Skip(double time) {
    // Unlike the orders above, this acts at once, and a time that isn't ahead of him changes
    // nothing.
    if (time <= _player.CurrentTime()) return;
    _move.EndTime = NONE;
    _move.IsDelay = false;
    updateIdleParameters();
    _player.Skip(time);
}

// ---- Out of play ---------------------------------------------------------------------------------------------------

void Footballer::SetOutOfPlay(double time, OutOfPlayParameters::ActionType type) {
    change(time, Mode::Next, [=, this](double, const AnimInfo& prevClip, Cause) {
        _lookAtTarget = LookAtTarget::Forward;
        _move.EndTime = NONE;
        auto record = action<OutOfPlayParameters>(prevClip);
        record.SetType(type);
        record.SetIsKeeper(_isKeeper);
        // With AnimationCorrect off, correctAnimation neither stretches the motion nor bends its
        // way, and sets no StopTime.
        push(record, false, {.AnimationCorrect = false});
        return Result::Continue;                   // until he's asked for something else
    });
}

// He takes it in, and then walks off to the benches.
void Footballer::WalkAway(double time, double) {
    // This runs twice. The first call plays the reaction and asks to be continued, the second
    // plans the walk. hasReacted lives in the lambda, so each order counts for itself.
    change(time, Mode::Next, [this, hasReacted = false](double now, const AnimInfo& prevClip, Cause) mutable {
        if (!std::exchange(hasReacted, true)) {
            _lookAtTarget = LookAtTarget::Forward;
            push(action<OutOfPlayParameters>(prevClip), true, {.AnimationCorrect = false});
            return Result::Continue;
        }
        // Seconds for a metre, 0.9: from the centre of the pitch the 40 metres to the exit take 36
        // seconds.
        constexpr float WALKING_TIME = 1 / 1.1111112F, MAX_WAIT = 0.5F;
        const Vec3 exit(0, 0, 40);
        const float distance = (exit - CurrentPos()).Length();
        // His target becomes the spot he is on, so MoveEnd finishes there before the walk begins.
        _move.TargetPos = CurrentPos();
        _move.Speed = 1;
        MoveEnd(now);
        const double start = now + Util::Rnd(Util::RndType::Motion, MAX_WAIT) + 0.4;
        // The task is kept so that SetPosition can take it back.
        _walkAwayTask = startMove(start, {.TargetTime = start + distance * WALKING_TIME, .TargetPos = exit, .Speed = 1}, 0);
        return Result::Finished;
    });
}

// ---- Where he looks ------------------------------------------------------------------------------------------------

void Footballer::SetLookAtTarget(double time, LookAtTarget target) { at(time, [=, this] { _lookAtTarget = target; }); }

// Who has the ball looks ahead, and now and then to a side.
void Footballer::UpdateLookAt(float, Vec3 ballPos) {
    constexpr double GLANCE_TIME = 1.5;
    constexpr float GLANCE_ANGLE = 45;
    if (_lookAtTarget == LookAtTarget::Side && _player.CurrentTime() >= _glanceEnd) _lookAtTarget = LookAtTarget::Ball;
    // The chance is drawn at each call, so how often he glances depends on how often this is
    // called.
    if (_lookAtTarget == LookAtTarget::Ball && _ball && Random::Shared().Next(0, 10) == 0) {
        _lookAtTarget = LookAtTarget::Side;
        _glanceEnd = _player.CurrentTime() + GLANCE_TIME;
        _glanceAngle = Random::Shared().Next(0, 2) ? -GLANCE_ANGLE : GLANCE_ANGLE;
    }
    // Looking at the ball is off for the one who has it, which leaves his head to the motion. A
    // glance stays on until its time is over, even if he loses the ball meanwhile.
    _lookAt.Enable = _lookAtTarget == LookAtTarget::Side || (_lookAtTarget == LookAtTarget::Ball && !_ball);
    _lookAt.LookAt = ballPos;
    if (_lookAtTarget == LookAtTarget::Side) {
        // At a rotation of 90 and a glance of 45 the heading is 45 degrees, and the point lies
        // about 0.7 along both x and z from him, 1 above his position.
        const float heading = (_player.CurrentRotY() - _glanceAngle) * std::numbers::pi_v<float> / 180;
        _lookAt.LookAt = CurrentPos() + Vec3(std::sin(heading), 1, std::cos(heading));
    }
    _lookAt.Update();
}

std::unique_ptr<PlayerController> CreatePlayerController(TaskScheduler& scheduler, MatchPlaybackManager& man, PlayerID id,
                                                         Ref<Object> object, bool isKeeper) {
    // He keeps the AnimationDB that is there at this moment; one set later doesn't reach him.
    return std::make_unique<Footballer>(scheduler, man, id, object, isKeeper, MatchCommon::Common().AnimationDB);
}

}    // namespace match::playback
