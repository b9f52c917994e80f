// The matches of both stadium events: one row, with what each has of its own.
#include "client/match/setup/ModeRow.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/stadium/Stadium.h"
#include "client/workdata/nodes/Rs2.h"

namespace MatchDataManager {

namespace {

// Looks for the match by its category, not by its position in the list. 0 means that none of the
// event's matches has the current id.
std::uint32_t epRewardGroup(const Stadium& event) {
    for (const auto match : event.Mode().Matches()) if (std::uint32_t(match.Cat()) == Current.matchId) return match.EpRewardGroupId();
    return 0;
}

// A boss may have shown up. Once the event's matches are over its result is told.
bool goesOn(const Stadium& event) {
    // Both must hold for the way back to the top screen: the event still runs, and the reported
    // match has brought no boss. With a boss, the result screen comes next even during the event.
    return event.GetEventState() == EventState::Event && !event.ResultIn(reported.after.Result().Mode()).EndMatch().EncountBattles().Exists();
}

// The event and the two scene names are template arguments, so the lambdas can use them without a
// capture. They read Current and the event's state when they're called, not when the constant rows
// below are built, at which time no match has been chosen.
template <const Stadium& EVENT, class Start, const char* TOP, const char* RESULT>
MatchMode rowOf(CSDEF::MATCH::TYPE type, const char* result) {
    return {
        .type = type,
        .setInfo = [](StartInfo& info) {
            info.isHome = false;
            info.SetCost(CostType::GP, EVENT.Mode().Matches()[Current.matchId].ConsumeGp());
        },
        .ownTeam = OwnTeam, .rival = TeamToCome, .rivalDeck = DATA_TYPE::DECK_NPC, .tellsSides = Sides{.before = false, .opening = false},
        .isOpen = [] { return EVENT.GetEventState() == EventState::Event; },
        .start = [](std::uint32_t deck, Side side) { return Request(Start{.Cat = decltype(Start::Cat)(Current.matchId), .DeckId = deck, .UniformSide = side}); },
        .result = result, .hasEpReward = true, .epRewardGroup = [] { return epRewardGroup(EVENT); },
        .beforeFormation = kMatchBefore, .afterRetired = TOP, .afterEpReward = [] { return goesOn(EVENT) ? TOP : RESULT; }};
}

}    // namespace

const ModeRow STADIUM_ROW{rowOf<Stadium::First, Send::Rs::StartMatch, kRisingStadiumTop, kRisingStadiumResult>(RISING_STADIUM, "Rs")};
const ModeRow STADIUM2_ROW{rowOf<Stadium::Second, Send::Rs2::StartMatch, kRisingStadium2Top, kRisingStadium2Result>(RISING_STADIUM2, "Rs2")};

}    // namespace MatchDataManager
