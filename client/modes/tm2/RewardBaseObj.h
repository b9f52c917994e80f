// What the cup brings: the draw at its end, and lists of all rewards.
#pragma once

#include "client/modes/tm2/BaseObj.h"

class ButtonAction;
class EventRewardPopup;
namespace engine { class Text; }

namespace tm2 {

class RewardBaseObj : public BaseObj {
    COMPONENT(RewardBaseObj, BaseObj)

    Ref<Text> _TxtLevel, _TxtNote;
    Ref<ButtonAction> _draw;
    Ref<EventRewardPopup> _rewards;

    void OnClickDraw();
    Routine draw();
    void OnClickRewards();
    Routine showRewards();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
};

}    // namespace tm2
