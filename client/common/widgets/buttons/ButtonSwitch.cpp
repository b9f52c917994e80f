/*
 * Shows one of two objects for its state and turns taps on either into click(). Alone it changes
 * its own state; after SetUpButtonToggle() it just reports its index and leaves ChangeState() to
 * the group. Either may be set up first, which OnCreated allows for.
 */
#include "client/common/widgets/buttons/ButtonSwitch.h"

#include "client/common/widgets/buttons/ButtonAction.h"
#include "engine/ui/Button.h"

STORED(ButtonSwitch, dataOn, dataOff)

void ButtonSwitch::OnCreated() {
    const auto setUp = [this](const Data& data, void (ButtonSwitch::*onClick)()) {
        if (!data.obj) return;
        if (const auto action = data.obj->Get<ButtonAction>()) action->SetEnableRepeat(data.isClickEnable);
        if (const auto button = data.obj->Get<Button>()) button->Clicked.Add({this, onClick});
    };
    setUp(dataOn, &ButtonSwitch::OnClickButtonOn);
    setUp(dataOff, &ButtonSwitch::OnClickButtonOff);
    // With both isInitDisp set, ON wins; with neither, the state stays as it was.
    if (!_callbackButtonToggle)            // else the group around it was first, and has decided
        ChangeState(dataOn.isInitDisp ? STATE::ON : dataOff.isInitDisp ? STATE::OFF : _state);
    _isSetUp = true;
}

void ButtonSwitch::ChangeState(STATE state) {
    _state = state;
    if (state == STATE::NONE) return;
    if (dataOn.obj) dataOn.obj->SetActive(state == STATE::ON);
    if (dataOff.obj) dataOff.obj->SetActive(state == STATE::OFF);
}

void ButtonSwitch::SetUpButtonToggle(int index, Callback<int> callback) {
    _indexButtonToggle = index;
    _callbackButtonToggle = std::move(callback);
    dataOn.isChangeAuto = dataOff.isChangeAuto = false;
}

void ButtonSwitch::click(const Data& data, STATE next) {
    // The state changes first, so the callback finds the new one in GetState().
    if (data.isChangeAuto) ChangeState(next);
    _callbackButtonToggle(_indexButtonToggle);
}
