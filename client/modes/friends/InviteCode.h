// The code of a friend's room: its six digits as players see them, how guests type it, and how hosts hand it on.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/workdata/enums/User.h"

namespace engine { class Button; }

class InviteCodeView : public Component {
    COMPONENT(InviteCodeView, Component)

    std::vector<Ref<Text>> _digits;

public:
    void Show(const std::string& code);                // "123-456", or as many digits of it as there are
};

class FBInputCodeBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(FBInputCodeBaseObj, Component)

    Ref<InviteCodeView> _code;
    Ref<Button> _buttonEntry;
    std::string _typed;                                // without the hyphen

    void show();
    void OnClickButtonDigit(int digit);
    void OnClickButtonDelete();
    void OnClickButtonClear();
    Routine OnClickButtonPaste();
    Routine OnClickButtonEntry();

public:
    Answer<bool> Setup() override;
    bool HasFooter() const override { return false; }
    void OnClickBackButton() override;
};

// Where the host chooses how to invite somebody.
class FBInviteSelectBaseObj : public WindowPopup {
    COMPONENT(FBInviteSelectBaseObj, WindowPopup)

    Ref<InviteCodeView> _code;
    Callback<CSDEF::USER::SUPPORTER_STATE> _unlock;
    Counted _busy;

    Routine OnClickButtonSNSCopy();
    Routine OnClickButtonSNSShare();
    void OnClickButtonSupporter(int state);

public:
    void Open(Callback<CSDEF::USER::SUPPORTER_STATE> unlock);      // the room, for supporters
    void Close();

    static Routine Copy();                             // an invitation that can be pasted anywhere
};
