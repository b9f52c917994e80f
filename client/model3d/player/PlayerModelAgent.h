// Describes players for any screen: by a card and what he wears, all by their rows in the tables.
#pragma once

#include "client/model3d/player/PlayerModelConfig.h"

namespace model3d {

struct PlayerLook {
    std::uint32_t CardId = 0;                          // none: a plain player, who shows what he wears
    std::uint32_t UniformId = 0, SocksUniformId = 0, MainColorId = 0, SubColorId = 0;    // the last three are for uniforms that players colour
    bool IsKeeper = false, IsCaptain = false;
    std::uint32_t UniformNumber = 0;                   // 0: that of his card
    bool operator==(const PlayerLook&) const = default;
};

namespace PlayerModelAgent {

Answer<PlayerModelConfig> GetModel(PlayerLook look);

// All that he needs, to be downloaded before.
std::vector<std::string> GetAssetBundleList(const PlayerLook& look, const PlayerModelConfig& model);

}    // namespace PlayerModelAgent

}    // namespace model3d
