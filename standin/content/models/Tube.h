#pragma once

#include "standin/content/models/Shape.h"

namespace content {

// Rings around limbs, one after the other, with a skin over them.
Solid MakeTube(const engine::XmlElement& element, const ShapeBones& bones, float detail);

}    // namespace content
