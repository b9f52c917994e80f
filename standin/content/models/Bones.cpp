/*
 * Reads a skeleton from nested bone elements, where only the middle and the left limbs need to be
 * written. The first pass lists the bones with their places in the model and adds the right limbs.
 * The second finds each one's counterpart and works out place and turn relative to the parent.
 */
#include "standin/content/models/Shape.h"

#include "standin/content/models/Attributes.h"

#include <algorithm>

namespace content {

namespace {

std::string otherSide(std::string name) {
    if (name.ends_with("_l")) name.back() = 'r';
    else if (name.ends_with("_r")) name.back() = 'l';
    return name;
}

// A left limb is read twice: as it is, and as its mirror image.
enum class Side { MIDDLE, LEFT, RIGHT };

// Adds a parent before its children, which ReadBones relies on when it takes the parent's turn.
void read(const engine::XmlElement& above, int parent, Side side, ShapeBones& bones) {
    for (const auto& element : above.children) {
        if (element.name != "bone") continue;
        const std::string name = Attributes(element).Text("name");
        const auto add = [&](Side as) {
            ShapeBone bone{.name = as == Side::RIGHT ? otherSide(name) : name, .parent = parent, .inModel = Attributes(element).Point("at")};
            if (as == Side::RIGHT) bone.inModel.x = -bone.inModel.x;
            bones.push_back(bone);
            read(element, int(bones.size()) - 1, as, bones);
        };
        // Only where a limb leaves the middle is it doubled. Below that the side is handed down,
        // so a hand isn't doubled again within its arm.
        const bool beginsLimb = side == Side::MIDDLE && name.ends_with("_l");
        add(beginsLimb ? Side::LEFT : side);
        if (beginsLimb) add(Side::RIGHT);
    }
}

}    // namespace

ShapeBones ReadBones(const engine::XmlElement& shape) {
    ShapeBones bones;
    read(shape, -1, Side::MIDDLE, bones);
    for (ShapeBone& bone : bones) {
        // A bone without a side in its name finds itself. Only a sided one without a counterpart
        // gets -1.
        const auto pair = std::ranges::find(bones, otherSide(bone.name), &ShapeBone::name);
        bone.pair = pair == bones.end() ? -1 : int(pair - bones.begin());
        if (bone.parent < 0) { bone.at = bone.inModel; continue; }
        const ShapeBone& parent = bones[std::size_t(bone.parent)];
        // Under an unturned parent at (0, 1, 0), a bone at (0.2, 1.5, 0) gets (0.2, 0.5, 0).
        bone.at = parent.TurnInModel().Inverse() * (bone.inModel - parent.inModel);
        bone.turn = bone.pre = parent.TurnInModel().Inverse() * bone.TurnInModel();
    }
    return bones;
}

}    // namespace content
