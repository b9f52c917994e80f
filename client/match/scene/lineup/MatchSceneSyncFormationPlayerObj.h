// The eleven of a team at their places. They come in line by line, from the keeper to the forwards, and then their senses
// light up rank by rank.
#pragma once

#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerElementObj.h"

namespace MatchScene {

class MatchSceneSyncFormationPlayerObj : public Component {
    COMPONENT(MatchSceneSyncFormationPlayerObj, Component)

    using Element = MatchSceneSyncFormationPlayerElementObj;

    Ref<CanvasGroup> _CanvasGroup;
    Ref<Element> _ObjElement;                      // that all are copies of
    Ref<Object> _ObjBack1;                         // whose size is that of the pitch

    struct Player { Ref<Element> element; CSDEF::CARD::ROLE4 role; };
    std::vector<Player> _ObjPlayers;

    Routine PlayCards(float timescale);
    Routine PlaySenses(float timescale);

public:
    void SetUp(MatchDataManager::SIDE side);       // not to be seen yet
    Routine PlayPlayer(float timescale);           // 0: all is there at once
};

}    // namespace MatchScene
