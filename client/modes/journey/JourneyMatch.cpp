// The matches of the journey around the world, one on each stage.
#include "client/assets/Assets.h"
#include "client/framework/ui/BgManager.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/ModeRow.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/journey/JourneyTheWorldDataManager.h"
#include "client/workdata/nodes/Jw.h"

namespace MatchDataManager {

namespace {

// Looks the row up again at each call, so Current.matchId must hold a row of JwStage before the
// functions below are used.
auto stage() { return MasterData::JwStage[Current.matchId]; }

void setInfo(StartInfo& info) {
    info.matchName = stage().StageName();
    info.isHome = true;
    info.SetCost(CostType::GP, stage().ConsumeGp());
}

// The map of its world.
Routine showGroundAfter() {
    using namespace JourneyTheWorldDataManager;
    using Qm::BgManager;
    // The world comes from the server's answer to the end of the match, not from Current. 0 counts
    // as no world, and then no map is asked for.
    const auto world = reported.after.Result().Mode().Jw().EndMatch().WorldId();
    const auto map = world ? co_await MapOf(world) : nullptr;
    const auto ground = map ? co_await Qm::Assets::LoadBlueprint(JOURNEY_THE_WORLD_MAIN_BUNDLE, "JourneyTheWorldBgObj") : nullptr;
    // Map and ground are both needed. If either is missing, the basic ground is shown instead.
    if (!ground) co_return BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
    const auto shown = Spawn(*ground);
    // The map hangs below the ground's "World" object, so the two are handed over as one in the
    // next step.
    Spawn(*map, shown->Find("World"));
    BgManager::Instance()->SetBg(shown, true, false, BgManager::Id::Basic);
}

}    // namespace

// Rival, challenges, cost and reward group all go through stage(), and start sends the same
// Current.matchId as the id, so what is shown before the match and what is asked of the server
// belong to one stage.
const ModeRow JOURNEY_ROW{{
    .type = JOURNEY_THE_WOLRD, .setInfo = setInfo, .ownTeam = [] { return TeamOfDeck({.isAsStored = true}); },
    .rival = [] { return TeamOfNpc(stage().NpcId()); }, .rivalDeck = DATA_TYPE::DECK_NPC,
    .challenges = [] { return ChallengesOf(MasterData::JwChallenge, stage().ChallengeGroupId()); },
    .challenge = [](std::uint32_t id) { return ChallengeIn(MasterData::JwChallenge, id, &Qm::MasterJwChallenge::JwChallengeCat); }, .checksKits = true,
    .isOpen = [] { return JourneyTheWorldDataManager::GetEventState() == EventState::Event; },
    .start = [](std::uint32_t deck, Side side) { return Request(Send::Jw::StartMatch{.Id = Current.matchId, .DeckId = deck, .UniformSide = side}); },
    .result = "Jw", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(stage().EpRewardGroupId()); }, .showGroundAfter = showGroundAfter,
    .beforeFormation = kMatchBefore, .afterRetired = kJourneyTheWorldTop, .afterEpReward = kJourneyTheWorldResult}};

}    // namespace MatchDataManager
