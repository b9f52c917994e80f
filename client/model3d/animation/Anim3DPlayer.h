#pragma once

#include "client/model3d/animation/Anim3D.h"
#include "client/model3d/animation/Skeleton.h"

namespace anim3d {

// Plays clips one after the other into a pose.
class Anim3DPlayer {
public:
    struct AnimInfo {
        std::shared_ptr<const Anim3DCore> Anim;
        bool IsMirror = false;
        float Length = 0;                      // of what is played of it, in seconds
    };

    Anim3DPlayer(const Hierarchy& hierarchy, const SkeletonBinder& binder);    // begins with the pose of the bones

    anim3d::Skeleton Skeleton;
    float Speed = 1, Time = 0;                 // over all clips together
    bool IsMirror = false, Loop = false;

    void ClearAnims();
    void AddAnim(std::shared_ptr<const Anim3DCore> core, bool isMirror, std::optional<float> length = {});    // Time begins at 0
    void AddAnim(const std::shared_ptr<Anim3D>& anim, bool isMirror) { if (anim) AddAnim(anim->Core, isMirror); }
    void SetAnim(const std::shared_ptr<Anim3D>& anim) { ClearAnims(), AddAnim(anim, false); }

    void SeekDelta(float deltaTime);
    void UpdateDelta(float deltaTime);

    float AnimLength() const { return _length; }
    std::shared_ptr<const Anim3DCore> CurrentAnim() const { return _current < _anims.size() ? _anims[_current].Anim : nullptr; }
    bool CurrentIsMirror() const { return _current < _anims.size() && _anims[_current].IsMirror != IsMirror; }
    float CurrentTime() const { return _time; }    // within that clip

private:
    Hierarchy _hrc;
    std::vector<AnimInfo> _anims;
    std::size_t _current = 0;
    float _length = 0, _time = 0;
};

// A time that begins again after `length`, also before 0.
float Wrap(float time, float length);

}    // namespace anim3d
