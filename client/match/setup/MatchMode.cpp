#include "client/match/setup/MatchMode.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/Teams.h"
#include "client/modes/camp/Camp.h"
#include "client/modes/eleven/ElevenMatch.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/jewel/JewelDuel.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/sets/Zirizuz.h"
#include "client/modes/tm2/Tournament.h"
#include "client/modes/vs/Vs.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Rs2.h"
#include "client/workdata/nodes/SpMatch.h"
#include "client/workdata/nodes/Tm2.h"

namespace MatchDataManager {

using namespace Qm::SceneNames;
using Qm::MasterData;
using Qm::WorkData::Work;
using CostType = Constants::Menu::Match::CostType;
using enum Qm::SceneManager::Action;

namespace {

constexpr std::uint32_t TUTORIAL_SETTING = 7;
constexpr std::uint32_t UNPAYABLE = 9999;          // nobody is chosen to be played

void cost(StartInfo& info, CostType type, std::uint32_t value) { info.costType = type, info.costValue = value; }

void setChampRoad(StartInfo& info) {
    info.matchName = MasterData::CmStage[CRDataManager::SelectStageId].StageName();
    info.isHome = true;
    cost(info, CostType::GP, Current.isResume ? 0 : CRDataManager::GetConsumeGp(CRDataManager::SelectStageId));
}

auto secondRoad() { return CR2DataManager::EventFlag ? Work::Mode().RoadToGlory().CurrentStageEvent() : Work::Mode().RoadToGlory().CurrentStage(); }
auto secondRoadSection() { return secondRoad().Secs()[secondRoad().SecNo()]; }

void setRoadToGlory(StartInfo& info) {
    const auto stage = MasterData::RgStage[secondRoad().StageId()];
    const auto road = Work::Mode().RoadToGlory();
    info.matchName = stage.StageName();
    info.isHome = secondRoadSection().IsHome();
    cost(info, CostType::GP, Current.isResume ? 0 : DiscountedGp(stage.ConsumeGp(), CR2DataManager::EventFlag ? road.EventCampaigns() : road.Campaigns()));
}

void setSpMatch(StartInfo& info) {
    const auto match = MasterData::SpMatch[Current.matchId];
    info.matchName = match.SpMatchName();
    info.isHome = true;
    cost(info, CostType::GP, DiscountedGp(match.ConsumeGp(), Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()[match.SpMatchGroupId()].Campaigns()));
}

void setTutorial(StartInfo& info) {
    info.matchName = Qm::TextResources::GetText("TXT_TU__00054");
    info.isHome = true;
    info.matchSetting = TUTORIAL_SETTING;
    info.seed = MasterData::MatchSetting[TUTORIAL_SETTING].Seed();
    cost(info, CostType::GP, 0);
}

// Who comes into somebody else's room doesn't pay.
void setFriend(StartInfo& info) {
    const bool isGuest = info.startMatchWork && !info.startMatchWork->IsHome();
    cost(info, CostType::BP, FBDataManager::IsFollowMatch || isGuest ? 0 : 1);
}

void setElevenMatch(StartInfo& info) {
    cost(info, CostType::BP, 1);
    for (const auto match : Work::Mode().Em().Matches()) {
        if (match.EmId() != TBElevenMatch::CurrentEmId) continue;
        info.costValue = match.ConsumeBp();
        break;
    }
}

// Both stadiums, of which each has nodes of its own.
void setStadium(StartInfo& info, const auto& mode) {
    info.isHome = false;
    cost(info, CostType::GP, mode.Matches()[Current.matchId].ConsumeGp());
}

void setJw(StartInfo& info) {
    const auto stage = MasterData::JwStage[Current.matchId];
    info.matchName = stage.StageName();
    info.isHome = true;
    cost(info, CostType::GP, stage.ConsumeGp());
}

void setTournament(StartInfo& info) {
    info.matchName = Qm::TextResources::GetText("TXT_TM__00094");
    info.isHome = true;
    cost(info, CostType::BP, tm2::DataManager::GetModeWork().User().ConsumeBp());
}

auto rivalStage() { return MasterData::RivalMatchStage[Work::Mode().RivalMatch().Enemys()[Current.matchId].StageId()]; }

void setRivalMatch(StartInfo& info) {
    info.isHome = true;
    cost(info, CostType::GP, Current.matchId ? rivalStage().ConsumeGp() : UNPAYABLE);
}

TeamInfo ownTeam() { return TeamOfDeck({}); }
TeamInfo ownTeamWithBadge() { return TeamOfDeck({.hasBadge = true}); }

// The cards of both teams are told once both players are ready.
TeamInfo friendOfRoom() {
    if (!startInfo.startMatchWork) return {};
    const auto team = startInfo.isHome ? startInfo.startMatchWork->AwayTeam() : startInfo.startMatchWork->HomeTeam();
    if (team.Cards().Exists()) return PlayingTeam(startInfo.Right());
    return {.kits = {Kit{team.HomeUniform().UniformId()}, Kit{team.AwayUniform().UniformId()}}, .countryId = team.CountryId(), .badgeId = team.BadgeId()};
}

TeamInfo jewelRival() {
    for (const auto rival : Work::Mode().Jd().RivalUsers())
        if (rival.User().UserId() == JDCommon::MatchRivalUserId) return TeamOfUser(rival.User());
    return TeamToCome();
}

TeamInfo teamOfSet() {
    const int order = RDCommon::GetNextMatchOrder();
    return TeamOfDeck({.deckId = order < 0 ? 0 : Work::Mode().Rd().EventUser().DeckIds()[order].Value(), .isTeamName = true});
}

using enum CSDEF::MATCH::TYPE;
using Side = CSDEF::UNIFORM::SIDE;
namespace Send = Qm::Net::Mode;
using Qm::Net::Request;

// The others are started by the host's room.
Answer<Qm::Net::CommandResult> startFollowMatch(std::uint32_t deck, Side side) {
    if (!FBDataManager::IsFollowMatch) co_return Qm::Net::CommandResult::Failure();
    co_return co_await Request(Send::Fm::StartMatch{.DeckId = deck, .UniformSide = side, .FollowUserId = FBDataManager::followUserId, .isCreateSuspend = true});
}

const MatchMode MODES[]{
    {.type = CHAMP_ROAD, .setInfo = setChampRoad, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(MasterData::CmNpc[CRDataManager::SelectNpcId].CmNpcDeckId()); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Rtg::StartMatch{.StageId = CRDataManager::SelectStageId, .DeckId = deck, .SelectSec = CRDataManager::SelectSec, .UniformSide = side});
     },
     .result = "Cm", .hasEpReward = true, .beforeFormation = kMatchBefore, .afterRetired = kCRHome, .afterEpReward = kCRHome},

