// What he does with the ball: having it, touching it while he runs, kicks, traps and steals. The match AI has decided how each
// of them ends; here the body only meets the ball where and when it was told.
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/actors/Footballer.h"
#include "client/match/playback/common/BallController.h"

#include <numbers>

namespace match::playback {

using namespace behavior;
using enum CSDEF::CARD::FOOT;

namespace {

// The hand or foot that the motion holds the ball with at present, and the way from one to the next.
class PlayerAnimBallAnchor : public IBallAnchor {
public:
    explicit PlayerAnimBallAnchor(const Player& player) : _player(player) {}

    bool Enable() const override { return _bone || _isOnItsWay; }
    bool Seek(double) override {
        const auto& motion = _player.Main();
        const auto anim = motion.CurrentAnim();
        if (!anim || !anim->HitInfoCount()) return true;
        if (_bone) _pos = held();
        _bone = {};
        _isOnItsWay = false;
        const float frame = motion.CurrentTime() * anim3d::Second2Frame;
        for (int hit = 0; hit < anim->HitInfoCount(); hit++) {
            const float start = float(anim->HitInfoStartFrame(hit)), left = hit ? float(anim->HitInfoStopFrame(hit - 1)) : start;
            if (frame >= left && frame < start) {
                _isOnItsWay = true;
                _pos = Mix(_pos, _player.GetHitInfoPos(hit), std::clamp((frame - _frame) / (start - _frame), 0.F, 1.F));
            }
            if (frame < start || frame >= float(anim->HitInfoStopFrame(hit))) continue;
            const auto& hierarchy = _player.AnimationDB().Hrc();
            auto bone = std::size_t(anim->HitInfoTargetNo(hit));
            if (const int pair = hierarchy[bone].PairIndex; motion.CurrentIsMirror() && pair >= 0) bone = std::size_t(pair);
            _bone = _player.GetAnimBone(bone);
            _offset = {0, 0, hierarchy[bone].Name.ends_with('l') ? 0.16F : -0.16F};
            break;
        }
        _frame = frame;
        return true;
    }
    Vec3 Pos() const override { return _bone ? held() : _pos; }
    Quaternion Rot() const override { return _bone ? _bone->Place().WorldRotation() : Quaternion(); }

private:
    Vec3 held() const { return _bone->Place().World() * _offset; }

