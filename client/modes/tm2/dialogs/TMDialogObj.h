// Dialogs for layouts of tournaments.
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/modes/common/AfterMatch.h"

namespace engine { class Text; }

class TMDialogBaseObj : public DialogBase {
    COMPONENT(TMDialogBaseObj, DialogBase)

public:
    Routine DispSupporterWindow(std::vector<AfterMatch::OtherUserWork> users);      // over it, until the player has closed that
};

// What the player's supporters receive for his rank.
class TMDialogRewardFollowObj : public TMDialogBaseObj {
    COMPONENT(TMDialogRewardFollowObj, TMDialogBaseObj)

    Ref<Text> _text;
    bool _isClickButton = false;

    Routine Init(bool isSetParent) override;
    void OnClickButtonOK();
    void OnBackKey() override { OnClickButtonOK(); }
};
