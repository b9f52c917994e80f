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
    if (!_bones.empty() || !mesh) return _bones;
    const auto parent = Owner()->Parent();
    const auto from = _rootBone ? _rootBone : parent ? parent : Owner();
    std::unordered_map<std::string_view, Ref<Object>> found;
    from->Visit(Among::ALL, [&](Object& object) { return found.emplace(object.Name(), &object), false; });
    for (const auto& bone : mesh->Data().bones) {
        const auto at = found.find(bone.name);
        _bones.push_back(at == found.end() ? Ref<Object>() : at->second);
    }
    return _bones;
}

}    // namespace engine