    const Player& _player;
    Ref<Object> _bone;
    Vec3 _offset;                                  // from the bone to the ball
    Vec3 _pos;                                     // where it was last
    float _frame = 0;
    bool _isOnItsWay = false;
};

}    // namespace

// ---- Whose it is ---------------------------------------------------------------------------------------------------

void Footballer::SetBallCtrl(BallController* ball) {
    _ball = ball;
    if (!ball) _ballCached = _ballCtrl.acquires = false;    // nor does he take it back
}

void Footballer::acquireBall() {
    constexpr float REACH = 2;                     // somebody else has played it, if it's farther away
    BallController* ball = _man.GetBallCtrl();
    if (_ball || !ball || GroundDistance(CurrentPos(), ballPos()) > REACH) return;
    if (ball->IsKicked(_player.CurrentTime())) {   // it bounces off him
        _ballCtrl.acquires = false;
        return;
    }
    ball->SetBallOwnerImmediatery(_id);
    updateIdleParameters();
}

// Whoever still has the ball leads it to where they meet.
void Footballer::expectBall(double now, double time, Vec3 place) {
    const auto& stats = MatchCommon::Common().Stats;
    if (!stats || stats->BallPlayer == _id || !stats->BallPlayer.IsValid()) return;
    if (auto* other = _man.GetPlayerCtrl(stats->BallPlayer)) other->SetBallTarget(now, time, place);
}

void Footballer::SetBallTarget(double time, double targetTime, Vec3 targetPos) {
    at(time, [=, this] {
        _ballTargetTime = targetTime;
        _ballTargetPos = targetPos;
        if (_ball && !_ballCached) _ball->Dribble(time, targetTime, targetPos, BallOrbit::Grounder);
    });
}
void Footballer::AcquireBallOwnership(double time) {
    at(time, [this] {
        acquireBall();
        updateIdleParameters();
    });
}
void Footballer::SetBallCached(double time) {
    at(time, [this] {
        _ballCached = true;
        updateIdleParameters();
    }, -1);
}
void Footballer::AttachBall(double time) {
    at(time, [this] { if (_ball) _ball->SetAnchor(std::make_shared<PlayerAnimBallAnchor>(_player)); }, -1);
}

// ---- While he runs -------------------------------------------------------------------------------------------------

void Footballer::controlBall(PlayerAnimation& anim) {
    _ballCtrl = {.index = anim.How.BallCtrlStartIndex, .releases = anim.How.ReleaseBallOwnership};
    touchBall(anim, false);
    _ballCtrl.acquires = anim.How.AcquireBallOwnership;    // at its later touches
}

// The ball is played from each touch to where the next one will be, and from the last one on to where he will be.
void Footballer::touchBall(PlayerAnimation& anim, bool isTouch) {
    if (!anim.How.BallCtrl) return;
    const double now = _player.CurrentTime();
    const auto& chain = *anim.Info;
    const auto& motion = _player.Main();
    const auto goOnAt = [&](double time) {
        anim.EventTime = time;
        anim.EventHandler = [this](PlayerAnimation& anim) { touchBall(anim, true); };
    };
    const auto playTo = [&](double time, Vec3 place) {
        if (_ballTargetTime > now) time = _ballTargetTime, place = _ballTargetPos;
        constexpr float NEAR_ENOUGH = 0.25F;       // for a ball that's on its way
        if (!_ball || _ballCached || (!isTouch && GroundDistance(_ball->GetFuturePos(time), place) < NEAR_ENOUGH)) return;
        _ball->Dribble(now, time, {place.x, 0, place.z}, BallOrbit::Grounder);
    };
    if (_ballCtrl.acquires) acquireBall();
    if (_ballCtrl.isLast || !chain.HitInfoCount()) {
        if (_ball && _ballTargetTime <= now) _ball->StopDribble(now);      // else somebody takes it from him there
    } else {
        float hit = 0;
        do _ballCtrl.index++, hit = chain.HitInfoStartTime(_ballCtrl.index);
        while (_ballCtrl.index < chain.HitInfoCount() && hit <= motion.Time);
        const double time = now + (hit - motion.Time) / motion.Speed;
        if (_ballCtrl.index < chain.HitInfoCount() && time <= anim.StopTime) {
            playTo(time, _player.GetHitInfoPos(_ballCtrl.index));
            return goOnAt(time);
        }
        const double end = std::min(now + (chain.BlendTime - motion.Time) / motion.Speed, anim.StopTime);
        constexpr float BEFORE_HIM = 0.5F;
        const Vec3 there = _player.GetFuturePos(end);
        playTo(end, GoOn({0, 0, BEFORE_HIM}, there, there.y, _player.Scale()));
        if (chain.PostSpeed == 0) {
            _ballCtrl.isLast = true;
            goOnAt(end);
        }
    }
    if (_ballCtrl.releases) releaseBall();
}

// ---- Kicks ---------------------------------------------------------------------------------------------------------

void Footballer::KickBall(double time, const KickRequest& request) {
    // The match AI has the ball ahead of him, whichever way he kicks it. He stands behind it.
    constexpr float REACH = 0.5F;
    const Vec3 way = CloneXZ(request.KickToPos - request.KickFromPos, 0);
    const Vec3 stand = CloneXZ(request.KickFromPos, 0) - (way.Length() > REACH ? Unit(way) * REACH : Vec3());
    const bool isByFoot = request.ActionType != BallActionType::Throw && request.ActionType != BallActionType::PuntKick && Height2Y(request.KickFromPos.y) < 3;
    if (isByFoot) _meetings.push_back({time, request.KickTime, request.KickFromPos, stand, true});
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        constexpr double SHORTEST = 0.5;
        const double kickTime = request.KickTime < now ? now + SHORTEST : request.KickTime;
        const float angle = lookAngle(request.KickFromPos, request.KickToPos);
        aim(now, kickTime, request.KickFromPos);
        setActionRot(angle);
        updateTarget();
        _player.IdleParameters.SetType(IdleParameters::IdleType::Idle);

        const Annotation kicks{.BallCtrl = true, .ReleaseBallOwnership = true};
        const int height = Height2Y(request.KickFromPos.y);
        if (request.ActionType == BallActionType::Throw) {
            auto record = action<ThrowParameters>(prevClip);
            record.SetNear(true);
            push(record, true, kicks);
        } else if (request.ActionType == BallActionType::PuntKick) {
            push(action<PuntKickParameters>(prevClip), true, kicks);
        } else if (request.PlayType == BallPlayType::Heading || request.PlayType == BallPlayType::JumpingHead) {
            auto record = action<HeadParameters>(prevClip);
            record.SetFar(request.PlayType == BallPlayType::JumpingHead);
            record.SetCurrentSpeed(0);
            record.SetHeight(height);
            record.SetFoot(dominantFoot());
            push(record, true, {.BallCtrl = true});
        } else if (request.FixedActionType != FixedActionParameters::ActionType::None) {
            auto record = action<FixedActionParameters>(prevClip);
            record.SetHeight(height);
            record.SetType(request.FixedActionType);
            record.SetFoot(kickingFoot(request, angle));
            push(record, true, kicks);
        } else {
            auto record = action<KickParameters>(prevClip);
            record.SetNextSpeed(0);
            record.SetHeight(height);
            record.SetRange(request.Range);
            record.SetImpact(request.Impact);
            record.SetFoot(kickingFoot(request, angle));
            if (constexpr float THERE = 0.6F; isByFoot && GroundDistance(CurrentPos(), stand) < THERE) record.SetCurrentSpeed(0);
            push(record, true, kicks);
        }
        return Result::Finished;
    });
}

