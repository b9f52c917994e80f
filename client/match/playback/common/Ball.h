// The ball as it is shown. It's held, follows the match AI, or moves by itself; it stays on the ground, near the pitch and
// on its side of the goal nets. It's moved in steps on playback's timeline.
#pragma once

#include "client/match/playback/TaskScheduler.h"
#include "client/match/playback/common/BallController.h"
#include "client/match/playback/common/ParabolaSolver.h"

namespace model3d { class GoalNet; }

namespace match::playback {

class Ball {
public:
    using Handler = std::function<bool()>;         // false: not ready yet; it's asked again after the others of that time
    struct Step {
        double time = 0;
        bool isCommit = false;                     // the ball is seen there
        Handler move = {}, after = {};             // how it moves from then on; what comes last
    };

    explicit Ball(Ref<Object> object) : _object(object) {}

    double CurrentTime = 0;                        // up to which it has moved
    bool NonSpinningBall = false;                  // since its last kick
    bool CorrectPitch = false;                     // it stays on the pitch, not only in the stadium
    Ref<model3d::GoalNet> GoalNet;
    std::string GoalNetHitSE;
    bool EnableGoalNetHitSE = false;               // the next hit is heard

    ball_physics::ParabolaSolver& Solver() { return _solver; }
    Vec3 CurrentPos() const { return _object ? _object->Place().WorldPosition() : Vec3(); }
    Vec3 GetFuturePos(double time) const;
    void SetAnchor(std::shared_ptr<IBallAnchor> anchor);
    bool IsAnchored() const { return _anchor != nullptr; }
    void SetAITargetEnable(bool on) { _aiTargetEnable = on; }
    void SetAITarget(Vec3 pos, Vec3 velocity) { _aiTargetPos = pos, _aiTargetVelocity = velocity; }

    TaskScheduler::Task CreateUpdateTask(Step step);
    Step SetPositionStep(double time, Vec3 pos, Quaternion rot);
    Step StopStep(double time);

private:
    std::vector<Handler> begin(const Step& step);
    void touchNet(bool isCommit, float seconds);
    void commit(const std::shared_ptr<IBallAnchor>& anchor);
    Vec3 clampToField(Vec3 pos) const;
    void rest();

    Ref<Object> _object;
    ball_physics::ParabolaSolver _solver;
    std::shared_ptr<IBallAnchor> _anchor;
    Quaternion _attachedBaseRot;                   // how it lay when it was taken
    bool _aiTargetEnable = false, _isNetStill = true, _committed = false;
    Vec3 _aiTargetPos, _aiTargetVelocity;
};

Vec3 ClampToGoalNet(Vec3 pos, Vec3 before, bool isInside);
Vec3 ClampToBoards(Vec3 pos, Vec3 before);

}    // namespace match::playback
