// The line in which players write their name. Others will read it, so the server is asked whether it's allowed.
#pragma once

#include "client/Client.h"

namespace engine { class InputField; class Text; }

class NameInput : public Component {
    COMPONENT(NameInput, Component)

    Ref<InputField> _ipfTeamNameLong;
    Ref<Text> _txtErrorTeamNameLong;

    void OnValueChangeTextLong();
    void showError(const char* textId);

public:
    void SetName(std::string name);
    const std::string& Name() const;
    Answer<bool> Check();                              // says below it what is wrong
};
