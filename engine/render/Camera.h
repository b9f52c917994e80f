#pragma once

#include "engine/object/Object.h"

namespace engine {

// Looks along the z axis of its object. What stands before it appears on the screen, in pixels from the lower left.
class Camera : public Component {
    COMPONENT(Camera, Component)

public:
    static Ref<Camera> Main();                 // the first active one tagged "MainCamera"; may be missing

    Color Background = Color::Bytes(7, 13, 31);
    bool IsOrthographic = true;                // the size of things doesn't tell how far they are
    float OrthographicSize = 640;              // half the height that it sees, in units
    float FieldOfView = 60;                    // of a perspective one: the angle between top and bottom
    float Near = 0.3f, Far = 1000;
    Box Viewport{{0, 0}, {1, 1}};              // its part of the screen
    std::uint32_t Layers = ~0u;                // a bit for each layer that it shows

    Vec3 WorldToScreen(Vec3 point) const;      // z is the distance: 0 and below is behind the camera
    Vec3 ScreenToWorld(Vec3 point) const;

private:
    struct View { Vec2 middle; float pixels; };    // on the screen, of a unit at that distance
    View viewAt(float distance) const;
};

}    // namespace engine
