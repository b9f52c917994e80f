/*
 * Gives a renderer its own copies of shared materials, and finds the bones of a skinned mesh by
 * name. _copies pairs each copy with what it replaced, so OwnMaterials() can skip it and
 * DropOwnMaterials() can put the original back.
 */
#include "engine/model/MeshRenderer.h"

namespace engine {

STORED(MeshRenderer, _mesh, _materials)
STORED(SkinnedRenderer, _rootBone, _bones)

const Materials& MeshRenderer::OwnMaterials() {
    constexpr std::string_view OWN = " (Instance)";
    for (auto& material : _materials) {
        if (!material || std::ranges::find(_copies, material, &Copy::own) != _copies.end()) continue;
        const auto own = std::make_shared<Material>(*material);
        if (!own->Name.ends_with(OWN)) own->Name += OWN;
        _copies.push_back({own, std::exchange(material, own)});
    }
    return _materials;
}

void MeshRenderer::DropOwnMaterials() {
    for (auto& material : _materials)
        if (const auto copy = std::ranges::find(_copies, material, &Copy::own); copy != _copies.end()) material = copy->original;
    _copies.clear();
}

const std::vector<Ref<Object>>& SkinnedRenderer::Bones() {
    const auto& mesh = GetMesh();
    // The search runs once for a mesh; one that's gone locks to null, so a new mesh at its address
    // isn't mistaken for it.
    if (!_bones.empty() || !mesh || _foundFor.lock() == mesh) return _bones.empty() ? _found : _bones;
    _foundFor = mesh;
    _found.clear();
    const auto parent = Owner()->Parent();
    std::unordered_map<std::string_view, Ref<Object>> named;
    (_rootBone ? _rootBone : parent ? parent : Owner())->Visit(Among::ALL, [&](Object& object) {
        // emplace keeps the first object of a name.
        named.emplace(object.Name(), &object);
        return false;
    });
    for (const auto& bone : mesh->Data().bones) {
        const auto found = named.find(bone.name);
        // An empty Ref keeps later bones at their numbers.
        _found.push_back(found == named.end() ? Ref<Object>() : found->second);
    }
    return _found;
}

}    // namespace engine
