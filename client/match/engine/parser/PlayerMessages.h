// Messages about how players run and stand. Some change after they were pushed: only while the queue is held.
#pragma once

#include "client/match/engine/AIMessage.h"
#include "client/match/playback/actors/PlayerController.h"

namespace match::playback::aiparser {

class PlayerInfo;

// A run to a place. While it's open the match AI may still lead it elsewhere.
struct MovePlayerAIMessage : PlayerAIMessage {
    MoveRequest Move;
    Vec3 StartPos, EndPos;                         // after a won duel: he goes only the first part of this way
    double WinStartTime = 0, WinEndTime = 0;
    bool IsStart = false, SyncEndTime = false;     // from a stand; until just after this message's end

    MovePlayerAIMessage(double time, const PlayerInfo& info);
    void ChangeTarget(double time, Vec3 targetPos);
    void Invoke(MatchPlaybackManager& man) override;
};

struct MoveStopAIMessage : PlayerAIMessage {
    bool IsEnabled = true;

    MoveStopAIMessage(double time, match::PlayerID player) : PlayerAIMessage(time, NO_KEY_FRAME, time + 0.01, player) {}
    void SetDisable() { IsEnabled = false, EndTime = StartTime; }
    void Invoke(MatchPlaybackManager& man) override;
};

struct SetBodyDirTargetAIMessage : PlayerAIMessage {
    BodyDirTarget Target;
    Vec3 Pos;
    bool IsEnabled = true;

    SetBodyDirTargetAIMessage(double time, match::PlayerID player, BodyDirTarget target, Vec3 pos)
        : PlayerAIMessage(time, NO_KEY_FRAME, time, player), Target(target), Pos(pos) {}
    void Invoke(MatchPlaybackManager& man) override;
};

// How a penalty taker stands depends on the motion of his run-up, which is told later.
struct ChangeIdleTypeAIMessage : PlayerAIMessage {
    int MotionId = -1;

    using PlayerAIMessage::PlayerAIMessage;
    void Invoke(MatchPlaybackManager& man) override;
};

}    // namespace match::playback::aiparser
