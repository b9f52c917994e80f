// Motions go their own way in their own time. Each is played faster or slower, and its way bent bit by bit, so that he comes
// where and when he must.
#include "client/match/playback/Pitch.h"
#include "client/match/playback/actors/Footballer.h"

namespace match::playback {

namespace {

// Whoever begins or ends standing isn't moved while he stands, nor anybody after his motion has ended.
void narrow(double& start, double& end, const AnimInfo& chain, double length) {
    if (chain.PrevSpeed == 0) start += std::min(0.25 * (end - start), 0.5);
    if (chain.PostSpeed == 0) end -= std::min(0.15 * (end - start), 0.3);
    end = std::min(end, start + length);
}

Vec3 onGround(Vec3 way) { return {way.x, 0, way.z}; }

}    // namespace

void Footballer::correctAnimation(PlayerAnimation& anim) {
    const double now = _player.CurrentTime(), arrival = std::max(_target.time, now);
    const auto& chain = *anim.Info;
    if (anim.How.AnimationCorrect) {
        if (chain.IsLoop || chain.IsMoving) correctMoving(anim, arrival);
        else correctAction(anim, arrival);
    }
    controlBall(anim);
    if (!anim.How.AnimationCorrect) return;

    const auto stopAt = [&](float clipTime) {
        const double time = now + clipTime / _player.Main().Speed;
        anim.StopTime = anim.StopTime == PlayerAnimation::NEVER ? time : std::max(anim.StopTime, time);
    };
    if (anim.How.ChangeAtHitFrame && chain.HitInfoCount()) stopAt(chain.HitInfoStartTime(0));
    else if (anim.How.StopAtFirstCancelFrame && chain.CancelFrameCount) stopAt(chain.CancelFrameTime(0));
    if (anim.How.AcquireBallOwnership) anim.StopHandler = [this] { if (_ballCtrl.acquires) acquireBall(); };
}

// A run is stretched over the time that is left, or played faster if that is too short.
void Footballer::correctMoving(PlayerAnimation& anim, double arrival) {
    constexpr float TURNS = 10, SLOWEST = 0.8F, FASTEST = 2, TURN_TIME = 0.3F, FASTEST_RUN = 10;    // metres a second
    const auto& chain = *anim.Info;
    const double now = _player.CurrentTime();
    const float begin = _player.Main().Time, length = std::max(chain.BlendTime - begin, 0.01F), margin = anim.How.MarginTime;
    const Vec3 from = CurrentPos(), way = onGround(_target.pos - from);
    const double left = arrival > now ? arrival - now : 0.5 * length;

    const float distance = way.Length();
    double rest = std::max(left, double(distance / FASTEST_RUN));             // he comes late rather than jump
    arrival = now + rest;
    const float own = std::max(onGround(chain.RootMotion(chain.BlendTime) - chain.RootMotion(begin)).Length(), 0.1F);
    const bool turns = std::abs(chain.RotationY()) > TURNS;
    double whole = length, clipTime = length;      // of what he must run, and of what he runs of it
    if (!turns) clipTime *= distance > 0.0001F ? distance / own : 1;
    else if (distance > own && _lastMoving) {      // after the turn he runs straight on
        _lastMoving->SetCurrentSpeed(_lastMoving->NextSpeed());
        _lastMoving->SetMoveDir(0);
        _lastMoving->SetBodyDir(-1);
        const auto& run = infoOf(*_lastMoving);
        if (run.MovingDistance() > 0) clipTime = whole = length + (distance - own) / run.MovingDistance() * run.BlendTime();
    }
    clipTime += margin;

    float speed = 1;
    if (clipTime <= rest) {
        if (!turns) {
            speed = std::max(float(clipTime / rest), SLOWEST);
            clipTime = rest * speed + margin;
        }
    } else {
        speed = std::clamp(float(clipTime / rest), SLOWEST, FASTEST);
        const double part = rest / whole * speed;
        clipTime = whole * part + margin;
        rest = clipTime / speed;
        if (turns && part > 1) clipTime = whole + margin;
    }
    if (1.5 * rest < clipTime / speed) rest = clipTime / speed;
    arrival = now + rest;
    _player.SetSpeed(speed);

    float end = chain.BlendTime;
    if (clipTime < length) {
        end = begin + float(clipTime);
        anim.StopTime = arrival;
    }
    const Vec3 there = _player.GetRootMotion(end);
    if (anim.How.PositionCorrect) {
        const Vec3 goal = from + way * float(std::clamp(length / speed / rest, 0., 1.));    // what of the way this motion is for
        double start = now;
        narrow(start, arrival, chain, length / speed);
        _player.PositionCorrector.SetTarget(start, arrival, onGround(goal - there));
    }
    _player.RotationCorrector.SetTarget(now, now + std::min((end - begin) / speed, TURN_TIME), NarrowAngle(_correctedRotY - there.y));
}

// What he does happens at the moment of its hit, and what hits the ball is there.
void Footballer::correctAction(PlayerAnimation& anim, double arrival) {
    constexpr float SLOWEST = 0.7F, TURN_TIME = 0.3F, NO_LIMIT = std::numeric_limits<float>::max();
    const auto& chain = *anim.Info;
    const double now = _player.CurrentTime();
    const float length = chain.BlendTime + anim.How.MarginTime;
    float rest = float(arrival - now), moment = length, wantedRotY = _correctedRotY;
    float speed = 0, fastest = 0;
    Vec3 there = _player.GetRootMotion(length);
    if (anim.Action && anim.How.EnableAction) {
        constexpr float FASTEST = 1.5F;
        wantedRotY = _target.actionRotY;
        if (const int hits = chain.HitInfoCount()) {
            const int hit = anim.How.UseFirstHitInfo ? 0 : hits - 1;
            moment = chain.HitInfoStartTime(hit);
            if (moment > rest * FASTEST) {         // he leaves out how it begins
                _player.BeginAt(moment - rest * FASTEST);
                moment = rest * FASTEST;
            }
            const Vec3 root = _player.GetRootMotion(_player.Main().Time + moment);
            there = GoOn(onGround(chain.HitInfoCoordinates(hit)), root, wantedRotY, _player.Scale());
            there.y = root.y;
        }
        speed = rest > 0 ? moment / rest : FASTEST;
        fastest = rest > 0 && !chain.HitInfoCount() ? FASTEST : NO_LIMIT;      // one with a hit is short enough by now
    } else if (now + length + 1 <= arrival) {      // there is time enough
        _player.SetSpeed(1);
        _player.RotationCorrector.SetTarget(now, now + std::min(length, TURN_TIME), NarrowAngle(wantedRotY - there.y));
        return;
    } else {
        constexpr float FASTEST = 1.3F;
        const bool isLate = now + length > arrival;
        speed = rest > 0 ? length / rest : isLate ? FASTEST : SLOWEST;
        fastest = isLate && rest > 0 ? FASTEST : NO_LIMIT;
    }
    speed = std::max(speed, SLOWEST);
    if (speed < fastest) rest = moment / speed;
    else {
        speed = fastest;
        there = _player.GetRootMotion(rest);
    }
    _player.SetSpeed(speed);
    double start = now, end = now + rest;
    if (anim.How.PositionCorrect) {
        narrow(start, end, chain, chain.BlendTime / speed);
        _player.PositionCorrector.SetTarget(start, end, onGround(_target.pos - there));
    }
    _player.RotationCorrector.SetTarget(now, now + std::min(rest, TURN_TIME), NarrowAngle(wantedRotY - there.y));
}

}    // namespace match::playback
