// Where the player stands in the duel: rank, points, and the next reward for them.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"

namespace engine { class Image; class Text; }
class SwitchRestValue;

class JDStandingObj : public Component {
    COMPONENT(JDStandingObj, Component)

    Ref<Text> _rankValue, _pointValue;
    Ref<Image> _nextRewardIcon;
    Ref<SwitchRestValue> _nextRewardRest;

    EventCommon::RewardData _nextRewardData;           // whose picture is there

public:
    void Show();
};
