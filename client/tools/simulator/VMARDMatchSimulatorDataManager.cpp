/*
 * Turns ranges of computer teams into a list of fixtures, resets the shared state of a run and
 * judges its results. Begin() sets list, count and results together, as the count points into the
 * list and the results are filed by it.
 */
#include "client/tools/simulator/VMARDMatchSimulatorDataManager.h"

#include "client/framework/StartingOver.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/ResultInfo.h"
#include "engine/text/Format.h"

namespace VMARDMatchSimulatorDataManager {

// Initialising this constant is what registers the callback that empties the run.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::JoinAccount([] { Begin({}); });

void Begin(std::vector<Fixture> fixtures) {
    Fixtures = std::move(fixtures);
    NowRepeatCount = 0;
    Results.clear();
}

std::vector<Fixture> FixturesOf(const std::vector<Range>& ranges) {
    std::vector<Fixture> fixtures;
    std::vector<std::int32_t> teams = Qm::MasterData::Npc.GetKeys();
    std::ranges::sort(teams);
    for (const auto& [deck, min, max, repeat] : ranges) {
        // Both bounds belong to the range. With teams 3, 5 and 8, a range of 4 to 8 and a repeat
        // of 2 gives 5, 5, 8, 8.
        if (!min || !max) Log("【ERROR】チェックされてるけどNPCIDが正しくないため、デッキ" + std::to_string(deck) + "はスキップしました");
        else for (const auto npc : teams) if (std::uint32_t(npc) >= min && std::uint32_t(npc) <= max) fixtures.insert(fixtures.end(), repeat, {deck, std::uint32_t(npc)});
    }
    return fixtures;
}

CSDEF::MATCH::RESULT OutcomeOf(const tools::SimulatedMatch& match, bool countsShootout) {
    // Without the shoot-out both sides get 0 for it, so a 1-1 decided 4-3 is compared as level.
    const auto scoreOf = [=](auto& team) { return MatchDataManager::Score{team.score, countsShootout ? team.shootout : 0}; };
    return MatchDataManager::CompareScores(scoreOf(match.teams[0]), scoreOf(match.teams[1]));
}

std::string RecordOf(std::size_t number, bool countsShootout) {
    const auto& match = Results.at(number);
    const auto& [home, away] = match.teams;
    return Format("{0},{1},{2}-{3},PK({4}-{5}),", number, NameOf(OutcomeOf(match, countsShootout)), home.score, away.score, home.shootout, away.shootout);
}

}    // namespace VMARDMatchSimulatorDataManager
