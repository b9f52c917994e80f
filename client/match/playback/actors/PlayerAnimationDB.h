// All motions of footballers. Each clip is there twice: clip n as it is has the id 2n, its mirror image 2n + 1.
//
// Players are moved by the way that a clip leads, which is known beforehand, and not by its root bone. Such a way is told as
// (metres to the right, degrees of turn to the right, metres ahead). Once made, the table never changes: any thread may ask.
#pragma once

#include "client/match/playback/MatchUtil.h"
#include "client/model3d/animation/Anim3D.h"
#include "client/model3d/animation/Skeleton.h"

namespace match {

// A clip and what playback needs to know of it. Speeds are classes from 0 to 7.
class PlayerAnimationInfo {
public:
    PlayerAnimationInfo(std::shared_ptr<const anim3d::Anim3DCore> anim, int flags, bool isMirror, const anim3d::Hierarchy& hierarchy);

    std::shared_ptr<const anim3d::Anim3DCore> Anim;
    bool IsMirror, IsLoop, IsIdle, IsMoving;
    int PrevSpeed, PostSpeed;                      // with which it begins and ends
    int BlendFrame = 0;                            // from here on the next one takes over

    float BlendTime() const { return float(BlendFrame) * anim3d::Frame2Second; }
    Vec3 RootMotion(float seconds) const;
    float MovingDistance() const { const Vec3 way = _track.back(); return std::hypot(way.x, way.z); }
    float RotationY() const { return _track.back().y; }

    int CancelFrameCount() const { return Anim->CancelInfoCount(); }
    float CancelFrameTime(int no) const { return float(Anim->CancelInfoFrame(no)) * anim3d::Frame2Second; }
    int HitInfoCount() const { return Anim->HitInfoCount(); }
    float HitInfoStartTime(int no) const { return float(Anim->HitInfoStartFrame(no)) * anim3d::Frame2Second; }
    Vec3 HitInfoCoordinates(int no) const { return _hits.at(std::size_t(no)); }    // of what hits the ball, from the root

private:
    std::vector<Vec3> _track, _hits;               // up to the blend frame
};

// Such a way, gone from a place.
Vec3 GoOn(Vec3 way, Vec3 pos, float rotY, float scale);

// Several clips that the match AI asks for as one.
struct PlayerMotion {
    enum class Timing { All = 0, BlendStart_0 = 16, HitStart_0 = 32, Cancel_0 = 48, Cancel_9 = 57 };
    struct Anim {
        int AnimNo = 0;
        int Start = 0, Stop = 0;                   // timings
        RECORD(AnimNo, Start, Stop)
    };
    std::vector<Anim> Anims;
    int Generation = 0;
    RECORD(Anims, Generation)
};
float TimeOf(const PlayerAnimationInfo& info, int timing, bool isStart);

struct PlayerAnimationDB : Asset {
    std::vector<std::shared_ptr<anim3d::Anim3D>> m_anims;
    std::vector<std::uint16_t> m_flags;
    std::shared_ptr<anim3d::Anim3DHrc> m_hrc;
    std::vector<PlayerMotion> m_motions;
    RECORD(m_anims, m_flags, m_hrc, m_motions)

    // Clips and skeleton take the pose of a model at rest, or that which came with the skeleton.
    void SetBindPose(Ref<Object> model = {});
};

class PlayerAnimationDBCore {
public:
    explicit PlayerAnimationDBCore(const PlayerAnimationDB& asset);            // takes a moment: another thread may do it

    const PlayerAnimationInfo& Get(int id) const;  // of a missing clip another one, that of standing if there is one
    const PlayerMotion& GetMotion(int no) const;   // an empty one if there is none
    const anim3d::Hierarchy& Hrc() const { return _hrc; }

private:
    anim3d::Hierarchy _hrc;
    std::vector<std::unique_ptr<const PlayerAnimationInfo>> _infos;            // by id
    const PlayerAnimationInfo* _fallback = nullptr;
    std::vector<PlayerMotion> _motions;
};

}    // namespace match
