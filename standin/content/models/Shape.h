// Models as people write them: content/README.md tells how.
#pragma once

#include "standin/content/models/Solid.h"

#include "engine/data/Xml.h"

namespace content {

struct ShapeBone {
    std::string name;
    int parent = -1, pair = -1;        // its mirror image; itself in the middle
    Vec3 inModel;
    Vec3 at;                           // seen from its parent
    Quaternion turn, pre;              // at rest; what mirroring takes off

    // Seen from the model. Below the hips the z axis of bones lies sideways: mirrored motions need that.
    Quaternion TurnInModel() const { return parent < 0 ? Quaternion() : Quaternion::Euler({0, 90, 0}); }
};
using ShapeBones = std::vector<ShapeBone>;

class Shape {
public:
    // `detail` scales the number of sides: .5 makes the model for those far away. Values stand in place of {names}.
    explicit Shape(const std::string& xml, float detail = 1, const std::map<std::string, std::string>& values = {});

    const ShapeBones& Bones() const { return _bones; }
    Solid Make(const std::string& parts) const;    // "torso short_sleeves"
    Solid Make(const engine::XmlElement& part) const;
    const engine::XmlElement* Material(const std::string& name) const;    // what is said of it, if anything

private:
    engine::XmlElement _root;
    ShapeBones _bones;
    float _detail;
};

ShapeBones ReadBones(const engine::XmlElement& shape);

}    // namespace content
