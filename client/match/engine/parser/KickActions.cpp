// Kicks, restarts and throw-ins. How long before and after the contact their motions take is in seconds.
#include "client/match/engine/parser/Action.h"

#include <numbers>

namespace match::playback::aiparser {

// Gives the seconds before and after the contact. Throws and punts are picked by the ball action
// type first, so the play type has no say for them; the rest go by how the ball is met.
Action::MotionTimes Kick::usualTimes() const {
    if (_info.BallActionType == BallActionType::Throw || _info.BallActionType == BallActionType::PuntKick) return {1, 0.5};
    switch (_info.BallPlayType) {
        case BallPlayType::Volley: return {0.5, 0.5};
        case BallPlayType::Overhead: return {0.66, 2.2};
        case BallPlayType::Sliding: return {0.3, 2.3};
        default: return {0.32, 0.2};
    }
}

// Asks playback for the kick and then ends this action. The request is copied into the handler
// because the handler runs later, when this action may be gone.
Action::Result Kick::DoKick(double aiTime, const Flight& kick) {
    const KickRequest request{.KickTime = aiTime, .KickToTime = aiTime + kick.Duration, .KickToPos = kick.To, .KickFromPos = kick.From,
        .Orbit = kick.Orbit, .Range = _info.KickRange, .ActionType = _info.BallActionType, .Impact = _info.KickImpact,
        .PlayType = _info.BallPlayType, .FixedActionType = _type};
    MotionTimes times = usualTimes();
    // A kick with a fixed motion takes its times from that motion, with the table's values as the
    // fallback. Throws and punts keep the table's second of run-up even then.
    if (_type != ActionType::None && request.ActionType != BallActionType::Throw && request.ActionType != BallActionType::PuntKick) {
        behavior::FixedActionParameters motion;
        motion.SetType(_type);
        times = timesOf(motion, 0, times);
    }
    const auto [before, after] = times;
    // Ends the open run at the contact and keeps the old message, null if he wasn't running. It
    // decides below whether a punt needs its end time synchronised and whether he runs on.
    const auto open = _info.BreakMoving(aiTime);
    if (open && request.ActionType == BallActionType::PuntKick) {
        const auto hold = _queue.Hold();
        open->SyncEndTime = true;
    }
    // In a moving dribble no kick is asked for, yet the run is still restarted and the action
    // still ended.
    if (!_info.Style.IsMovingDribble)
        _info.Ask(aiTime - before, aiTime, aiTime + after, [request, id = _info.PlayerID](auto& times, auto& player, auto& man) {
            if (request.ActionType == BallActionType::Shoot) man.ShootKicked(times.KeyFrameTime, id);
            player.KickBall(times.StartTime, request);
        });
    if (open) _info.RestartMove(aiTime);
    if (request.ActionType == BallActionType::Throw) {
        _info.SetLookAtTarget(aiTime, LookAtTarget::Ball);
        // The ball goes to his hands when the throwing motion starts, not when he lets go: a throw
        // at 20 attaches it at 19.
        _queue.Push(AttachBall(aiTime - before, _info.PlayerID));
    }
    // Comes last, since it calls EndAction and drops the player's hold on this action.
    _info.SetAction(aiTime, nullptr);
    return Result::Return;
}

// A lost match-up keeps both places for DoFix, which may have to play the kick from them.
Action::Result Kick::DoMatchUp(double aiTime, bool isWin, Vec3 ballPos) {
    if (isWin) return Result::Continue;
    _ballPos = ballPos;
    _matchUpPos = _info.Pos();
    return Result::YieldLast;
}

void Kick::DoFix(double aiTime) {
    // DoKick clears the player's action, so a kick already played, or replaced by another action,
    // is not played again here.
    if (_info.Action().get() != this) return;
    const float heading = _info.RotY() * std::numbers::pi_v<float> / 180;
    const Vec3 way = _ballPos - _matchUpPos;
    const float square = way.x * way.x + way.y * way.y + way.z * way.z;
    Vec3 from = _ballPos;
    if (square > 3) {
        from = _matchUpPos + way * (3 / square);
        from.y = _ballPos.y;
    }
    // The target lies one unit from the ball along his heading: 0 degrees adds 1 to z, 90 degrees
    // adds 1 to x.
    DoKick(aiTime, {from, _ballPos + Vec3(std::sin(heading), 0, std::cos(heading)), _ballPos.y, 1, BallOrbit::Fly});
}

SetplayKick::SetplayKick(PlayerInfo& info, double aiTime, bool isKickOff) : Action(info, aiTime) {
    stand(aiTime);
    _info.SetLookAtTarget(aiTime, LookAtTarget::Forward);
    _info.Ask(aiTime, [isKickOff](auto& times, auto& player, auto&) { player.StartSetplay(times.KeyFrameTime, isKickOff); });
}

Action::Result SetplayKick::end(double aiTime) {
    // Whichever word ends the set play first sends the message; later calls fall through to
    // Continue and send nothing more.
    if (std::exchange(_done, true)) return Result::Continue;
    _info.SetLookAtTarget(aiTime, LookAtTarget::Ball);
    _info.Ask(aiTime, [](auto& times, auto& player, auto&) { player.EndSetplay(times.KeyFrameTime); });
    return Result::Continue;
}

void Throwin::ThrowinIdle(double aiTime) {
    stand(aiTime);
    _info.SetLookAtTarget(aiTime, LookAtTarget::Forward);
}

// Until the ball is thrown a run is noted and not played. startMoving has stored its target by
// then, so DoKick can start it with nothing but the time.
Action::Result Throwin::MoveStart(double, Vec3, double) {
    if (_done) return Result::Continue;
    _info.IsMovePending = true;
    return Result::Return;
}

// Plays the throw from 0.32 before the release to 0.3 after it, then starts a run that was held
// back. The action stays in place, and _done lets later runs through.
Action::Result Throwin::DoKick(double aiTime, const Flight& kick) {
    stand(aiTime);
    _info.Ask(aiTime - 0.32, aiTime, aiTime + 0.3, [to = kick.To, range = _range, from = _info.Pos()](auto& times, auto& player, auto&) {
        player.Throwin(times.StartTime, times.KeyFrameTime, to, range, from);
    });
    _info.SetLookAtTarget(aiTime, LookAtTarget::Ball);
    _done = true;
    if (std::exchange(_info.IsMovePending, false)) _info.Move(aiTime);
    return Result::Return;
}

// Builds the message but leaves queueing to the caller. Ball and player are looked up when it
// runs: without a ball nothing happens, without a player the ball still gets its owner.
std::shared_ptr<AIMessage> AttachBall(double time, PlayerID playerId) {
    return std::make_shared<ActionAIMessage>(time, [playerId](double time, MatchPlaybackManager& man) {
        BallController* ball = man.GetBallCtrl();
        if (!ball) return;
        ball->SetBallOwner(time, playerId);
        if (PlayerController* player = man.GetPlayerCtrl(playerId)) {
            player->AttachBall(time);
            player->UpdateIdleParameters(time);
        }
    });
}

}    // namespace match::playback::aiparser
