// How a player spends points on the nine masteries of a tactical formation, before saying so.
#pragma once

#include <array>
#include <cstdint>
#include <numeric>

struct MasteryPoints {
    static constexpr std::uint32_t MAX_MASTERY_LEVEL = 5;
    static constexpr std::size_t MASTERY_NUM = 9;

    std::array<std::uint32_t, MASTERY_NUM> fixed{}, added{};    // levels that the server knows, and new ones
    std::uint32_t rest = 0;                                     // points that the formation has

    static std::uint32_t Sum(const std::array<std::uint32_t, MASTERY_NUM>& levels) { return std::accumulate(levels.begin(), levels.end(), 0u); }
    std::uint32_t Left() const { return rest - std::min(rest, Sum(added)); }

    // One level more, up to the highest; from there, or without points, back to where it was. False if neither is possible.
    bool Tap(std::size_t item) {
        std::uint32_t& more = added.at(item);
        if (fixed[item] >= MAX_MASTERY_LEVEL || (!Left() && !more)) return false;
        more = Left() && fixed[item] + more < MAX_MASTERY_LEVEL ? more + 1 : 0;
        return true;
    }
};
