#pragma once

#include "client/Client.h"

namespace engine { class MeshRenderer; }

namespace match::render {

// Leaves out what stands behind the match's camera: parts of the stadium, each with the direction in which it lies.
class MatchRenderDirectionCullingComponent : public Component {
    COMPONENT(MatchRenderDirectionCullingComponent, Component)

public:
    struct Direction {
        Ref<Object> Root;
        Vec3 Dir;
        float ConeAngleCos = 0.85F;                     // of the cone straight behind the camera
        RECORD(Root, Dir, ConeAngleCos)
    };
    std::vector<Direction> Directions;

private:
    struct Group {
        std::vector<Ref<MeshRenderer>> renderers;
        bool isVisible = true;
    };

    void OnStart() override;
    void OnLateUpdate() override;

    std::vector<Group> _groups;                        // one for each direction
};

}    // namespace match::render
