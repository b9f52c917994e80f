#include "engine/render/Screen.h"

#include "engine/device/Window.h"
#include "engine/model/ModelList.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawing.h"

#include <fstream>

namespace engine {

namespace {

struct Layer { int order; Screen::Drawer drawer; };

std::vector<Layer> layers;

[[maybe_unused]] const bool drawn = World::At(Stage::DRAW, [] {
    if (Window::IsOffScreen()) return;
    Screen::Draw();
    Window::Show();
});

}    // namespace

Vec2 Screen::Size() { return Window::Size(); }

void Screen::AddDrawer(int order, Drawer drawer) {
    const auto behind = std::ranges::upper_bound(layers, order, {}, &Layer::order);
    layers.insert(behind, {order, std::move(drawer)});
}

Painter& Screen::Draw() {
    static Painter painter(Size());
    Window::MakeReady();
    for (Camera* view : ModelList::CamerasInOrder())
        if (view->Target) view->Render();
    painter.begin(Size());
    for (const auto& [order, draw] : layers) draw(painter);
    const auto camera = Camera::Main();
    painter.finish(camera ? camera->Background : Color{0, 0, 0}, nullptr);
    painter.letGo();
    return painter;
}

std::shared_ptr<Texture> Screen::Picture() {
    Draw();
    return ReadPicture(Size(), nullptr);
}

void Screen::Save(const std::string& pngPath) {
    std::ofstream(pngPath, std::ios::binary) << Picture()->ToPng();
}

}    // namespace engine
