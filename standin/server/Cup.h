// The cup: days with periods, as the tables have them, and then some in which its result stands. A new one follows each week. Its players are
// the 200 made-up users and the player himself.
//
//     const Cup cup = Cup::Now(call);
//     const Data::Table best = cup.BestDays(call);
//     cup.AddScore(call, points);                     // of a match that has ended
//     answer["Rank"] = cup.PlaceOf(IdOf(call));
#pragma once

#include "standin/server/Command.h"

#include <array>

namespace standin {

struct CupPeriod { int Day = 0, No = 0; engine::DateTime Start, End; };
struct CupRow { std::uint64_t User = 0; int Club = 0; std::int64_t Score = 0; };

class Cup {
public:
    static constexpr int PERIOD_MINUTES = 180;

    static bool IsOn(const Call& call);                // this server plays one: see vmard-server --help
    static Cup Now(Call& call);                        // else it's refused
    static Data::Table History(Call& call);            // of all that are over in which the player has points

    std::int64_t Number = 0, Edition = 1;              // how many there have been; the row of MasterTm
    engine::DateTime Begin, End;                       // midnight of its first day; when the next one begins
    std::vector<CupPeriod> Periods;

    int Days() const { return Periods.back().Day; }
    int Day(engine::DateTime time) const;              // from midnight on; the last one stays
    engine::DateTime ResultDt() const;                 // from then on its result stands
    bool IsOver(engine::DateTime time) const { return time >= ResultDt(); }
    const CupPeriod& Next(engine::DateTime time) const;    // of the day: the one in play, or to come, or its last

    // The player. His notes begin anew with each cup.
    Value NotesOf(const Owner& player) const { return player.Notes["Cup"]; }
    void AddScore(const Owner& player, std::int64_t score) const;
    std::int64_t ScoreOf(const Owner& player, int day) const;          // his three best matches of it
    std::vector<std::pair<int, std::int64_t>> BestDays(const Owner& player, int until) const;      // day and score, three at most

    // All who have points by then, the best first. A club's own ranking has its places anew.
    std::vector<CupRow> Ranking(const Call& call, engine::DateTime time, int club = 0) const;
    std::int64_t PlaceOf(const Call& call, engine::DateTime time) const;       // the player's; 0: he has none
};

// What the player's last place has brought, as windows tell of it. It's given when he first hears of that place, or when the next cup begins.
Data::Table RewardsOf(Call& call, const Cup& cup, std::int64_t place);

}    // namespace standin
