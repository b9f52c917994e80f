// The window that names what a log-in bonus or a draw has given. It stands on its own object, which is stored switched off.
#pragma once

#include "client/framework/dialog/PopupBase.h"

class WindowAction;

class LoginBonusDialog : public PopupBase {
    COMPONENT(LoginBonusDialog, PopupBase)

    Ref<WindowAction> _windowAction;

public:
    void onOpenPopUp(Ref<Object> backKeyReceiver);
    void onClosePopUp();
    bool IsBusy() const;
    bool IsOpen() const;
};
