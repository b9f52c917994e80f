#include "standin/server/Meeting.h"

#include "standin/server/Decks.h"
#include "standin/server/Drawn.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Purse.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

// How far those are trained who begin for the deck.
std::int64_t cardLevel(const Owner& player, const Value& deck) {
    constexpr int STARTERS = 11;
    std::int64_t levels = 0;
    for (int place = 1; place <= STARTERS; ++place) levels += player.User["Cards"][std::uint64_t(deck[CardAt(place)].Number())]["Level"].Number();
    return levels / STARTERS;
}

// Of some who want to play too, the one whose team is trained most nearly as the player's is. Cards learn much faster than their manager.
std::uint64_t findRival(const Call& call, std::int64_t deck) {
    constexpr std::uint64_t WAITING = 8;
    const std::int64_t level = cardLevel(call, call.User["Decks"][std::uint64_t(deck)]);
    const auto own = IdOf(call), match = std::uint64_t(call.Notes["Matches"].Number());
    std::pair<std::int64_t, std::uint64_t> nearest{std::numeric_limits<std::int64_t>::max(), 0};
    for (std::uint64_t i = 0; i < WAITING; ++i) {
        const std::uint64_t id = OtherUser::FIRST_ID + Drawn(own, match * WAITING + i, OtherUser::COUNT);
        nearest = std::min(nearest, {std::abs(FindOtherUser(id, call.Now).CardLevel() - level), id});
    }
    return nearest.second;
}

}    // namespace

void EnterSearch(Call& call, std::int64_t bp) {
    if (bp < 0 || BpOf(call) < bp) throw Refusal();
    call.Notes["Search"] = Data::Table{{"DeckId", call.Params["DeckId"].Number()}, {"UniformSide", call.Params["UniformSide"].Number()}, {"Bp", bp}};
}

// The match begins with what the player has entered with.
std::uint64_t PollSearch(Call& call, MatchPlan plan) {
    const Value search = call.Notes["Search"];
    if (!search.Exists()) throw Refusal();
    const Value answer = call.Result["Mode"][plan.Result]["Polling"];
    answer["IsMatchingFailed"] = false;
    search["Asked"] += 1;
    if (search["Asked"].Number() < 2) return 0;
    for (auto name : {"DeckId", "UniformSide"}) call.Params[name] = search[name];
    const std::uint64_t rival = findRival(call, search["DeckId"].Number());
    plan.Rival = UserTeam(call, rival);
    plan.Bp = search["Bp"].Number();
    plan.UserExp = 30, plan.CardExp = 300;
    StartMatch(call, plan);
    answer["RivalUserId"] = rival;
    answer["MatchRoomId"] = "room" + std::to_string(call.Notes["Matches"].Number());
    search.Remove();
    return rival;
}

void LeaveSearch(Call& call) { call.Notes["Search"].Remove(); }

}    // namespace standin
