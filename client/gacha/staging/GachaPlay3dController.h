// Shows what was drawn, and leads on to the result.
#pragma once

#include "client/Client.h"

class GachaPlay3dController : public Component {
    COMPONENT(GachaPlay3dController, Component)

    void OnStart() override { Start(play()); }
    Routine play();
};
