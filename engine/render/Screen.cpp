/*
 * Composes the window's picture from the drawers, and paints it only if something has changed. At
 * the DRAW stage Renew() has compose() gather all triangles, compares them with those shown last,
 * and finishes the painter only if they differ or the window lost its content. Draw(), and with it
 * Picture() and Save(), paints without comparing.
 */
#include "engine/render/Screen.h"

#include "engine/device/Window.h"
#include "engine/model/ModelList.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawing.h"

#include <cstring>
#include <fstream>

namespace engine {

namespace {

struct Layer { int order; Screen::Drawer drawer; };

constexpr double REST = 0.2;                       // seconds

std::vector<Layer> layers;
double changed = 0;                                // when the window last showed something new

// What the window shows. Most screens stand still most of the time: the same picture isn't painted again.
class Shown {
public:
    // False: all of it is there already.
    bool Change(const Drawing& drawing, Vec2 size, Color background) {
        // A texture can change while the triangles stay the same, so the versions of the pages are
        // compared too.
        std::vector<std::uint64_t> pages;
        for (const Batch& batch : drawing.batches) pages.push_back(batch.page->Version());
        const bool hasModels = std::ranges::any_of(drawing.batches, [](auto& batch) { return bool(batch.models); });
        const auto& [vertices, indices, batches, spaces] = _drawing;
        // The sizes are compared before the bytes, so memcmp never reads past the shorter list.
        if (!hasModels && size == _size && background == _background && pages == _pages && drawing.batches == batches && drawing.spaces == spaces
            && drawing.indices == indices && drawing.vertices.size() == vertices.size()
            && !std::memcmp(drawing.vertices.data(), vertices.data(), vertices.size() * sizeof(Vertex)))
            return false;
        // With models the answer is always true, so there's no use in copying their drawing.
        _drawing = hasModels ? Drawing() : drawing;    // what they look like isn't compared
        _size = size;
        _background = background;
        _pages = std::move(pages);
        return true;
    }

private:
    Drawing _drawing;
    Vec2 _size;
    Color _background;
    std::vector<std::uint64_t> _pages;             // their versions
};

Color background() {
    const auto camera = Camera::Main();
    return camera ? camera->Background : Color{0, 0, 0};
}

[[maybe_unused]] const bool drawn = World::At(Stage::DRAW, [] {
    if (Window::IsOffScreen() || !Window::IsSeen() || !Screen::Renew(Window::TakeDamage())) return;
    Window::Show();
    changed = World::RealTime();
});

}    // namespace

Vec2 Screen::Size() { return Window::Size(); }

bool Screen::IsAtRest() { return World::RealTime() - changed > REST; }

void Screen::AddDrawer(int order, Drawer drawer) {
    // Drawers of equal order stay in the order in which they were added, the later one on top.
    const auto behind = std::ranges::upper_bound(layers, order, {}, &Layer::order);
    layers.insert(behind, {order, std::move(drawer)});
}

Painter& Screen::compose() {
    static Painter painter(Size());
    Window::MakeReady();
    // Cameras with a target go first, so that the drawers find this picture's content in their
    // textures.
    for (Camera* view : ModelList::CamerasInOrder())
        if (view->Target) view->Render();
    painter.begin(Size());
    for (const auto& [order, draw] : layers) draw(painter);
    return painter;
}

Painter& Screen::Draw() {
    Painter& painter = compose();
    painter.finish(background(), nullptr);
    painter.letGo();
    return painter;
}

bool Screen::Renew(bool isLost) {
    static Shown shown;
    Painter& painter = compose();
    // Change() stands first because it also remembers the drawing: behind isLost it would be
    // skipped, and the next comparison would be with an older one.
    const bool isNew = shown.Change(painter.drawing(), Size(), background()) || isLost;
    if (isNew) painter.finish(background(), nullptr);
    painter.letGo();
    return isNew;
}

std::shared_ptr<Texture> Screen::Picture() {
    Draw();
    return ReadPicture(Size(), nullptr);
}

void Screen::Save(const std::string& pngPath) {
    std::ofstream(pngPath, std::ios::binary) << Picture()->ToPng();
}

}    // namespace engine
