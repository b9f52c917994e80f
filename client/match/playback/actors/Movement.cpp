// How he gets where he must be: which run, turn or stop comes next.
#include "client/match/playback/Pitch.h"
#include "client/match/playback/actors/Footballer.h"
#include "client/match/playback/common/BallController.h"

#include <numbers>

namespace match::playback {

using namespace behavior;

namespace {

// Multiplied by it radians become degrees, and divided by it degrees become radians.
constexpr float DEGREES = 180 / std::numbers::pi_v<float>;
constexpr float THERE = 0.01F, CLOSE = 0.5F;       // metres

// The cosine takes no notice of whole turns, so 360 is no rotation either. The limit lies at about
// 0.1 degrees.
bool isRotation(float degrees) { return std::cos(degrees / DEGREES) < 0.99999845F; }
// Directions go round in eights: 1 and 5 are opposite, 0 and 7 are neighbours. A direction also
// counts as its own neighbour.
bool isReverse(int dir, int other) { return other == (dir + 4) % 8; }
bool isNeighbour(int dir, int other) { return std::abs(dir - other) <= 1 || std::abs(dir - other) == 7; }

}    // namespace

// A bound still belongs to the class below it: 2.4 is class 2, 3 m/s is class 3, and anything
// above 7.5 is class 5.
int Velocity2Speed(float velocity) {
    constexpr std::array BOUNDS{0.1F, 1.35F, 2.4F, 4.03F, 7.5F};
    return int(std::ranges::lower_bound(BOUNDS, velocity) - BOUNDS.begin());
}
int Velocity2Gait(float velocity) {
    constexpr std::array FASTEST{2.8F, 4.6F, 6.4F, 8.F};                       // of walking, jogging, running, dashing
    return 1 + int(std::ranges::lower_bound(FASTEST, velocity) - FASTEST.begin());
}
// Steps of 0.22 m that begin at 0.11: a height of 1 m gives 0.89 / 0.22 = 4.05 and so 4. The ends
// are held at 0 and 9.
int Height2Y(float height) { return int(std::clamp((height - 0.11F) / 0.22F, 0.F, 9.F)); }
// 382 is a full turn plus 22: the sum stays positive for angles to the left, and each direction is
// centred on its multiple of 45. So -90 gives 292 / 45 = 6, and 20 gives 402 / 45 = 8, which wraps
// to 0.
int AngleToDir(float degrees) { return (int(std::fmod(degrees, 360.F)) + 382) / 45 % 8; }

// ---- Requests ------------------------------------------------------------------------------------------------------

TaskScheduler::Handle Footballer::startMove(double time, const MoveRequest& move, int priority) {
    // The request is stored by a task of its own, added ahead of the motion change with the same
    // time and priority, because selectMove reads it from _move. Only the MoveRequest part is
    // replaced; BodyDir and PrevSpeed outlive it.
    at(time, [=, this] {
        static_cast<MoveRequest&>(_move) = move;
        meetBall();
        _move.EndTime = OPEN;
        _move.MovingDuration = NONE;
    }, priority);
    // With Change the motion that was cut off may go on if selectMove pushes nothing; with Start
    // he would fall back to idling.
    return change(time, move.Continuously ? Mode::Change : Mode::Start,
                  [this](double now, const AnimInfo& prevClip, Cause cause) { return selectMove(now, prevClip, cause); }, priority);
}

void Footballer::MoveUpdate(double time, const MoveRequest& move) {
    at(time, [=, this] {
        // The run is over, or an action has ended it by setting EndTime to NONE, which lies before
        // any time of play. Then there is nothing to update and a new run begins.
        if (time >= _move.EndTime) return void(startMove(time, move, -1));
        static_cast<MoveRequest&>(_move) = move;
        meetBall();
        _move.MovingDuration = NONE;
        _player.KnockAnimSelector(time);
    });
}

void Footballer::MoveEnd(double time) {
    at(time, [=, this] {
        // He needn't be there yet. selectMove sees that the end has come and grants him half a
        // second at a time until he is.
        _move.EndTime = time;
        _player.KnockAnimSelector(time);
        if (_ball) _ball->StopDribble(time);
    });
}

void Footballer::SetBodyDirTarget(double time, BodyDirTarget target, Vec3 pos) {
    at(time, [=, this] {
        // Kept twice: in _target for what he does now, and in _move because selectMove sets the
        // target's body direction from there for each new run.
        setBodyDir(target, pos);
        _move.BodyDir = target;
        _move.BodyDirPos = pos;
    }, -1);
}

void Footballer::Turn(double time) {
    change(time, Mode::Start, [this](double now, const AnimInfo& prevClip, Cause) {
        constexpr double TURN_TIME = 0.5;
        using enum TurnParameters::MoveType;
        // His target is the place where he stands, so only the body direction can make him turn.
        // updateTarget has to follow, since action() reads the actionDir that it works out.
        aim(now, now + TURN_TIME, CurrentPos());
        updateTarget();
        auto record = action<TurnParameters>(prevClip);
        record.SetType(_ball && _ballCached ? BallHold : _idleType == IdleType::GoalKeeper ? GoalKeeper : _ball ? Dribble : FreeMove);
        push(record, true);
        return Result::Finished;
    });
}

// ---- Where he must be ----------------------------------------------------------------------------------------------

void Footballer::setTarget(double time, Vec3 pos, int speed) {
    // Changes add up until updateTarget has used them, so several calls in between lose none. The
    // comparison needs the old position and must come before the assignment.
    _posChanged |= pos != _target.pos;
    _target.time = time, _target.pos = pos, _target.speed = speed;
}

void Footballer::setBodyDir(BodyDirTarget target, Vec3 pos) {
    // A new thing to look at revokes angles that were given outright; until then they override it
    // in updateTarget.
    _isRotGiven = _isActionRotGiven = false;
    _rotChanged |= target != _target.bodyDir || pos != _target.bodyDirPos;
    _target.bodyDir = target, _target.bodyDirPos = pos;
}

void Footballer::setTargetRot(float rotY) {
    _isRotGiven = true;
    _rotChanged |= rotY != _target.rotY;
    _target.rotY = rotY;
}

Vec3 Footballer::ballPos() const {
    const BallController* ball = _man.GetBallCtrl();
    return ball ? ball->CurrentPos() : Vec3();
}

float Footballer::lookAngle(Vec3 from, Vec3 to) const {
    // Zero looks along z and 90 along x. Within 0.1 m the direction would mean little, so he keeps
    // the one he has.
    const Vec3 way = to - from;
    return Dot(way, way) < 0.01F ? _player.CurrentRotY() : std::atan2(way.x, way.z) * DEGREES;
}

// What the way to his target looks like from where he is.
void Footballer::updateTarget() {
    const Vec3 from = CurrentPos();
    const float heading = _player.CurrentRotY(), way = GroundDistance(from, _target.pos);
    if (!_isRotGiven) {
        const BallController* ball = _man.GetBallCtrl();
        switch (_target.bodyDir) {
            case BodyDirTarget::MovingDestination: _target.rotY = way < THERE ? heading : lookAngle(from, _target.pos); break;
            case BodyDirTarget::LookAtPos: _target.rotY = lookAngle(from, _target.bodyDirPos); break;
            case BodyDirTarget::LookAtBall: _target.rotY = lookAngle(from, ballPos()); break;
            case BodyDirTarget::LookAtBallMoveFrom: _target.rotY = lookAngle(from, ball ? ball->MoveFrom() : Vec3()); break;
            case BodyDirTarget::Fixed: break;
        }
    }
    if (!_isActionRotGiven) _target.actionRotY = _target.rotY;

    _behavior.distance = way;
    if (way >= THERE) {
        // Close to it he doesn't turn round for a step too far.
        const int dir = AngleToDir(std::atan2(_target.pos.x - from.x, _target.pos.z - from.z) * DEGREES - heading), old = _behavior.moveDir;
        // Within CLOSE he keeps his old direction if the new one is the same, next to it or its
        // opposite. If he ran ahead (0) and is 0.2 m past the target, it now lies at 4, but he
        // stays with 0. A moved target always counts anew.
        if (_posChanged || way >= CLOSE || !(isReverse(old, dir) || isNeighbour(old, dir))) _behavior.moveDir = dir;
    } else if (_target.speed >= 1) _target.speed = 1;
    updateBodyDir();
    const float turn = std::fmod(_target.actionRotY - heading, 360.F);
    _behavior.actionDir = isRotation(turn) ? AngleToDir(turn) : 0;

    // Half a second of the time left is not counted on. With 6 m to go in 2.5 s at scale 1 he
    // needs 6 / 2 = 3 m/s, which is class 3. A larger body covers more ground with the same
    // motion, hence the division by scale.
    const float rest = std::max(float(_target.time - _player.CurrentTime()), 0.03F) - 0.5F;
    const int needed = Velocity2Speed(way / rest / std::max(_player.Scale(), 0.1F));
    // A negative speed leaves the choice to what is needed. On the last metre a wish more than two
    // classes above the need is dropped: asked for 5 where 1 is needed, he gets 1.
    if (_target.speed < 0) _behavior.nextSpeed = needed;
    else if (way >= 1 || _target.speed <= needed + 2) _behavior.nextSpeed = _target.speed;
    else _behavior.nextSpeed = std::max(needed, 1);
    // Once the target's time has passed the flags stay set, so the next call still treats the
    // target as changed.
    if (_target.time > _player.CurrentTime()) _posChanged = _rotChanged = false;
}

// He keeps his way if he has just run past his target, rather than turn on the spot.
void Footballer::updateBodyDir() {
    const float heading = _player.CurrentRotY();
    _correctedRotY = _target.rotY;
    // Neither turned nor bent: the correction aims at the heading he already has.
    if (_target.bodyDir == BodyDirTarget::Fixed) {
        _behavior.bodyDir = 0;
        _correctedRotY = heading;
    } else if (const float turn = std::fmod(_target.rotY - heading, 360.F); isRotation(turn) || _rotChanged) {
        const int dir = AngleToDir(turn), old = _behavior.bodyDir;
        const bool isClose = _behavior.distance < CLOSE && (isReverse(old, dir) || isNeighbour(old, dir));
        // The cosine is that of 170 degrees. If the direction to an unmoved target has swung round
        // by more than that since the last call, he must have passed it.
        const bool ranPast = _prevTarget.bodyDir == BodyDirTarget::MovingDestination && _target.bodyDir == BodyDirTarget::MovingDestination &&
                             _prevTarget.pos == _target.pos && std::cos((_target.rotY - _prevTarget.rotY) / DEGREES) < -0.984808F;
        // Here _behavior.bodyDir keeps its old value on purpose, and the correction holds his
        // heading. A newly given direction is obeyed however close he is.
        if (!_rotChanged && (isClose || ranPast)) _correctedRotY = heading;
        else _behavior.bodyDir = dir;
    } else _behavior.bodyDir = 0;
    // Must come last, as ranPast compares with the target of the call before.
    _prevTarget = _target;
}

// ---- Runs ----------------------------------------------------------------------------------------------------------

bool Footballer::dribbles() const { return _ball && !_ballCached && _idleType != IdleType::GoalKeeper && _man.InPlay(); }

std::shared_ptr<Footballer::Moving> Footballer::createMoving() const {
    // Whoever holds the ball in his hands moves with keeper motions, even if he doesn't idle like
    // a goalkeeper.
    if (!(_ball && _ballCached) && _idleType != IdleType::GoalKeeper) {
        if (dribbles()) return std::make_shared<DribbleParameters>();
        return std::make_shared<FreeMoveParameters>();
    }
    const auto record = std::make_shared<KeeperMoveParameters>();
    record->SetBall(_ball && _ballCached);
    return record;
}

void Footballer::fill(Parameters& record, const AnimInfo& prevClip) const {
    // The next clip begins at the speed with which the last one ended, so that the two fit
    // together.
    record.SetCurrentSpeed(prevClip.PostSpeed);
    record.SetNextSpeed(_behavior.nextSpeed);
}

void Footballer::fillMoving(Moving& record, const AnimInfo& prevClip) const {
    fill(record, prevClip);
    record.SetMoveDir(_behavior.moveDir);
    record.SetBodyDir(_behavior.bodyDir);
    if (record.Kind() == Kind::FreeMove) static_cast<FreeMoveParameters&>(record).SetTurnLocked(true);
    if (record.Kind() != Kind::Dribble) return;
    auto& dribble = static_cast<DribbleParameters&>(record);
    // Must follow fill, which sets the next speed. A dribble is lifted from class 1 to 2, while 0
    // remains a stop.
    if (dribble.NextSpeed() == 1) dribble.SetNextSpeed(2);
    if (_behavior.distance <= 1.5F) dribble.SetAction(DribbleParameters::ActionType::KickNear);
    dribble.SetFootWork(DribbleParameters::FootWorkType::In);
}

Footballer::Result Footballer::selectMove(double now, const AnimInfo& prevClip, Cause cause) {
    // Taken out at once, so that it shapes one choice only, even if that is a stop.
    const bool isMatchUpWin = std::exchange(_move.IsMatchUpWin, false);
    if (GroundDistance(CurrentPos(), _move.TargetPos) < THERE) {
        const bool isOver = _move.EndTime <= now;
        // Being there is not enough while the run is open. With a target time of 10 he stops up to
        // 9 and again from 10.5; in between he goes on to choose a run. Continue keeps this
        // selector, so he is asked again.
        if (isOver || now + 1 <= _move.TargetTime || _move.TargetTime + 0.5 <= now) {
            selectStop(now, prevClip, cause);
            return isOver ? Result::Finished : Result::Continue;
        }
    }
    if (_move.EndTime <= now) _move.TargetTime = _move.EndTime = now + 0.5;
    // Without a wish he keeps the pace of his last clip, but at least class 1.
    const int speed = _move.Speed > 0 ? _move.Speed : std::max(prevClip.PostSpeed, 1);
    setTarget(_move.TargetTime, _move.TargetPos, speed);
    setBodyDir(_move.BodyDir, _move.BodyDirPos);
    updateTarget();
    updateIdleParameters();

    const auto record = createMoving();
    fillMoving(*record, prevClip);
    // The pace that the rest of the way asks for: 6 m in 1.5 s are 4 m/s and so gait 2. The lower
    // limit keeps a target time that has passed from dividing by zero.
    record->SetSpecial(Velocity2Gait(_behavior.distance / std::max(float(_move.TargetTime - now), 0.03F)));
    bool isRunUp = false, isLong = false;
    if (record->Kind() == Kind::FreeMove) {
        auto& move = static_cast<FreeMoveParameters&>(*record);
        move.SetDelay(_move.IsDelay);
        move.SetNear(_move.IsNear);
        move.SetHurry(_move.IsCutin);
    } else if (record->Kind() == Kind::KeeperMove) {
        static_cast<KeeperMoveParameters&>(*record).SetPosture(_move.KeeperPosture);
    } else {
        auto& dribble = static_cast<DribbleParameters&>(*record);
        if (_move.IsCutin) dribble.SetAction(DribbleParameters::ActionType::CP);
        if (isMatchUpWin) dribble.SetFootWork(DribbleParameters::FootWorkType::Avoid);
        else if (record->BodyDir() == 0 && record->MoveDir() == 0 && record->NextSpeed() >= 1) {
            isRunUp = true;
            isLong = _behavior.distance > 2;
            _move.MovingDuration = std::max(_move.TargetTime - now, 0.);
            if (isLong) {
                dribble.SetAction(DribbleParameters::ActionType::KickFar);
                dribble.SetFoot(Util::Rnd(Util::RndType::Motion, std::array{CSDEF::CARD::FOOT::RIGHT, CSDEF::CARD::FOOT::LEFT}));
            }
        }
    }
    // For one choice the speed with which the last run began stands in for the clip's end.
    // PrevSpeed is stored afterwards, so it holds what was really used.
    if (std::exchange(_move.DisableClipPostSpeed, false)) record->SetCurrentSpeed(_move.PrevSpeed);
    _move.PrevSpeed = record->CurrentSpeed();

    // The record must be complete by now, as the animation is selected from it.
    const auto& info = infoOf(*record);
    AnimInfo chain(info);
    if (isRunUp) {
        // He runs after the ball that he has played ahead.
        DribbleParameters next;
        fillMoving(next, chain);
        // These replace what fillMoving took from the chain: the run neither gains nor loses a
        // class, and carries on at the speed the first clip leads to.
        next.SetCurrentSpeed(record->NextSpeed());
        next.SetNextSpeed(record->NextSpeed());
        next.SetAccele(true);
        next.SetSpecial(record->Special());
        const auto& run = infoOf(next);
        int runs = _behavior.distance >= 2 * info.MovingDistance();
        if (isLong) {
            // As many runs as fit into both time and distance, two at most. With 3 s and 10 m, a
            // first clip of 0.8 s and 3 m and runs of 0.7 s and 4 m, time allows 3 but distance
            // only 1.
            runs = int((_move.MovingDuration - info.BlendTime()) / run.BlendTime());
            if (run.MovingDistance() > 0) runs = std::min(runs, int((_behavior.distance - info.MovingDistance()) / run.MovingDistance()));
            runs = std::min(runs, 2);
        }
        for (; runs > 0; runs--) chain.Push(run);
    }
    // Only a clip that itself rotates him gets a margin, which grows with the way: 5 m give 0.5.
    const bool turns = !_move.IsDelay && _behavior.moveDir >= 1 && isRotation(info.RotationY());
    push(std::move(chain), false, {.MarginTime = turns ? _behavior.distance / 10 : 0, .BallCtrl = record->Kind() == Kind::Dribble});
    _lastMoving = record;
    return Result::Continue;
}

void Footballer::selectStop(double now, const AnimInfo& prevClip, Cause cause) {
    const auto record = createMoving();
    updateIdleParameters();
    // The added half second cancels the one that updateTarget leaves out. Speed 0 asks for a clip
    // that ends standing.
    setTarget(_move.TargetTime + 0.5, _move.TargetPos, 0);
    updateTarget();
    fillMoving(*record, prevClip);
    constexpr std::array STOPS{0, 0, 2, 4, 4, 4, 6, 0};    // there are no others
    const int dir = STOPS[std::size_t(record->MoveDir())];
    // Directions without a stop go to a near one, 3 to 4 for example. With the ball in play a stop
    // backwards becomes one ahead.
    record->SetMoveDir(dir == 4 && _ball && _man.InPlay() ? 0 : dir);
    if (!record->CurrentSpeed() && !record->NextSpeed()) record->SetCurrentSpeed(1);
    // He was still moving when the last clip ended, so he needs a clip to come to rest. It isn't
    // corrected, since he is already in place.
    if (prevClip.PostSpeed) {
        push(*record, false, {.PositionCorrect = false, .BallCtrl = record->Kind() == Kind::Dribble});
        return;
    }
    if (_ball) _ball->StopDribble(now);
    const bool wasCut = cause == Cause::AnimKnockTime || cause == Cause::AnimEventTime;
    // He stands already. A clip that was cut short is pushed once more, and Player carries on in
    // it where it was. After one that ran out nothing is pushed, and he idles.
    if (wasCut && (record->CurrentSpeed() || !prevClip.PrevSpeed)) pushAgain(prevClip);
}

}    // namespace match::playback
