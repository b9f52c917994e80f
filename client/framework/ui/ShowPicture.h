// Shows a picture once it has come. Until then the image is hidden, and if it is to show another one meanwhile, the first
// is forgotten:
//
//     ShowPicture(_imgCard, TextureLoader::CardAgent::Load(cardId, CSDEF::CARD::SIZE::SMALL));
#pragma once

#include "client/Client.h"
#include "client/framework/ui/ShowSprite.h"

namespace Qm {

void ShowPicture(Ref<Image> image, Answer<std::shared_ptr<Sprite>> load);

}    // namespace Qm
