#pragma once

#include "standin/content/models/Shape.h"

namespace content {

// A ball of 12 dark and 20 light faces, with seams between them.
Solid MakeFootball(const engine::XmlElement& element);

}    // namespace content
