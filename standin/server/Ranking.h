// An event's ranking: the 200 made-up users, whose points grow as its days go by, and all players who have won points in it. What its
// groups of MasterReward bring for points and places.
//
//     const Value points = call.Mode["Jd.User.Pt"];
//     const Data::Table rewards = GiveForPoints(call, TOTAL_POINTS, points.Number(), points.Number() + won);
//     points += won;
//     const Ranking ranking(call, "jd");
//     const std::int64_t place = ranking.PlaceOf(own);
//     if (const Ranked* next = ranking.At(place - 1)) ...
#pragma once

#include "standin/content/Rows.h"
#include "standin/server/Command.h"

#include <functional>

namespace standin {

struct EventTimes;

struct Ranked {
    std::uint64_t User = 0;
    std::int64_t Points = 0;
};

// Names are those of the calendar, see Plans.h. Where each event keeps its points stands in Ranking.cpp.
class Ranking {
public:
    Ranking(const Call& call, const std::string& event);

    std::int64_t PlaceOf(std::uint64_t user) const;       // from 1 on; 0: he has no points. Nobody shares one
    const Ranked* At(std::int64_t place) const;           // none if nobody is there

private:
    std::vector<Ranked> _ranked;
};

// What a made-up user has won by then.
std::int64_t PointsOfOther(std::uint64_t user, const std::string& event, const EventTimes& times, engine::DateTime time);

// One of them, as clients know users. They call the player by his club in the row beside the list, and so does this. Others have their own
// names: many follow the same club.
Data::Table TellRanked(const Call& call, std::uint64_t user);

// As the client shows it: the first ten, and who stands before and after the player.
void TellRanking(const Call& call, const std::string& event, const Value& answer);

// Gives each row of a group as often as it counts, at once or into the present box, and returns what it was, as replies tell of it.
// With a letter all of it goes there: for who didn't come in time.
using Times = std::function<std::int64_t(const content::Rows& row)>;
inline std::int64_t Once(const content::Rows&) { return 1; }
Data::Table GiveGroup(const Owner& player, std::int64_t group, const Times& timesOf = Once, const std::string& letter = "");
Data::Table GiveForPoints(const Owner& player, std::int64_t group, std::int64_t before, std::int64_t now, const std::string& letter = "");    // of rewards in between
Data::Table GiveForPlace(const Owner& player, std::int64_t group, std::int64_t place, std::int64_t division = 0, const std::string& letter = "");    // 0: there are none
bool IsForPlace(const content::Rows& row, std::int64_t place);

// Once an event's rewards have begun, its player hears a single time which place he had and gets what it brings.
void GiveLastResult(Call& call, const std::string& event, std::int64_t group, const Value& answer);

// Who hasn't come for them finds the rewards in his present box, once the next event is announced.
void PostMissedResults(const Owner& player, GameServer& server);

}    // namespace standin
