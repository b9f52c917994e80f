/*
 * Sets the width or height of its object to the least or the preferred length that WantedSize
 * gives for that axis, and leaves an axis with NONE alone.
 */
#include "engine/ui/SizeFitter.h"

#include "engine/object/Stored.h"

namespace engine {

STORED(SizeFitter, _width, _height)

void SizeFitter::SetFit(FitSize width, FitSize height) {
    _width = width;
    _height = height;
    MarkLayout();
}

void SizeFitter::Arrange(Axis axis) {
    const FitSize fit = axis == Axis::X ? _width : _height;
    if (fit == FitSize::NONE) return;
    const Wanted wanted = WantedSize(*Owner(), axis);
    const float length = fit == FitSize::LEAST ? wanted.least : wanted.preferred;
    if (axis == Axis::X) Place().SetWidth(length);
    else Place().SetHeight(length);
}

}    // namespace engine