    {.type = SPECIAL_MATCH, .setInfo = setSpMatch, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(MasterData::SpMatch[Current.matchId].NpcDeckId()); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::SpMatch::StartMatch{.SpMatchId = Current.matchId, .DeckId = deck, .UniformSide = side});
     },
     .result = "SpMatch", .hasEpReward = true, .beforeFormation = kMatchBefore},

    {.type = TUTORIAL, .setInfo = setTutorial, .ownTeam = [] { return PlayingNpc(MasterData::MatchSetting[TUTORIAL_SETTING].HomeNpcId()); },
     .rival = [] { return PlayingNpc(MasterData::MatchSetting[TUTORIAL_SETTING].AwayNpcId()); },
     .afterRetired = kTutorialMain, .afterMatch = {kTutorialMain}},

    {.type = FRIEND, .setInfo = setFriend, .ownTeam = ownTeamWithBadge, .rival = friendOfRoom,
     .start = startFollowMatch,
     .result = "Fm", .beforeFormation = kFBMatchBefore, .afterRetired = kFBHome, .afterGetExp = {kFBMatchResult}},

    {.type = PLAY22, .setInfo = setElevenMatch, .result = "Em", .hasEpReward = true, .afterRetired = kTBTop, .afterMatch = {kTBRewardReceive}},

    {.type = VS_MODE, .setInfo = [](StartInfo& info) { cost(info, CostType::BP, Current.consumeBp); }, .ownTeam = ownTeam, .rival = TeamToCome,
     .start = VsModeDataManager::StartMatch,
     .result = "Vs", .beforeFormation = kMatchBefore, .afterRetired = kVsModeTop, .afterGetExp = {kVsModeResult}},

    {.type = JEWEL_DUEL, .setInfo = [](StartInfo& info) { cost(info, CostType::GP, std::uint32_t(Work::Mode().Jd().ConsumeGp())); },
     .ownTeam = [] { return TeamOfDeck({.isTeamName = true}); }, .rival = jewelRival,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Jd::StartMatch{.RivalUserId = JDCommon::MatchRivalUserId, .DeckId = deck, .UniformSide = side});
     },
     .ground = {"qm/menu/match/jd/qm_menu_match_jd", "JD_img_bg"},
     .result = "Jd", .beforeFormation = kMatchBefore, .afterGetExp = {kJDMatchResult}},

    {.type = ZIRIZUZ, .setInfo = [](StartInfo& info) { cost(info, CostType::GP, RDCommon::GetConsumeGp()); }, .ownTeam = teamOfSet,
     .rival = [] { return TeamOfUser(Work::Mode().Rd().EventUser().RdSet().Rival().User()); },
     .ground = {"qm/menu/match/rd/qm_menu_match_rd", "RD_bg_01"},
     .result = "Rd", .beforeFormation = kRDMatchBefore, .afterRetired = kRDTop, .afterMatch = {kRDMatchResult}, .afterGetExp = {kRDTop, Follow}},

    {.type = RISING_STADIUM, .setInfo = [](StartInfo& info) { setStadium(info, Work::Mode().Rs()); }, .ownTeam = ownTeam, .rival = TeamToCome,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Rs::StartMatch{.Cat = CSDEF::RS::MATCH_CAT(Current.matchId), .DeckId = deck, .UniformSide = side});
     },
     .result = "Rs", .hasEpReward = true, .beforeFormation = kMatchBefore, .afterRetired = kRisingStadiumTop, .afterEpReward = kRisingStadiumResult},

    {.type = CAMP, .setInfo = [](StartInfo& info) { cost(info, CostType::GP, CPCommon::Match.ConsumeGp); }, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(CPCommon::Match.NpcId); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Camp::StartMatch{.DeckId = deck, .UniformSide = side, .Difficulty = CPCommon::Match.Difficulty});
     },
     .ground = {"qm/menu/match/camp/qm_menu_match_camp", "CP_img_bg"},
     .result = "Camp", .beforeFormation = kMatchBefore, .afterRetired = kCPTop, .afterGetExp = {kCPMatchResult}},

    {.type = JOURNEY_THE_WOLRD, .setInfo = setJw, .ownTeam = [] { return TeamOfDeck({.isAsStored = true}); },
     .rival = [] { return TeamOfNpc(MasterData::JwStage[Current.matchId].NpcId()); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) { return Request(Send::Jw::StartMatch{.Id = Current.matchId, .DeckId = deck, .UniformSide = side}); },
     .result = "Jw", .hasEpReward = true, .beforeFormation = kMatchBefore, .afterRetired = kJourneyTheWorldTop, .afterEpReward = kJourneyTheWorldResult},

    {.type = LEAGUE, .setInfo = [](StartInfo& info) { cost(info, CostType::BP, 0); }, .beforeFormation = kLeagueMain, .afterRetired = kLeagueMain,
     .afterMatch = {kLeagueMain, Follow}},

    {.type = TOURNAMENT2, .setInfo = setTournament,
     .ownTeam = [] { return TeamOfDeck({.deckId = std::uint32_t(CSDEF::DECK::ID::EVENT_PRAVEL), .hasBadge = true}); }, .rival = TeamToCome,
     .start = tm2::DataManager::StartMatch,
     .result = "Tm2", .beforeFormation = kMatchBefore, .afterRetired = kTM2Top, .afterGetExp = {kTM2MatchResult}},

    {.type = RIVAL_MATCH, .setInfo = setRivalMatch,
     .ownTeam = [] { return TeamOfDeck({.deckId = Work::Mode().RivalMatch().DeckId(), .hasBadge = true, .isAsStored = true}); },
     .rival = [] { return Current.matchId ? TeamOfNpc(rivalStage().NpcId()) : TeamInfo(); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::RivalMatch::StartMatch{.EnemyId = Current.matchId, .DeckId = deck, .UniformSide = side});
     },
     .result = "RivalMatch", .hasEpReward = true, .beforeFormation = kRivalMatchTop, .afterRetired = kRivalMatchTop, .afterGetExp = {kRivalMatchResult}},

    {.type = RISING_STADIUM2, .setInfo = [](StartInfo& info) { setStadium(info, Work::Mode().Rs2()); }, .ownTeam = ownTeam, .rival = TeamToCome,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Rs2::StartMatch{.Cat = CSDEF::RS2::MATCH_CAT(Current.matchId), .DeckId = deck, .UniformSide = side});
     },
     .result = "Rs2", .hasEpReward = true, .beforeFormation = kMatchBefore, .afterRetired = kRisingStadium2Top, .afterEpReward = kRisingStadium2Result},

    {.type = LEGION, .setInfo = [](StartInfo& info) { cost(info, CostType::BP, Work::Mode().Legion().System().ConsumeBp()); },
     .afterRetired = kLegionTop, .afterMatch = {kLegionRewardReceive}},

    {.type = ROAD_TO_GLORY, .setInfo = setRoadToGlory, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(MasterData::RgNpc[secondRoadSection().NpcId()].NpcDeckId()); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) { return Request(Send::Rtg2::StartMatch{.StageId = secondRoad().StageId(), .DeckId = deck, .UniformSide = side}); },
     .result = "Rtg", .hasEpReward = true, .beforeFormation = kMatchBefore, .afterRetired = kCR2Home, .afterEpReward = kCR2AfterSeason},

    {.type = PRAVEL, .setInfo = [](StartInfo& info) { cost(info, CostType::None, 0); }, .beforeFormation = kPravelMain, .afterRetired = kPravelMain,
     .afterMatch = {kPravelMain, Follow}},
};

}    // namespace

const MatchMode& ModeOf(CSDEF::MATCH::TYPE type) {
    static const MatchMode none;
    const auto found = std::ranges::find(MODES, type, &MatchMode::type);
    return found == std::end(MODES) ? none : *found;
}

}    // namespace MatchDataManager
