#pragma once

#include "engine/object/Object.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Graphic;
class Painter;

// What all canvases show, from back to front: for drawing, and to find what a finger touches. It is made anew only after
// objects or components came, went or changed their order.
class ShownList {
public:
    static void Add(Ref<Canvas> canvas);
    static void Forget();                          // the order of the canvases has changed
    static void FitCanvases();

    static void Draw(Painter& painter);
    static Ref<Object> ObjectAt(Vec2 pixels);      // the topmost that catches touches there
};

}    // namespace engine
