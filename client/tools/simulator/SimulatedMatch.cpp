/*
 * Plays one match between a deck and a computer team and gathers scores, strengths and scorers
 * into a SimulatedMatch. The match data is filled and read on the calling side, inside two
 * separate OtherMatch scopes; only the computing between them runs in the background, on its own
 * copies. A pairing that can't play, or a computation without a result, gives nullopt.
 */
#include "client/tools/simulator/SimulatedMatch.h"

#include "client/common/cards/UserDeck.h"
#include "client/master/tables/Match.h"
#include "client/match/ComputeMatch.h"
#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/ResultInfo.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/routine/Background.h"
#include "engine/text/Format.h"

namespace tools {

using namespace MatchDataManager;

namespace {

constexpr Match SIMULATED{.type = CSDEF::MATCH::TYPE::ZIRIZUZ};

bool canPlay(std::uint32_t deckId, std::uint32_t npcId) {
    return Qm::WorkData::Work::User().Decks().ContainsKey(deckId) && Qm::UserDeck::CanUse(deckId) && Qm::MasterData::Npc.Exists(npcId);
}

}    // namespace

Answer<std::optional<SimulatedMatch>> Simulate(std::uint32_t deckId, std::uint32_t npcId) {
    if (!canPlay(deckId, npcId)) co_return std::nullopt;
    SimulatedMatch match;
    StartInfo teams;
    DravoInterface::drvInitData setup;
    {
        // The block ends before the co_await, so this object isn't alive while the coroutine waits
        // and other code may run.
        const OtherMatch other(SIMULATED);
        SetInfoSimulated(deckId, npcId);
        setup.Setup();
        match::ai::SetActionTimes(setup, nullptr);
        for (const SIDE side : {SIDE::HOME, SIDE::AWAY}) match.teams[side == SIDE::AWAY].strength = GetParamTotal(side);
        // Moved out last, once the setup and the strengths are done. The teams are needed again
        // for the AI version and for the second OtherMatch, under which the result is read.
        teams = std::move(startInfo);
    }
    const auto computed = co_await InBackground([setup, version = teams.AIVersion] { return match::ComputeMatch(setup, version, nullptr); });
    if (!computed) co_return std::nullopt;

    for (auto& team : teams.teamInfo) for (auto& card : team.matchCardList) card.nameShort = card.name;        // there is room for it
    const OtherMatch other(SIMULATED, std::move(teams));
    ResultInfo result;
    result.SetInfo(computed->result);
    for (const SIDE side : {SIDE::HOME, SIDE::AWAY}) {
        const auto& [stats, players, scorers] = result.Team(side);
        auto& team = match.teams[side == SIDE::AWAY];
        team.score = stats.uScore, team.shootout = stats.uPKMatchScore, team.points = stats.uExcitement;
        for (auto& scorer : scorers)
            team.scorers.push_back(std::to_string(scorer.time) + (scorer.timeAdd ? "+" + std::to_string(scorer.timeAdd) : "") + " " + scorer.playerName);
    }
    co_return match;
}

}    // namespace tools
