#pragma once

#include "client/Client.h"

namespace model3d {

class BallModel : public Component {
    COMPONENT(BallModel, Component)

public:
    Running CreateAsync(int ballId = 1);               // in place of the one before

private:
    Routine create(int ballId);

    Running _building;
};

}    // namespace model3d
