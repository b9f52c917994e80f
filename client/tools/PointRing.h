// Shows that a tool is at something: a light runs around a ring of points and leaves a trail.
#pragma once

#include "client/Client.h"

namespace engine { class Image; }

namespace tools {

class PointRing : public Component {
    COMPONENT(PointRing, Component)

    std::vector<Ref<Image>> _points;               // clockwise
    int _frame = 0;

    void OnStart() override;
    void OnUpdate() override;
};

}    // namespace tools
