// A vector animation that loads itself from what comes with the game.
#pragma once

#include "client/Client.h"
#include "engine/vanim/Vanim.h"

class VanimPlayer : public Vanim {
    COMPONENT(VanimPlayer, Vanim)

public:
    std::string Path;                                  // without one the name of its object
    bool UseAdditionalColor = false;
    int FitHeight = 1280;

private:
    void OnStart() override;
};
