/*
 * Swaps the sprite of the image and also that of the mask which ButtonLight lays over a button, as
 * the light would otherwise stay clipped to the old shape.
 */
#include "client/common/widgets/buttons/ButtonSpriteChanger.h"

#include "engine/ui/Image.h"

STORED(ButtonSpriteChanger, _image, _spriteDefault, _spriteTournament)

void ButtonSpriteChanger::SetSprite(TYPE type) {
    const auto& sprite = type == TYPE::TOURNAMENT ? _spriteTournament : _spriteDefault;
    if (_image) _image->SetSprite(sprite);
    const auto mask = Owner()->Find("ImageMask");          // of the light that sweeps over it
    const auto shape = mask ? mask->Get<Image>() : Ref<Image>();
    if (shape) shape->SetSprite(sprite);
}
