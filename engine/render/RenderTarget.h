#pragma once

#include "engine/render/Painter.h"

namespace engine {

// A texture that is drawn into, like a small screen of its own.
class RenderTarget : public Texture {
public:
    RenderTarget(int width, int height) : Texture(width, height) {}

    void Draw(const std::function<void(Painter&)>& draw, Color background = {0, 0, 0, 0});
    std::shared_ptr<Texture> Copy();    // as it is now, for code that reads or keeps its pixels
};

}    // namespace engine
