// Switches of which one is on: the one that was tapped last.
#pragma once

#include "client/common/widgets/buttons/ButtonSwitch.h"
#include "engine/ui/WidgetEvent.h"

class ButtonToggle : public Component {
    COMPONENT(ButtonToggle, Component)

public:
    struct Data {
        Ref<ButtonSwitch> buttonSwitch;
        bool isInitActive = true;

        RECORD(buttonSwitch, isInitActive)
    };

    WidgetEvent<> onToggleChanged;         // at each tap, also on the one that is on

    void Init();
    void ChangeButton(int index);
    int GetIndexActive() const { return _indexActive; }

private:
    void OnCreated() override { Init(); }

    std::vector<Data> datas;
    int _indexActive = 0;
};
