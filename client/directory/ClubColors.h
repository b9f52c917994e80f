// Wears the colours of a club. What has them is drawn in white, and stays as see-through as it's drawn.
#pragma once

#include "client/Client.h"

namespace engine { class Graphic; }

class ClubColors : public Component {
    COMPONENT(ClubColors, Component)

    std::vector<Ref<Graphic>> _main, _sub;

public:
    void Show(std::uint32_t clubId);
};
