/*
 * Takes the featured cards one by one: Setup() fills the single _card, waits for the end of the
 * frame and stores a texture under the card's id. Users needn't wait for the whole list, as
 * Created() and GetTextureWithMasterId() tell how far it has come.
 */
#include "client/gacha/menu/GachaMenuPickupRenderer.h"

#include "client/common/widgets/Extensions.h"
#include "client/gacha/menu/GachaMenuPickupCard.h"
#include "engine/model/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"

STORED(GachaMenuPickupRenderer, _camera, _card)

void GachaMenuPickupRenderer::OnCreated() {
    constexpr int LAYER = 30;
    Instance = this;
    SceneObjectEx::SetLayerRecurcively(Owner(), LAYER);
    _camera->Layers = LayerBit(LAYER);
    // Off between cards; Setup() turns it on for each.
    _camera->SetEnabled(false);
}

Routine GachaMenuPickupRenderer::Setup(std::vector<std::uint32_t> cardMasterIds) {
    // Emptied first, so that Created() counts from 0 again for the new list.
    _textures.clear();
    for (const std::uint32_t id : cardMasterIds) {
        co_await _card->Setup(id);
        co_await EndOfFrame;                           // with every size as it will be
        const auto target = std::make_shared<RenderTarget>(TextureWidth, TextureHeight);
        _camera->Target = target;
        _camera->SetEnabled(true);
        _textures[id] = target->Copy();
        _camera->SetEnabled(false);
        _camera->Target = {};
    }
}

std::shared_ptr<Texture> GachaMenuPickupRenderer::GetTextureWithMasterId(std::uint32_t masterId) const {
    const auto found = _textures.find(masterId);
    return found == _textures.end() ? nullptr : found->second;
}
