// What the parser has told playback of one player, so that later words can still change it: where he runs to, what he
// does, and how he will play the ball.
#pragma once

#include "client/match/engine/AIMessageQueue.h"
#include "client/match/engine/parser/PlayerMessages.h"

namespace match { class PlayerAnimationDBCore; }

namespace match::playback::aiparser {

class Action;

class PlayerInfo {
public:
    static constexpr double NEVER = -1e30;

    using ImpactType = behavior::KickParameters::ImpactType;
    using RangeType = behavior::KickParameters::RangeType;

    PlayerInfo(match::PlayerID player, AIMessageQueue& queue, const PlayerAnimationDBCore* motions, std::function<void()> updateAIPos);

    const match::PlayerID PlayerID;
    const PlayerAnimationDBCore* const Motions;    // to know how long they take; there may be none

    // Where the match AI has him.
    Vec3 Pos() const { _updateAIPos(); return _pos; }
    float RotY() const { _updateAIPos(); return _rotY; }
    void SetAIPos(Vec3 pos, float rotY) { _pos = pos, _rotY = rotY; }

    // --- Running
    struct MoveStyle {
        int Speed = -1;
        bool IsDelay = false, IsKeeper = false;
        behavior::KeeperMoveParameters::PostureType KeeperPosture{};
        bool IsCutin = false, IsNear = false, IsMovingDribble = false;
        bool operator==(const MoveStyle&) const = default;
    } Style;
    bool IsKeeper() const { return Style.IsKeeper; }
    bool MayBeKeeper = false;                      // he has been one
    void SetMoveStyle(MoveStyle style);

    bool MoveTargetDirty = false;                  // something to tell since the last move
    Vec3 MoveTargetAI, TargetPos;
    double TargetTime = 0;
    bool IsMoving = false, IsMovePending = false;  // playback knows of it; held back by a throw-in
    bool IsMatchUpWin = false, IsLastMatchUpDefenseWin = false;

    void Move(double aiTime);
    void MoveStop(double aiTime);
    void MoveEnd(double aiTime);
    std::shared_ptr<MovePlayerAIMessage> BreakMoving(double aiTime);    // the open move ends where he is now
    void RestartMove(double aiTime);               // goes on running, if he does, with a new message
    void SetMoveStopState() { IsMoving = _isMoveEndPending = false; }
    void Break(double aiTime);                     // stands still, whatever he was told
    void FixFrameEnd(double aiTime);               // after the words of a frame
    double FixedMoveMessageTime() const;           // from here on things may change
    void Reset(double aiTime);

    // --- Where he looks
    BodyDirTarget BodyDir = BodyDirTarget::LookAtPos;
    void LockBodyDirTarget(double aiTime, Vec3 pos) { setBodyDirTarget(aiTime, BodyDirTarget::LookAtPos, pos); }
    void UnlockBodyDirTarget(double aiTime) { setBodyDirTarget(aiTime, BodyDirTarget::MovingDestination, {}); }
    void SetLookAtTarget(double aiTime, LookAtTarget target);

    // --- What he does. A new action ends the one before.
    std::shared_ptr<aiparser::Action> Action() const { return _action; }
    void SetAction(double aiTime, std::shared_ptr<aiparser::Action> action);
    template <class T> bool Does() const { return dynamic_cast<const T*>(_action.get()) != nullptr; }
    std::vector<std::function<void(double aiTime)>> OnPostAction;       // once, when it's over

    // --- How he plays the ball next
    playback::BallActionType BallActionType{};
    ImpactType KickImpact{};
    playback::BallPlayType BallPlayType{};
    RangeType KickRange{};
    bool IsDirectPlay = false, IsPKKicker = false, IsFKKicker = false;
    void SetBallActionType(playback::BallActionType type, ImpactType impact = {}) { BallActionType = type, KickImpact = impact; }
    void SetBallPlayType(playback::BallPlayType type) { BallPlayType = type, IsDirectPlay = false; }
    void FixKickParameters(BallOrbit orbit, Vec3 from, Vec3 to);

    double LastSensedSkillAInvokeTime = NEVER, LastSkillInvokeTime = NEVER;
    IdleType SkippedIdleType = IdleType::Normal;
    std::vector<std::shared_ptr<ChangeIdleTypeAIMessage>> ChangeIdleTypeAIMessages;
    int HP = 0;

    // Something he is asked for at one time, or over a while.
    void Ask(double aiTime, ActionPlayerAIMessage::MessageHandler handler) { Ask(aiTime, AIMessage::NO_KEY_FRAME, aiTime, std::move(handler)); }
    void Ask(double start, double keyFrame, double end, ActionPlayerAIMessage::MessageHandler handler);

private:
    AIMessageQueue& _queue;
    std::function<void()> _updateAIPos;
    Vec3 _pos, _bodyDir;
    float _rotY = 0;
    std::shared_ptr<aiparser::Action> _action;
    std::shared_ptr<MovePlayerAIMessage> _moveMessage;                  // the open one
    std::shared_ptr<MoveStopAIMessage> _lastStopMessage;
    std::shared_ptr<SetBodyDirTargetAIMessage> _prevSetBodyDirTargetMessage;
    bool _isMoveEndPending = false;
    double _moveEndTime = 0;

    void setBodyDirTarget(double aiTime, BodyDirTarget target, Vec3 pos);
};

}    // namespace match::playback::aiparser
