/*
 * Works out a whole league season when it is constructed: each division's matchdays first, then
 * the play-offs between the first four of its final table. That can be done before a ball is
 * kicked, as the goals aren't stored but drawn from a match's id, its side and its cheers, so
 * every later question gets the same answer. The order of the steps matters: a match's id follows
 * from how many were added before it, and the table needs all matches of its division to be there.
 */
#include "standin/server/LeagueSeason.h"

#include "standin/server/Competition.h"
#include "standin/server/Drawn.h"
#include "standin/server/Tables.h"

#include <map>

namespace standin {

using CSDEF::PRAVEL::DIV, engine::DateTime;

namespace {

constexpr double HOUR = 3600, DAY = 24 * HOUR, LINED_UP_BEFORE = 2 * DAY, LASTS = 2 * HOUR, KICK_OFF = 19 * HOUR;
// Later than any goal, so GoalsAt() counts the full score with it.
constexpr DateTime AT_THE_END(INT64_MAX);

// In another order for each season, so that they meet in another one.
std::vector<int> clubsOf(DIV division, DateTime firstDay, bool isDrawn) {
    std::vector<int> clubs;
    for (auto row = Table("MasterLeagueDivision"); row.Next();)
        if (int(row.Number("division")) == int(division)) clubs.push_back(int(row.Number("id")));
    // Clubs with equal draws are sorted by id, so one first day always gives one order.
    if (isDrawn) std::ranges::sort(clubs, {}, [&](int club) { return std::pair(Drawn(std::uint64_t(club), std::uint64_t(firstDay.Ticks / DateTime::DAY), 1000), club); });
    return clubs;
}

bool holds(const auto& clubs, int club) { return std::ranges::find(clubs, club) != clubs.end(); }
int leadOfHome(const LeagueMatch& match) { return match.GoalsAt(AT_THE_END, 0) - match.GoalsAt(AT_THE_END, 1); }

}    // namespace

LeagueMatch::State LeagueMatch::StateAt(DateTime now) const {
    const double away = KickOff.SecondsSince(now);
    return away > LINED_UP_BEFORE ? PLANNED : away > 0 ? LINED_UP : away > -LASTS ? IN_PLAY : OVER;
}

// Half a percent more strength is a goal more in one of ten matches.
int LeagueMatch::GoalsAt(DateTime now, std::size_t side) const {
    constexpr std::uint64_t FOR_A_GOAL = 50;
    // The lower of two draws makes high scores rare. Each draw has a number of its own for each
    // side, so that the sides don't score alike.
    const std::uint64_t goals = std::min(Drawn(Id, side, 5), Drawn(Id, side + 2, 7)) + (Drawn(Id, side + 4, FOR_A_GOAL) < std::uint64_t(Cheered[side]));
    int scored = 0;
    // Each goal has its own moment after the kick-off, so the score only grows with the time that
    // is asked for.
    for (std::uint64_t goal = 1; goal <= goals; ++goal) scored += now >= KickOff.AddSeconds(double(Drawn(Id, goal * 10 + side, std::uint64_t(LASTS))));
    return scored;
}

LeagueSeason::LeagueSeason(DateTime firstDay, const Cheers& cheers, bool isDrawn) {
    const auto day = [&](int number) { return firstDay.Midnight().AddSeconds(number * DAY); };
    for (const DIV division : {DIV::P1, DIV::P2}) {
        // This reference holds only until the next division is appended, which happens after its
        // last use.
        const std::vector<int>& clubs = _divisions.emplace_back(clubsOf(division, firstDay, isDrawn));
        const int count = int(clubs.size()), days = 2 * (count - 1);
        if (count < 4 || count % 2) continue;
        for (int index = 0; index < days; ++index)
            for (const auto& [home, away] : PairsOf(clubs.size(), std::size_t(index))) add(division, index + 1, clubs[home], clubs[away], day(DAYS - days + index), cheers);
        const std::vector<int> best = table(clubs, days);
        std::array<int, 2> winners{}, losers{};
        for (std::size_t pair = 0; pair < 2; ++pair) {
            // The first meets the fourth, and the second the third.
            add(DIV::PLAYOFF, 1, best[pair], best[3 - pair], day(DAYS), cheers);
            const bool isHomeOut = leadOfHome(_matches.back()) < 0;    // a draw is enough for who stands higher
            winners[pair] = _matches.back().Clubs[isHomeOut];
            losers[pair] = _matches.back().Clubs[!isHomeOut];
        }
        for (const auto& [home, away] : {winners, losers}) add(DIV::PLAYOFF, 2, home, away, day(DAYS + 1), cheers);
    }
}

void LeagueSeason::add(DIV division, int index, int home, int away, DateTime day, const Cheers& cheers) {
    constexpr std::uint64_t MOST_MATCHES = 1'000, MOST_DAYS = 1'000'000;
    // The first match is dated by its midnight and later ones by its kick-off, which is on the
    // same day, so all share one season number. The id is what goals are drawn from: adding
    // matches in another order changes results.
    const std::uint64_t season = std::uint64_t((_matches.empty() ? day : _matches.front().KickOff).Ticks / DateTime::DAY) % MOST_DAYS;
    _matches.push_back({season * MOST_MATCHES + _matches.size() + 1, division, index, {home, away}, day.AddSeconds(KICK_OFF)});
    LeagueMatch& added = _matches.back();
    // The cheers must be set before anybody asks for goals, as the play-offs do at once.
    added.Cheered = {cheers(added, 0), cheers(added, 1)};
}

std::vector<int> LeagueSeason::table(std::vector<int> clubs, int days) const {
    constexpr int WIN = 300, DRAW = 100;               // points, then goals
    std::map<int, int> points;
    for (const LeagueMatch& match : _matches) {
        if (match.Division == DIV::PLAYOFF || match.Index > days) continue;
        const int ahead = leadOfHome(match);
        // A 3-1 win brings 302 to the home side and -2 to the other one.
        points[match.Clubs[0]] += (ahead > 0 ? WIN : ahead ? 0 : DRAW) + ahead;
        points[match.Clubs[1]] += (ahead < 0 ? WIN : ahead ? 0 : DRAW) - ahead;
    }
    // Among equals the lower id leads.
    std::ranges::sort(clubs, std::greater(), [&](int club) { return std::pair(points[club], -club); });
    return clubs;
}

std::vector<LeagueMatch> LeagueSeason::MatchesOf(int club, DateTime now) const {
    std::vector<LeagueMatch> own;
    for (const LeagueMatch& match : _matches) {
        // With a kick-off at 19:00 that is 21:00 of the day before.
        const bool isKnown = match.Division != DIV::PLAYOFF || now >= match.KickOff.AddSeconds(LASTS - DAY);    // the day before is over
        if (isKnown && holds(match.Clubs, club)) own.push_back(match);
    }
    return own;
}

int LeagueSeason::PlaceAfter(const LeagueMatch& match, std::size_t side) const {
    const int club = match.Clubs[side];
    for (auto& clubs : _divisions) {
        if (!holds(clubs, club)) continue;
        // Full scores count here, even if the matchday is still in play. After a play-off it's the
        // final table of the division, as table() skips play-offs.
        const std::vector<int> sorted = table(clubs, match.Division == DIV::PLAYOFF ? INT32_MAX : match.Index);
        return int(std::ranges::find(sorted, club) - sorted.begin()) + 1;
    }
    return 0;
}

}    // namespace standin
