// Draws each featured card once, into a picture of its own, in front of a camera that nobody else sees.
#pragma once

#include "client/Client.h"

#include <map>
#include <vector>

namespace engine { class Camera; class Texture; }

class GachaMenuPickupCard;

class GachaMenuPickupRenderer : public Component {
    COMPONENT(GachaMenuPickupRenderer, Component)

    static constexpr int TextureWidth = 960, TextureHeight = 480;

    Ref<Camera> _camera;
    Ref<GachaMenuPickupCard> _card;

    std::map<std::uint32_t, std::shared_ptr<Texture>> _textures;

    void OnCreated() override;

public:
    static inline Ref<GachaMenuPickupRenderer> Instance;

    Routine Setup(std::vector<std::uint32_t> cardMasterIds);
    int Created() const { return int(_textures.size()); }
    std::shared_ptr<Texture> GetTextureWithMasterId(std::uint32_t masterId) const;     // none as long as it isn't drawn
};
