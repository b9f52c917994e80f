// Components that move the bones below their object, frame by frame.
#pragma once

#include "client/model3d/animation/Anim3DTimeLine.h"

namespace anim3d {

// What both of them have in common. Until all bones are there it looks for them each frame.
class BoneMover : public Component {
    COMPONENT(BoneMover, Component)

protected:
    void OnStart() override { SetDirty(); }
    void OnLateUpdate() override;
    virtual bool makePlayer(const SkeletonBinder& binder) = 0;    // false: there is nothing to play
    virtual Skeleton& play(float deltaTime) = 0;
    virtual void afterwards() {}

public:
    std::shared_ptr<Anim3DHrc> Hrc;
    bool Loop = false, RootMotion = false, Mirror = false;

    void SetDirty();                       // after one of these was changed

private:
    SkeletonBinder _binder;
    bool _isReady = false;
};

class Anim3DComponent : public BoneMover {
    COMPONENT(Anim3DComponent, BoneMover)

    std::optional<Anim3DPlayer> _player;
    bool _hasEnded = false;

    bool makePlayer(const SkeletonBinder& binder) override;
    Skeleton& play(float deltaTime) override;
    void afterwards() override;

public:
    std::shared_ptr<Anim3D> Anim;
    float FakeLoopTime = 0;                // begins again after so many seconds of the clip
    bool UseFakeLoopTime = false;
    Event<> OnPlayLastFrame;               // each time it ends; one that doesn't loop stays there, and tells it each frame
};

class Anim3DTimeLineComponent : public BoneMover {
    COMPONENT(Anim3DTimeLineComponent, BoneMover)

    std::optional<Anim3DTimeLinePlayer> _player;

    bool makePlayer(const SkeletonBinder& binder) override;
    Skeleton& play(float deltaTime) override;

public:
    std::shared_ptr<Anim3DTimeLine> Anim;
};

}    // namespace anim3d
