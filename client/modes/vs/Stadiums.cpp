#include "client/modes/vs/Stadiums.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/workdata/nodes/Vs.h"

#include <algorithm>

using Qm::MasterData;

namespace Stadiums {

std::optional<Qm::MasterVsStadiumRankLv> Find(std::uint32_t rank, std::uint32_t level) {
    for (const auto row : MasterData::VsStadiumRankLv)
        if (row.VsStadiumRank() == rank && row.VsStadiumLv() == level) return row;
    return std::nullopt;
}

std::uint32_t LevelsOf(std::uint32_t rank) {
    return std::uint32_t(std::ranges::count_if(MasterData::VsStadiumRankLv, [rank](auto row) { return row.VsStadiumRank() == rank; }));
}

Standing Standing::Of(const Qm::WorkData::Mode::Vs::UserWork& user) { return {user.VsStadiumRank(), user.VsStadiumLv(), user.Ap()}; }

std::uint32_t Standing::NextAp() const {
    const auto row = Find(rank, level);
    return row ? row->NextAp() : 0;
}

bool Standing::IsHighest() const { return level == LevelsOf(rank) && !Find(rank + 1, 1); }

std::vector<Stretch> Climb(Standing from, std::uint32_t points) {
    using enum Stretch::End;
    std::vector<Stretch> way;
    for (;;) {
        const std::uint32_t next = from.NextAp(), missing = next - std::min(next, from.ap);
        if (points < missing || !Find(from.rank, from.level)) {
            way.push_back({from, from.ap + points, HERE});
            return way;
        }
        const bool isLast = from.level >= LevelsOf(from.rank);
        way.push_back({from, from.ap + missing, !isLast ? LEVEL : Find(from.rank + 1, 1) ? RANK : TOP});
        if (way.back().end == TOP) return way;
        points -= missing;
        from = After(way.back());
    }
}

Standing After(const Stretch& stretch) {
    switch (stretch.end) {
        case Stretch::End::LEVEL: return {stretch.from.rank, stretch.from.level + 1};
        case Stretch::End::RANK: return {stretch.from.rank + 1, 1};
        default: return {stretch.from.rank, stretch.from.level, stretch.to};
    }
}

int ColorOf(std::uint32_t nextAp, std::uint32_t ap, int part) {
    constexpr std::uint64_t ALL = 100;
    constexpr int COLORS = 10;
    const std::uint64_t hundredths = nextAp ? (ap * ALL + nextAp - 1) / nextAp : ap ? ALL : 0;    // those that have begun
    return std::clamp(int(std::min(hundredths, ALL)) - part * COLORS, 0, COLORS);
}

std::uint32_t WorthOf(std::uint32_t challengeAp, std::uint32_t scarves, std::uint32_t rate) { return scarves ? challengeAp * (rate / 100 + 1) : challengeAp; }

}    // namespace Stadiums
