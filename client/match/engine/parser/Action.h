// What a player does over several words: it begins, hears of the ball, of duels and runs, and once it knows enough it
// tells playback all of it in one message. One that is ended early tells what there was of it.
#pragma once

#include "client/match/engine/parser/PlayerInfo.h"
#include "client/match/playback/common/BallController.h"

namespace match::playback::aiparser {

class Action {
public:
    enum class Result { Return, Continue, YieldLast };    // nothing more to do; go on; DoFix after this frame's words

    struct Flight {
        Vec3 From, To;
        float Height = 0;
        double Duration = 0;
        BallOrbit Orbit{};
    };

    Action(PlayerInfo& info, double aiTime) : _info(info), _startTime(aiTime) {}
    virtual ~Action() = default;
    void CorrectStartTime(double aiTime) { _startTime = aiTime; }

    virtual void SetTarget(Vec3 targetPos) {}
    virtual Result MoveStart(double aiTime, Vec3 targetPos, double duration) { return Result::Continue; }
    virtual Result MoveEnd(double aiTime) { return Result::Continue; }
    virtual Result DoAction(double aiTime, Vec3 targetPos) { return Result::Return; }
    virtual Result DoKick(double aiTime, const Flight& kick) { return Result::Return; }
    virtual Result DoMatchUp(double aiTime, bool isWin, Vec3 ballPos) { return Result::Continue; }
    virtual void EndAction(double aiTime) {}
    virtual void DoFix(double aiTime) {}

protected:
    PlayerInfo& _info;
    double _startTime;

