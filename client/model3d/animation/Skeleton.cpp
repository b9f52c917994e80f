/*
 * Reads bone hierarchies from JSON and does the arithmetic on poses. Position and rotation of bone
 * i stand at index i of a pose, in the order of the hierarchy, and the binder keeps its objects in
 * that order too, so an index means the same bone in all three. CopyFrom reads a pose from
 * objects, blending and mirroring change it, and CopyTo writes it back. The loops that climb from
 * a bone to its root rely on the check made on loading to come to an end.
 */
#include "client/model3d/animation/Skeleton.h"

#include "engine/asset/AssetKind.h"

namespace anim3d {

namespace {

void check(const Hierarchy& hierarchy) {
    const int count = int(hierarchy.size());
    for (int i = 0; i < count; ++i) {
        // A negative pair passes, and Mirror then skips that bone.
        if (hierarchy[std::size_t(i)].PairIndex >= count) throw std::invalid_argument("skeleton has a bone without its pair");
        int above = i;
        for (int steps = 0; above >= 0; ++steps) {
            // A chain without a loop has at most count bones, so more steps than that mean that
            // parents run in a circle.
            if (above >= count || steps > count) throw std::invalid_argument("skeleton has a bone without a root");
            above = hierarchy[std::size_t(above)].ParentIndex;
        }
    }
}

const bool KNOWN = AddAssetKind<Anim3DHrc>({"json"}, [](const AssetFile& file) {
    auto skeleton = std::make_shared<Anim3DHrc>();
    Read(*skeleton, ParseJson(file.bytes));
    check(skeleton->Hrc);
    const auto rest = std::make_shared<Skeleton>(skeleton->Hrc);
    // The constructor fills rotations with 0, 0, 0, 0, which is no turn at all, so each must be
    // set before the pose is used.
    for (std::size_t i = 0; i < rest->Count(); ++i) rest->Pos[i] = skeleton->Hrc[i].Pos, rest->Rot[i] = skeleton->Hrc[i].PreRot;
    skeleton->BindPose = rest;
    return skeleton;
});

}    // namespace

int Anim3DHrc::GetHrcIndex(std::string_view name) const {
    const auto found = std::ranges::find(Hrc, name, &SkeletonHierarchy::Name);
    return found == Hrc.end() ? -1 : int(found - Hrc.begin());
}

// ---- Poses ---------------------------------------------------------------------------------------------------------

void Skeleton::CopyFrom(const SkeletonBinder& binder) {
    for (std::size_t i = 0; i < Count(); ++i) {
        // A missing object gives default values, so nothing of an earlier pose stays behind.
        // CopyTo just passes over such a bone.
        const Object* bone = i < binder.Bones.size() ? binder.Bones[i].Get() : nullptr;
        Pos[i] = bone ? bone->Place().Position() : Vec3();
        Rot[i] = bone ? bone->Place().Rotation() : Quaternion();
    }
}

void Skeleton::CopyTo(const SkeletonBinder& binder) const {
    for (std::size_t i = 0; i < std::min(Count(), binder.Bones.size()); ++i)
        if (Object* bone = binder.Bones[i].Get()) {
            bone->Place().SetPosition(Pos[i]);
            bone->Place().SetRotation(Rot[i]);
        }
}

void Skeleton::ResetRoot() {
    if (Count()) Pos[0] = {}, Rot[0] = {};
}

void Skeleton::mix(std::size_t bone, const Skeleton& l, const Skeleton& r, float weight) {
    Pos[bone] = Mix(l.Pos[bone], r.Pos[bone], weight);
    Rot[bone] = Mix(l.Rot[bone], r.Rot[bone], weight);
}

void Skeleton::Blend(const Skeleton& l, const Skeleton& r, float weight, std::size_t skipIndex) {
    for (std::size_t i = 0; i < Count(); ++i) {
        // The default skipIndex is the highest std::size_t, which no bone reaches, so then all are
        // mixed.
        if (i == skipIndex) Pos[i] = r.Pos[i], Rot[i] = r.Rot[i];
        else mix(i, l, r, weight);
    }
}

void Skeleton::Blend(const Skeleton& l, const Skeleton& r, const std::vector<float>& weights) {
    // Needs a weight for each bone, as the index isn't checked.
    for (std::size_t i = 0; i < Count(); ++i) mix(i, l, r, weights[i]);
}

void Skeleton::Blend(const Skeleton& l, const Skeleton& r, const std::vector<bool>& useRight) {
    for (std::size_t i = 0; i < Count(); ++i) {
        const Skeleton& from = useRight[i] ? r : l;
        Pos[i] = from.Pos[i], Rot[i] = from.Rot[i];
    }
}

// Takes off the rest turn of the side it comes from, reflects what is left along z, and puts on
// the rest turn of the other side. A bone at rest leaves 0, 0, 0, 1, which reflects to itself, so
// the result is just postPreRot.
Quaternion Skeleton::Mirror(Quaternion q, Quaternion prevPreRot, Quaternion postPreRot) {
    const Quaternion turn = prevPreRot.Inverse() * q;
    return postPreRot * Quaternion{-turn.x, -turn.y, turn.z, turn.w};
}

void Skeleton::Mirror(const Hierarchy& hierarchy) {
    for (std::size_t i = 0; i < std::min(Count(), hierarchy.size()); ++i) {
        const auto& bone = hierarchy[i];
        // With bones 3 and 5 as a pair, both are swapped at 3, and 5 is skipped as 3 < 5. A bone
        // that is its own pair is reflected in place.
        if (bone.PairIndex < int(i)) continue;    // done with its pair
        const auto pair = std::size_t(bone.PairIndex);
        // Rot[i] is overwritten next, but its pair still needs the old value.
        const Quaternion own = bone.PreRot, other = hierarchy[pair].PreRot, turn = Rot[i];
        Rot[i] = Mirror(Rot[pair], other, own);
        if (pair != i) Rot[pair] = Mirror(turn, own, other);
        if (bone.ParentIndex < 0) Pos[i].x = -Pos[i].x;
    }
}

Vec3 Skeleton::GetAccPos(std::size_t no, const Hierarchy& hierarchy) const {
    Vec3 at = Pos[no];
    // Each step goes from a parent's view to that of the parent above. The root's own position and
    // turn count too: 1 up from a root that is unturned and 2 up gives 3.
    for (int above = hierarchy[no].ParentIndex; above >= 0; above = hierarchy[std::size_t(above)].ParentIndex)
        at = Pos[std::size_t(above)] + Rot[std::size_t(above)] * at;
    return at;
}

Quaternion Skeleton::GetAccRot(std::size_t no, const Hierarchy& hierarchy) const {
    Quaternion turn = Rot[no];
    for (int above = hierarchy[no].ParentIndex; above >= 0; above = hierarchy[std::size_t(above)].ParentIndex)
        turn = Rot[std::size_t(above)] * turn;
    return turn;
}

// ---- Objects -------------------------------------------------------------------------------------------------------

void AddBones(const Hierarchy& hierarchy, Ref<Object> model) {
    std::vector<Ref<Object>> bones;
    for (auto& bone : hierarchy) {
        // Parents must come before their children in the hierarchy, or at() throws as the parent's
        // object isn't made yet.
        bones.push_back(NewObject(bone.Name, bone.ParentIndex < 0 ? model : bones.at(std::size_t(bone.ParentIndex))));
        bones.back()->Place().SetPosition(bone.Pos);
        bones.back()->Place().SetRotation(bone.PreRot);
    }
}

SkeletonBinder::SkeletonBinder(const Hierarchy& hierarchy, Ref<Object> root, bool containRoot) {
    if (!root) return;
    BindErrorOccurred = false;
    for (auto& bone : hierarchy) {
        // A bone that isn't found still takes its place as an empty entry, which keeps the indices
        // in step with the hierarchy.
        Bones.push_back(containRoot && root->Name() == bone.Name ? root : root->FindBelow(bone.Name));
        BindErrorOccurred |= !Bones.back();
    }
}

}    // namespace anim3d
