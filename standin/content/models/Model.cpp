/*
 * Turns a described shape into the files of a model: meshes, materials, pictures and a blueprint
 * that ties them together by path. The solid first becomes a mesh with only the bones it uses. Its
 * parts then decide which materials are written, and its bones which objects the blueprint needs.
 * With bySides, the one mesh gives way to four, which share the materials already made.
 */
#include "standin/content/models/Model.h"

#include "engine/data/Json.h"
#include "engine/model/MeshData.h"
#include "engine/render/Painter.h"
#include "standin/content/Drawing.h"
#include "standin/content/models/Attributes.h"

#include <algorithm>
#include <cmath>

namespace content {

using engine::Data;
using engine::MeshData;

namespace {

// Clamped first, since a value outside 0 to 1 wouldn't fit into the byte. 0.5 gives 127.5, which
// is rounded to 128.
std::uint8_t toByte(float part) { return std::uint8_t(std::lround(std::clamp(part, 0.f, 1.f) * 255)); }

// Only the bones that it hangs on, so that a head doesn't move legs.
MeshData toMesh(const Solid& solid, const ShapeBones& bones) {
    MeshData mesh;
    std::vector<int> places(bones.size(), -1);
    // Gives a bone its place in the mesh at first use, so the order follows the corners, not the
    // skeleton. With it goes the inverse of the bone's matrix at rest, which takes a point from
    // the model into the bone's own space. Corners keep places as bytes, so a mesh can tell apart
    // at most 256 bones.
    const auto placeOf = [&](int bone) {
        // Without a skeleton the mesh's list of bones stays empty, by which Make later knows that
        // it needs no root bone.
        if (bones.empty()) return std::uint8_t(0);
        int& place = places[std::size_t(bone)];
        if (place < 0) {
            place = int(mesh.bones.size());
            const ShapeBone& from = bones[std::size_t(bone)];
            mesh.bones.push_back({from.name, engine::Matrix::Of(from.inModel, from.TurnInModel(), {1, 1, 1}).Inverse()});
        }
        return std::uint8_t(place);
    };
    for (const Corner& corner : solid.corners)
        mesh.points.push_back({.at = corner.at, .normal = corner.normal, .uv = {corner.picture.x, 1 - corner.picture.y}, .color = engine::Packed(corner.color),
                               .bones = {placeOf(corner.bones[0]), placeOf(corner.bones[1])}, .weight = toByte(corner.weight)});
    for (auto& [material, corners] : solid.triangles) mesh.parts.push_back({material, {corners.begin(), corners.end()}});
    return mesh;
}

std::string numbers(Vec3 v) { return std::to_string(v.x) + " " + std::to_string(v.y) + " " + std::to_string(v.z); }

// Those that a mesh hangs on, with all between them and the first one.
Data::List toObjects(const ShapeBones& bones, const std::vector<bool>& used, int parent) {
    Data::List objects;
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const ShapeBone& bone = bones[i];
        // An unused bone drops out with all below it. Nothing needed is lost, because findUsed
        // also marks everything above a used bone.
        if (bone.parent != parent || !used[i]) continue;
        objects.push_back(Data::Table{{"name", bone.name}, {"place", Data::Table{{"position", numbers(bone.at)}, {"turn", numbers(bone.turn.Euler())}}},
                                      {"below", toObjects(bones, used, int(i))}});
    }
    return objects;
}

std::vector<bool> findUsed(const MeshData& mesh, const ShapeBones& bones) {
    std::vector<bool> used(bones.size());
    for (auto& bone : mesh.bones)
        for (int i = int(std::ranges::find(bones, bone.name, &ShapeBone::name) - bones.begin()); i >= 0; i = bones[std::size_t(i)].parent) used[std::size_t(i)] = true;
    return used;
}

// With a root bone it follows its bones.
Data meshObject(const std::string& name, const std::string& mesh, const Data::List& materials, const std::string& rootBone) {
    Data::Table shown{{"mesh", mesh}, {"materials", materials}};
    if (!rootBone.empty()) shown.push_back({"rootBone", rootBone});
    const std::string renderer = rootBone.empty() ? "engine::MeshRenderer" : "engine::SkinnedRenderer";
    return Data::Table{{"name", name}, {"parts", Data::List{Data::Table{{"is", renderer}, {"with", shown}}}}};
}

// Four meshes in place of one, named after their sides.
Files makeSides(const Solid& solid, const ShapeBones& bones, const std::string& path, const std::map<std::string, std::string>& materialFiles, Data::List& below) {
    Files files;
    // Each side lists materials for its own parts, as not every side need show them all. They are
    // looked up by name among the files that Make has already named, so those must be complete by
    // now.
    for (const auto& [side, way] : std::initializer_list<std::pair<std::string, Vec3>>{{"east", {1, 0, 0}}, {"west", {-1, 0, 0}}, {"north", {0, 0, 1}}, {"south", {0, 0, -1}}}) {
        const MeshData mesh = toMesh(solid.Towards(way), bones);
        mesh.Check();
        files[path + "_" + side + ".mesh"] = mesh.ToFile();
        Data::List materials;
        for (const auto& part : mesh.parts) materials.push_back(materialFiles.at(part.material));
        // No root bone is given, so the sides are drawn as rigid meshes even if the shape has a
        // skeleton.
        below.push_back(meshObject(side, path + "_" + side, materials, {}));
    }
    return files;
}

}    // namespace

