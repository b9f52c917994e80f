#pragma once

#include "engine/model/Mesh.h"
#include "engine/object/Object.h"
#include "engine/render/Material.h"

namespace engine {

using Materials = std::vector<std::shared_ptr<Material>>;

// Shows a mesh where its object stands, to the cameras that show its object's layer.
class MeshRenderer : public Component {
    COMPONENT(MeshRenderer, Component)

    std::shared_ptr<Mesh> _mesh;
    engine::Materials _materials;

public:
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<Mesh> mesh) { _mesh = std::move(mesh); }

    // One for each part of the mesh; a part without one isn't drawn. Others may show them too, until OwnMaterials has put
    // copies in their place, named "X (Instance)". They may be taken out and put back, and go with the renderer.
    const engine::Materials& Materials() const { return _materials; }
    void SetMaterials(engine::Materials materials) { _materials = std::move(materials); }
    const engine::Materials& OwnMaterials();
    void DropOwnMaterials();                       // what they were copied from is shown again

private:
    struct Copy { std::shared_ptr<Material> own, original; };

    std::vector<Copy> _copies;
};

// Shows a mesh whose points follow bones, which are objects. Without a list of them they are found by the names that the
// mesh has: the root bone and what stands below it, or what stands below the parent of the renderer's object.
class SkinnedRenderer : public MeshRenderer {
    COMPONENT(SkinnedRenderer, MeshRenderer)

    Ref<Object> _rootBone;
    std::vector<Ref<Object>> _bones;

public:
    Ref<Object> RootBone() const { return _rootBone; }
    void SetRootBone(Ref<Object> bone) { _rootBone = bone; }
    const std::vector<Ref<Object>>& Bones();       // in the order of the mesh; none where one is missing
    void SetBones(std::vector<Ref<Object>> bones) { _bones = std::move(bones); }

private:
    std::vector<Ref<Object>> _found;               // by name
    std::weak_ptr<Mesh> _foundFor;
};

}    // namespace engine
