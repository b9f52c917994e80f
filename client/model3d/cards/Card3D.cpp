/*
 * Fills the pictures of a card and looks up its anchors, passing over whatever the card lacks.
 */
#include "client/model3d/cards/Card3D.h"

#include "engine/render/Sprite.h"
#include "engine/ui/RawImage.h"

namespace model3d {

STORED(Card3DComponent, Player_Photo, BG, Glitter, Anchors)

void Card3DComponent::SetCardImage(std::shared_ptr<Texture> player, std::shared_ptr<Texture> background) {
    if (Player_Photo) Player_Photo->SetEnabled(player != nullptr);
    // Without a player the photo is only switched off and keeps its old texture.
    if (Player_Photo && player) Player_Photo->SetTexture(std::move(player));
    if (BG && background) BG->SetTexture(std::move(background));
}

void Card3DComponent::SetCardGlitter(const std::shared_ptr<Sprite>& glitter) {
    if (!Glitter) return;
    Glitter->SetEnabled(glitter != nullptr);
    if (!glitter) return;
    Glitter->SetTexture(glitter->Picture);
    // A sprite may be a part of a larger picture, so its area has to go along with the texture.
    Glitter->SetPart(glitter->TextureArea());
}

Ref<Object> Card3DComponent::GetAnchor(CardAnchor anchor) const {
    const auto index = std::size_t(anchor);
    return index < Anchors.size() ? Anchors[index] : nullptr;
}

Vec3 Card3DComponent::GetAnchorPosition(CardAnchor anchor) const {
    const auto found = GetAnchor(anchor);
    return found ? found->Place().WorldPosition() : Vec3();
}

}    // namespace model3d
