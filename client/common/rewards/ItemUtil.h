// What players read about rewards, and how many of them they may have.
//
// A reward has a category and two numbers: for items their kind (CSDEF::ITEM::CATE) and the item's id, for most others
// only the id of a master row. REWARD_ID stands for the reward that a row of the reward table describes.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Reward.h"

#include <string>

namespace Qm::ItemUtil {

using CSDEF::REWARD::CATE;

// Bit 0 of the option asks for the other name that some have, such as the nickname on a card. Only amounts of money and
// jewels show the number.
std::string GetRewardName(CATE cate1, std::uint32_t cate2, std::uint32_t cate3, std::uint64_t option = 0,
                          std::uint32_t number = 0);
std::string GetRewardDesc(CATE cate1, std::uint32_t cate2, std::uint32_t cate3);      // empty if there is nothing to say
std::string GetRewardObtain(CATE cate1, std::uint32_t cate2, std::uint32_t cate3);    // where the player finds more

struct Have {
    std::uint32_t num = 0;
    bool isCounted = true;     // false: the player has it or not
};
Have GetRewardHaveNum(CATE cate1, std::uint32_t cate2, std::uint32_t cate3);
std::uint32_t GetRewardMaxHaveNum(CATE cate1, std::uint32_t cate2, std::uint32_t cate3);
bool CheckItemGetMax(std::uint32_t add, CATE cate1, std::uint32_t cate2, std::uint32_t cate3);    // these would be too many

bool CheckItemBulkGet(CATE cate1, std::uint32_t cate2);    // it may be received together with others
int GetRewardPriority(CATE cate1);                         // lists begin with the lowest

}    // namespace Qm::ItemUtil
