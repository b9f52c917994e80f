// Shown while the server looks for an opponent.
#pragma once

#include "client/framework/dialog/DialogBase.h"

class TMDialogMatchingObj : public DialogBase {
    COMPONENT(TMDialogMatchingObj, DialogBase)

    void OnBackKey() override {}    // only who started the search ends it
};
