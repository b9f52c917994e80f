// A button made of two objects: one is there while it's on, the other while it's off. A tap on either changes over.
#pragma once

#include "client/Client.h"

class ButtonSwitch : public Component {
    COMPONENT(ButtonSwitch, Component)

public:
    enum class STATE { NONE, ON, OFF };

    struct Data {
        Ref<Object> obj;                   // shown in that state
        bool isClickEnable = true, isInitDisp = true;
        bool isChangeAuto = true;          // a tap changes the state

        RECORD(obj, isClickEnable, isInitDisp, isChangeAuto)
    };

    void ChangeState(STATE state);
    STATE GetState() const { return _state; }
    bool IsSetUp() const { return _isSetUp; }

    // From here on a group decides about the state, and hears of taps.
    void SetUpButtonToggle(int index, Callback<int> callback);

    void OnClickButtonOn() { click(dataOn, STATE::OFF); }
    void OnClickButtonOff() { click(dataOff, STATE::ON); }

private:
    void OnCreated() override;
    void click(const Data& data, STATE next);

    Data dataOn, dataOff;
    STATE _state = STATE::NONE;
    bool _isSetUp = false;
    Callback<int> _callbackButtonToggle;
    int _indexButtonToggle = 0;
};
