// What a footballer can be asked for. Requests come ahead of playback and take effect at the time that each names first.
#pragma once

#include "client/Client.h"
#include "client/match/playback/PlaybackTypes.h"
#include "client/match/playback/PlayerID.h"
#include "client/match/playback/TaskScheduler.h"
#include "client/match/playback/actors/BehaviorParameters.h"
#include "engine/data/Geometry.h"

#include <memory>

namespace match::replay { struct PlayerReplayData; }

namespace match::playback {

class BallController;
class MatchPlaybackManager;

struct MoveRequest {
    double TargetTime = 0;
    Vec3 TargetPos;
    bool Continuously = false;
    int Speed = -1;                                // -1 none, 0 stop, 1 walk, 2 run, 3 dash, 4 faster still
    bool IsDelay = false, IsCutin = false, IsMatchUpWin = false;
    behavior::KeeperMoveParameters::PostureType KeeperPosture{};
    bool IsKeeper = false, IsNear = false;
};

struct KickRequest {
    double KickTime = 0, KickToTime = 0;           // of the contact, and when the ball arrives
    Vec3 KickToPos, KickFromPos;
    BallOrbit Orbit{};
    behavior::KickParameters::RangeType Range{};
    BallActionType ActionType{};
    behavior::KickParameters::ImpactType Impact{};
    BallPlayType PlayType{};
    behavior::FixedActionParameters::ActionType FixedActionType{};    // of a skill
};

struct KeeperRequest {
    double TargetTime = 0;
    Vec3 TargetPos;
    bool BecomeBallOwner = false;
    std::shared_ptr<behavior::Parameters> Action, Next;               // what he does, and how he gets up
    bool ChangeAtHitFrame = false, ChangeNextIfNotCancelable = false;
};

// How much of him an update brings up to date: where he is, how his motions blend, his skeleton too.
enum class UpdateMode { UpdateOnly, UpdateAnim, PlayAnim };

class PlayerController {
public:
    virtual ~PlayerController() = default;

    // Running and standing
    virtual void MoveStart(double time, const MoveRequest& move) {}
    virtual void MoveUpdate(double time, const MoveRequest& move) {}
    virtual void MoveEnd(double time) {}
    virtual void SetBallTarget(double time, double targetTime, Vec3 targetPos) {}    // a dribbled ball must be there then
    virtual void SetBodyDirTarget(double time, BodyDirTarget target, Vec3 pos) {}
    virtual void SetLookAtTarget(double time, LookAtTarget target) {}
    virtual void SetIdleType(double time, IdleType type) {}
    virtual void ChangeIdleTypeWithMotionId(double time, int motionId) {}
    virtual void UpdateIdleParameters(double time) {}
    virtual void ChangeIdle(double time) {}        // and stands so at once
    virtual void Turn(double time) {}              // on the spot, to what his body is to face
    virtual void SetPosition(double time, Vec3 pos, float rotY) {}
    virtual void StartSetplay(double time, bool isKickOff) {}
    virtual void EndSetplay(double time) {}

    // With the ball
    virtual void KickBall(double time, const KickRequest& kick) {}
    virtual void Throwin(double time, double throwTime, Vec3 throwToPos, behavior::KickParameters::RangeType range, Vec3 throwPos) {}
    virtual void Trap(double time, double targetTime, Vec3 targetPos, float targetRotY, bool isSucceeded, Vec3 kickFrom) {}
    virtual void Steal(double time, double targetTime, Vec3 targetPos, float targetRotY, bool isSucceeded) {}
    virtual void AcquireBallOwnership(double time) {}
    virtual void SetBallCached(double time) {}     // a keeper has it in his hands
    virtual void AttachBall(double time) {}
    virtual void KeeperAction(double time, const KeeperRequest& action) {}

    // Against others
    virtual void Sliding(double time, double targetTime, Vec3 targetPos, bool isKeep) {}
    virtual void Tumble(double time, double targetTime, Vec3 targetPos) {}
    virtual void Stumble(double time, double targetTime, Vec3 targetPos) {}
    virtual void StumbleTrap(double time, double targetTime, Vec3 targetPos, float targetRotY) {}
    virtual void Feint(double time, double targetTime, Vec3 targetPos, behavior::FixedFeintParameters::FeintType type) {}
    virtual void WallJump(double time, double keyFrameTime, Vec3 targetPos, double endTime, bool isDefense, bool isSucceeded) {}
    virtual void PlayMotion(double time, int motionId, Vec3 pos, float rotY) {}

    // When the ball is out of play
    virtual void SetOutOfPlay(double time, behavior::OutOfPlayParameters::ActionType type) {}
    virtual void WalkAway(double time, double endTime) {}

    // --- For playback itself. With a time they wait for it, too; the others act at once.
    virtual void Reset(double time, int taskPriority) {}                       // a scene begins
    virtual void SetKeeper(double time, bool isKeeper) {}
    virtual void SetKeeper(bool isKeeper) {}
    virtual bool IsKeeper() const { return false; }
    virtual Vec3 CurrentPos() const { return {}; }
    virtual TaskScheduler::Task CreateUpdateTask(double time, UpdateMode mode) {    // once a frame
        return [] { return TaskScheduler::Next::DONE; };
    }
    virtual bool MayStepAside() const { return false; }                        // he has nothing to do but run or stand
    virtual void StepAside(Vec3 way) {}                                        // he's seen that far from where he is
    virtual void UpdateLookAt(float deltaTime, Vec3 ballPos) {}                // after all have moved
    virtual void Skip(double time) {}                                          // playback jumps there
    virtual void SetBallCtrl(BallController* ball) {}                          // the ball is his; none: no longer
    virtual void ChangeSceneObject(Ref<Object> object) {}                      // his model was built anew
    virtual void Record(replay::PlayerReplayData& frame) const {}              // how he is now, to be shown again
};

// Of the footballer whose model that object is.
std::unique_ptr<PlayerController> CreatePlayerController(TaskScheduler& scheduler, MatchPlaybackManager& man, PlayerID id,
                                                         Ref<Object> object, bool isKeeper);

}    // namespace match::playback
