// Words about running, standing and looking, and about what players begin to do.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

using enum DravoAIQueue::Opcode;
using DravoAIQueue::MoveStyle;

// Handles one word about running or facing for the player it names. Dribbling and plain running
// share their cases, and the opcode tells them apart.
void AIParser::parseMove(const Word& word) {
    const double t = _info->AITime;
    const auto opcode = word.Opcode();
    PlayerInfo& info = of(word.Player());
    switch (opcode) {
        case BP_DRIBBLE_START: case MOVE_START:
            moveStart(t, info, word.Place(1, 2), word.Seconds(3), opcode == BP_DRIBBLE_START);
            break;
        case BP_DRIBBLE_UPDATE: case MOVE_UPDATE:
            moveUpdate(t, info, word.Place(1, 2), word.Seconds(3), opcode == BP_DRIBBLE_UPDATE);
            break;
        case BP_DRIBBLE_END: case MOVE_END: moveEnd(t, info); break;
        case BP_DRIBBLE_STOP: case MOVE_STOP:
            // Locking the body can restart an open run, so MoveStop has to follow it; the other
            // way round is not the same, as the turn looks for an open run to restart.
            moveEnd(t, info);
            info.LockBodyDirTarget(t, word.Place(1, 2));
            info.MoveStop(t);
            break;
        // The style is stored first and yields the idle type, which setIdleType may still overrule
        // for a kicker.
        case MOVE_STYLE: setIdleType(t, info, setMoveStyle(info, MoveStyle(word.U(1)))); break;
        case LOOKAT_LOCK: info.LockBodyDirTarget(t, word.Place(1, 2)); break;
        default: info.UnlockBodyDirTarget(t);
    }
}

void AIParser::moveStart(double aiTime, PlayerInfo& info, Vec3 targetPos, double duration, bool isDribble) {
    info.MoveTargetAI = targetPos;
    startMoving(aiTime, info, targetPos, duration, isDribble);
}

// Sends a new move only when something has changed, since updates may repeat the same target. An
// update for a player who isn't moving counts as a start.
void AIParser::moveUpdate(double aiTime, PlayerInfo& info, Vec3 targetPos, double duration, bool isDribble) {
    if (!info.IsMoving) return moveStart(aiTime, info, targetPos, duration, isDribble);
    if ((targetPos - info.MoveTargetAI).Length() >= 1e-5F) {
        info.MoveTargetAI = targetPos;
        info.MoveTargetDirty = true;
    }
    // While his body is locked on a spot, each plain update is sent again even if the target
    // stands still.
    if (!isDribble && info.BodyDir == BodyDirTarget::LookAtPos) info.MoveTargetDirty = true;
    // Passes false even for a dribble, so an update leaves the ball action type alone; a start
    // clears it.
    if (info.MoveTargetDirty) startMoving(aiTime, info, targetPos, duration, false);
}

// Stores the target and its time, then lets the current action take the run before playback hears
// of it.
void AIParser::startMoving(double aiTime, PlayerInfo& info, Vec3 targetPos, double duration, bool isDribble) {
    info.MoveTargetDirty = false;
    // Without a usable duration the run gets ten seconds: started at 30 it is due at 40, and
    // FixFrameEnd counts from there.
    if (duration <= 0) duration = 10;
    info.TargetTime = aiTime + duration;
    // Kept even when the run isn't sent below, because a throw-in starts the held-back run from
    // these fields.
    info.TargetPos = targetPos;
    if (!_playerMoveEnable) return;
    // Stays Continue if no action is asked, so a player who is doing nothing simply runs.
    auto result = Action::Result::Continue;
    act(info, [&](Action& action) { return result = action.MoveStart(aiTime, targetPos, duration); });
    // The action has taken the run for itself, as a keeper's save does to learn its timing, or
    // holds it back, as a throw-in does.
    if (result == Action::Result::Return) return;
    if (isDribble) info.SetBallActionType(BallActionType::None);
    info.Move(aiTime);
}

// A trap on the run lasts as long as the run, so the end of the run ends it too.
void AIParser::moveEnd(double aiTime, PlayerInfo& info) {
    info.MoveEnd(aiTime);
    if (info.Does<MoveTrap>()) info.SetAction(aiTime, nullptr);
}

