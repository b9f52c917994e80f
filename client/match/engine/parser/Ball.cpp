// Words about the ball: who plays it how, and where it goes.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

using enum DravoAIQueue::Opcode;

namespace {

// The number is cast as it stands, so the values 1 to 3 of BallPlayType have to agree with the
// queue's heights: 2 gives BallPlayType(2), while 0, 4 or a negative height gives None.
BallPlayType playOf(int height) {
    return height >= 1 && height <= 3 ? BallPlayType(height) : BallPlayType::None;    // volley, header, jumping header
}

// Each has a louder and a softer sound.
std::string soundOf(std::string name, bool isLarge) { return "se_m_" + name + (isLarge ? "_l" : "_s"); }

}    // namespace

// Kicks are dealt with first because their word may name nobody who plays, while the words after
// them look up a PlayerInfo for their player. Those mostly prepare a kick: they set the action
// type and play type which kickBall reads when the kick itself arrives.
void AIParser::parseBall(const Word& word) {
    const double t = _info->AITime;
    const auto opcode = word.Opcode();
    if (opcode >= BALLKICK_GROUNDER && opcode <= BALLKICK_TRICK) {
        // A shot still open is closed before the new kick is read. After kickBall it would be the
        // new shot that is reported as failed.
        checkShootResult(t);
        // The orbit is the opcode's distance from BALLKICK_GROUNDER, so both enums must keep the
        // same order. The height comes in hundredths: 150 becomes 1.5. The start stays empty here,
        // and kickBall fills it in for a player's kick.
        kickBall(t, word.Anybody(), {{}, word.Point(1), float(word.S(4)) * 0.01F, word.Seconds(5), BallOrbit(int(opcode) - int(BALLKICK_GROUNDER))});
        // Cleared only now, as kickBall still needs the old owner to take him out of his duel when
        // no player kicked.
        _ballOwner = {};
        return;
    }
    const PlayerID player = word.Player();
    PlayerInfo& info = of(player);
    switch (opcode) {
        case BP_PASS:
            recordPass(t, player, word.S(1));
            // A thrower passes too, but his Throwin action has to stay, and actionKick doesn't
            // look for that one.
            if (!info.Does<Throwin>()) actionKick(t, info);
            break;
        // This only leaves a mark. The kick word that follows turns it into a started shot.
        case BP_SHOOT: info.SetBallActionType(BallActionType::Shoot); break;
        case BP_DIRECT_PASS:
            info.SetBallPlayType(playOf(word.U(1)));
            actionKick(t, info);
            // The order matters: recordTrap judges the last pass in the list, which must still be
            // the one that reached this player and not the one he plays now.
            recordTrap(info);
            recordPass(t, player, word.S(2));
            break;
        case BP_DIRECT_SHOOT:
            info.SetBallActionType(BallActionType::Shoot);
            [[fallthrough]];
        case BP_DIRECT_CLEAR:
            info.SetBallPlayType(playOf(word.U(1)));
            actionKick(t, info);
            break;
        case BP_TRAP:
            if (info.Does<Kick>()) break;
            info.SetBallPlayType(playOf(word.U(1)));
            updateAIPos();
            begin<Trap>(t, info, _prevBallPos);
            break;
        case BALLHOLD:
            recordTrap(info);
            // holdBall has to run before takeBall, since it tells a steal by the previous owner
            // and makes him stumble. takeBall overwrites that owner.
            holdBall(t, info, word.Point(1));
            takeBall(t, player);
            break;
        case BALLDIRECT:
            recordTrap(info);
            info.IsDirectPlay = true;
            if (info.Does<MoveTrap>()) info.SetAction(t, nullptr);
            break;
        case BALLCATCH:
            recordTrap(info);
            catchBall(t, info, word.Point(1));
            takeBall(t, player);
            break;
        default:                                   // punched
            if (info.Does<Punching>()) act(info, [&](Action& action) { return action.DoAction(t, _ballPos); });
            recordTrap(info);
            checkShootResult(t);
            _ballState = BallState::None;
            // Kept for the next kick without a player, which is then told as a punch and stays
            // silent, because the sound is played here.
            _isPunched = true;
            tell(t, [label = soundOf("ball_punch", _isLargeBallSE)](double time, auto& man) {
                if (auto* ball = man.GetBallCtrl()) ball->SetBallFree(time);
                man.PlaySE(time, label, false);
            });
    }
}

