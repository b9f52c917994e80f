// What lies in front of every screen for developers: their button, the panel that a long touch on it opens, and the meter. Other
// tools that are always at hand are children of its layout, too.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"

class DebugCanvas : public Component, public TouchEx::ILongTouchMessage {
    COMPONENT(DebugCanvas, Component)

    Ref<TouchEx> mDebugButton;
    Ref<Object> mDebugSettingObj;

    void OnCreated() override;

public:
    void OnLongTouched(Ref<Object> sender) override;
};

// What the game runs on, and what it takes of it.
class DebugInfo : public Component {
    COMPONENT(DebugInfo, Component)

    void OnEnabled() override { Start(tell()); }
    Routine tell();
};
