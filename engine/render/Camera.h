#pragma once

#include "engine/data/Enum.h"
#include "engine/object/Object.h"

#include <optional>

namespace engine {

class RenderTarget;

ENUM(CameraClears, ALL, DEPTH, NOTHING)

// Looks along the z axis of its object. What stands before it appears on the screen, in pixels from the lower left.
class Camera : public Component {
    COMPONENT(Camera, Component)

public:
    static Ref<Camera> Main();                 // the first active one tagged "MainCamera"; may be missing

    int Order = 0;                             // among cameras and canvases; its models lie below canvases of the same one
    CameraClears Clears = CameraClears::ALL;   // DEPTH paints only over what is there
    Color Background = Color::Bytes(7, 13, 31);
    bool IsOrthographic = true;                // the size of things doesn't tell how far they are
    float OrthographicSize = 640;              // half the height that it sees, in units
    float FieldOfView = 60;                    // of a perspective one: the angle between top and bottom
    float Near = 0.3f, Far = 1000;
    Box Viewport{{0, 0}, {1, 1}};              // its part of the screen
    std::uint32_t Layers = ~0u;                // a bit for each layer that it shows: see LayerBit
    std::shared_ptr<RenderTarget> Target;      // what it draws into in place of the screen

    float Aspect() const;                      // width by height, of its part of the screen unless somebody set it
    void SetAspect(float aspect) { _aspect = aspect; }
    void ResetAspect() { _aspect.reset(); }

    // From what the camera sees to the picture, whose corners are -1 -1 and 1 1. There z points backwards, to the viewer.
    Matrix Projection() const;
    void SetProjection(const Matrix& projection) { _projection = projection; }    // stays until it is reset
    void ResetProjection() { _projection.reset(); }
    Matrix View() const;                       // from the world to what it sees

    void Render();                             // now, into its target, also while it's switched off

    Vec2 Pixels() const;                       // of the screen or target that its viewport is a part of

    Vec3 WorldToScreen(Vec3 point) const;      // z is the distance: 0 and below is behind the camera
    Vec3 ScreenToWorld(Vec3 point) const;

private:
    std::optional<float> _aspect;
    std::optional<Matrix> _projection;
};

}    // namespace engine