    // Tells playback, in place of the run that was open; from `goesOn` on he runs again.
    void commit(double aiTime, double start, double keyFrame, double end, double goesOn, ActionPlayerAIMessage::MessageHandler handler) {
        const bool wasOpen = _info.BreakMoving(aiTime) != nullptr;
        _info.Ask(start, keyFrame, end, std::move(handler));
        if (wasOpen) _info.RestartMove(goesOn);
    }
    // Seconds until a motion meets the ball and from there to its end; what is given, if nobody knows it.
    struct MotionTimes { double before, after; };
    MotionTimes timesOf(const behavior::Parameters& motion, int hit, MotionTimes usual) const;
    void stand(double aiTime) {
        _info.BreakMoving(aiTime);
        _info.SetMoveStopState();
    }
};

// Classes of 22 cm from 0 to 9.
inline int Height2Y(float height) { return int(std::clamp((height - 0.11F) / 0.22F, 0.F, 9.F)); }

// --- With and against the ball
class Feint : public Action {
public:
    using FeintType = behavior::FixedFeintParameters::FeintType;
    Feint(PlayerInfo& info, double aiTime, FeintType type) : Action(info, aiTime), _type(type) {}
    void EndAction(double aiTime) override;

private:
    FeintType _type;
};

class Sliding : public Action {
public:
    Sliding(PlayerInfo& info, double aiTime) : Action(info, aiTime), _isMatchUpWin(info.IsLastMatchUpDefenseWin) {}
    Result DoAction(double aiTime, Vec3 targetPos) override;
    void EndAction(double aiTime) override;

private:
    double _targetTime = 0;
    Vec3 _targetPos;
    bool _isKeep = false, _isMatchUpWin;           // he reached the ball
};

class Tumble : public Action {
public:
    using Action::Action;
    Result MoveStart(double, Vec3, double) override { return Result::Return; }
    void EndAction(double aiTime) override;
};

class Stumble : public Action {
public:
    using Action::Action;
    Result DoAction(double aiTime, Vec3 targetPos) override;
    void EndAction(double aiTime) override;

private:
    bool _isTrapped = false;                       // he got the ball all the same
};

class Steal : public Action {
public:
    using Action::Action;
    Result DoAction(double aiTime, Vec3 targetPos) override { return steal(aiTime, targetPos, true); }
    Result DoMatchUp(double aiTime, bool isWin, Vec3 ballPos) override { return isWin ? Result::Continue : steal(aiTime, ballPos, false); }

private:
    Result steal(double aiTime, Vec3 targetPos, bool isSucceeded);
};

class Trap : public Action {
public:
    Trap(PlayerInfo& info, double aiTime, Vec3 startBallPos) : Action(info, aiTime), _startBallPos(startBallPos) {}
    Result DoAction(double aiTime, Vec3 targetPos) override { return trap(aiTime, targetPos, true, _startBallPos); }
    Result DoMatchUp(double aiTime, bool isWin, Vec3) override { return isWin ? Result::Continue : trap(aiTime, _info.Pos(), false, {}); }

private:
    Vec3 _startBallPos;                            // from where it comes
    Result trap(double aiTime, Vec3 targetPos, bool isSucceeded, Vec3 kickFrom);
};
class MoveTrap : public Trap { using Trap::Trap; };    // on the run: its end ends the trap

class WallJump : public Action {
public:
    WallJump(PlayerInfo& info, double aiTime, bool isDefense) : Action(info, aiTime), _isDefense(isDefense) {}
    Result DoAction(double aiTime, Vec3 targetPos) override;
    Result DoKick(double aiTime, const Flight& kick) override { return DoAction(aiTime, kick.From); }
    void EndAction(double aiTime) override;

private:
    bool _isDefense, _isCommitted = false;
};

class PlayMotion : public Action {
public:
    PlayMotion(PlayerInfo& info, double aiTime, int motionId) : Action(info, aiTime), _id(motionId) {}
    void EndAction(double aiTime) override;

private:
    int _id;
};

// --- Kicks and throws
class Kick : public Action {
public:
    using ActionType = behavior::FixedActionParameters::ActionType;
    Kick(PlayerInfo& info, double aiTime, AIMessageQueue& queue, ActionType type) : Action(info, aiTime), _queue(queue), _type(type) {}
    Result DoKick(double aiTime, const Flight& kick) override;
    Result DoMatchUp(double aiTime, bool isWin, Vec3 ballPos) override;
    void DoFix(double aiTime) override;            // the duel is lost: the ball is knocked away

private:
    AIMessageQueue& _queue;
    ActionType _type;
    MotionTimes usualTimes() const;
    Vec3 _ballPos, _matchUpPos;
};

// Waits at the ball for the restart.
class SetplayKick : public Action {
public:
    SetplayKick(PlayerInfo& info, double aiTime, bool isKickOff);
    Result DoKick(double aiTime, const Flight&) override { return end(aiTime); }
    Result DoAction(double aiTime, Vec3) override { return end(aiTime); }
    void EndAction(double aiTime) override { end(aiTime); }

private:
    bool _done = false;
    Result end(double aiTime);
};

class Throwin : public Action {
public:
    Throwin(PlayerInfo& info, double aiTime, PlayerInfo::RangeType range) : Action(info, aiTime), _range(range) {}
    void ThrowinIdle(double aiTime);
    Result MoveStart(double aiTime, Vec3, double) override;
    Result MoveEnd(double) override { return _done ? Result::Continue : Result::Return; }
    Result DoKick(double aiTime, const Flight& kick) override;

private:
    PlayerInfo::RangeType _range;
    bool _done = false;
};

// A player holds the ball, in his hands or at his feet.
std::shared_ptr<AIMessage> AttachBall(double time, PlayerID playerId);

// --- Saves. The dive arrives as runs: there, and up again.
class KeeperAction : public Action {
public:
    KeeperAction(PlayerInfo& info, double aiTime, int height) : Action(info, aiTime), _startPos(info.Pos()), _height(height) {}
    void SetTarget(Vec3 targetPos) override { _targetPos = targetPos, _targetEnabled = true; }
    Result MoveStart(double aiTime, Vec3 targetPos, double duration) override;
    Result MoveEnd(double) override { return Result::Return; }
    Result DoAction(double aiTime, Vec3) override;
    void EndAction(double aiTime) override;

protected:
    double _targetTime = 0, _endTime = 0;
    Vec3 _targetPos, _startPos;

    int height() const { return _targetEnabled ? Height2Y(_targetPos.y) : _height; }
    void save(double after, KeeperRequest request, bool releasesBody = false);
    virtual void commit(bool fumble) = 0;

private:
    int _height;
    bool _committed = false, _targetEnabled = false;
    enum class Step { Nop, Action, Rise } _step = Step::Action;
};

class CatchForward : public KeeperAction {
public:
    CatchForward(PlayerInfo& info, double aiTime, int forward, int height) : KeeperAction(info, aiTime, height), _forward(forward) {}

private:
    int _forward;
    void commit(bool fumble) override;
};

class CatchSide : public KeeperAction {
public:
    CatchSide(PlayerInfo& info, double aiTime, int side, int height) : KeeperAction(info, aiTime, height), _side(side) {}

private:
    int _side;
    void commit(bool fumble) override;
};

class Punching : public KeeperAction {
public:
    Punching(PlayerInfo& info, double aiTime, int forward, int height) : KeeperAction(info, aiTime, height), _forward(forward) {}

private:
    int _forward;
    void commit(bool fumble) override;
};

}    // namespace match::playback::aiparser
