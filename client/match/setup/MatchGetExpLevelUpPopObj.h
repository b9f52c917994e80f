// Tells of the player's new level, and what it brings.
#pragma once

#include "client/framework/dialog/PopupBase.h"

namespace engine { class Text; }

class MatchGetExpLevelUpPopObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(MatchGetExpLevelUpPopObj, Component)

    // A value before and after. It is shown if it changes.
    struct ItemElm {
        Ref<Object> rootObj;
        Ref<Text> beforeVal, afterVal;
        RECORD(rootObj, beforeVal, afterVal)
    };

    Ref<Object> _matchLevelUpPopObj, _panel, _button;          // where the animation plays, what stands below it
    ItemElm _itemLv, _itemGp, _itemFollow;
    bool _isOver = false;

    void OnClickButtonOK();

public:
    Routine Play(std::uint32_t levelBefore, std::uint32_t levelAfter);         // until the player has seen it
    void OnBackKeyRecieved() override { if (_button->IsActive()) OnClickButtonOK(); }
};
