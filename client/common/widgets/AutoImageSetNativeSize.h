// Sizes the image beside it to its sprite.
#pragma once

#include "client/Client.h"

class AutoImageSetNativeSize : public Component {
    COMPONENT(AutoImageSetNativeSize, Component)

    void OnStart() override;
};
