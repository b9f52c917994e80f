/*
 * Switches off the renderers of stadium parts that lie in a cone behind the match's camera.
 * OnStart collects them, and OnLateUpdate compares directions each frame.
 */
#include "client/match/presentation/MatchRenderDirectionCullingComponent.h"

#include "client/match/playback/MatchCommon.h"
#include "engine/model/MeshRenderer.h"
#include "engine/render/Camera.h"

namespace match::render {

STORED(MatchRenderDirectionCullingComponent, Directions)

void MatchRenderDirectionCullingComponent::OnStart() {
    for (auto& direction : Directions) {
        // Has to have length 1, so that the dot product below is a cosine.
        direction.Dir = Unit(direction.Dir);
        // A direction without a root gets an empty group, which keeps both lists in step.
        _groups.push_back({direction.Root ? direction.Root->GetBelow<MeshRenderer>() : std::vector<Ref<MeshRenderer>>()});
    }
}

// Without a camera all of them are there.
void MatchRenderDirectionCullingComponent::OnLateUpdate() {
    const auto camera = MatchCommon::Common().Camera;
    const Vec3 behind = camera ? camera->Place().WorldRotation() * Vec3(0, 0, -1) : Vec3();
    for (std::size_t i = 0; i < _groups.size(); ++i) {
        auto& [renderers, isVisible] = _groups[i];
        // With 0.85, what lies within about 32 degrees of straight back is hidden.
        const bool isSeen = !camera || Dot(behind, Directions[i].Dir) <= Directions[i].ConeAngleCos;
        // Renderers are touched only when the answer changes.
        if (std::exchange(isVisible, isSeen) == isSeen) continue;
        for (const auto renderer : renderers) if (renderer) renderer->SetEnabled(isSeen);
    }
}

}    // namespace match::render
