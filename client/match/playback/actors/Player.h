// The body of a footballer in a match: it plays one motion after the other on a clock of its own, fades them into each other
// and is led along the ground by them. Which motion comes next is decided by whoever installed the select handler; he may
// also bend the way of each so that it ends where and when it must. Main thread only.
#pragma once

#include "client/match/playback/TaskScheduler.h"
#include "client/match/playback/actors/AnimInfo.h"
#include "client/match/playback/actors/PlayerController.h"

#include <deque>

namespace match::playback {

// Adds an error bit by bit, from one time to another, and all of it afterwards.
template <class T>
struct Corrector {
    bool Enable = false;
    double StartTime = 0, EndTime = 0;
    T Error{};

    void SetTarget(double startTime, double endTime, T error) { *this = {true, std::min(startTime, endTime), endTime, error}; }
    T Correct(double time, T value) const {
        if (!Enable || time < StartTime) return value;
        return value + Error * (time >= EndTime ? 1.F : float((time - StartTime) / (EndTime - StartTime)));
    }
};

// What to do about a motion besides playing it.
struct Annotation {
    bool AnimationCorrect = true;                  // it ends where and when its player must be; else it's played as it is
    bool PositionCorrect = true;                   // also by moving him, not only by how fast it's played
    bool EnableAction = true;                      // it's led by the moment of its hit, else by its end
    bool UseFirstHitInfo = false;                  // the first hit counts, else the last
    float MarginTime = 0;                          // that a move may take longer
    bool ChangeAtHitFrame = false, StopAtFirstCancelFrame = false;    // it's cut off there
    bool BallCtrl = false;                         // it moves the ball
    int BallCtrlStartIndex = -1;                   // the hit before the first one that touches it
    bool AcquireBallOwnership = false, ReleaseBallOwnership = false;
};

struct PlayerAnimation {
    static constexpr double NEVER = std::numeric_limits<double>::infinity();

    std::shared_ptr<const AnimInfo> Info;
    Annotation How;
    bool Action = false;                           // rather than a move
    float StartMotionTime = 0;                     // of the clip, in seconds
    int MotionGeneration = 0;
    double KnockTime = NEVER;                      // something else may be better from here on
    double StopTime = NEVER;                       // it's cut off there
    std::function<void()> StopHandler;
    double EventTime = NEVER;
    std::function<void(PlayerAnimation& anim)> EventHandler;               // it goes on playing
};

class Player {
public:
    enum class HandlerResult { Finished, Continue, Yield };                    // he's done; ask him again; ask him anew in this frame
    // What a handler takes over from: what plays now; its end; the same at once if nobody chose that motion; at once; at once
    // if he has something to play.
    enum class NextAnimMode { Continue, Next, Start, Change };
    enum class StopCause { AnimLoopTime, AnimKnockTime, AnimStopTime, AnimEventTime };
    using SelectHandler = std::function<HandlerResult(double time, const AnimInfo& prevClip, StopCause cause)>;
    using Task = TaskScheduler::Task;

    Player(Ref<Object> root, std::shared_ptr<const PlayerAnimationDBCore> animationDB);
    void ChangeSceneObject(Ref<Object> object);

    behavior::IdleParameters IdleParameters;       // what he does when nobody chooses
    const PlayerAnimationInfo* IdleAnim = nullptr; // in place of what they choose
    Corrector<Vec3> PositionCorrector;
    Corrector<float> RotationCorrector;
    std::function<void(PlayerAnimation& anim)> OnCorrectAnimation;             // a chosen motion begins
    Vec3 Aside;                                    // he's seen so far from where his motions lead him

    const PlayerAnimationDBCore& AnimationDB() const { return *_db; }
    double CurrentTime() const { return _currentTime; }
    Vec3 CurrentPos() const { return _root ? _root->Place().Position() : Vec3(); }
    float CurrentRotY() const { return _currentRotY; }                         // degrees
    float Scale() const { return _root ? _root->Place().Scale().x : 1; }
    const anim3d::Anim3DPlayer& Main() const { return _main; }
    const anim3d::Anim3DPlayer& Blend() const { return _blend; }
    float CurrentBlendWeight() const { return _blendWeight; }
    bool IsActing() const { return !_anims.front().Info->IsMoving && !_anims.front().Info->First().IsIdle; }
    Ref<Object> GetAnimBone(std::size_t no) const { return _binder.Bones.at(no); }
    Ref<Object> RootTransform() const { return _root; }

    // Of the motion that plays, while it begins.
    void SetSpeed(float speed) { _main.Speed = speed; }
    void BeginAt(float clipTime) { _main.Time = clipTime, beginAt(*_anims.front().Info, clipTime); }

    void SetPosition(Vec3 pos, float rotY);
    void Skip(double time);
    void PushAnim(PlayerAnimation anim) { _anims.push_back(std::move(anim)); }
    void KnockAnimSelector(double time) { _anims.front().KnockTime = time; }

    // To be run at that time. They bring him there; then a handler takes over, or something else is done.
    Task CreateUpdateTask(double time, UpdateMode mode, std::function<void()> after = {});
    Task CreateChangeAnimTask(double time, NextAnimMode mode, SelectHandler select, std::function<void()> onChanged = {});

    // Where the motion that plays will have led him: x, his heading, z.
    Vec3 GetRootMotion(float clipTime) const;      // by itself
    Vec3 GetFuturePos(double time) const;          // as it is corrected
    Vec3 GetHitInfoPos(int no) const;              // of what touches the ball then

private:
    struct Update {
        double target = 0;
        UpdateMode mode{};
        NextAnimMode next{};
        SelectHandler select;
        std::function<void()> onChanged, after;
        int tries = 0, stalls = 0;
        bool hasBegun = false, hasFinishedOne = false;
    };
    // What has ended, until there is something else to play.
    struct Ended {
        PlayerAnimation anim;
        StopCause cause;
        bool isLooped, mayGoOn;
    };
    TaskScheduler::Next advance(Update& task);
    void play(Update& task);
    bool startNext(bool mayWait);
    void start(PlayerAnimation& next, const Ended& before);
    void setSelector(SelectHandler handler, std::function<void()> onChanged = {});
    void pushIdle();
    void reset();
    void beginAt(const AnimInfo& info, float clipTime, float turns = 1);
    void applyRootMotion(float seconds);
    void fadeOut();
    void pose();

    std::shared_ptr<const PlayerAnimationDBCore> _db;
    Ref<Object> _root;
    anim3d::SkeletonBinder _binder;
    anim3d::Anim3DPlayer _main, _blend;            // the second holds the pose that fades away
    double _currentTime = 0, _blendBaseTime = 0;
    float _blendDuration = 0, _blendWeight = 0;
    bool _isPosed = false;                         // since the two were last exchanged

    std::deque<PlayerAnimation> _anims;            // the first one plays
    std::optional<Ended> _ended;
    bool _selectedByHandler = false;
    SelectHandler _select, _nextSelect;
    std::function<void()> _onSelectorChanged;

    Vec3 _basePos;                                 // from where the motion leads
    float _baseRotY = 0, _currentRotY = 0;
};

}    // namespace match::playback
