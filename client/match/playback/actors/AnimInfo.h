// What a footballer plays in one go: one clip or several after each other, planned with as one motion.
#pragma once

#include "client/match/playback/actors/PlayerAnimationDB.h"
#include "client/model3d/animation/Anim3DPlayer.h"

namespace match::playback {

class AnimInfo {
public:
    explicit AnimInfo(const PlayerAnimationInfo& info);
    AnimInfo(const PlayerAnimationInfo& info, int untilHit);                   // ends where that hit begins
    void Push(const PlayerAnimationInfo& info);

    float BlendTime = 0;                           // how long all of it takes, in seconds
    int PrevSpeed = 0, PostSpeed = 0;
    bool IsLoop = false, IsMoving = false;
    float MovingDistance = 0;
    int CancelFrameCount = 0;

    void ApplyTo(anim3d::Anim3DPlayer& player) const;
    bool IsSameAnims(const AnimInfo& other) const;

    Vec3 RootMotion(float seconds) const;
    float RotationY() const { return _infos.back().end.y; }
    // Times count from the beginning of the first clip. What isn't there comes at the end.
    int HitInfoCount() const { return _infos.back().hits; }
    float HitInfoStartTime(int no) const;
    Vec3 HitInfoCoordinates(int no) const;         // of what hits the ball, from where the player is then
    float CancelFrameTime(int no) const;

    const PlayerAnimationInfo& First() const { return *_infos.front().info; }

private:
    struct Anim {
        const PlayerAnimationInfo* info;
        int hits;                                  // of this one and all before it
        float start, length;
        Vec3 end;                                  // where the way leads until its end
    };
    void add(const PlayerAnimationInfo& info, float length, int hits);
    const Anim* withHit(int no) const;
    int ownHit(const Anim& anim, int no) const { return &anim == &_infos.front() ? no : no - (&anim - 1)->hits; }

    std::vector<Anim> _infos;
};

}    // namespace match::playback
