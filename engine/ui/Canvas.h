#pragma once

#include "engine/object/Object.h"

#include <optional>

namespace engine {

class Camera;

// Shows what stands below its object on the screen. There later siblings cover earlier ones. Switched off it hides them.
// A canvas that stands in another one is drawn in its place there, unless it has an order of its own.
class Canvas : public Component {
    COMPONENT(Canvas, Component)

    std::optional<int> _order;
    Ref<Camera> _camera;
    float _distance = 100;

public:
    int Order() const { return _order.value_or(0); }
    void SetOrder(int order);                      // higher ones cover lower ones, equal ones go by their place in the world
    Ref<Camera> GetCamera() const { return _camera; }
    void SetCamera(Ref<Camera> camera);            // stands in the world before it; without one, a unit of the world is a pixel
    float Distance() const { return _distance; }
    void SetDistance(float distance);              // from the camera

    static Ref<Canvas> Of(const Object& object);       // the outermost one, which has the camera and the scale
    bool IsOutermost() const;

    Matrix ToScreen() const;                       // from the world to pixels, for what lies on this canvas
    void Fit();                                    // to the screen; done in each frame too

protected:
    void OnCreated() override;
    void OnEnabled() override;
};

// Lets a canvas be touched, or not. One that has none can be touched.
class TouchReception : public Component {
    COMPONENT(TouchReception, Component)
};

}    // namespace engine
