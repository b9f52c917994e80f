// How matches begin and end here: for the commands of all modes. One that is played is asked for with a deck and a kit, and stays open,
// also over nights and new starts of the game, until its end is reported. All learn from it then, and open the boxes of its points. What
// else it brings in a mode stands in the file of that mode:
//
//     void end(Call& call, const MatchEnd& match) { if (match.Result == RESULT::WIN) match.Answer["StageId"] = openNext(call); }
//
//     const Ending ROAD_ENDING(TYPE::CHAMP_ROAD, end);
#pragma once

#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/enums/Match.h"
#include "standin/server/Command.h"

#include <optional>

namespace standin {

constexpr std::int64_t QUICK_SETTING = 16;         // for matches that are played again and again
constexpr std::int64_t RANKED_SETTING = 17;        // for those between players: who gives up has lost, and is told so
constexpr std::int64_t WATCHED_SETTING = 11;       // for those that are only seen: who leaves loses nothing, and they don't go on later

struct MatchPlan {
    CSDEF::MATCH::TYPE Type{};
    std::int64_t Id = 0;                           // what the mode knows it by; of leagues the day
    std::string Name;
    Data::Table Rival;                             // who is played: see Teams.h
    std::int64_t Npc = 0;                          // the number that the mode has for him, if the client must know it when the match goes on
    Data::Table Own;                               // empty: the deck and the kit that the command asks for
    bool IsHome = true;                            // the player's side
    std::optional<std::uint32_t> Seed;             // the same teams and seed are the same match. Without one it's new
    std::int64_t Setting = 1;                      // a row of MasterMatchSetting; QUICK_SETTING shows tips in place of both line-ups
    std::int64_t EpReward = 0;                     // what its points bring: a group of MasterEpReward
    std::string Campaigns;                         // that may change it: a list that the mode has
    std::int64_t Gp = 0, Bp = 0;                   // that it takes
    std::int64_t UserExp = 0, CardExp = 0;         // that it brings; half of it to who loses
    std::string Result;                            // where the client looks for it, below Result > Mode
};
void StartMatch(Call& call, const MatchPlan& plan);

// Only tells of it: for matches of leagues, those that are seen again, and those that the player is still thinking about. It takes and
// brings nothing, and leaves none open.
void WatchMatch(Call& call, const MatchPlan& plan);
Data::Table MatchReply(Call& call, const MatchPlan& plan);     // what it tells

// What came of it. The other figures of the report are in the parameters.
struct MatchEnd {
    const Value Match;                             // Match["Reply"] has begun it; beside that stands what the mode has noted at Notes["Match"]
    const CSDEF::MATCH::RESULT Result;             // NONE: the player has given up, and learns nothing
    const Value Answer;                            // where the client looks for what it brings
};
struct Ending {
    Ending(CSDEF::MATCH::TYPE type, void (*end)(Call& call, const MatchEnd& match));
};
void EndMatch(Call& call, const MatchEnd& match);  // as its mode has it

// A tactical formation learns by being played, in matches that teach cards. Each rank brings a point. False: it's an ordinary one, or
// has the highest rank.
bool Practise(const Owner& player, std::uint64_t formationId);

Data::Table ShownAccount(const Owner& player);     // to his client: as before a match whose result is told only now

// Coins for the store of the mode: each text, by its id, with what is paid for it.
struct CoinLine { const char* Text; std::int64_t Coins; };
void PayCoins(Call& call, const MatchEnd& match, CSDEF::COIN_STORE::STORE_ID store, const std::vector<CoinLine>& lines);

// Those that run now, of the list that the mode has, and what the player pays while they do.
std::vector<std::uint64_t> RunningCampaigns(const Owner& player, std::string_view campaigns);
std::int64_t DiscountedGp(const Owner& player, std::int64_t gp, std::string_view campaigns);

// A text of the tables as this player reads it: "港町の朝 | Morning in the harbour", or its id.
std::string TextFor(const Owner& player, const std::string& cell);

}    // namespace standin
