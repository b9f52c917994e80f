// A player's card that turns and flies over a match: its front, its back, and where marks are put onto it.
#pragma once

#include "client/Client.h"

namespace engine {
class RawImage;
class Sprite;
class Texture;
}

namespace model3d {

ENUM(CardAnchor, StatusIcon)

class Card3DComponent : public Component {
    COMPONENT(Card3DComponent, Component)

    Ref<RawImage> Player_Photo, BG, Glitter;       // any of them may be missing
    std::vector<Ref<Object>> Anchors;

public:
    void SetCardImage(std::shared_ptr<Texture> player, std::shared_ptr<Texture> background);    // no player: the photo is hidden; no background: it stays
    void SetCardGlitter(const std::shared_ptr<Sprite>& glitter);
    Ref<Object> GetAnchor(CardAnchor anchor) const;
    Vec3 GetAnchorPosition(CardAnchor anchor) const;       // in the world; its origin if there is no such anchor
};

}    // namespace model3d