void AIParser::takeBall(double aiTime, PlayerID player) {
    setMatchUpBallPlayer(aiTime, player);
    _ballOwner = player;
}

// A Kick already begun by an earlier word goes on, and so does a PlayMotion, so several words
// about the same kick begin one action.
void AIParser::actionKick(double aiTime, PlayerInfo& info, Kick::ActionType type) {
    if (!info.Does<Kick>() && !info.Does<PlayMotion>()) begin<Kick>(aiTime, info, _queue, type);
}

void AIParser::kickBall(double aiTime, PlayerID player, const Action::Flight& flight) {
    // Both flags hold for a single kick and are used up even if the kick is dropped below.
    // _isFreeKick stays until the next kick, so that a goal can ask whether it came from a free
    // kick.
    _isFreeKick = std::exchange(_isNextKickFreeKick, false);
    const bool isPunched = std::exchange(_isPunched, false);
    updateAIPos();
    if (player.No >= defines::MEMBER_NUM) {        // off the goal, the ground or a keeper's fists
        if (!_isInPlay) return;
        if (_ballOwner.IsValid()) leaveMatchUp(aiTime, _ballOwner);
        // A range of Short makes the sounds that follow the softer ones, until a player's kick
        // sets the size again.
        ballKicked(aiTime, flight, isPunched ? BallActionType::Punching : BallActionType::Anonymous, PlayerInfo::RangeType::Short, BallPlayType::None);
        return;
    }
    PlayerInfo& info = of(player);
    // The shot stays open until checkShootResult closes it. A player who doesn't shoot leaves his
    // duel at once, whereas a shooter stays in it.
    _shootStarted = info.BallActionType == BallActionType::Shoot;
    _shootFailed = false;
    if (!_shootStarted) leaveMatchUp(aiTime, player);

    Action::Flight kick = flight;
    kick.From = _ballPos;
    info.IsMatchUpWin = info.IsPKKicker = info.IsFKKicker = false;
    info.FixKickParameters(kick.Orbit, kick.From, kick.To);
    // A kick can come without a word that prepared it. The player then gets a plain Kick, so that
    // there is an action for DoKick.
    if (!info.Action()) begin<Kick>(aiTime, info, _queue, Kick::ActionType::None);
    if (!info.Does<PlayMotion>()) act(info, [&](Action& action) { return action.DoKick(aiTime, kick); });
    if (info.BallActionType == BallActionType::Throw) {
        // A throw has a state of its own and isn't Kick, so a ball thrown out of play doesn't
        // count as a failed shot.
        _ballState = BallState::Throw;
        tellBall(aiTime, [kick](double time, auto& ball) {
            ball.Throw(time, time + kick.Duration, kick.To, kick.Orbit);
            ball.SetBallFree(time);
        });
    } else {
        ballKicked(aiTime, kick, info.BallActionType, info.KickRange, info.BallPlayType);
    }
    // The mark is good for one kick. If it stayed, the player's next pass would be taken for a
    // shot.
    info.SetBallActionType(BallActionType::None);
}

void AIParser::ballKicked(double aiTime, const Action::Flight& kick, BallActionType action, PlayerInfo::RangeType range, BallPlayType play) {
    _ballState = BallState::Kick;
    // The size outlives this kick: the trap, catch or punch that ends the flight takes its louder
    // or softer sound from it.
    _isLargeBallSE = range == PlayerInfo::RangeType::Long || range == PlayerInfo::RangeType::Far;
    const bool isHeader = play == BallPlayType::Heading || play == BallPlayType::JumpingHead;
    // An empty label means no sound. A header goes before a shot, so a headed shot from far away
    // is "se_m_ball_head_l".
    const std::string label = action == BallActionType::Punching ? ""        // that was heard
        : action == BallActionType::Anonymous ? anonymousSound()
        : soundOf(isHeader ? "ball_head" : action == BallActionType::Shoot ? "ball_shoot" : "ball_kick", _isLargeBallSE);
    tell(aiTime, [kick, label](double time, auto& man) {
        auto* ball = man.GetBallCtrl();
        if (!ball) return;
        if (!label.empty()) man.PlaySE(time, label, false);
        ball->Kick(time, time + kick.Duration, kick.To, kick.Orbit);
        ball->SetBallFree(time);
    });
}