Files Model::Make() const {
    const Shape made(shape, detail, values);
    const Solid solid = made.Make(parts);
    const MeshData mesh = toMesh(solid, made.Bones());
    mesh.Check();
    // "a/b/c" is split into "a/b/" and "c". Without a slash, npos + 1 is 0, so the folder is empty
    // and the whole path is the name.
    const auto slash = path.rfind('/');
    const std::string folder = path.substr(0, slash + 1), own = path.substr(slash + 1);
    Files files;

    Data::List materials;
    std::map<std::string, std::string> materialFiles;      // by the material's name
    for (const auto& part : mesh.parts) {
        // Kept under the material's name for makeSides, while `materials` follows the order of the
        // mesh's parts.
        const std::string file = materialFiles[part.material] = folder + name + "_" + part.material + "_" + own;
        Data::Table material{{"shader", std::string("Basic/Lit")}};
        if (const auto* element = made.Material(part.material)) {
            const Attributes look(*element);
            // Replaces the default table as a whole, so the shader comes first and optional
            // entries are added only where the element has them.
            material = {{"shader", look.Text("shader", "Basic/Lit")}};
            if (const std::string picture = look.Text("picture", ""); !picture.empty()) {
                const std::string png = folder + picture + "_" + own;
                material.push_back({"_MainTexture", png});
                // Materials that share a picture share one file, and it is drawn only once.
                if (!files.contains(png + ".png")) files[png + ".png"] = DrawPng(FillDrawing(drawings.at(picture), values));
            }
            if (const std::string color = look.Text("color", ""); !color.empty()) material.push_back({"_Color", color});
            if (const float gloss = look.Number("gloss", 0); gloss != 0) material.push_back({"_Gloss", double(gloss)});
        }
        files[file + ".mat"] = engine::ToJson(material);
        materials.push_back(file);
    }

    // Starts at -1, the parent of root bones. The mesh objects are added to the same list
    // afterwards and so stand beside the skeleton, not within it.
    Data::List below = toObjects(made.Bones(), findUsed(mesh, made.Bones()), -1);
    if (bySides) files.merge(makeSides(solid, made.Bones(), path, materialFiles, below));
    else {
        files[path + ".mesh"] = mesh.ToFile();
        // The root bone is the first one without a parent. It is looked up only if the mesh has
        // bones, so there is one to find.
        below.push_back(meshObject(own + "_mesh", path, materials, mesh.bones.empty() ? "" : std::ranges::find(made.Bones(), -1, &ShapeBone::parent)->name));
    }
    files[path + ".blueprint"] = engine::ToJson(Data::Table{{"name", own}, {"below", below}});
    return files;
}

// Joins the inputs of a model into one text, so that two can be compared. Drawings go in with
// their content, not their names, so an edited picture changes it too.
std::string Model::Describe() const {
    std::string all = "model " + path + "\t" + shape + parts + "\t" + std::to_string(detail) + (bySides ? "sides" : "");
    for (auto& [column, cell] : values) all += "\t" + column + "=" + cell;
    for (auto& [drawing, svg] : drawings) all += svg;
    return all;
}

}    // namespace content
