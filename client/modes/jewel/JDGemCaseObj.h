// The seven jewels: those that the player has lie in their places, and glint.
#pragma once

#include "client/modes/jewel/JDCommon.h"

class JDGemCaseObj : public Component {
    COMPONENT(JDGemCaseObj, Component)

    std::vector<Ref<Object>> _gemIcons;                // by their numbers

    Running _entry;

    Routine enter(JDCommon::Jewels jewels);

public:
    void Show(const JDCommon::Jewels& jewels);
    void Enter(const JDCommon::Jewels& jewels);        // they come in, row by row
};
