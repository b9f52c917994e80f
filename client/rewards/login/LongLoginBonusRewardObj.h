// One day of the stamp card.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"

namespace engine { class Image; class Text; }

class TweenManager;

class LongLoginBonusRewardObj : public Component {
    COMPONENT(LongLoginBonusRewardObj, Component)

    Ref<Image> _iconImage;
    Ref<Text> _numText;
    Ref<Object> _maskImage, _stampObj, _nextImage;     // over days that are past; the stamp; "tomorrow"

public:
    EventCommon::RewardData Reward;

    struct State { bool stamped, masked, nexted; };
    Routine Setup(EventCommon::RewardData reward, State state);    // until its icon has come
    Routine ExecStamp();                               // until the stamp has fallen
    void SetNexted(bool on) { _nextImage->SetActive(on); }
};
