// Moves the ball as messages and footballers ask: who has it, how it's kicked, and where the match AI has it meanwhile.
#pragma once

#include "client/match/playback/common/Ball.h"

namespace match::playback {

class MatchPlaybackManager;

class BallPlayback : public BallController {
public:
    BallPlayback(TaskScheduler& scheduler, MatchPlaybackManager& man, Ref<Object> object) : _scheduler(scheduler), _man(man), _ball(object) {}

    void SetAITarget(double time, Vec3 pos, Vec3 velocity) override;
    void SetPosition(double time, Vec3 pos, Quaternion rot) override;
    void SetBallOwner(double time, PlayerID playerId) override;
    void SetBallFree(double time) override { SetBallOwner(time, {}); }
    void Trap(double time) override { Stop(time); }
    void Kick(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) override;
    void Throw(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) override;
    void SetGoalNetHitDirection(double time, bool scored) override;
    void Dribble(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) override;
    void Stop(double time) override;
    void StopDribble(double time) override { Stop(time); }
    void SetBallOwnerImmediatery(PlayerID playerId) override;
    void SetAnchor(std::shared_ptr<IBallAnchor> anchor) override { _ball.SetAnchor(std::move(anchor)); }
    Vec3 CurrentPos() const override { return _ball.CurrentPos(); }
    Vec3 GetFuturePos(double time) const override { return _ball.GetFuturePos(time); }
    Vec3 MoveFrom() const override { return _moveFrom; }
    bool IsKicked(double time) const override;

    // --- For playback, at once
    const Ball& GetBall() const { return _ball; }
    void Reset();                                  // a scene begins
    void Update(double time);                      // a frame; the ball is seen there after the timeline has run
    void Skip(double time) { _ball.CurrentTime = std::max(_ball.CurrentTime, time); }
    void AttachGoalNet(Ref<model3d::GoalNet> net);
    void SetGoalNetHitEnable(bool playsSound);
    void SetAITargetEnable(bool on);
    Vec3 GetAITargetPos(double time) const { return between(&Sample::pos, time); }

private:
    struct Sample {
        Vec3 pos, velocity;
        double time = 0;
    };
    Vec3 between(Vec3 Sample::*value, double time) const;
    void add(Ball::Step step) { _scheduler.AddTask(step.time, 0, nullptr, _ball.CreateUpdateTask(std::move(step))); }
    void move(BallMoveType type, double time, double targetTime, Vec3 targetPos, BallOrbit orbit);
    void startMove(BallMoveType type, double time, double targetTime, Vec3 targetPos, BallOrbit orbit);

    TaskScheduler& _scheduler;
    MatchPlaybackManager& _man;
    Ball _ball;
    PlayerID _owner;
    double _importantMovingFence = 0;              // when the last kick arrives: until then no dribbler touches the ball
    Vec3 _moveFrom;
    Sample _prev, _post;                           // where the match AI has it, before and after playback's time
};

}    // namespace match::playback
