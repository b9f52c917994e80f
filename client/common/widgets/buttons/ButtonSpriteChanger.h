// Gives a button its picture for tournaments, or its usual one.
#pragma once

#include "client/Client.h"

namespace engine {
class Image;
class Sprite;
}

class ButtonSpriteChanger : public Component {
    COMPONENT(ButtonSpriteChanger, Component)

    Ref<Image> _image;
    std::shared_ptr<Sprite> _spriteDefault, _spriteTournament;

public:
    enum class TYPE { DEFAULT, TOURNAMENT };

    void SetSprite(TYPE type);
};
