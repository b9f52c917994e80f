/*
 * Joins clips into one motion, in the order they are pushed. Each entry keeps its start, and the
 * hits and root motion summed up to its end, so a question about the whole is answered by finding
 * the clip and asking it with its own time or number. Clips are held by pointer and must outlive
 * this object.
 */
#include "client/match/playback/actors/AnimInfo.h"

namespace match::playback {

// IsLoop and IsMoving begin true because add can only clear them: they stay set if they hold for
// each clip.
AnimInfo::AnimInfo(const PlayerAnimationInfo& info) : PrevSpeed(info.PrevSpeed), IsLoop(true), IsMoving(true) { Push(info); }

AnimInfo::AnimInfo(const PlayerAnimationInfo& info, int untilHit) : PrevSpeed(info.PrevSpeed), IsLoop(true), IsMoving(true) {
    add(info, info.HitInfoStartTime(untilHit), untilHit);
}

void AnimInfo::Push(const PlayerAnimationInfo& info) { add(info, info.BlendTime(), info.HitInfoCount()); }

void AnimInfo::add(const PlayerAnimationInfo& info, float length, int hits) {
    const Vec3 way = info.RootMotion(length);
    _infos.push_back({&info, hits, BlendTime, length, way});
    if (_infos.size() > 1) {
        const Anim& before = *(&_infos.back() - 1);
        _infos.back().hits += before.hits;
        _infos.back().end += before.end;
    }
    BlendTime += length;
    PostSpeed = info.PostSpeed;
    IsLoop &= info.IsLoop;
    IsMoving &= info.IsMoving;
    MovingDistance += std::hypot(way.x, way.z);
    CancelFrameCount += info.CancelFrameCount();
}

void AnimInfo::ApplyTo(anim3d::Anim3DPlayer& player) const {
    player.ClearAnims();
    for (auto& each : _infos) player.AddAnim(each.info->Anim, each.info->IsMirror, each.length);
}

bool AnimInfo::IsSameAnims(const AnimInfo& other) const { return std::ranges::equal(_infos, other._infos, {}, &Anim::info, &Anim::info); }

Vec3 AnimInfo::RootMotion(float seconds) const {
    Vec3 base;
    for (auto& each : _infos) {
        if (seconds <= each.start + each.length) return base + each.info->RootMotion(seconds - each.start);
        base = each.end;
    }
    return base;
}

const AnimInfo::Anim* AnimInfo::withHit(int no) const {
    // After clips with 2 and 1 hits the totals are 2 and 3, so hit 2 is found in the second clip,
    // where ownHit makes it 0.
    const auto found = std::ranges::find_if(_infos, [no](auto& each) { return each.hits > no; });
    return found == _infos.end() ? nullptr : &*found;
}

float AnimInfo::HitInfoStartTime(int no) const {
    const Anim* anim = withHit(no);
    return anim ? anim->start + anim->info->HitInfoStartTime(ownHit(*anim, no)) : BlendTime;
}

Vec3 AnimInfo::HitInfoCoordinates(int no) const {
    const Anim* anim = withHit(no);
    return anim ? anim->info->HitInfoCoordinates(ownHit(*anim, no)) : Vec3();
}

float AnimInfo::CancelFrameTime(int no) const {
    for (auto& each : _infos) {
        const int count = each.info->CancelFrameCount();
        if (no < count) return each.start + each.info->CancelFrameTime(no);
        // Cancel frames have no running total per clip, so the number is counted down on the way.
        no -= count;
    }
    return BlendTime;
}

}    // namespace match::playback
