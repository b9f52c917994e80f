// A season of the clubs' league: who meets whom and when, the goals, and the places in the table. All of it follows from the
// day on which it begins and from what players have cheered, so nothing of it needs to be kept.
#pragma once

#include "client/workdata/enums/Pravel.h"
#include "engine/text/DateTime.h"

#include <array>
#include <functional>
#include <vector>

namespace standin {

struct LeagueMatch {
    enum State { PLANNED = 0, LINED_UP = 1, IN_PLAY = 3, OVER = 9 };    // as clients know them

    std::uint64_t Id = 0;
    CSDEF::PRAVEL::DIV Division{};
    int Index = 1;                                 // the matchday, from 1 on; the play-offs begin again
    std::array<int, 2> Clubs{};                    // home and away
    engine::DateTime KickOff;
    std::array<std::int64_t, 2> Cheered{};         // how much stronger players have made them, in tenths of a percent

    State StateAt(engine::DateTime now) const;
    int GoalsAt(engine::DateTime now, std::size_t side) const;
};

// Each club meets each other one of its division twice, a match a day. Then the first four play two days for the cup. The larger division
// begins earlier, so that both end together.
class LeagueSeason {
public:
    static constexpr int DAYS = 42;                // before those for the cup

    // Asked for each match, which has all but that.
    using Cheers = std::function<std::int64_t(const LeagueMatch& match, std::size_t side)>;

    // Clubs meet in an order that is drawn for it, or in that of the tables.
    LeagueSeason(engine::DateTime firstDay, const Cheers& cheers, bool isDrawn = true);

    std::vector<LeagueMatch> MatchesOf(int club, engine::DateTime now) const;    // play-offs once they are known
    int PlaceAfter(const LeagueMatch& match, std::size_t side) const;

private:
    std::vector<std::vector<int>> _divisions;      // their clubs
    std::vector<LeagueMatch> _matches;

    void add(CSDEF::PRAVEL::DIV division, int index, int home, int away, engine::DateTime day, const Cheers& cheers);
    std::vector<int> table(std::vector<int> clubs, int days) const;              // the first one leads
};

}    // namespace standin
