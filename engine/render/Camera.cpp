/*
 * Finds the main camera and converts between the world, the camera's view and pixels. Projection
 * is the shared base: both point conversions take their numbers from it, so a matrix set by hand
 * changes them too. Render draws the models into Target and does nothing without one.
 */
#include "engine/render/Camera.h"

#include "engine/model/ModelView.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"

namespace engine {

STORED(Camera, Order, Clears, Background, IsOrthographic, OrthographicSize, FieldOfView, Near, Far, Viewport, Layers)

Ref<Camera> Camera::Main() {
    constexpr std::string_view TAG = "MainCamera";
    static Ref<Camera> found;
    static std::uint32_t foundAt = 0;
    // World::Changes() starts at 1 and foundAt at 0, so the first call searches. The tag is
    // compared again on each call, and a search that found nothing is repeated.
    const bool isKnown = std::exchange(foundAt, World::Changes()) == World::Changes();
    if (isKnown && found && found->Owner()->Tag == TAG) return found;    // asked for in every frame
    found = nullptr;
    for (const auto& object : FindTagged(TAG))
        if (const auto camera = object->Get<Camera>(); !found && camera && camera->IsRunning()) found = camera;
    return found;
}

Vec2 Camera::Pixels() const { return Target ? Target->Size() : Screen::Size(); }

float Camera::Aspect() const {
    const Vec2 size = Viewport.Size() * Pixels();
    return _aspect.value_or(size.x / size.y);
}

Matrix Camera::Projection() const {
    if (_projection) return *_projection;
    constexpr float RADIANS = 0.017453293f;
    const float up = IsOrthographic ? 1 / OrthographicSize : 1 / std::tan(FieldOfView / 2 * RADIANS), depth = Far - Near;
    Matrix projection;
    projection.m[0] = up / Aspect();
    projection.m[5] = up;
    if (IsOrthographic) {
        projection.m[10] = -2 / depth;
        projection.m[14] = -(Far + Near) / depth;
    } else {
        // Depth goes from -1 at Near to 1 at Far: with 0.3 and 1000, z = -0.3 gives -0.3 over a w
        // of 0.3. Near must be above 0, or all depths become the same.
        projection.m[10] = -(Far + Near) / depth;
        projection.m[11] = -1;
        projection.m[14] = -2 * Far * Near / depth;
        projection.m[15] = 0;
    }
    return projection;
}

// The object looks along its positive z, but the projection expects what is seen at negative z,
// hence the flip.
Matrix Camera::View() const { return Matrix::Of({}, {}, {1, 1, -1}) * Owner()->Place().World().Inverse(); }

void Camera::Render() {
    if (!Target) return;
    const bool fills = Clears == CameraClears::ALL && Viewport == Box{{0, 0}, {1, 1}};
    Target->Draw([&](Painter& painter) { DrawModels(painter, *this, fills); }, fills ? std::optional(Background) : std::nullopt);
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
    const Vec3 seen = Owner()->Place().World().Inverse() * point;
    const auto p = Projection().m;
    // Here seen.z is positive in front, so the terms with z change their sign in place of View's
    // flip. In the perspective built above w is the distance; in the orthographic one it's 1.
    const float w = p[15] - p[11] * seen.z;
    const Vec2 shown((p[0] * seen.x + p[4] * seen.y - p[8] * seen.z + p[12]) / w, (p[1] * seen.x + p[5] * seen.y - p[9] * seen.z + p[13]) / w);
    return {(Viewport.Center() + shown * Viewport.Size() * 0.5f) * Pixels(), seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 point) const {
    const auto p = Projection().m;
    const Vec2 half = Viewport.Size() * Pixels() * 0.5f, off = Vec2(point) - Viewport.Center() * Pixels();
    const float w = p[15] - p[11] * point.z;
    const Vec2 shown(off.x / half.x * w + p[8] * point.z - p[12], off.y / half.y * w + p[9] * point.z - p[13]);
    // Undoes WorldToScreen for a known distance: what is left are two equations for x and y,
    // solved through their determinant.
    const float area = p[0] * p[5] - p[1] * p[4];
    return Owner()->Place().World() * Vec3((shown.x * p[5] - shown.y * p[4]) / area, (shown.y * p[0] - shown.x * p[1]) / area, point.z);
}

}    // namespace engine
