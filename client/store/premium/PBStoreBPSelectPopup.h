// Asks how much of the BP the player wants back.
#pragma once

#include "client/framework/dialog/WindowPopup.h"

class PBStoreBPSelectPopup : public WindowPopup {
    COMPONENT(PBStoreBPSelectPopup, WindowPopup)

public:
    enum class SelectType { Cancel = CANCEL, All, One };
    Answer<SelectType> Ask();
};
