// Players who meet: the ladder and the tournament. Who enters is found an opponent at the second question.
#include "standin/server/Drawn.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::TYPE;

// Of some who want to play too, the one whose level is the nearest.
std::uint64_t findRival(const Call& call) {
    // Eight candidates are drawn for each match. Those of match 5 use the numbers 40 to 47 and
    // those of match 6 use 48 to 55, so no two matches share a number.
    constexpr std::uint64_t WAITING = 8;
    const auto own = std::uint64_t(call.User["UserId"].Number()), match = std::uint64_t(call.Notes["Matches"].Number());
    std::pair<std::int64_t, std::uint64_t> nearest{std::numeric_limits<std::int64_t>::max(), 0};
    for (std::uint64_t i = 0; i < WAITING; ++i) {
        const std::uint64_t id = OtherUser::FIRST_ID + Drawn(own, match * WAITING + i, OtherUser::COUNT);
        // The pair is compared by distance first and then by id, so of two candidates equally near
        // the lower id wins. The start value is the greatest distance there is, so that a real
        // candidate replaces it.
        nearest = std::min(nearest, {std::abs(FindOtherUser(id, call.Now).Level - call.User["Level"].Number()), id});
    }
    return nearest.second;
}

void enter(Call& call, std::int64_t bp) {
    // Entering only checks that the BP are there. The amount is noted and goes into the match plan
    // when the match starts.
    if (bp < 0 || BpOf(call) < bp) throw Refusal();
    // A new entry replaces the whole note, with its count of questions, so that a second entry
    // starts the search afresh.
    call.Notes["Search"] = Data::Table{{"DeckId", call.Params["DeckId"].Number()}, {"UniformSide", call.Params["UniformSide"].Number()}, {"Bp", bp}};
}

// The match begins with what the player has entered with.
void poll(Call& call, MatchPlan plan) {
    const Value search = call.Notes["Search"];
    if (!search.Exists()) throw Refusal();
    const Value answer = call.Result["Mode"][plan.Result]["Polling"];
    answer["IsMatchingFailed"] = false;
    search["Asked"] += 1;
    // The first question makes Asked 1 and ends here, with only IsMatchingFailed told. The second
    // makes it 2 and goes on to the match.
    if (search["Asked"].Number() < 2) return;
    // The polling request gets the deck and side noted at entry, which has to be done before
    // StartMatch is called.
    for (auto name : {"DeckId", "UniformSide"}) call.Params[name] = search[name];
    const std::uint64_t rival = findRival(call);
    plan.Rival = UserTeam(call, rival);
    plan.Bp = search["Bp"].Number();
    plan.UserExp = 30, plan.CardExp = 300;
    StartMatch(call, plan);
    answer["RivalUserId"] = rival;
    answer["MatchRoomId"] = "room" + std::to_string(call.Notes["Matches"].Number());
    // With the note gone, a further poll is refused until the player enters again.
    search.Remove();
}

// A poll after this finds no search and is refused.
void cancel(Call& call) { call.Notes["Search"].Remove(); }

void enterLadder(Call& call) { enter(call, call.Params["ConsumeBp"].Number()); }
void enterTournament(Call& call) { enter(call, call.Mode["Tm2.Taikais"][std::uint64_t(call.Params["TmId"].Number())]["User.ConsumeBp"].Number()); }

void pollLadder(Call& call) {
    poll(call, {.Type = TYPE::VS_MODE, .Name = TextFor(call, "VS | Versus"), .Result = "Vs"});
    // The first poll starts no match, so there is nothing to add to then.
    if (const Value match = call.Result["StartMatch"]; match.Exists())
        for (const char* team : {"HomeTeam", "AwayTeam"})
            match[team]["Mode.Vs"] = Data::Table{{"ConsumeBp", 1}, {"VsStadiumRank", 1}, {"VsStadiumLv", 1}, {"VsChallengeId", 1}, {"VsChallengeAp", 10}};
}

void pollTournament(Call& call) {
    poll(call, {.Type = TYPE::TOURNAMENT2, .Id = call.Params["TmId"].Number(), .Name = TextFor(call, "トーナメント | Tournament"), .Result = "Tm2"});
}

void begin(const Owner& player, bool) {
    for (const char* mode : {"Vs", "Tm2"}) player.Mode[mode]["PollingIntervalSec"] = 2;
    player.Mode["Tm2.PollingTimeoutSec"] = 60;
}

}    // namespace

const Beginning MEETING_BEGINNING(begin);

const Commands MEETING{
    {"mode.vs.EnterMatch", enterLadder},
    {"mode.vs.Polling", pollLadder},
    {"mode.vs.CancelMatch", cancel},
    {"mode.tm2.EnterMatch", enterTournament},
    {"mode.tm2.Polling", pollTournament},
    {"mode.tm2.CancelMatch", cancel},
};

}    // namespace standin
