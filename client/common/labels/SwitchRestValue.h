// A value in one of two looks, by the language that the game is shown in.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Option.h"

namespace engine { class Text; }

class SwitchRestValue : public Component {
    COMPONENT(SwitchRestValue, Component)

    Ref<Object> _defaultObj, _switchObj;
    Ref<Text> _defaultValueText, _switchValueText;
    std::vector<CSDEF::OPTION::LANGUAGE> _langList{CSDEF::OPTION::LANGUAGE::ENG};    // that have the other look
    bool _isSwitch = false;

    void OnCreated() override { show(false); }
    void OnEnabled() override;
    void show(bool isSwitch);

public:
    bool IsSwitch() const { return _isSwitch; }
    const std::string& GetText() const;
    void SetText(const std::string& text);
};
