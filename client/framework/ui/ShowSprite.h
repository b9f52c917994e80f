#pragma once

#include "engine/ui/Image.h"

namespace Qm {

// Shows the image only if there is something to show.
inline void ShowSprite(engine::Ref<engine::Image> image, std::shared_ptr<engine::Sprite> sprite) {
    if (!image) return;
    image->SetEnabled(bool(sprite));
    image->SetSprite(std::move(sprite));
}

}    // namespace Qm
