// The matches on both roads.
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/ModeRow.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RoadToGlory.h"

namespace MatchDataManager {

// ---- The first road --------------------------------------------------------------------------------------------------

namespace {

using namespace CRDataManager;

void setInfo(StartInfo& info) {
    info.matchName = MasterData::CmStage[SelectStageId].StageName();
    info.isHome = true;
    // A resumed match costs nothing; otherwise the price is that of the selected stage.
    info.SetCost(CostType::GP, Current.isResume ? 0 : GetConsumeGp(SelectStageId));
}

// The challenges of the opponent in the match that has been started, or none without such a match.
// An opponent id that the table knows leads straight to its group; otherwise the group is found
// through the stage and the section saved on this device.
std::vector<std::uint32_t> challenges() {
    if (!startInfo.startMatchWork || !startInfo.startMatchWork->MatchId()) return {};
    // A match may go on on another device, which doesn't know what was chosen.
    if (const auto rival = MasterData::CmNpc[startInfo.startMatchWork->NpcId()]; rival.Exists()) return ChallengesOf(MasterData::CmChallenge, rival.CmChallengeGroupId());
    // The groups keep the order of the opponent table, so a section picks its opponent by
    // position: section 3 takes index 2, the third opponent of the stage. An index past the end
    // gives no challenges.
    std::vector<std::uint32_t> groups;
    for (const auto rival : MasterData::CmNpc) if (rival.CmStageId() == startInfo.startMatchWork->MatchId()) groups.push_back(rival.CmChallengeGroupId());
    const int section = Qm::LocalSaveData::LoadCRSelectSecParam();
    const std::size_t index = section >= 1 ? std::size_t(section - 1) : 1;
    return index < groups.size() ? ChallengesOf(MasterData::CmChallenge, groups[index]) : std::vector<std::uint32_t>();
}

// Looks up the selected section in the player's data and takes the group of its opponent. If the
// section isn't among them, the usual group is used.
std::uint32_t epRewardGroup() {
    constexpr std::uint32_t USUAL = 1;
    for (const auto section : Work::Mode().Cm().Stages()[SelectStageId].Secs())
        if (section.SecNo() == SelectSec) return MasterData::CmNpc[section.NpcId()].EpRewardGroupId();
    return USUAL;
}

// Popups that the finished match has brought go first, whatever the result was. Without them a
// defeat leads to the game over scene, and any other result leads home.
const char* afterEpReward() {
    const auto end = reported.after.Result().Mode().Cm().EndMatch();
    if (end.ClearRewardPopup().Exists() || end.CompleteRewardPopup().Exists() || end.FirstClearChallenges().Exists()) return kCRAfterSeason;
    return Current.result == CSDEF::MATCH::RESULT::LOSE ? kCRGameOver : kCRHome;
}

}    // namespace

// The functions here read the selection and the current match when they are called, so the row can
// be built before anything has been chosen.
const ModeRow ROAD_ROW{{
    .type = CHAMP_ROAD, .setInfo = setInfo, .ownTeam = OwnTeamWithBadge, .rival = [] { return TeamOfNpc(MasterData::CmNpc[SelectNpcId].CmNpcDeckId()); },
    .rivalDeck = DATA_TYPE::DECK_NPC, .challenges = challenges,
    .challenge = [](std::uint32_t id) { return ChallengeIn(MasterData::CmChallenge, id, &Qm::MasterCmChallenge::CmChallengeCat); }, .checksKits = true, .tips = CondFlags::RtG,
    .start = [](std::uint32_t deck, Side side) {
        return Request(Send::Rtg::StartMatch{.StageId = SelectStageId, .DeckId = deck, .SelectSec = SelectSec, .UniformSide = side});
    },
    .resume = [](const auto&) { EventFlag = false; },                  // its stages belong to no event
    .isFirst = [] { return SelectSec == 1; }, .result = "Cm", .hasEpReward = true, .epRewardGroup = epRewardGroup, .campaigns = [] { return Work::Mode().Cm().Campaigns(); },
    .beforeFormation = kMatchBefore, .afterRetired = kCRHome, .afterEpReward = afterEpReward}};

// ---- The second road -------------------------------------------------------------------------------------------------

namespace {

// These three read the current stage afresh at each call, so they follow the season as it moves on
// and nothing is kept between matches.
auto secondSeason() { return Road::Second.CurrentStage(); }
auto secondStage() { return MasterData::RgStage[secondSeason().StageId()]; }
auto secondSection() { return secondSeason().Secs()[secondSeason().SecNo()]; }

// With a win now, nobody can catch up with the leader any more.
bool isDeciding() {
    // The points for one win, used both for the player's win now and for those a rival can still
    // get.
    constexpr std::uint32_t WIN = 3;
    const auto season = secondSeason();
    std::optional<std::uint32_t> own;
    std::uint32_t best = 0;
    for (const auto team : season.Teams()) {
        // Own points are noted only for a player in first place. In any other place they count
        // towards the best, own stays empty, and the answer is no.
        if (team.IsPlayer() && team.Rank() == 1) own = team.WinPt();
        else best = std::max(best, team.WinPt());
    }
    if (!own || *own < best) return false;
    // The section being played counts as still open. With 10 sections, in the 9th, two are left,
    // so a rival with 20 points can reach 26.
    const std::uint32_t reachable = best + WIN * std::uint32_t(season.Secs().Count() + 1 - season.SecNo());
    // With that 26, a leader on 24 is deciding, as a win makes 27. One on 23 would only draw level
    // at 26, and one on 27 is already out of reach, so neither is.
    return *own <= reachable && reachable < *own + WIN;
}

void setSecondInfo(StartInfo& info) {
    info.matchName = secondStage().StageName();
    // Unlike on the first road, where the player is always at home, the section says whose ground
    // it is.
    info.isHome = secondSection().IsHome();
    // Running campaigns lower the stage's price; a resumed match is free here too.
    info.SetCost(CostType::GP, Current.isResume ? 0 : DiscountedGp(secondStage().ConsumeGp(), Road::Second.Campaigns()));
}

}    // namespace

// The second road takes its stage and opponent from the current season instead of a selection, so
// its request names no section. Outside an event it is open at any time; within one, only while
// the event state is Event. A resumed match sets EventFlag from its own stage, because the player
// didn't come through the screens that choose between event and usual stages.
const ModeRow ROAD2_ROW{{
    .type = ROAD_TO_GLORY, .setInfo = setSecondInfo, .ownTeam = OwnTeamWithBadge,
    .rival = [] { return TeamOfNpc(MasterData::RgNpc[secondSection().NpcId()].NpcDeckId()); }, .rivalDeck = DATA_TYPE::DECK_NPC, .checksKits = true,
    .isOpen = [] { return !CR2DataManager::EventFlag || CR2DataManager::GetEventState() == EventState::Event; },
    .start = [](std::uint32_t deck, Side side) { return Request(Send::Rtg2::StartMatch{.StageId = secondSeason().StageId(), .DeckId = deck, .UniformSide = side}); },
    .resume = [](const auto& match) { CR2DataManager::EventFlag = MasterData::RgStage[match.MatchId()].RgEventId() != 0; },
    .isFirst = [] { return secondSeason().SecNo() == 1; }, .isDeciding = isDeciding, .music = [] { return isDeciding() ? Bgm::MatchVictory : Bgm::MatchCommon; },
    .result = "Rtg", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(secondStage().EpRewardGroupId()); },
    .campaigns = [] { return Work::Mode().RoadToGlory().Campaigns(); },
    .beforeFormation = kMatchBefore, .afterRetired = kCR2Home, .afterEpReward = kCR2AfterSeason}};

}    // namespace MatchDataManager
