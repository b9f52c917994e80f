/*
 * Turns what the parser learns about one player into queued messages, and keeps the latest of them
 * so that a later word can still shorten, disable or follow them. One move message is open at a
 * time: BreakMoving closes it where he stands, and Move, MoveStop and a change of body direction
 * call it before they queue their own. The end of a run is mostly just noted, and the next Move
 * decides by the time between whether he ran on or started afresh. FixFrameEnd closes runs that
 * are past their time, and SetAction lets the old action finish before the new one takes its
 * place.
 */
#include "client/match/engine/parser/PlayerInfo.h"

#include "client/match/engine/parser/Action.h"

namespace match::playback::aiparser {

namespace {

// A stop that is followed by a run within this time isn't seen.
constexpr double STOP_WINDOW = 0.1;

}    // namespace

PlayerInfo::PlayerInfo(match::PlayerID player, AIMessageQueue& queue, const PlayerAnimationDBCore* motions, std::function<void()> updateAIPos)
    : PlayerID(player), Motions(motions), _queue(queue), _updateAIPos(std::move(updateAIPos)) {}

void PlayerInfo::Ask(double start, double keyFrame, double end, ActionPlayerAIMessage::MessageHandler handler) {
    _queue.Push(std::make_shared<ActionPlayerAIMessage>(start, keyFrame, end, PlayerID, std::move(handler)));
}

void PlayerInfo::SetMoveStyle(MoveStyle style) {
    if (style == Style) return;
    Style = style;
    // Makes the next update send the run again, even to the same target.
    MoveTargetDirty = true;
    MayBeKeeper |= style.IsKeeper;
}

// Returns the message it closed, or null if none was open, so that callers know whether there was
// a run to take up again.
std::shared_ptr<MovePlayerAIMessage> PlayerInfo::BreakMoving(double aiTime) {
    const auto message = std::exchange(_moveMessage, nullptr);
    if (message) {
        const Vec3 pos = Pos();
        const auto hold = _queue.Hold();
        message->ChangeTarget(aiTime, pos);
    }
    return message;
}

void PlayerInfo::Move(double aiTime) {
    BreakMoving(aiTime);
    bool goesOn = true;
    if (_isMoveEndPending && aiTime - _moveEndTime > STOP_WINDOW) {
        SetMoveStopState();
        goesOn = false;
    }
    // A stop at 5 is disabled by a run at 5.05, which then goes on from the one before. A run at
    // 5.2 leaves the stop in place and counts as a new start.
    if (const auto stop = std::exchange(_lastStopMessage, nullptr)) {
        const auto hold = _queue.Hold();
        if (stop->StartTime < aiTime - STOP_WINDOW) goesOn = false;
        else stop->SetDisable();
        IsMoving = goesOn;
    }
    _moveMessage = _queue.Push(std::make_shared<MovePlayerAIMessage>(aiTime, *this));
    IsMoving = true;
    IsMovePending = IsMatchUpWin = false;
}

void PlayerInfo::MoveStop(double aiTime) {
    BreakMoving(aiTime);
    // One stop is enough until a new run has dealt with it, and a player who isn't moving needs
    // none.
    if (!_lastStopMessage && IsMoving) _lastStopMessage = _queue.Push(std::make_shared<MoveStopAIMessage>(aiTime, PlayerID));
}

void PlayerInfo::MoveEnd(double aiTime) {
    if (const auto action = _action; action && action->MoveEnd(aiTime) == Action::Result::Return) return;
    // A run that ends at the moment it began is closed at once; any other end is just noted, and
    // the first one noted keeps its time.
    if (_moveMessage && _moveMessage->StartTime == aiTime) {
        BreakMoving(aiTime);
        SetMoveStopState();
        IsMovePending = false;
    } else if (!_isMoveEndPending && IsMoving) {
        _isMoveEndPending = true;
        _moveEndTime = aiTime;
    }
}

void PlayerInfo::RestartMove(double aiTime) {
    if (!IsMoving) return;
    // Pending ends and stops are forgotten before Move, or it would take the new message for a
    // fresh start or disable the stop.
    SetMoveStopState();
    _lastStopMessage = nullptr;
    Move(aiTime);
}

void PlayerInfo::Break(double aiTime) {
    BreakMoving(aiTime);
    SetMoveStopState();
    _lastStopMessage = nullptr;
    SetAction(aiTime, nullptr);
}

void PlayerInfo::FixFrameEnd(double aiTime) {
    if (!_moveMessage) return;
    // After ten seconds the message is let go, so FixedMoveMessageTime no longer reports its
    // start.
    if (_moveMessage->StartTime <= aiTime - 10) _moveMessage = nullptr;
    // A run may overstay its time by a sixth of a second before it is ended, and the end is dated
    // back to when it was due.
    if (aiTime <= TargetTime + 1 / 6.) return;
    MoveStop(TargetTime);
    MoveEnd(TargetTime);
}

double PlayerInfo::FixedMoveMessageTime() const { return _moveMessage ? _moveMessage->StartTime : AIMessageQueue::END; }

void PlayerInfo::Reset(double aiTime) {
    MoveStop(aiTime);
    MoveEnd(aiTime);
    SetMoveStopState();
    IsMovePending = false;
    _lastStopMessage = nullptr;
    LastSensedSkillAInvokeTime = LastSkillInvokeTime = NEVER;
    if (MayBeKeeper) Ask(aiTime, [](auto& times, auto& player, auto&) { player.SetIdleType(times.StartTime, IdleType::GoalKeeper); });
}

void PlayerInfo::setBodyDirTarget(double aiTime, BodyDirTarget target, Vec3 pos) {
    Vec3 direction;
    if (target == BodyDirTarget::LookAtPos) {
        direction = pos - Pos();
        if (const float length = direction.Length(); length > 0) direction = direction * (1 / length);
        const Vec3 both = direction * _bodyDir;
        // A turn of less than about 0.09 degrees isn't worth a message. A spot right where he
        // stands gives a zero direction, which never passes this test and is sent.
        if (BodyDir == target && both.x + both.y + both.z > 0.9999987F) return;
    } else if (BodyDir == target) {
        return;
    }
    _bodyDir = direction;
    BodyDir = target;
    if (const auto before = _prevSetBodyDirTargetMessage) {
        // A release that is followed at once by a new hold isn't played.
        const auto hold = _queue.Hold();
        if (target != BodyDirTarget::MovingDestination && before->StartTime > aiTime - STOP_WINDOW &&
            before->Target == BodyDirTarget::MovingDestination) before->IsEnabled = false;
    }
    // The run is split around the turn: closed before the message is queued and reopened after it.
    const bool wasOpen = BreakMoving(aiTime) != nullptr;
    _prevSetBodyDirTargetMessage = _queue.Push(std::make_shared<SetBodyDirTargetAIMessage>(aiTime, PlayerID, target, pos));
    if (wasOpen) RestartMove(aiTime);
}

void PlayerInfo::SetLookAtTarget(double aiTime, LookAtTarget target) {
    Ask(aiTime, [target](auto& times, auto& player, auto&) { player.SetLookAtTarget(times.StartTime, target); });
}

void PlayerInfo::SetAction(double aiTime, std::shared_ptr<aiparser::Action> action) {
    if (const auto before = _action) {
        before->EndAction(aiTime);
        // The list is emptied before the handlers run, so each is called once and one added
        // meanwhile waits for the next action.
        for (auto& handler : std::exchange(OnPostAction, {})) handler(aiTime);
    }
    _action = std::move(action);
    IsLastMatchUpDefenseWin = false;
}

void PlayerInfo::FixKickParameters(BallOrbit orbit, Vec3 from, Vec3 to) {
    if (!IsDirectPlay) BallPlayType = playback::BallPlayType::None;
    if (orbit == BallOrbit::Grounder && BallActionType == playback::BallActionType::Pass) KickImpact = ImpactType::InSide;
    const float length = (to - from).Length();
    // Each limit belongs to the longer range: 10 is Mid, 20 is Long and 40 is Far.
    KickRange = length < 10 ? RangeType::Short : length < 20 ? RangeType::Mid : length < 40 ? RangeType::Long : RangeType::Far;
}

}    // namespace match::playback::aiparser
