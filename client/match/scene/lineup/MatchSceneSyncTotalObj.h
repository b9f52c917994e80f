// How strong both teams are: their numbers rise by what skills, senses and cheers add, and the stronger one glows.
#pragma once

#include "client/match/setup/StartInfo.h"

namespace engine { class Text; }

namespace MatchScene {

class MatchSceneSyncTotalObj : public Component {
    COMPONENT(MatchSceneSyncTotalObj, Component)

    struct Team {
        Ref<Text> TextTotal, TextAddPoint;
        Ref<Object> Bar, Power;
        std::uint32_t total = 0, added = 0;
        RECORD(TextTotal, TextAddPoint, Bar, Power)
    };
    Team _Left, _Right;
    Ref<Object> _EffThunder;                           // where the two halves of the bar meet
    bool _isSecret = false;                            // how strong the right one is

    Routine rise();

public:
    void Init();                                       // without what is added
    Routine Play();
};

}    // namespace MatchScene
