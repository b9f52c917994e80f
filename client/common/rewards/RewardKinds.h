// The table behind ItemUtil: what is special about each category of rewards.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Reward.h"

#include <optional>
#include <string>

namespace Qm::ItemUtil {

struct Reward {
    CSDEF::REWARD::CATE cate;
    std::uint32_t id = 0, subId = 0, number = 0;
    bool otherName = false;
};

// ONCE: a second one does no harm. USED: it is never kept.
enum class Held { UNKNOWN, COUNTED, ONCE, USED };
enum class Bulk { UNKNOWN, YES, NO };

struct Kind {
    CSDEF::REWARD::CATE cate;
    int priority = 0;
    std::uint32_t max = 0;                             // 0: not known, or worked out
    Held held = Held::UNKNOWN;
    Bulk bulk = Bulk::UNKNOWN;
    std::string (*name)(const Reward&) = nullptr;      // without one there is a text for each reward
    std::uint32_t (*have)(const Reward&) = nullptr;
    std::string (*desc)(const Reward&) = nullptr;      // the same
};
const Kind& KindOf(CSDEF::REWARD::CATE cate);          // one that knows nothing if the table has none

std::string ItemObtain(const Reward& item);
std::optional<std::uint32_t> ItemMax(const Reward& item);

}    // namespace Qm::ItemUtil
