// The levels of cards. Limit breaks raise the highest one by one each, up to ten times.
#pragma once

#include "client/Client.h"

#include <map>
#include <optional>

namespace Qm { struct MasterCardLevel; }

namespace Qm::CardUtil {

constexpr std::uint32_t LB_UP_LEVEL = 1, LB_NUM_MAX = 10;

std::uint32_t GetLevelMax(std::uint32_t cardId, std::uint32_t lbCnt);
std::uint32_t GetLevel(std::uint32_t cardId, std::uint64_t exp, std::uint32_t lbCnt);
std::uint64_t GetExp(std::uint32_t cardId, std::uint32_t level);       // that it takes in all; 0 if there is no such level
std::uint32_t GetLbCnt(std::uint32_t cardId, std::uint32_t level);     // that the card needs for this level
std::map<std::uint32_t, std::uint64_t> GetLevelExpList(std::uint32_t cardId, std::uint32_t lbCnt);    // for LevelExpManager
bool IsTrainable(std::uint64_t userCardId);                            // it can still rise
std::optional<MasterCardLevel> GetMasterCardLevel(std::uint32_t rarity, std::uint32_t series, std::uint32_t level);

// Levels of another kind, earned with excitement points.
struct EpLevel {
    std::uint32_t level;
    std::uint64_t gathered, needed;    // of the points between this level and the next; both 0 at the highest
};
EpLevel GetEpLevel(std::uint32_t epTotal, std::uint32_t rarity, std::uint32_t series);
std::map<std::uint32_t, std::uint64_t> GetEpLevelList(std::uint32_t cardId);           // for LevelExpManager, up to the card's highest

}    // namespace Qm::CardUtil
