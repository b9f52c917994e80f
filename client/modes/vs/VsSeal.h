// The seal of a challenge: the rarer it is, the larger, and the more it sparkles.
#pragma once

#include "client/Client.h"

namespace engine { class Image; }

class VsSeal : public Component {
    COMPONENT(VsSeal, Component)

    Ref<Image> _picture;
    std::vector<Ref<Object>> _sparkles;            // of the first seals

    int _seal = 0;

public:
    using Widths = std::array<int, 4>;             // by seal: rainbow, gold, silver, bronze
    static constexpr Widths SEALING_STAMP_SIZE{150, 135, 120, 105}, RESULT_SEALING_STAMP_SIZE{120, 110, 100, 90};

    Routine Show(int seal, Widths widths);         // one that isn't known is as small as bronze
    void Sparkle();
};
