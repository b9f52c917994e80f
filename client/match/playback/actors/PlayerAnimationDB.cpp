/*
 * Plays each clip frame by frame on a skeleton of its own and keeps what playback asks for later:
 * the way its root leads and where the hitting bones are, both as it is and mirrored. The table
 * does this once while it is made, so that later questions only look up or mix stored entries.
 * GoOn turns such a way into a new place, and TimeOf turns a motion's timings into seconds of a
 * clip.
 */
#include "client/match/playback/actors/PlayerAnimationDB.h"

#include "client/match/playback/Pitch.h"
#include "engine/asset/AssetKind.h"

#include <numbers>

namespace match {

using anim3d::Frame2Second;

namespace {

const bool KNOWN = AddRecordKind<PlayerAnimationDB>();

constexpr char ROOT[] = "root_main";

// Throws if the skeleton lacks the bone, so neither a clip's info nor a table can be made from it.
std::size_t rootOf(const anim3d::Hierarchy& hierarchy) {
    const auto root = std::ranges::find(hierarchy, ROOT, &anim3d::SkeletonHierarchy::Name);
    if (root == hierarchy.end()) throw std::invalid_argument("skeleton has no root");
    return std::size_t(root - hierarchy.begin());
}

}    // namespace

// From the lowest bit, flags hold loop, three bits of PostSpeed, idle, three bits of PrevSpeed,
// then moving. So 0x146 is a moving clip with PrevSpeed 2 and PostSpeed 3.
PlayerAnimationInfo::PlayerAnimationInfo(std::shared_ptr<const anim3d::Anim3DCore> anim, int flags, bool isMirror,
                                         const anim3d::Hierarchy& hierarchy)
    : Anim(std::move(anim)), IsMirror(isMirror), IsLoop(flags & 1), IsIdle(flags >> 4 & 1), IsMoving(flags >> 8 & 1),
      PrevSpeed(flags >> 5 & 7), PostSpeed(flags >> 1 & 7) {
    // With neither idling nor a blend start, BlendFrame stays 0 and the clip leads nowhere.
    if (IsIdle) BlendFrame = Anim->FrameCount();
    else if (Anim->BlendStartInfoCount()) BlendFrame = Anim->BlendStartInfoFrame(0);

    const std::size_t root = rootOf(hierarchy);
    anim3d::Skeleton pose(hierarchy);
    // Leaves the skeleton posed at that frame. The rotations and target bones read below belong to
    // it, so this must be called first.
    const auto take = [&](int frame) {
        Anim->Play(float(frame) * Frame2Second, pose);
        if (IsMirror) pose.Mirror(hierarchy);
        return pose.GetAccPos(root, hierarchy);
    };
    float turn = 0;
    for (int frame = 0; frame <= BlendFrame; frame++) {
        const Vec3 at = take(frame);
        // Adds only the narrowed step: after 170 degrees, a reading of -170 gives 190 rather than
        // a jump back.
        turn += NarrowAngle(EulerAngleYDeg(pose.GetAccRot(root, hierarchy)) - turn);    // also of more than half a circle
        _track.push_back({at.x, turn, at.z});
    }
    for (int hit = 0; hit < HitInfoCount(); hit++) {
        const Vec3 from = take(Anim->HitInfoStartFrame(hit));
        auto target = std::size_t(Anim->HitInfoTargetNo(hit));
        // In a mirrored pose the other side's bone hits; one without a pair stays itself.
        if (const int pair = hierarchy.at(target).PairIndex; IsMirror && pair >= 0) target = std::size_t(pair);
        _hits.push_back(pose.GetAccRot(root, hierarchy).Inverse() * (pose.GetAccPos(target, hierarchy) - from));
    }
}

Vec3 PlayerAnimationInfo::RootMotion(float seconds) const {
    // Times outside the track hold its first or last entry. Frame 2.25 mixes entries 2 and 3 with
    // a weight of 0.25 for the latter.
    const float frame = std::clamp(seconds * anim3d::Second2Frame, 0.F, float(_track.size() - 1));
    const auto before = std::size_t(frame);
    return Mix(_track[before], _track[std::min(before + 1, _track.size() - 1)], frame - float(before));
}

// Scale stretches the metres but not the turn. Facing 90 degrees, 2 metres ahead become 2 along x.
Vec3 GoOn(Vec3 way, Vec3 pos, float rotY, float scale) {
    const float heading = rotY * std::numbers::pi_v<float> / 180, sine = std::sin(heading), cosine = std::cos(heading);
    return {pos.x + scale * (way.x * cosine + way.z * sine), way.y + rotY, pos.z + scale * (way.z * cosine - way.x * sine)};
}

float TimeOf(const PlayerAnimationInfo& info, int timing, bool isStart) {
    using enum PlayerMotion::Timing;
    const auto& anim = *info.Anim;
    const auto frame = [&] {
        // A cancel that the clip lacks falls through to its full length: timing 50 needs at least
        // three cancels.
        if (timing >= int(Cancel_0) && timing <= int(Cancel_9) && timing - int(Cancel_0) < anim.CancelInfoCount()) return anim.CancelInfoFrame(timing - int(Cancel_0));
        if (timing == int(All) && isStart) return 0;
        if ((timing == int(All) || timing == int(BlendStart_0)) && anim.BlendStartInfoCount()) return anim.BlendStartInfoFrame(0);
        if (timing == int(HitStart_0) && anim.HitInfoCount()) return anim.HitInfoStartFrame(0);
        return anim.FrameCount();
    };
    return float(frame()) * Frame2Second;
}

// ---- The table -----------------------------------------------------------------------------------------------------

void PlayerAnimationDB::SetBindPose(Ref<Object> model) {
    const anim3d::SkeletonBinder bones(m_hrc->Hrc, model);
    if (!bones.BindErrorOccurred) {
        auto pose = std::make_shared<anim3d::Skeleton>(m_hrc->Hrc);
        pose->CopyFrom(bones);
        m_hrc->BindPose = pose;
    }
    // Done even if binding failed, so that the clips share whatever pose the skeleton holds.
    for (auto& anim : m_anims) if (anim) anim->Core->BindPose = m_hrc->BindPose;
}

PlayerAnimationDBCore::PlayerAnimationDBCore(const PlayerAnimationDB& asset) : _hrc(asset.m_hrc->Hrc), _motions(asset.m_motions) {
    for (std::size_t no = 0; no < asset.m_anims.size(); no++)
        for (const bool isMirror : {false, true}) {
            const auto& anim = asset.m_anims[no];
            // A missing clip still takes up two ids, or those after it would shift: clip 3 must
            // stay 6 and 7.
            _infos.push_back(anim ? std::make_unique<const PlayerAnimationInfo>(anim->Core, asset.m_flags.at(no), isMirror, _hrc) : nullptr);
        }
    const auto first = [&](auto fits) {
        const auto found = std::ranges::find_if(_infos, [&](auto& info) { return info && fits(*info); });
        return found == _infos.end() ? nullptr : found->get();
    };
    _fallback = _infos.empty() ? nullptr : _infos[0].get();
    if (!_fallback) _fallback = first([](auto& info) { return info.IsIdle; });
    if (!_fallback) _fallback = first([](auto&) { return true; });
    if (!_fallback) throw std::invalid_argument("there are no motions");
}

const PlayerAnimationInfo& PlayerAnimationDBCore::Get(int id) const {
    // Only a gap gets the fallback; an id outside the table, negative ones included, throws.
    const auto& info = _infos.at(std::size_t(id));
    return info ? *info : *_fallback;
}

const PlayerMotion& PlayerAnimationDBCore::GetMotion(int no) const {
    static const PlayerMotion NONE;
    return no >= 0 && std::size_t(no) < _motions.size() ? _motions[std::size_t(no)] : NONE;
}

}    // namespace match
