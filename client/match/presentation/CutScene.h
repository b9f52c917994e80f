// Short scenes between play: a goal is celebrated, a player comes on. For now they only say how long they take.
#pragma once

#include "client/Client.h"
#include "engine/asset/Store.h"

namespace match::cutscene {

struct CutSceneTake {
    float EndTime = 0;                             // its length, in seconds
    RECORD(EndTime)
};

struct CutScene : Asset {
    std::vector<CutSceneTake> Takes;               // one after the other
    RECORD(Takes)

    float TotalLength() const;
};

}    // namespace match::cutscene
