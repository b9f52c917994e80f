/*
 * Plays a list of pictures on materials: At works out the key for a moment, and show puts its
 * picture and offset onto the materials that OnStart collected. Those are found by the first
 * picture, so the pictures must be set before OnStart. Time adds up in OnUpdate until the first
 * call of SetTime, which takes over for good.
 */
#include "client/model3d/animation/TexAnim3D.h"

#include "engine/asset/AssetKind.h"
#include "engine/model/MeshRenderer.h"

namespace texanim3d {

STORED(TexAnim3DComponent, Anim, Textures, Loop)

namespace {

[[maybe_unused]] const bool KNOWN = AddRecordKind<TexAnim3D>();

const std::string MAIN(Material::MAIN);

}    // namespace

TexAnim3D::KeyFrame TexAnim3D::At(double seconds) const {
    if (KeyFrames.empty()) return {.TextureIndex = -1};
    // Finds the first key after the current frame. With keys at 0 and 30, 0.5 seconds is frame 15,
    // so the offset is halfway between theirs. Before the first key and after the last one, that
    // key holds.
    const auto next = std::ranges::upper_bound(KeyFrames, int(seconds * FrameRate), {}, &KeyFrame::Frame);
    KeyFrame now = next == KeyFrames.begin() ? *next : *std::prev(next);
    if (next == KeyFrames.begin() || next == KeyFrames.end()) return now;
    const float along = float(seconds * FrameRate - now.Frame) / float(next->Frame - now.Frame);
    now.TextureOffset += (next->TextureOffset - now.TextureOffset) * along;
    return now;
}

void TexAnim3DComponent::Set(std::shared_ptr<TexAnim3D> anim, std::vector<std::shared_ptr<Texture>> textures, bool loop) {
    Anim = std::move(anim), Textures = std::move(textures), Loop = loop;
}

void TexAnim3DComponent::OnStart() {
    if (Textures.empty()) return;
    for (const auto renderer : Owner()->GetBelow<MeshRenderer>())
        for (auto& material : renderer->Materials()) if (material && material->Picture(MAIN).texture == Textures[0]) _materials.push_back(material);
}

// Others that share a material look for it by that picture.
void TexAnim3DComponent::OnDestroyed() {
    for (auto& material : _materials) material->Layers[MAIN].texture = Textures[0];
}

void TexAnim3DComponent::SetTime(double seconds) {
    _isLed = true;
    show(seconds);
}

void TexAnim3DComponent::show(double seconds) {
    if (!Anim) return;
    const double length = Anim->Length();
    // A length of 0 is kept away from fmod, which would give NaN.
    const auto [frame, index, offset] = Anim->At(Loop && length > 0 ? std::fmod(seconds, length) : seconds);
    if (index < 0 || std::size_t(index) >= Textures.size()) return;
    for (auto& material : _materials) {
        auto& layer = material->Layers[MAIN];
        layer.texture = Textures[std::size_t(index)];
        layer.offset = offset;
    }
}

}    // namespace texanim3d
