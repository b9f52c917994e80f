// What stands around a pitch: profiles led along a path, stands, posts and sheets.
#pragma once

#include "standin/content/models/Shape.h"

namespace content {

using Path = std::vector<Vec2>;        // x and z; closed, its first point is also its last

Path MakePath(const engine::XmlElement& element, float detail);    // a rounded rectangle

// Each part of the profile shows what lies to the left of its way from `out` and `up` to the next point.
Solid MakeSweep(const engine::XmlElement& element, const Path& path);
Solid MakeStand(const engine::XmlElement& element, const Path& path);
Solid MakeBar(const engine::XmlElement& element, float detail);
Solid MakeSheet(const engine::XmlElement& element);

}    // namespace content
