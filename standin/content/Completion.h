#pragma once

#include "engine/asset/Draft.h"

namespace content {

class Classes;
class SharedLayouts;

// For a component class of which nothing is drawn: the layout in shared/default/ of the nearest class that it's derived from.
// The object that has the component gets the name.
engine::Draft DefaultLayout(const std::string& name, const std::string& type, const Classes& classes, const SharedLayouts& shared);

// Makes layouts usable that nobody has drawn, or not to the end: whatever a component refers to and the layout does not
// give becomes a row in a list, and so does a button for each handler that no widget calls. The rows are drawn in
// shared/default/. content/README.md tells how to steer it.
void Complete(engine::Draft& layout, const Classes& classes, const SharedLayouts& shared);

}    // namespace content
