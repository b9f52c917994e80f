// A footballer without a body: he is wherever the match AI wants him, and has no motions.
#include "client/match/playback/MatchPlaybackManager.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/common/BallController.h"

namespace match::playback {

namespace {

// Each request becomes a straight way from where he is to a place and a time, and the update tasks
// put the object on it. Tasks wait in the scheduler with a pointer to him, so he must live until
// they have run or been dropped.
class PlacedPlayer : public PlayerController {
public:
    PlacedPlayer(TaskScheduler& scheduler, MatchPlaybackManager& man, PlayerID id, Ref<Object> object, bool isKeeper)
        : _scheduler(scheduler), _man(man), _id(id), _object(object), _isKeeper(isKeeper) {}

    void MoveStart(double time, const MoveRequest& move) override { goTo(time, move.TargetTime, move.TargetPos); }
    void MoveUpdate(double time, const MoveRequest& move) override { goTo(time, move.TargetTime, move.TargetPos); }
    // With both ends at one point placeAt gives that point at any time, so the old times can stay.
    void MoveEnd(double time) override { at(time, [this] { _from = _to = CurrentPos(); }); }
    void SetPosition(double time, Vec3 pos, float rotY) override {
        at(time, [=, this] {
            // Only the rotation reaches the object here; the position follows with the next update
            // task.
            _from = _to = pos;
            _endTime = time;
            _object->Place().SetRotation(Quaternion::Euler({0, rotY, 0}));
        });
    }
    // He only walks to where the kick is made; nothing here moves the ball.
    void KickBall(double time, const KickRequest& kick) override { goTo(time, kick.KickTime, kick.KickFromPos); }
    void Trap(double time, double targetTime, Vec3 targetPos, float, bool, Vec3) override { goTo(time, targetTime, targetPos); }
    void Steal(double time, double targetTime, Vec3 targetPos, float, bool) override { goTo(time, targetTime, targetPos); }
    void KeeperAction(double time, const KeeperRequest& action) override { goTo(time, action.TargetTime, action.TargetPos); }
    void Sliding(double time, double targetTime, Vec3 targetPos, bool) override { goTo(time, targetTime, targetPos); }
    void Throwin(double time, double throwTime, Vec3, behavior::KickParameters::RangeType, Vec3 throwPos) override { goTo(time, throwTime, throwPos); }

    // Whether there is a ball is asked when the time has come, not when the request is made.
    void AcquireBallOwnership(double time) override { at(time, [this] { if (_man.GetBallCtrl()) _man.GetBallCtrl()->SetBallOwnerImmediatery(_id); }); }

    void SetKeeper(double time, bool isKeeper) override { at(time, [=, this] { _isKeeper = isKeeper; }); }
    void SetKeeper(bool isKeeper) override { _isKeeper = isKeeper; }
    bool IsKeeper() const override { return _isKeeper; }
    Vec3 CurrentPos() const override { return _object->Place().Position(); }
    TaskScheduler::Task CreateUpdateTask(double time, UpdateMode) override {
        // Places him for the time the task was made for, whichever mode was asked.
        return [=, this] {
            _object->Place().SetPosition(placeAt(time));
            return TaskScheduler::Next::DONE;
        };
    }
    // The ball gets an anchor of its own that follows his object. Null is ignored.
    void SetBallCtrl(BallController* ball) override { if (ball) ball->SetAnchor(std::make_shared<Feet>(_object)); }
    void ChangeSceneObject(Ref<Object> object) override { _object = object; }

private:
    // Holds the ball before him.
    struct Feet : IBallAnchor {
        // Its own reference: after ChangeSceneObject an anchor handed out earlier still follows
        // the old object.
        Ref<Object> object;
        explicit Feet(Ref<Object> object) : object(object) {}
        bool Enable() const override { return bool(object); }
        bool Seek(double) override { return true; }
        // 0.4 m ahead of him and 0.11 m above the ground, turned with him. It needs an object,
        // which is what Enable tells.
        Vec3 Pos() const override { return object->Place().WorldPosition() + object->Place().WorldRotation() * Vec3(0, 0.11F, 0.4F); }
        Quaternion Rot() const override { return {}; }
    };

    void at(double time, std::function<void()> change) { _scheduler.AddTask(time, 0, this, std::move(change)); }
    void goTo(double time, double endTime, Vec3 pos) {
        at(time, [=, this] {
            // Must come before the new target and times are written, as placeAt works with the old
            // ones. So a way that is changed halfway goes on from there without a jump.
            _from = placeAt(time);
            _to = {pos.x, 0, pos.z};
            _startTime = time, _endTime = endTime;
            const Vec3 way = _to - _from;
            // For a way of 0.1 m or less he keeps his heading, as its direction would mean little.
            if (way.Length() > 0.1F) _object->Place().SetRotation(Quaternion::Euler({0, std::atan2(way.x, way.z) * 57.29578F, 0}));
        });
    }
    Vec3 placeAt(double time) const {
        // From 10 to 12 s he has done a quarter of the way at 10.5. If the end isn't after the
        // start he is at the target at once, and nothing is divided by zero.
        return _endTime > _startTime && time < _endTime ? Mix(_from, _to, float((time - _startTime) / (_endTime - _startTime))) : _to;
    }

    TaskScheduler& _scheduler;
    MatchPlaybackManager& _man;
    const PlayerID _id;
    Ref<Object> _object;
    bool _isKeeper;
    Vec3 _from, _to;
    double _startTime = 0, _endTime = 0;
};

}    // namespace

// The caller owns him, but he keeps references to the scheduler and the manager, and both must
// outlive him.
std::unique_ptr<PlayerController> CreatePlayerController(TaskScheduler& scheduler, MatchPlaybackManager& man, PlayerID id,
                                                         Ref<Object> object, bool isKeeper) {
    return std::make_unique<PlacedPlayer>(scheduler, man, id, object, isKeeper);
}

}    // namespace match::playback
