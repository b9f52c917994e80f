// When which mode is on. Events come again and again, and never all at once, so that there is always something to play.
//
//     if (PhaseOf(call, "jd") != Phase::MATCH) throw Refusal();
//
// Their names and days stand in Plans.cpp. With the server's option `--phase jd=REWARD` that phase begins today, and the others
// follow in their time. Competitions that the server plays have their days from `--plays`: see Competition.h.
#pragma once

#include "engine/data/Enum.h"
#include "standin/server/Command.h"

#include <map>

namespace standin {

ENUM(Phase, NONE, PREPARATION, MATCH, COUNTING, REWARD)

struct EventTimes {
    std::int64_t Number = 0;                              // which time it is; what players had in another one is over. 0: it's never on
    engine::DateTime Announced, Start, MatchEnd, End, RewardEnd;    // each ends the phase before it

    Phase PhaseAt(engine::DateTime now) const;
};

constexpr double LEGION_HOURS = 21;                       // of each of its days there are matches

class Calendar {
public:
    explicit Calendar(std::map<std::string, Phase> given);    // NONE: it isn't on at all

    EventTimes Of(const std::string& event, engine::DateTime now) const;

private:
    const std::map<std::string, Phase> _given;
    mutable std::int64_t _today = 0;                      // when it was asked for the first time
};

Phase PhaseOf(const Call& call, const std::string& event);

// Players hear of it when they sign in, and with the data of their home screen.
void TellPlans(const Owner& player, const Calendar& events);
void TellPlans(const Owner& player, GameServer& server);   // of this server, and what was missed of the last events is posted
void TellPlans(const Call& call);
void TellElevenMatch(const Owner& player);
void TellLegion(const Owner& player, const EventTimes& event);
void PostMissedLegionDay(const Owner& player, GameServer& server);
void PostMissedBosses(const Owner& player, GameServer& server);    // their boxes, and the points that count for a place
void TellLeague(Call& call);                               // on servers that play one, here and below
void TellSpecialLeagues(Call& call);
void MarkForSpecialLeagues(const Owner& player, std::uint64_t userCardId);     // a new card, which says at once whether it may play
void TellTournament(Call& call);
void TellPravel(Call& call);
void TellSpecialMatches(const Owner& player);
void TellRoadEvent(const Owner& player, const EventTimes& event);
void TellSets(const Owner& player, const EventTimes& event);
void TellRoadBox(const Owner& player);                     // what its tickets can do now
void RenewCampaign(const Owner& player);                  // a new one follows the last, and each day has its free draw

}    // namespace standin
