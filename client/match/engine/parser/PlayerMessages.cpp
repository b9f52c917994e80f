/*
 * Carries what was decided about a player's running and standing over to his controller. A run's
 * constructor copies the player's state into a move request, ChangeTarget may still cut it short,
 * and Invoke works out the final time and place as it hands the request over. Each Invoke does
 * nothing when the manager has no controller for the player.
 */
#include "client/match/engine/parser/PlayerMessages.h"

#include "client/match/engine/parser/PlayerInfo.h"

namespace match::playback::aiparser {

MovePlayerAIMessage::MovePlayerAIMessage(double time, const PlayerInfo& info)
    : PlayerAIMessage(time, NO_KEY_FRAME, time, info.PlayerID),
      Move{info.TargetTime, info.TargetPos, info.IsMoving, info.Style.Speed, info.Style.IsDelay, info.Style.IsCutin,
           info.IsMatchUpWin && !info.Action(), info.Style.KeeperPosture, info.IsKeeper(), info.Style.IsNear},
      IsStart(!info.IsMoving) {
    // Only a won duel makes the message last half a second; any other run starts and ends at the
    // same time.
    if (!Move.IsMatchUpWin) return;
    KeyFrameTime = WinStartTime = time;
    EndTime = time + 0.5;
    StartPos = info.Pos();
    WinEndTime = Move.TargetTime;
    EndPos = Move.TargetPos;
}

void MovePlayerAIMessage::ChangeTarget(double time, Vec3 targetPos) {
    // A run can be cut short but not prolonged: a time after the present target time changes
    // nothing.
    if (time > Move.TargetTime) return;
    Move.TargetTime = time;
    Move.TargetPos = targetPos;
    // The end never goes before the key frame. Won at 10, the message ends at 10.5; a new target
    // at 10.2 ends it at 10.2.
    if (time >= StartTime && time < EndTime) EndTime = std::max(time, KeyFrameTime);
}

void MovePlayerAIMessage::Invoke(MatchPlaybackManager& man) {
    PlayerController* player = man.GetPlayerCtrl(PlayerID);
    if (!player) return;
    MoveRequest move = Move;
    if (SyncEndTime) move.TargetTime = EndTime + 0.01;
    if (move.IsMatchUpWin && EndTime > move.TargetTime) {
        const double length = WinEndTime - WinStartTime;
        // Won at 10 with the target due at 10.4, the message ends at 10.5: the part is clamped to
        // 0.4 / 0.4, so he gets to EndPos itself, at 10.5.
        if (length > 0) move.TargetPos = Mix(StartPos, EndPos, float(std::clamp(EndTime - WinStartTime, 0., length) / length));
        move.TargetTime = EndTime;
    }
    if (IsStart) {
        // A start is passed on even if its target time is past; an update with a millisecond or
        // less to go is dropped.
        move.TargetTime = std::max(move.TargetTime, StartTime);
        player->MoveStart(StartTime, move);
    } else if (move.TargetTime > StartTime + 0.001) {
        player->MoveUpdate(StartTime, move);
    }
}

void MoveStopAIMessage::Invoke(MatchPlaybackManager& man) {
    if (auto* player = IsEnabled ? man.GetPlayerCtrl(PlayerID) : nullptr) player->MoveEnd(StartTime);
}

void SetBodyDirTargetAIMessage::Invoke(MatchPlaybackManager& man) {
    if (auto* player = IsEnabled ? man.GetPlayerCtrl(PlayerID) : nullptr) player->SetBodyDirTarget(StartTime, Target, Pos);
}

void ChangeIdleTypeAIMessage::Invoke(MatchPlaybackManager& man) {
    if (auto* player = MotionId >= 0 ? man.GetPlayerCtrl(PlayerID) : nullptr) player->ChangeIdleTypeWithMotionId(KeyFrameTime, MotionId);
}

}    // namespace match::playback::aiparser
