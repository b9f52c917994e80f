// Shown while the server looks for an opponent. Who doesn't want to wait any longer closes it, though not at once.
#pragma once

#include "client/framework/dialog/DialogBase.h"

class ButtonAction;

class TMDialogMatchingObj : public DialogBase {
    COMPONENT(TMDialogMatchingObj, DialogBase)

    Ref<Object> _earthObj;                         // where the globe turns
    Ref<ButtonAction> _buttonActionCancel;
    bool _canCancel = false;

    Routine Init(bool isSetParent) override;
    Routine OpenPostProcess() override;
    Routine unlock();
    void OnClickCancel();
    void OnBackKey() override;
};
