/*
 * Keeps each drawing as a painter of its own, and paints those that wait onto the target's page,
 * in order: at once if there is a context, otherwise when its place is asked for.
 */
#include "engine/render/RenderTarget.h"

#include "engine/device/Window.h"
#include "engine/model/ModelList.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawing.h"

namespace engine {

void RenderTarget::Draw(const std::function<void(Painter&)>& draw, std::optional<Color> background) {
    const auto painter = std::make_shared<Painter>(Size());
    draw(*painter);
    // A background covers all that came before, so older drawings needn't be painted any more.
    if (background) _waiting.clear();
    _waiting.push_back({painter, background});
    if (Window::Context()) paint();
}

std::shared_ptr<Page> RenderTarget::paint() {
    if (!_waiting.empty()) Window::MakeReady();
    const auto page = Texture::place(1, PageKind::SINGLE).Where();
    for (const auto& [painter, background] : std::exchange(_waiting, {})) painter->finish(background, page.get());
    return page;
}

const Place& RenderTarget::place(float, std::optional<PageKind>) {
    paint();
    return Texture::place(1, PageKind::SINGLE);
}

std::shared_ptr<Texture> RenderTarget::Copy() {
    for (Camera* camera : ModelList::CamerasInOrder())
        if (camera->Target.get() == this) camera->Render();
    if (Window::Context()) return ReadPicture(Size(), paint().get());
    // The function takes its own list of the waiting painters, so later drawings on this target
    // don't get into the copy.
    return Texture::Drawn(Width(), Height(), [size = Size(), waiting = _waiting] {
        RenderTarget again(int(size.x), int(size.y));
        again._waiting = waiting;
        Window::MakeReady();
        return ReadPicture(size, again.paint().get());
    });
}

}    // namespace engine
