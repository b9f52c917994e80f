// What the points of the coming match can bring: the boxes, and all that may be in them.
#pragma once

#include "client/modes/ep/StrongBoxes.h"

namespace engine { class Image; class ScrollView; class Text; }
class EPRewardItem;

class EPRewardExplainStrongBox : public Component {
    COMPONENT(EPRewardExplainStrongBox, Component)

    Ref<Image> _frame, _box;
    Ref<Text> _epText;

public:
    void Setup(const StrongBoxes::NormaElm& norma);
};

class EPRewardExplainBaseObj : public Component {
    COMPONENT(EPRewardExplainBaseObj, Component)

    Ref<Object> _boxList;
    Ref<ScrollView> _rewardList;
    Ref<EPRewardExplainStrongBox> _boxTemplate;
    Ref<EPRewardItem> _rewardTemplate;

    bool _isClosing = false;

public:
    void Setup();
    void OnOkButton();
};
