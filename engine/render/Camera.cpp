#include "engine/render/Camera.h"

#include "engine/render/Screen.h"

namespace engine {

STORED(Camera, Background, IsOrthographic, OrthographicSize, FieldOfView, Near, Far, Viewport, Layers)

Ref<Camera> Camera::Main() {
    constexpr std::string_view TAG = "MainCamera";
    static Ref<Camera> found;
    static std::uint32_t foundAt = 0;
    const bool isKnown = std::exchange(foundAt, World::Changes()) == World::Changes();
    if (isKnown && found && found->Owner()->Tag == TAG) return found;    // asked for in every frame
    found = nullptr;
    for (const auto& object : FindTagged(TAG))
        if (const auto camera = object->Get<Camera>(); !found && camera && camera->IsRunning()) found = camera;
    return found;
}

Camera::View Camera::viewAt(float distance) const {
    constexpr float RADIANS = 0.017453293f;
    const Vec2 screen = Screen::Size();
    const float half = IsOrthographic ? OrthographicSize : distance * std::tan(FieldOfView / 2 * RADIANS);
    return {Viewport.Center() * screen, Viewport.Size().y * screen.y / 2 / half};
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
    const Vec3 seen = Owner()->Place().World().Inverse() * point;
    const auto [middle, pixels] = viewAt(seen.z);
    return {middle + Vec2(seen) * pixels, seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 point) const {
    const auto [middle, pixels] = viewAt(point.z);
    return Owner()->Place().World() * Vec3((Vec2(point) - middle) / pixels, point.z);
}

}    // namespace engine
