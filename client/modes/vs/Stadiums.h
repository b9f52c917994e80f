// The ladder's ranks are stadiums, each with some levels, and ability points (AP) lead from one level to the next.
#pragma once

#include "client/Client.h"

#include <optional>

namespace Qm { struct MasterVsStadiumRankLv; }
namespace Qm::WorkData::Mode::Vs { struct UserWork; }

namespace Stadiums {

std::optional<Qm::MasterVsStadiumRankLv> Find(std::uint32_t rank, std::uint32_t level);    // levels count from 1
std::uint32_t LevelsOf(std::uint32_t rank);        // how many it has

struct Standing {
    std::uint32_t rank = 0, level = 0, ap = 0;
    static Standing Of(const Qm::WorkData::Mode::Vs::UserWork& user);
    std::uint32_t NextAp() const;                  // with which the level is full
    bool IsHighest() const;                        // there is no higher rank, and this is its last level
};

// The way that points lead up from there, level by level.
struct Stretch {
    enum class End { HERE, LEVEL, RANK, TOP };     // what follows it: nothing, the next level, the next rank; nothing because there is none
    Standing from;
    std::uint32_t to = 0;                          // its points then
    End end{};
};
std::vector<Stretch> Climb(Standing from, std::uint32_t points);
Standing After(const Stretch& stretch);

// A meter of ten parts, each of which goes through ten colours while it fills. 0: it's dark.
int ColorOf(std::uint32_t nextAp, std::uint32_t ap, int part);

// What a challenge is worth, with scarves for it. Their rate counts in whole hundreds.
std::uint32_t WorthOf(std::uint32_t challengeAp, std::uint32_t scarves, std::uint32_t rate);

}    // namespace Stadiums
