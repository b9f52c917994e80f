#pragma once

#include "engine/data/Enum.h"

namespace engine {

ENUM(Axis, X, Y)

// How long a widget wants to be: at least, if there is room, and how much of what is left (a share, 0 is nothing).
struct Wanted { float least = 0, preferred = 0, share = 0; };

// What groups and fitters ask when they lay out a widget.
class LayoutSource {
public:
    virtual Wanted Wants(Axis axis) const = 0;

protected:
    ~LayoutSource() = default;
};

}    // namespace engine
