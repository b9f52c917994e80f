// What the editors of models leave beside their assets, and which revision of its files an asset was made from.
#pragma once

#include "client/Client.h"
#include "engine/anim/AnimatorStates.h"
#include "engine/asset/TextAsset.h"
#include "engine/render/Material.h"

#include <map>

namespace model3d::editor {

// Movements out of a program for motion graphics.
struct MotionGraphicsBone {
    std::string Name;
    int ParentIndex = -1;                              // among the bones
    RECORD(Name, ParentIndex)
};
struct MotionGraphicsCurve {
    int BoneIndex = 0;
    std::shared_ptr<TextAsset> Data;
    RECORD(BoneIndex, Data)
};
struct MotionGraphicsClip {
    std::string Name;
    std::vector<MotionGraphicsCurve> Curves;
    std::shared_ptr<AnimatorStates> Clip;              // what was made of it
    RECORD(Name, Curves, Clip)
};
struct MotionGraphicsProject : Asset {
    std::vector<MotionGraphicsBone> Bones;
    std::vector<MotionGraphicsClip> Clips;
    std::string TextureFolder;
    RECORD(Bones, Clips, TextureFolder)
};

struct StandardShaderMaterialPackage : Asset {
    std::vector<std::shared_ptr<Material>> Materials;
    RECORD(Materials)
};

// Revisions by the paths of files.
struct CorrectRevision : Asset {
    std::map<std::string, int> Revisions;

    int operator[](const std::string& path) const;     // 0 if it isn't known
    std::string ToJson() const;                        // as it's stored
};

// Asks Subversion. None at all if it can't be asked.
std::map<std::string, int> GetRevisions(const std::vector<std::string>& paths);
std::map<std::string, int> ReadRevisions(const std::string& answer);    // lines such as "1234   models/a.fbx"

}    // namespace model3d::editor
