#include "engine/render/RenderTarget.h"

#include "engine/device/Window.h"
#include "engine/render/Drawing.h"

namespace engine {

void RenderTarget::Draw(const std::function<void(Painter&)>& draw, Color background) {
    Window::MakeReady();
    Painter painter(Size());
    draw(painter);
    painter.finish(background, place(1, PageKind::SINGLE).Where().get());
}

std::shared_ptr<Texture> RenderTarget::Copy() {
    Window::MakeReady();
    return ReadPicture(Size(), place(1, PageKind::SINGLE).Where().get());
}

}    // namespace engine
