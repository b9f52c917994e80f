// A dialog that says something and offers buttons, one below the other. Dialogs start from it that need no more.
#pragma once

#include "client/framework/dialog/DialogBase.h"

class ChoiceDialog : public DialogBase {
    COMPONENT(ChoiceDialog, DialogBase)

    Ref<Text> _messageText;
    Ref<Object> _choiceButton;                     // the others are copies of it
    std::vector<Ref<Object>> _buttons;
    int _choice = 0;

    void OnBackKey() override { OnClickChoice(0); }
    Routine closeWhenAllowed();

protected:
    struct Choice {
        int id;
        std::string label;
    };
    void setContent(const std::string& title, const std::string& message, const std::vector<Choice>& choices);
    virtual bool staysOpen() { return false; }     // asked once a frame after a choice; the dialog closes with the first no

public:
    int GetChoice() const { return _choice; }      // 0 if it was left by the back key
    void OnClickChoice(int id);
};
