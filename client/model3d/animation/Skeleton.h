// Bones: how they hang together, one pose of them, and the objects that they move.
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"
#include "engine/data/Geometry.h"

namespace anim3d {

class SkeletonBinder;

struct SkeletonHierarchy {
    std::string Name;              // of the bone's object
    int ParentIndex = -1;          // below 0 for a root
    int PairIndex = -1;            // the same bone on the other side; itself in the middle
    Quaternion PreRot;             // at rest; taken off while mirroring
    Vec3 Pos;                      // at rest, seen from its parent
    RECORD(Name, ParentIndex, PairIndex, PreRot, Pos)
};
using Hierarchy = std::vector<SkeletonHierarchy>;

struct Anim3DHrc : Asset {
    Hierarchy Hrc;                 // bone 0 is the root, which moves along the ground
    RECORD(Hrc)

    std::shared_ptr<const class Skeleton> BindPose;    // at rest; set anew by whoever knows the model

    int GetHrcIndex(std::string_view name) const;      // -1 if there is none
};

// A pose: where each bone is and how it's turned, seen from its parent. All of it is arithmetic that any thread may do.
class Skeleton {
public:
    std::vector<Vec3> Pos;
    std::vector<Quaternion> Rot;

    Skeleton() = default;
    explicit Skeleton(const Hierarchy& hierarchy) : Pos(hierarchy.size()), Rot(hierarchy.size(), {0, 0, 0, 0}) {}

    std::size_t Count() const { return Pos.size(); }

    void CopyFrom(const SkeletonBinder& binder);
    void CopyTo(const SkeletonBinder& binder) const;
    void ResetRoot();                                  // where its parent is

    // From l to r, which may be this pose itself. The weight may lie outside of 0 and 1.
    void Blend(const Skeleton& l, const Skeleton& r, float weight, std::size_t skipIndex = std::size_t(-1));    // that one is as in r
    void Blend(const Skeleton& l, const Skeleton& r, const std::vector<float>& weights);
    void Blend(const Skeleton& l, const Skeleton& r, const std::vector<bool>& useRight);

    void Mirror(const Hierarchy& hierarchy);
    static Quaternion Mirror(Quaternion q, Quaternion prevPreRot, Quaternion postPreRot);

    // Seen from the root.
    Vec3 GetAccPos(std::size_t no, const Hierarchy& hierarchy) const;
    Quaternion GetAccRot(std::size_t no, const Hierarchy& hierarchy) const;

private:
    void mix(std::size_t bone, const Skeleton& l, const Skeleton& r, float weight);
};

// Makes objects for all bones, at rest, below another one.
void AddBones(const Hierarchy& hierarchy, Ref<Object> model);

// The objects that a hierarchy's bones are, found by their names once.
class SkeletonBinder {
public:
    SkeletonBinder() = default;                        // without bones
    SkeletonBinder(const Hierarchy& hierarchy, Ref<Object> root, bool containRoot = true);

    std::vector<Ref<Object>> Bones;                    // none where there is no such object
    bool BindErrorOccurred = true;                     // some bone is missing
};

}    // namespace anim3d
