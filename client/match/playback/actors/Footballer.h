// The brain of a footballer. What the match AI asks of him becomes a motion of his body: chosen by his situation, and bent so
// that he is where he must be, when he must be there. With the ball he touches it as that motion does.
#pragma once

#include "client/match/playback/MatchPlaybackManager.h"
#include "client/match/playback/actors/Player.h"
#include "client/match/playback/actors/PlayerLookAtControl.h"

namespace match::playback {

class Footballer : public PlayerController {
public:
    Footballer(TaskScheduler& scheduler, MatchPlaybackManager& man, PlayerID id, Ref<Object> object, bool isKeeper,
               std::shared_ptr<const PlayerAnimationDBCore> animationDB);

    // --- Footballer.cpp
    void SetIdleType(double time, IdleType type) override;
    void ChangeIdleTypeWithMotionId(double time, int motionId) override;
    void UpdateIdleParameters(double time) override;
    void ChangeIdle(double time) override;
    void SetKeeper(double time, bool isKeeper) override;
    void SetKeeper(bool isKeeper) override { _isKeeper = isKeeper; }
    bool IsKeeper() const override { return _isKeeper; }
    void StartSetplay(double time, bool isKickOff) override;
    void EndSetplay(double time) override;
    void Reset(double time, int taskPriority) override;
    void SetPosition(double time, Vec3 pos, float rotY) override;
    void Skip(double time) override;
    void SetOutOfPlay(double time, behavior::OutOfPlayParameters::ActionType type) override;
    void WalkAway(double time, double endTime) override;
    void SetLookAtTarget(double time, LookAtTarget target) override;
    void UpdateLookAt(float deltaTime, Vec3 ballPos) override;
    void ChangeSceneObject(Ref<Object> object) override;
    Vec3 CurrentPos() const override { return _player.CurrentPos(); }
    TaskScheduler::Task CreateUpdateTask(double time, UpdateMode mode) override { return _player.CreateUpdateTask(time, mode); }
    bool MayStepAside() const override { return !_ball && !_player.IsActing(); }
    void StepAside(Vec3 way) override { _player.Aside = way; }

    void Record(replay::PlayerReplayData& frame) const override;
    const Player& Body() const { return _player; }
    std::string Playing() const { return _player.Main().CurrentAnim() ? _player.Main().CurrentAnim()->name : ""; }    // his motion

    // --- Movement.cpp
    void MoveStart(double time, const MoveRequest& move) override { startMove(time, move, -1); }
    void MoveUpdate(double time, const MoveRequest& move) override;
    void MoveEnd(double time) override;
    void SetBodyDirTarget(double time, BodyDirTarget target, Vec3 pos) override;
    void Turn(double time) override;

    // --- BallControl.cpp
    void SetBallCtrl(BallController* ball) override;
    void SetBallTarget(double time, double targetTime, Vec3 targetPos) override;
    void AcquireBallOwnership(double time) override;
    void SetBallCached(double time) override;
    void AttachBall(double time) override;
    void KickBall(double time, const KickRequest& kick) override;
    void Trap(double time, double targetTime, Vec3 targetPos, float targetRotY, bool isSucceeded, Vec3 kickFrom) override;
    void Steal(double time, double targetTime, Vec3 targetPos, float targetRotY, bool isSucceeded) override;

    // --- Actions.cpp
    void KeeperAction(double time, const KeeperRequest& action) override;
    void Throwin(double time, double throwTime, Vec3 throwToPos, behavior::KickParameters::RangeType range, Vec3 throwPos) override;
    void Sliding(double time, double targetTime, Vec3 targetPos, bool isKeep) override;
    void Tumble(double time, double targetTime, Vec3 targetPos) override;
    void Stumble(double time, double targetTime, Vec3 targetPos) override;
    void StumbleTrap(double time, double targetTime, Vec3 targetPos, float targetRotY) override;
    void Feint(double time, double targetTime, Vec3 targetPos, behavior::FixedFeintParameters::FeintType type) override;
    void WallJump(double time, double keyFrameTime, Vec3 targetPos, double endTime, bool isDefense, bool isSucceeded) override;
    void PlayMotion(double time, int motionId, Vec3 pos, float rotY) override;

private:
    using Result = Player::HandlerResult;
    using Mode = Player::NextAnimMode;
    using Cause = Player::StopCause;
    using Moving = behavior::MovingAnimationParametersBase;
    static constexpr double OPEN = std::numeric_limits<double>::max(), NONE = -1;

    // --- Footballer.cpp: requests wait for their time, and then change what he knows or what his body does
    TaskScheduler& _scheduler;
    MatchPlaybackManager& _man;
    const PlayerID _id;
    Player _player;
    PlayerLookAtControl _lookAt;
    bool _isKeeper;
    IdleType _idleType = IdleType::Normal;
    bool _isSetplay = false, _isKickOff = false;
    LookAtTarget _lookAtTarget = LookAtTarget::Ball;
    float _glanceAngle = 0;                        // to a side, while he has the ball
    double _glanceEnd = 0;
    TaskScheduler::Handle _walkAwayTask;
    Annotation _lastAnnotation;
    bool _lastIsAction = false;