// Translates the word into a style for the runs to come and returns the idle type that goes with
// it. A changed style marks the move as dirty, so the next update sends it.
IdleType AIParser::setMoveStyle(PlayerInfo& info, MoveStyle style) {
    using enum MoveStyle;
    using enum behavior::KeeperMoveParameters::PostureType;
    // Read before SetMoveStyle below changes them. The first is his present style, the second
    // whether he has ever had a keeper's style.
    const bool is = info.IsKeeper(), may = info.MayBeKeeper;
    PlayerInfo::MoveStyle next{.Speed = -1};
    IdleType idle = IdleType::Normal;
    switch (style) {
        case ACTIONMOVE: next.IsKeeper = is; break;
        case STOP: next = {.Speed = 0, .IsKeeper = is}; break;
        case WALK: next.Speed = 1; break;
        case RUN: next.Speed = 2; break;
        case DASH: case CHASING: next.Speed = 3; break;
        case SKILLDASH: next.Speed = 4; break;
        // Asks whether he has been a keeper, not whether he is one now: a keeper told to RUN loses
        // the keeper style, and KANI or DELAY gives it back.
        case KANI: next = {.Speed = 2, .IsDelay = true, .IsKeeper = may}; break;
        case DELAY: next = {.Speed = 2, .IsDelay = true, .IsKeeper = may, .IsNear = true}; break;
        case CUTIN: next = {.Speed = 3, .IsCutin = true}; break;
        case STRAIGHT_DRIBBLE: next = {.Speed = 3, .IsMovingDribble = true}; break;
        case GK_MOVE: next = {.Speed = 1, .IsKeeper = true, .KeeperPosture = Low}; break;
        case GK_DASH: next = {.Speed = 3, .IsKeeper = true, .KeeperPosture = Low}; break;
        case GK_IDLE: next.IsKeeper = true; break;
        case THROWIN_IDLE: next.Speed = 1, idle = IdleType::Throwin; break;
        case OF_WALL_IDLE: idle = IdleType::OffenseWall; break;
        case DF_WALL_IDLE: idle = IdleType::DefenceWall; break;
        // Returns early and so leaves the style as it was, like the default below.
        case ANIMMOVE: return is ? IdleType::GoalKeeper : IdleType::Normal;
        default: return IdleType::Normal;
    }
    info.SetMoveStyle(next);
    // A keeper's style wins over the idle type chosen in the switch.
    return next.IsKeeper ? IdleType::GoalKeeper : idle;
}

// A penalty or free kick taker keeps his own idle type whatever the style asks for; if both flags
// are set, the free kick wins because it is tested last.
void AIParser::setIdleType(double aiTime, PlayerInfo& info, IdleType type) {
    if (info.IsPKKicker) type = IdleType::PKKicker;
    if (info.IsFKKicker) type = IdleType::FKKicker;
    info.Ask(aiTime, [type](auto& times, auto& player, auto&) { player.SetIdleType(times.StartTime, type); });
    if (type == IdleType::PKKicker)
        info.ChangeIdleTypeAIMessages.push_back(_queue.Push(std::make_shared<ChangeIdleTypeAIMessage>(aiTime, info.PlayerID)));
}

// Handles one word about what a player does. Most begin or end an action; the others hand a
// contact or a target to the action that is already going on.
void AIParser::parseAction(const Word& word) {
    const double t = _info->AITime;
    PlayerInfo& info = of(word.Player());
    const auto trapOnTheRun = [&](BallPlayType type) {
        info.SetBallPlayType(type);
        updateAIPos();
        begin<MoveTrap>(t, info, _prevBallPos);
    };
    switch (word.Opcode()) {
        case ACTION_BEGIN: actionBegin(t, info, DravoDef::PlayerAction(word.U(1))); break;
        case ACTION_END:
            // Ended before the ball types are cleared, so that EndAction and the handlers after it
            // still see how he was playing the ball.
            info.SetAction(t, nullptr);
            info.SetBallActionType(BallActionType::None);
            info.SetBallPlayType(BallPlayType::None);
            break;
        case MOVE_SLIDING:
            // Any action but a slide gets the ball's place as its contact. A slide that is already
            // going on ignores the word.
            if (!info.Does<Sliding>()) act(info, [&](Action& action) { return action.DoAction(t, _ballPos); });
            break;
        case MOVE_TRAP_LOW: trapOnTheRun(BallPlayType::None); break;
        case MOVE_TRAP_MID: trapOnTheRun(BallPlayType::Volley); break;
        case MOVE_TRAP_HIGH: trapOnTheRun(BallPlayType::Heading); break;
        case GK_HAND: case GK_FOOT:
            if (const auto action = info.Action()) action->SetTarget(word.Point(2));
            break;
        case ANIM_BEGIN: {
            begin<PlayMotion>(t, info, word.S(1));
            const auto hold = _queue.Hold();
            // Gives the motion to the idle changes that were waiting for it. The list is emptied
            // on the way, so a later motion can't overwrite them.
            for (auto& message : std::exchange(info.ChangeIdleTypeAIMessages, {})) message->MotionId = word.S(1);
            break;
        }
        case ANIM_HIT: act(info, [&](Action& action) { return action.DoAction(t, word.Point(2)); }); break;
        default: info.SetAction(t, nullptr);
    }
}

