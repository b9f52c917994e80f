// Shows one image while the toggle beside it is on, and another one while it's off.
#pragma once

#include "client/Client.h"

namespace engine {
class Image;
}

class ToggleGraphicChanger : public Component {
    COMPONENT(ToggleGraphicChanger, Component)

    Ref<Image> _onImage, _offImage;

    void OnStart() override;
    void show(bool on);
};