// His better one, unless the other comes more naturally at this side of the pitch.
CSDEF::CARD::FOOT Footballer::kickingFoot(const KickRequest& kick, float angle) {
    const Vec3 place = GetOffenseCoordinate(CurrentPos(), _id.Side);
    if (_isSetplay) return std::exchange(_isKickOff, false) ? (IsRightSideArea(place) ? RIGHT : LEFT) : dominantFoot();
    const float way = (angle - _player.CurrentRotY()) * std::numbers::pi_v<float> / 180;
    if (std::cos(way) <= 0) return dominantFoot();
    const bool isShot = kick.ActionType == BallActionType::Shoot;
    if (std::sin(way) < -0.5F && (isShot || IsRightSideArea(place))) return RIGHT;
    if (std::sin(way) > 0.5F && (isShot || IsLeftSideArea(place))) return LEFT;
    return dominantFoot();
}

// ---- Traps and steals ----------------------------------------------------------------------------------------------

// He stands where the ball will be at his foot when it's time to trap it, and doesn't slide there.
void Footballer::meetBall() {
    constexpr double SOON = 0.5;
    constexpr float NEAR = 1;
    const double now = _player.CurrentTime();
    std::erase_if(_meetings, [now](auto& each) { return each.time < now; });
    for (auto& each : _meetings) {
        if (std::abs(each.time - _move.TargetTime) > SOON || GroundDistance(each.ball, _move.TargetPos) > NEAR || each.start <= now) continue;
        _move.TargetTime = each.start;
        _move.TargetPos = each.stand;
        return;
    }
}

// Who is put beside a ball to restart play stands behind it, as he will kick it.
void Footballer::standBehindBall(Vec3& pos, float& rotY) const {
    constexpr double SOON = 10;
    constexpr float NEAR = 1;
    for (auto& each : _meetings) {
        if (!each.isKick || each.start < _player.CurrentTime() || each.start > _player.CurrentTime() + SOON || GroundDistance(each.ball, pos) > NEAR) continue;
        rotY = lookAngle(each.stand, each.ball);
        pos = each.stand;
        return;
    }
}

void Footballer::Trap(double time, double targetTime, Vec3 targetPos, float targetRotY, bool isSucceeded, Vec3 kickFrom) {
    // A ball from behind him he meets half turned.
    constexpr float BEHIND = 120, HALF_TURNED = 40, AHEAD = 20;
    const float from = std::atan2(kickFrom.x - targetPos.x, kickFrom.z - targetPos.z) * 180 / std::numbers::pi_v<float>;
    float heading = targetRotY, side = NarrowAngle(from - heading);
    if (std::abs(side) > BEHIND) {
        heading += std::copysign(HALF_TURNED, side);
        side = NarrowAngle(from - heading);
    }
    const auto foot = !isSucceeded ? CSDEF::CARD::FOOT::NONE : std::abs(side) < AHEAD ? dominantFoot() : side > 0 ? LEFT : RIGHT;
    const Vec3 reach(foot == LEFT ? -0.3F : 0.3F, 0, 0.59F);                   // to the ball from where he stands
    const Vec3 stand = CloneXZ(GoOn(reach * -1, targetPos, heading, _player.Scale()), 0);
    _meetings.push_back({time, targetTime, targetPos, stand});
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        aim(now, targetTime, targetPos);
        setActionRot(heading);
        updateTarget();
        _player.IdleParameters.SetType(IdleParameters::IdleType::Dribble);

        auto record = action<TrapParameters>(prevClip);
        record.SetBack(_target.bodyDir == BodyDirTarget::LookAtPos);
        record.SetHeight(Height2Y(targetPos.y));
        record.SetFoot(foot);
        if (constexpr float THERE = 0.6F; GroundDistance(CurrentPos(), stand) < THERE) record.SetCurrentSpeed(0);    // he needn't run on
        _ballCached = false;
        // The first touch of a high ball is not yet the one that takes it along.
        push(record, true, {.BallCtrl = true, .BallCtrlStartIndex = record.Height() < 3 ? -1 : 1, .AcquireBallOwnership = isSucceeded});
        if (isSucceeded) updateIdleParameters();
        return Result::Finished;
    });
}

void Footballer::Steal(double time, double targetTime, Vec3 targetPos, float targetRotY, bool isSucceeded) {
    change(time, Mode::Start, [=, this](double now, const AnimInfo& prevClip, Cause) {
        _move.EndTime = NONE;
        if (now >= targetTime) return Result::Finished;
        expectBall(now, targetTime, targetPos);
        aim(now, targetTime, targetPos);
        setActionRot(targetRotY);
        updateTarget();
        _player.IdleParameters.SetType(IdleParameters::IdleType::Dribble);
        _ballCached = false;
        const auto& info = push(action<TackleParameters>(prevClip), true, {.BallCtrl = true, .AcquireBallOwnership = isSucceeded});
        if (info.Anim->name.starts_with("slid")) _man.PlaySE(now, "se_m_move_sliding_01", false);
        if (isSucceeded) updateIdleParameters();
        return Result::Continue;
    });
}

}    // namespace match::playback
