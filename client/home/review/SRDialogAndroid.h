// Asks for a review in the game's store.
#pragma once

#include "client/framework/dialog/DialogBase.h"

class SRDialogAndroid : public DialogBase {
    COMPONENT(SRDialogAndroid, DialogBase)

    void OnClickWriteReview();
    void OnClickClose();
    void OnBackKey() override { OnClickClose(); }
};
