// How images cut and repeat their sprite.
#pragma once

#include "engine/ui/Image.h"

namespace engine {

Vec2 NativeSize(const Sprite& sprite);             // in units
Box NativeBorder(const Sprite& sprite);
Box KeepAspect(Box area, Vec2 size);               // the largest box of that shape, in the middle

struct Filling { FillMethod method; int origin; bool clockwise; float amount; };
void AddFilled(Shape& shape, Box area, Box part, Filling filling);

// In nine cells: corners keep their size, edges and the centre are stretched, or repeated as tiles.
void AddSliced(Shape& shape, Box area, const Sprite& sprite, bool center, bool tiled);

}    // namespace engine
