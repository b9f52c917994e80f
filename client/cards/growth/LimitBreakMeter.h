// What material does to the limits of a card. The player sees it before anything is used up.
#pragma once

#include "client/Client.h"

namespace Qm { struct MasterCard; }
namespace Qm::WorkData::Common { struct CardWork; }

struct LimitBreakMaterial {
    std::uint32_t points = 0;                      // for the gauge
    std::uint32_t limitBreaks = 0;                 // that come whatever the gauge says
    std::uint32_t senses = 0;

    static LimitBreakMaterial OfCard(const Qm::WorkData::Common::CardWork& base, const Qm::WorkData::Common::CardWork& trainer);
};

struct LimitBreakMeter {
    std::uint32_t lbCnt = 0, levelMax = 0, knackAddCnt = 0;        // afterwards; the last one up to that of the card's own sense
    std::uint32_t gauge = 0, gaugeSize = 0;
    std::uint64_t added = 0;                       // to the gauge, the full ones too
    std::uint32_t senses = 0;

    LimitBreakMeter() = default;
    LimitBreakMeter(const Qm::WorkData::Common::CardWork& base, const LimitBreakMaterial& material);
};
