#pragma once

#include "engine/object/Object.h"

#include <optional>

namespace engine {

class Camera;

// Shows what stands below its object on the screen. There later siblings cover earlier ones. Switched off it hides them.
// A canvas that stands in another one is drawn in its place there, unless it has an order of its own. It stands in the
// world before its camera, so that points of the world and of the screen agree.
class Canvas : public Component {
    COMPONENT(Canvas, Component)

    std::optional<int> _order;
    Ref<Camera> _camera;
    float _distance = 10;

public:
    int Order() const { return _order.value_or(0); }
    bool HasOwnOrder() const { return _order.has_value(); }
    void SetOrder(int order);                      // higher ones cover lower ones, equal ones go by their place in the world
    Ref<Camera> GetCamera() const { return _camera; }
    void SetCamera(Ref<Camera> camera);            // none: the main camera; if there's none either, a unit of the world is a pixel
    Ref<Camera> SeenBy() const;                    // whichever of them it is now, also for canvases in canvases
    float Distance() const { return _distance; }
    void SetDistance(float distance);              // from the camera

    bool IsOutermost() const { return !around(); }    // it has the camera and the scale, for all canvases below it too
    bool IsShown() const;                          // it and all canvases around it are switched on
    void Fit();                                    // to the screen; done in each frame too
    Matrix ToScreen() const;                       // from the world to pixels, for what lies on this canvas

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    const Canvas* around() const;                  // the next one above, none for the outermost

    std::array<Matrix, 2> _fittedTo;               // the camera, and what stands above
    Vec3 _fittedSize;
};

// Lets a canvas be touched, or not. One that has none can be touched.
class TouchReception : public Component {
    COMPONENT(TouchReception, Component)
};

// Pixels of the screen, and units of a rectangle seen from its pivot.
Vec2 ScreenToLocal(const Object& rectangle, Vec2 pixels);
Vec2 LocalToScreen(const Object& rectangle, Vec2 units);

}    // namespace engine
