// Asks once how old the player is, as children may spend only so much.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/store/premium/PBStorePurchase.h"

class PBStoreAgePopup : public WindowPopup {
    COMPONENT(PBStoreAgePopup, WindowPopup)

public:
    Answer<PBStorePurchase::AGE_STATE> Ask();      // Unregistered: the player would rather not say
};
