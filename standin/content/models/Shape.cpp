/*
 * Builds solids out of the parts of an XML shape. Values are filled into the text before it is
 * parsed, bones are read from the result, and Make looks up the named parts and joins what their
 * elements give. Tubes are kept apart from the rest of their part until they are complete, because
 * their normals are found across all of them.
 */
#include "standin/content/models/Shape.h"

#include "standin/content/Drawing.h"
#include "standin/content/models/Attributes.h"
#include "standin/content/models/Football.h"
#include "standin/content/models/Stadium.h"
#include "standin/content/models/Tube.h"

#include <algorithm>
#include <sstream>

namespace content {

namespace {

// The other side of the body, or of the pitch.
Solid mirrored(Solid solid, const ShapeBones& bones) {
    for (Corner& corner : solid.corners) {
        corner.at.x = -corner.at.x;
        corner.picture.x = 1 - corner.picture.x;
        // Left bones become right ones, so that the copy follows its own side. Shapes without
        // bones, such as a pitch's, have nothing to swap.
        if (!bones.empty()) for (int& bone : corner.bones) bone = bones[std::size_t(bone)].pair;
    }
    // Mirroring reverses the order in which a triangle's corners go round, which has to be turned
    // back for it to face outwards.
    for (auto& [material, triangles] : solid.triangles) Solid::FaceOutwards(triangles, 0, -1);
    return solid;
}

Solid turned(Solid solid) {
    // Half a turn about the upright axis takes (3, 1, 2) to (-3, 1, -2). Unlike a mirror image it
    // keeps the order of the corners, so the triangles stay as they are.
    const auto turn = [](Vec3 v) { return Vec3{-v.x, v.y, -v.z}; };
    for (Corner& corner : solid.corners) corner.at = turn(corner.at), corner.normal = turn(corner.normal);
    return solid;
}

}    // namespace

Shape::Shape(const std::string& xml, float detail, const std::map<std::string, std::string>& values)
    : _root(engine::ParseXml(FillDrawing(xml, values))), _bones(ReadBones(_root)), _detail(detail) {}

Solid Shape::Make(const std::string& parts) const {
    Solid all;
    std::istringstream names(parts);
    // Names are parted by spaces. No names give an empty solid, and a name given twice adds its
    // part twice.
    for (std::string name; names >> name;) {
        const auto part = std::ranges::find_if(_root.children, [&](auto& element) { return element.name == "part" && Attributes(element).Text("name") == name; });
        if (part == _root.children.end()) throw std::invalid_argument("there is no part " + name);
        all.Add(Make(*part));
    }
    return all;
}

const engine::XmlElement* Shape::Material(const std::string& name) const {
    const auto found = std::ranges::find_if(_root.children, [&](auto& element) { return element.name == "material" && Attributes(element).Text("name") == name; });
    // Points into the shape's own tree, so it is good only as long as the shape is.
    return found == _root.children.end() ? nullptr : &*found;
}

Solid Shape::Make(const engine::XmlElement& part) const {
    const auto path = [&](const Attributes& user) {
        const std::string name = user.Text("along");
        for (auto& element : _root.children)
            if (element.name == "path" && Attributes(element).Text("name") == name) return MakePath(element, _detail);
        user.Fail("has no path " + name);
    };
    Solid all, soft;
    for (const auto& element : part.children) {
        const Attributes attributes(element);
        const std::string& kind = element.name;
        const bool isSoft = kind == "tube";
        Solid one;
        if (kind == "tube") one = MakeTube(element, _bones, _detail);
        else if (kind == "sweep") one = MakeSweep(element, path(attributes));
        else if (kind == "stand") one = MakeStand(element, path(attributes));
        else if (kind == "bar") one = MakeBar(element, _detail);
        else if (kind == "sheet") one = MakeSheet(element);
        else if (kind == "football") one = MakeFootball(element);
        else attributes.Fail("stands in a part");

        // Triangles without a material take the element's, else the part's, else "plain". This
        // comes before the copies below, so that they have it too.
        if (const auto plain = one.triangles.extract(""); !plain.empty())
            one.triangles[attributes.Text("material", Attributes(part).Text("material", "plain"))] = plain.mapped();
        Solid& to = isSoft ? soft : all;
        to.Add(one);
        // Both copies are made from the element itself: one that is mirrored and turned is there
        // three times, not four.
        if (attributes.Is("mirrored")) to.Add(mirrored(one, _bones));
        if (attributes.Is("turned")) to.Add(turned(one));
    }
    // Only now are the mirrored and turned tubes in as well, so the normals can take in the places
    // where they meet.
    soft.FindNormals();
    all.Add(soft);
    return all;
}

}    // namespace content
