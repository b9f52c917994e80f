/*
 * Hands a vector animation and its pictures to the player on the same object. Pictures from code
 * and from the stored list meet in one map, keyed by the name after the last slash.
 */
#include "client/common/widgets/moving/VanimComponent.h"

#include "engine/vanim/Vanim.h"

namespace Qm {

STORED(VanimComponent, Vanim, Textures, UseAdditionalColor, StageHeight, DelayLoading, AutoUpdate)

static std::string afterSlash(const std::string& name) { return name.substr(name.rfind('/') + 1); }

// The key is compared with the part of a picture's path after the last slash, so it carries no
// folder.
void VanimComponent::AddTexture(const std::string& key, std::shared_ptr<Texture> tex) {
    m_overrideTextures[key] = std::move(tex);
}

void VanimComponent::Load() {
    if (std::exchange(m_loaded, true)) return;
    const auto player = Owner()->Get<engine::Vanim>();
    if (!Vanim || !player) return;

    // Pictures from AddTexture are in the map first and emplace replaces nothing, so they win over
    // stored ones.
    auto textures = std::exchange(m_overrideTextures, {});
    for (auto texture = Textures.rbegin(); texture != Textures.rend(); ++texture)      // of two the later one counts
        if (*texture) textures.emplace(afterSlash((*texture)->Name), *texture);

    player->Load({.path = "VanimComponent-" + Vanim->Name,
                  .data = [this](auto&) { return Vanim->Bytes; },
                  .texture = [&](const std::string& path) {
                      const auto found = textures.find(afterSlash(path));
                      return found == textures.end() ? nullptr : found->second;
                  },
                  .additionalColor = UseAdditionalColor,
                  .autoUpdate = AutoUpdate});
    if (StageHeight > 0) player->FitForHeight(StageHeight);
}

}    // namespace Qm
