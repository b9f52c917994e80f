// Pieces of clips, played as one long motion.
#pragma once

#include "client/model3d/animation/Anim3DPlayer.h"

namespace anim3d {

struct Anim3DTimeLineCut {
    int StartFrame = 0, EndFrame = 0;      // of the clip
    std::shared_ptr<Anim3D> Anim;
    bool Mirror = false;
    float BlendFrame = 0;                  // how long it fades in, in frames
    RECORD(StartFrame, EndFrame, Anim, Mirror, BlendFrame)

    float Length() const { return float(EndFrame - StartFrame) * Frame2Second; }
};

struct Anim3DTimeLine : Asset {
    std::vector<Anim3DTimeLineCut> Cuts;
    int Generation = 0;                    // how a cut that begins within its clip is turned: see Anim3DTimeLinePlayer
    RECORD(Cuts, Generation)
};

// With a root it carries on from where the cut before has led.
class Anim3DTimeLinePlayer {
public:
    Anim3DTimeLinePlayer(const Hierarchy& hierarchy, const SkeletonBinder& binder);

    anim3d::Skeleton Skeleton;
    float Speed = 1, Time = 0;
    bool Loop = false;

    void SetAnim(std::shared_ptr<Anim3DTimeLine> anim);
    void SetIsMirror(bool isMirror);
    bool IsMirror() const { return _isMirror; }
    void SetRoot(Ref<Object> root);        // as it stands now
    float AnimLength() const { return _length; }

    void SeekDelta(float deltaTime);
    void UpdateDelta(float deltaTime);

private:
    struct RootMotion { Vec3 Pos; Quaternion Rot; };

    bool isPlaying() const { return _length > 0 && !_anim->Cuts.empty(); }
    void changeTo(std::size_t cut);
    void sample(const Anim3DTimeLineCut& cut, float seconds);
    void findRootMotions();

    Hierarchy _hrc;
    anim3d::Skeleton _before;              // what the cut fades in from
    std::shared_ptr<Anim3DTimeLine> _anim;
    float _length = 0, _time = 0, _blendTime = 0;
    std::size_t _current = 0;
    bool _isMirror = false, _change = false;
    Ref<Object> _root;
    RootMotion _base;
    std::vector<RootMotion> _rootMotions;  // where each cut begins; found when they are needed
};

}    // namespace anim3d