// The ball came off the ground, a post or the bar, by where it is.
std::string AIParser::anonymousSound() {
    // Near the ground or away from the goal lines there is nothing to hear. At x = 52, a height of
    // 2 gives the post and 2.4 the bar.
    if (_ballPos.y <= 0.11F || std::abs(_ballPos.x) < 51.63F) return {};
    return soundOf(_ballPos.y < 2.32F ? "goal_post" : "goal_bar", _isLargeBallSE);
}

// A shot is reported as failed once, however many touches follow. _shootFailed remains set until a
// player kicks or a new scene starts, and isShootFailed reads it when the ball is out.
void AIParser::checkShootResult(double aiTime) {
    if (!_shootStarted) return;
    _shootStarted = false;
    _shootFailed = true;
    tell(aiTime, [](double time, auto& man) { man.ShootFailed(time); });
}

// A negative number means that the pass is meant for nobody, and nothing is recorded. The receiver
// is taken from the sender's own side.
void AIParser::recordPass(double aiTime, PlayerID sender, int receiverNo) {
    if (receiverNo < 0) return;
    const PlayerID receiver = Word::Member(receiverNo, sender.Side);
    _passes.push_back({aiTime, sender, receiver});
    tell(aiTime, [receiver](double time, auto& man) { man.RecordOffsideLine(time, receiver); });
}

// A pass stays in the list only if the man it was meant for gets the ball: when 7 plays to 9 and 9
// traps it, his position is added, but when 4 gets there first the pass is dropped.
void AIParser::recordTrap(PlayerInfo& info) {
    if (_passes.empty()) return;
    if (_passes.back().Receiver == info.PlayerID) _passes.back().Position = info.Pos();
    else _passes.pop_back();
}

void AIParser::holdBall(double aiTime, PlayerInfo& info, Vec3 pos) {
    checkShootResult(aiTime);
    if (!info.Action()) {
        info.SetBallPlayType(BallPlayType::None);
        updateAIPos();
        // With the ball in nobody's flight and an owner known, it's taken off his feet. After a
        // kick the state is Kick and the owner is cleared, so that is a trap.
        if (_ballState == BallState::None && _ballOwner.IsValid()) begin<Steal>(aiTime, info);
        else begin<Trap>(aiTime, info, _prevBallPos);
    }
    if (info.Does<Kick>() || info.Does<SetplayKick>()) return;
    const bool isSteal = info.Does<Steal>();
    if (!info.Does<PlayMotion>()) act(info, [&](Action& action) { return action.DoAction(aiTime, pos); });
    _ballState = BallState::None;
    tell(aiTime, [player = info.PlayerID, label = isSteal ? "" : soundOf("ball_trap", _isLargeBallSE)](double time, auto& man) {
        auto* ball = man.GetBallCtrl();
        if (!ball) return;
        // The owner is set a moment before the trap, so that the ball already belongs to the
        // player when Trap comes.
        ball->SetBallOwner(time - 0.0001, player);
        ball->Trap(time);
        if (!label.empty()) man.PlaySE(time, label, false);
    });
    if (isSteal && _ballOwner.IsValid()) stumble(aiTime, of(_ballOwner));
}

// A Stumble that is running isn't begun again. In both cases the action is then taken off the
// player, so he is free for the next one.
void AIParser::stumble(double aiTime, PlayerInfo& info) {
    if (!info.Does<Stumble>()) begin<Stumble>(aiTime, info);
    info.SetAction(aiTime, nullptr);
}

void AIParser::catchBall(double aiTime, PlayerInfo& info, Vec3 pos) {
    checkShootResult(aiTime);
    if (!info.Does<PlayMotion>()) act(info, [&](Action& action) { return action.DoAction(aiTime, pos); });
    _ballState = BallState::Catch;
    tell(aiTime, [player = info.PlayerID](double time, auto& man) {
        if (auto* keeper = man.GetPlayerCtrl(player)) keeper->SetBallCached(time);
    });
    _queue.Push(AttachBall(aiTime, info.PlayerID));
    tell(aiTime, [label = soundOf("ball_catch", _isLargeBallSE)](double time, auto& man) { man.PlaySE(time, label, false); });
    info.SetLookAtTarget(aiTime, LookAtTarget::Forward);
}

}    // namespace match::playback::aiparser
