// What the player is warned of before cards are used up.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

#include <vector>

namespace Qm::CardUtil {

ENUM(ALERT, None, Rarity_Rank3, Rarity_Rank4, Rarity_Rank5, Kira_Card, Level_2Over, Sense_LimitBreaked, Sense_RankB,
     Sense_RankA, SpSkill_Unlocked, Training_SameName, Grade_Upper_55, Grade_Upper_70, Grade_Upper_85, Grade_Upper)

using UserCardIds = std::vector<std::uint64_t>;

// One of each kind at most: grade, shine, level, senses, skills.
std::vector<ALERT> GetAlertStatusList(const UserCardIds& cards);
std::vector<ALERT> GetAlertStatusListForTraining(std::uint64_t baseUserCardId, const UserCardIds& cards);
std::vector<ALERT> GetAlertStatusListForFusion(std::uint64_t baseUserCardId, const UserCardIds& cards);

// Whether enough different cards are left to fill a deck that has no players from overseas.
bool checkSell(const UserCardIds& cards);

bool IsSameCard(std::uint32_t cardA, std::uint32_t cardB);    // they show the same player

}    // namespace Qm::CardUtil
