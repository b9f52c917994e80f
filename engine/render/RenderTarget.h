#pragma once

#include "engine/render/Painter.h"

namespace engine {

// A texture that is drawn into, like a small screen of its own. Without a window it's only drawn when somebody looks.
class RenderTarget : public Texture {
public:
    RenderTarget(int width, int height) : Texture(width, height) {}

    // Without a background it goes over what is there.
    void Draw(const std::function<void(Painter&)>& draw, std::optional<Color> background = Color{0, 0, 0, 0});
    std::shared_ptr<Texture> Copy();    // as it is now, for code that reads or keeps its pixels

private:
    struct Picture { std::shared_ptr<const Painter> painter; std::optional<Color> background; };

    const Place& place(float reduction, std::optional<PageKind> kind) override;
    std::shared_ptr<Page> paint();

    std::vector<Picture> _waiting;      // to be painted
};

}    // namespace engine
