#pragma once

#include "engine/object/Component.h"

namespace engine {

// Cuts everything below its object to the object's rectangle. One without width or height hides all of it.
class RectMask : public Component {
    COMPONENT(RectMask, Component)
};

// Cuts everything below its object to the shape of the object's graphic.
class Mask : public Component {
    COMPONENT(Mask, Component)

    bool _visible = true;

public:
    bool IsVisible() const { return _visible; }
    void SetVisible(bool on) { _visible = on; }    // whether the shape itself is drawn
};

}    // namespace engine
