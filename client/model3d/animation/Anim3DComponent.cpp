/*
 * Moves the bones below an object once in each late update. BoneMover binds the bones and has its
 * subclass make a player; then play() gives the pose of the frame, which is copied to the bones.
 * The subclasses differ in what they play, a clip or a timeline. Their settings are handed to the
 * player only when it is made.
 */
#include "client/model3d/animation/Anim3DComponent.h"

namespace anim3d {

STORED(BoneMover, Hrc, Loop, RootMotion, Mirror)
STORED(Anim3DComponent, Anim, FakeLoopTime, UseFakeLoopTime)
STORED(Anim3DTimeLineComponent, Anim)

void BoneMover::SetDirty() {
    _isReady = false;
    if (!Hrc) return;
    _binder = SkeletonBinder(Hrc->Hrc, Owner());
    // The player is made only once the bones are bound, since it begins with their pose.
    _isReady = !_binder.BindErrorOccurred && makePlayer(_binder);
}

void BoneMover::OnLateUpdate() {
    if (!_isReady) SetDirty();
    if (!_isReady) return;
    Skeleton& pose = play(float(World::Delta()));
    if (!RootMotion) pose.ResetRoot();
    pose.CopyTo(_binder);
    afterwards();
}

// ---- One clip ------------------------------------------------------------------------------------------------------

bool Anim3DComponent::makePlayer(const SkeletonBinder& binder) {
    if (!Anim) return false;
    _player.emplace(Hrc->Hrc, binder);
    _player->SetAnim(Anim);
    _player->Loop = Loop;
    _player->IsMirror = Mirror;
    return true;
}

Skeleton& Anim3DComponent::play(float deltaTime) {
    // Has to be asked before the update, which wraps Time in a loop: at 1.9 of 2 seconds, a step
    // of 0.2 leaves 0.1 and no trace of the end.
    _hasEnded = _player->Time + deltaTime * _player->Speed >= _player->AnimLength();
    _player->UpdateDelta(deltaTime);
    if (UseFakeLoopTime && FakeLoopTime > 0 && _player->Time >= FakeLoopTime) {
        _player->Time = Wrap(_player->Time, FakeLoopTime);
        _hasEnded = true;
    }
    return _player->Skeleton;
}

void Anim3DComponent::afterwards() {
    // Runs after the pose was copied, so listeners find the bones already moved.
    if (_hasEnded) OnPlayLastFrame();
}

// ---- A timeline ----------------------------------------------------------------------------------------------------

bool Anim3DTimeLineComponent::makePlayer(const SkeletonBinder& binder) {
    if (!Anim) return false;
    _player.emplace(Hrc->Hrc, binder);
    _player->SetAnim(Anim);
    _player->Loop = Loop;
    _player->SetIsMirror(Mirror);
    if (RootMotion) _player->SetRoot(Owner());
    return true;
}

Skeleton& Anim3DTimeLineComponent::play(float deltaTime) {
    _player->UpdateDelta(deltaTime);
    return _player->Skeleton;
}

}    // namespace anim3d
