// A plain list of three missions, over which nobody leads players yet: events are shown on the mission screen.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class AcademyEventController : public Qm::BodyScreen {
    COMPONENT(AcademyEventController, BodyScreen)

    Answer<bool> begin() override;
};
