// What happens when one card (the trainer) is fused into another (the base).
#pragma once

#include "client/Client.h"

namespace Qm { struct MasterCard; }

namespace Qm::FusionUtil {

enum class FusionType {
    Disable,          // they can't be fused
    KnackOnly,        // only senses are passed on
    GaugeUp,          // fills the gauge that leads to a higher maximum level
    GaugeUpSeries,    // the same, and they are of one group of series
    MaxLevelUp,       // the maximum level rises at once
};

FusionType GetFusionType(const MasterCard& base, const MasterCard& trainer);
FusionType GetFusionType(std::uint64_t baseUserCardId, std::uint64_t trainerUserCardId);

constexpr bool EnableToFusion(FusionType type) { return type != FusionType::Disable; }
constexpr bool IsKnackOnly(FusionType type) { return type == FusionType::KnackOnly; }
constexpr bool IsMaxLevelUpProbable(FusionType type) { return type >= FusionType::GaugeUp; }
constexpr bool IsDirectMaxLevelUp(FusionType type) { return type == FusionType::MaxLevelUp; }

}    // namespace Qm::FusionUtil
