// The ladder in which players meet: what other screens need of it.
#pragma once

#include "client/framework/text/TextResources.h"

namespace VsModeDataManager {

constexpr char VS_MODE_MAIN_BUNDLE[] = "qm/menu/match/vs/vs_mode_main", VS_MODE_MAIN_BUNDLE_SUB[] = "qm/menu/match/vs/vs_mode_main_sub";

inline std::string getStadiumRankName(std::uint32_t rank) { return Qm::TextResources::GetText("VS__RANK_" + std::to_string(rank)); }

}    // namespace VsModeDataManager