// Starts the action that belongs to the word. Ball types are set before the action begins, as a
// kick reads them from the player.
void AIParser::actionBegin(double aiTime, PlayerInfo& info, DravoDef::PlayerAction action) {
    using enum DravoDef::PlayerAction;
    using FeintType = Feint::FeintType;
    using FixedAction = Kick::ActionType;
    const auto kick = [&](BallActionType type, PlayerInfo::ImpactType impact = {}) {
        info.SetBallActionType(type, impact);
        actionKick(aiTime, info);
    };
    // Sets how the ball is met and a fixed motion, and leaves the ball action type as it was.
    const auto skillShot = [&](BallPlayType play, FixedAction type) {
        info.SetBallPlayType(play);
        actionKick(aiTime, info, type);
    };
    const auto throwin = [&](PlayerInfo::RangeType range) {
        info.SetBallActionType(BallActionType::Throw);
        begin<Throwin>(aiTime, info, range);
    };
    switch (action) {
        case BP_TUMBLE: begin<Tumble>(aiTime, info); break;
        case BP_YOROKE: case DF_YOROKE: begin<Stumble>(aiTime, info); break;
        case DF_SLIDING: case DF_SLIDING_STOP: case DF_SLIDING_DASH: begin<Sliding>(aiTime, info); break;

        case SHORTPASS: kick(BallActionType::Pass, PlayerInfo::ImpactType::InSide); break;
        case LONGPASS: case THROUGHPASS: kick(BallActionType::Pass); break;
        case FEED: case CENTERING: case CLEAR: kick(BallActionType::Kick); break;
        case SHOOT: kick(BallActionType::Shoot); break;
        case GK_THROW: kick(BallActionType::Throw); break;
        case GK_PUNTKICK: kick(BallActionType::PuntKick); break;
        case RESTART_KICKOFF: case RESTART_GOALKICK: case RESTART_CORNERKICK: case RESTART_FREEKICK: case RESTART_PENALTYKICK:
            // Restarts set no ball action type here; the one he already has stays in force.
            actionKick(aiTime, info);
            break;
        case RESTART_THROWIN_NEAR: throwin(PlayerInfo::RangeType::Short); break;
        case RESTART_THROWIN_MID: throwin(PlayerInfo::RangeType::Mid); break;
        case RESTART_THROWIN_FAR: throwin(PlayerInfo::RangeType::Long); break;
        case RESTART_WALLJUMP_OF: case RESTART_WALLJUMP_DF: begin<WallJump>(aiTime, info, action == RESTART_WALLJUMP_DF); break;

        case SPSKILL_DRIBBLE_DOUBLETOUCH: begin<Feint>(aiTime, info, FeintType::SkillDoubleTouch); break;
        case SPSKILL_DRIBBLE_SCISSORS: begin<Feint>(aiTime, info, FeintType::SkillScissors); break;
        case SPSKILL_DRIBBLE_ROULETTE: begin<Feint>(aiTime, info, FeintType::SkillRoulette); break;
        case SPSKILL_DRIBBLE_ELASTICO: begin<Feint>(aiTime, info, FeintType::SkillElastico); break;
        case SPSKILL_SHOOT_OVERHEAD: skillShot(BallPlayType::Overhead, FixedAction::SkillOverhead); break;
        case SPSKILL_SHOOT_VOLLEY: skillShot(BallPlayType::Volley, FixedAction::SkillVolleyShoot); break;
        case SPSKILL_SHOOT_LOOP: skillShot(BallPlayType::Loop, FixedAction::SkillLoopShoot); break;
        case SPSKILL_SHOOT_SLIDNG: skillShot(BallPlayType::Sliding, FixedAction::SkillSlidingShoot); break;

        default:
            // Saves stand in order: catches before and beside the keeper by two heights, punches by three.
            if (action >= GK_CATCHING_CENTER_LOW && action <= GK_CATCHING_FRONT_HIGH) {
                // Even offsets are low, odd ones high. Offset 5 gives kind 2 and height 8, a side
                // catch; offsets 6 and 7 give kind 3, a forward catch with 2. This rests on the
                // order of the enumerators, so a new one in between would shift the rest.
                const int kind = (int(action) - int(GK_CATCHING_CENTER_LOW)) / 2, height = (int(action) - int(GK_CATCHING_CENTER_LOW)) % 2 ? 8 : 4;
                const bool isSide = kind == 1 || kind == 2;
                info.SetBallActionType(isSide ? BallActionType::CatchSide : BallActionType::CatchForward);
                if (isSide) begin<CatchSide>(aiTime, info, kind, height);
                else begin<CatchForward>(aiTime, info, kind == 0 ? 1 : 2, height);
            } else if (action >= GK_PUNCHING_NEAR_LOW && action <= GK_PUNCHING_FAR_HIGH) {
                // Three heights for each reach: place 4 gives 2 + 1 = 3 and 3 + 1 * 3 = 6. Actions
                // outside both ranges begin nothing.
                const int place = int(action) - int(GK_PUNCHING_NEAR_LOW);
                info.SetBallActionType(BallActionType::Punching);
                begin<Punching>(aiTime, info, 2 + place / 3, 3 + place % 3 * 3);
            }
    }
}

}    // namespace match::playback::aiparser