    void at(double time, std::function<void()> change, int priority = 0) { _scheduler.AddTask(time, priority, this, std::move(change)); }
    TaskScheduler::Handle change(double time, Mode mode, Player::SelectHandler select, int priority = 0) {
        return _scheduler.AddTask(time, priority, this, _player.CreateChangeAnimTask(time, mode, std::move(select)));
    }
    void updateIdleParameters();
    CSDEF::CARD::FOOT dominantFoot() const;
    const PlayerAnimationInfo& infoOf(const behavior::Parameters& record) const { return _player.AnimationDB().Get(record.SelectAnimation()); }
    const PlayerAnimationInfo& push(const behavior::Parameters& record, bool isAction, const Annotation& how = {});
    void push(AnimInfo chain, bool isAction, const Annotation& how);
    void pushAgain(const AnimInfo& chain) { push(chain, _lastIsAction, _lastAnnotation); }

    // --- Movement.cpp: where he must be when, and how that looks from where he is
    struct Move : MoveRequest {
        double EndTime = NONE;                     // OPEN until it is told
        double MovingDuration = NONE;              // of a run-up
        BodyDirTarget BodyDir = BodyDirTarget::MovingDestination;
        Vec3 BodyDirPos;
        int PrevSpeed = 0;                         // with which the last run began; it counts instead of the last clip's end
        bool DisableClipPostSpeed = false;
    } _move;
    struct Target {
        double time = 0;
        Vec3 pos;
        int speed = -1;
        float rotY = 0, actionRotY = 0;            // degrees
        BodyDirTarget bodyDir = BodyDirTarget::MovingDestination;
        Vec3 bodyDirPos;
    } _target, _prevTarget;
    bool _isRotGiven = false, _isActionRotGiven = false, _posChanged = false, _rotChanged = false;
    float _correctedRotY = 0;                      // towards which his motions are bent
    struct {
        float distance = 0;
        int moveDir = 0, bodyDir = 0, actionDir = 0, nextSpeed = 0;    // directions in eighths of a turn to the right
    } _behavior;
    std::shared_ptr<Moving> _lastMoving;

    TaskScheduler::Handle startMove(double time, const MoveRequest& move, int priority);
    Result selectMove(double now, const AnimInfo& prevClip, Cause cause);
    void selectStop(double now, const AnimInfo& prevClip, Cause cause);
    std::shared_ptr<Moving> createMoving() const;
    bool dribbles() const;
    void setTarget(double time, Vec3 pos) { setTarget(time, pos, _target.speed); }
    void setTarget(double time, Vec3 pos, int speed);
    void setBodyDir(BodyDirTarget target, Vec3 pos);
    void setTargetRot(float rotY);
    void setActionRot(float rotY) { _isActionRotGiven = true, _target.actionRotY = rotY; }
    void updateTarget();
    void updateBodyDir();
    float lookAngle(Vec3 from, Vec3 to) const;     // as he stands if they are at one place
    Vec3 ballPos() const;
    void fill(behavior::Parameters& record, const AnimInfo& prevClip) const;
    void fillMoving(Moving& record, const AnimInfo& prevClip) const;
    template <class Record> Record action(const AnimInfo& prevClip) const {
        Record record;
        fill(record, prevClip);
        record.SetBodyDir(_behavior.actionDir);
        return record;
    }

    // --- BallControl.cpp
    BallController* _ball = nullptr;               // while it's his
    double _ballTargetTime = NONE;                 // until when his touches lead it to one place
    Vec3 _ballTargetPos;
    bool _ballCached = false;                      // he has it in his hands
    // How far the motion that began last has got with the ball.
    struct BallCtrl {
        int index = -1;                            // of the hit that it has come to
        bool isLast = false, acquires = false, releases = false;
    } _ballCtrl;

    struct Meeting {
        double start = 0, time = 0;                // of his motion; when his foot is at the ball
        Vec3 ball, stand;                          // where it will be, and he
        bool isKick = false;
    };
    std::vector<Meeting> _meetings;                // that he has been told of
    void meetBall();
    void standBehindBall(Vec3& pos, float& rotY) const;

    void acquireBall();
    void expectBall(double now, double time, Vec3 place);
    void releaseBall() { _ball = nullptr, _ballCached = false; }
    void controlBall(PlayerAnimation& anim);
    void touchBall(PlayerAnimation& anim, bool isTouch);
    CSDEF::CARD::FOOT kickingFoot(const KickRequest& kick, float angle);

    // --- Actions.cpp
    double inTime(const behavior::Parameters& record, double time, double hitTime) const;
    // Aims at what he does, which ends any run.
    void aim(double now, double targetTime, Vec3 pos) { _move.EndTime = NONE, setTarget(std::max(targetTime, now), pos); }
    void goDown(double now, double targetTime, Vec3 pos);    // the way that he falls

    // --- Correction.cpp
    void correctAnimation(PlayerAnimation& anim);
    void correctMoving(PlayerAnimation& anim, double arrival);
    void correctAction(PlayerAnimation& anim, double arrival);
};

// Classes of speeds in metres a second, and of heights in metres. Directions are eighths of a turn to the right, 0 is ahead.
int Velocity2Speed(float velocity);
int Velocity2Gait(float velocity);                 // as motions have it: 1 walks, 2 jogs, 3 runs, 4 dashes, 5 sprints
int Height2Y(float height);
int AngleToDir(float degrees);

}    // namespace match::playback
