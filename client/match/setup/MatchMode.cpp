#include "client/match/setup/MatchMode.h"

#include "client/common/DrxCommon.h"
#include "client/common/Festival.h"
#include "client/common/events/EventCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/Teams.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/camp/Camp.h"
#include "client/modes/eleven/ElevenMatch.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/modes/jewel/JewelDuel.h"
#include "client/modes/journey/JourneyTheWorldDataManager.h"
#include "client/modes/league/League.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/sets/Zirizuz.h"
#include "client/modes/sp_match/SpecialMatches.h"
#include "client/modes/stadium/Stadium.h"
#include "client/modes/tm2/Tournament.h"
#include "client/modes/vs/Vs.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"
#include "client/net/commands/Mode.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Rs2.h"
#include "client/workdata/nodes/SpMatch.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/text/Format.h"

namespace MatchDataManager {

using namespace Qm::SceneNames;
using Qm::MasterData;
using Qm::WorkData::Work;
using CostType = Constants::Menu::Match::CostType;
using enum CSDEF::MATCH::TYPE;
using enum Qm::SceneManager::Action;
using Bgm = Qm::SoundManager::BGM_TYPE;
using Side = CSDEF::UNIFORM::SIDE;
namespace Send = Qm::Net::Mode;
using Qm::Net::Request;

namespace {

constexpr std::uint32_t TUTORIAL_SETTING = 7;
constexpr std::uint32_t UNPAYABLE = 9999;          // nobody is chosen to be played

// The days of an event may have ended while the player stood before the match.
template <EventCommon::State (*NOW)()> bool isOn() { return NOW() == EventCommon::State::Event; }

void cost(StartInfo& info, CostType type, std::uint32_t value) { info.costType = type, info.costValue = value; }

void setChampRoad(StartInfo& info) {
    info.matchName = MasterData::CmStage[CRDataManager::SelectStageId].StageName();
    info.isHome = true;
    cost(info, CostType::GP, Current.isResume ? 0 : CRDataManager::GetConsumeGp(CRDataManager::SelectStageId));
}

auto secondRoad() { return Road::Second.CurrentStage(); }
auto secondRoadSection() { return secondRoad().Secs()[secondRoad().SecNo()]; }

void setRoadToGlory(StartInfo& info) {
    const auto stage = MasterData::RgStage[secondRoad().StageId()];
    info.matchName = stage.StageName();
    info.isHome = secondRoadSection().IsHome();
    cost(info, CostType::GP, Current.isResume ? 0 : DiscountedGp(stage.ConsumeGp(), Road::Second.Campaigns()));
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

// The others are started by the host's room.
Answer<Qm::Net::CommandResult> startFollowMatch(std::uint32_t deck, Side side) {
    if (!FBDataManager::IsFollowMatch) co_return Qm::Net::CommandResult::Failure();
    co_return co_await Request(Send::Fm::StartMatch{.DeckId = deck, .UniformSide = side, .FollowUserId = FBDataManager::followUserId, .isCreateSuspend = true});
}

// ---- The first road --------------------------------------------------------------------------------------------------

bool isEventStage(std::uint32_t stageId) { return MasterData::RgStage[stageId].RgEventId() != 0; }

std::uint32_t epRewardGroupOfRoad() {
    constexpr std::uint32_t USUAL = 1;
    for (const auto section : Work::Mode().Cm().Stages()[CRDataManager::SelectStageId].Secs())
        if (section.SecNo() == CRDataManager::SelectSec) return MasterData::CmNpc[section.NpcId()].EpRewardGroupId();
    return USUAL;
}

const char* afterRoad() {
    const auto end = reported.after.Result().Mode().Cm().EndMatch();
    if (end.ClearRewardPopup().Exists() || end.CompleteRewardPopup().Exists() || end.FirstClearChallenges().Exists()) return kCRAfterSeason;
    return Current.result == CSDEF::MATCH::RESULT::LOSE ? kCRGameOver : kCRHome;
}

// ---- Special matches -------------------------------------------------------------------------------------------------

using SpCat = CSDEF::SP_MATCH::CAT;
auto spMatchGroup() { return MasterData::SpMatchGroup[MasterData::SpMatch[Current.matchId].SpMatchGroupId()]; }
bool isOnSpMatchScreen(SpCat cat) { return cat == SpCat::GUERRILLA || cat == SpCat::SKILL; }

const char* afterRetiredSpMatch() {
    const SpCat cat = spMatchGroup().SpMatchCat();
    return isOnSpMatchScreen(cat) ? kSPMatch : cat == SpCat::PRESENT ? kMatchMenu : kHome;
}

CondFlags tipsOfSpMatch() {
    switch (spMatchGroup().SpMatchCat()) {
        case SpCat::GUERRILLA: return CondFlags::TrainingMatch;
        case SpCat::SKILL: return CondFlags::SkillMatch;
        case SpCat::PRESENT: return CondFlags::PresentMatch;
        default: return CondFlags::Other;
    }
}

// They have their times.
bool isSpMatchOpen() {
    const auto mode = Work::Mode().SpMatch();
    const auto group = spMatchGroup();
    const auto groupId = std::uint32_t(group.Id());
    if (mode.SkillAndGuerrillaMatchGroups().ContainsKey(groupId) && !SpecialMatches::OpenUntil(groupId)) {
        SPMatchPage::_viewPageNumber = 0;
        return false;
    }
    if (group.SpMatchCat() != SpCat::PRESENT) return true;
    const auto present = mode.PresentMatches()[Current.matchId];
    return present.Exists() && !present.Completed() && DrxCommon::IsWithinSchedule(present.Schedules());
}

Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork> campaignsOfSpMatch() {
    if (spMatchGroup().SpMatchCat() == SpCat::PRESENT) return {};
    return Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()[spMatchGroup().Id()].Campaigns();
}

void resumeSpMatch(const Qm::WorkData::Result::StartMatch::StartMatchWork& match) {
    const auto group = MasterData::SpMatch[match.MatchId()].SpMatchGroupId();
    SPMatchPage::_viewPageType = MasterData::SpMatchGroup[group].SpMatchCat();
    SPMatchPage::_viewPageNumber = int(group);
}

// ---- The ladder ------------------------------------------------------------------------------------------------------

std::string stadiumOf(const TeamInfo& team) {
    using Qm::TextResources::GetText;
    if (!team.vsStadium) return "";
    const std::string stadium = VsModeDataManager::getStadiumRankName(team.vsStadium->rank) + " " + Format(GetText("TXT_VM__00008"), team.vsStadium->level);
    return team.isNPC ? stadium + "\n<size=20><color=#5aeaff>" + GetText("TXT_VM__00051") + "</color></size>" : stadium;
}

// ---- Both stadiums ---------------------------------------------------------------------------------------------------

std::uint32_t epRewardGroupOfStadium(const auto& mode) {
    for (const auto match : mode.Matches()) if (std::uint32_t(match.Cat()) == Current.matchId) return match.EpRewardGroupId();
    return 0;
}

// A boss may have shown up. Once the event's matches are over its result is told.
bool goesOnInStadium(const Stadium& stadium) {
    return stadium.GetEventState() == EventCommon::State::Event && !stadium.ResultIn(reported.after.Result().Mode()).EndMatch().EncountBattles().Exists();
}

// ---- Others ----------------------------------------------------------------------------------------------------------

const char* afterTutorial() {
    Qm::LocalSaveData::SaveTutorialProgress(Qm::LocalSaveData::PROGRESS::MATCH);
    return kTutorialMain;
}

SceneInfo afterFriend() {
    if (FBDataManager::IsFollowMatch) return {kFBFollowMatch};
    return {startInfo.isHome ? kMatchGetExp : kFBMatchResult};         // only the host learns something
}

SceneInfo afterExpOfSet() {
    const auto chance = [](const Qm::WorkData::WorkData& work) { return work.Mode().Rd().EventUser().GgChance(); };
    return {chance(reported.after) && chance(reported.after) != chance(reported.before) ? kRDGoGoChance : kRDTop, Follow};
}

bool isReplay() { return Current.replayId != 0; }

bool hasLeagueSides() {
    const LeagueDataManager::LeagueDataWork shown;
    return LeagueDataManager::LeagueType == ::LeagueType::League && shown.LeagueCat == CSDEF::LEAGUE::CAT::NORMAL && shown.Div != CSDEF::LEAGUE::DIV::TRIAL;
}

CondFlags tipsOfTournament() {
    using Constants::Menu::Match::FesState;
    const auto state = Constants::Menu::Match::GetFesState();
    return state == FesState::Finals ? CondFlags::FesFinal : state == FesState::Qualifiers ? CondFlags::FesQualify : CondFlags::Other;
}

Bgm musicOfTournament() {
    const bool isFinal = tm2::DataManager::GetModeWork().User().CurrentStage() == CSDEF::TM2::STAGE::FINAL;
    return isFinal || isReplay() ? Bgm::MatchVictory : Bgm::MatchCommon;
}

void noteDayOfTournament() {
    if (const auto taikai = tm2::DataManager::GetModeWork(); taikai.Exists()) tm2::LocalManager::SaveEnterDayMatch(taikai.Day(), true);
}

const MatchMode MODES[]{
    {.type = CHAMP_ROAD, .setInfo = setChampRoad, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(MasterData::CmNpc[CRDataManager::SelectNpcId].CmNpcDeckId()); }, .checksKits = true, .tips = CondFlags::RtG,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Rtg::StartMatch{.StageId = CRDataManager::SelectStageId, .DeckId = deck, .SelectSec = CRDataManager::SelectSec, .UniformSide = side});
     },
     .resume = [](const auto&) { CRDataManager::EventFlag = false; },     // its stages belong to no event
     .music = [] { return IsDecidingMatch() ? Bgm::MatchVictory : Bgm::MatchCommon; },
     .result = "Cm", .hasEpReward = true, .epRewardGroup = epRewardGroupOfRoad, .campaigns = [] { return Work::Mode().Cm().Campaigns(); },
     .beforeFormation = kMatchBefore, .afterRetired = kCRHome, .afterEpReward = afterRoad},

    {.type = SPECIAL_MATCH, .setInfo = setSpMatch, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(MasterData::SpMatch[Current.matchId].NpcDeckId()); }, .checksKits = true, .tips = tipsOfSpMatch, .isOpen = isSpMatchOpen,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::SpMatch::StartMatch{.SpMatchId = Current.matchId, .DeckId = deck, .UniformSide = side});
     },
     .resume = resumeSpMatch,
     .result = "SpMatch", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(MasterData::SpMatch[Current.matchId].EpRewardGroupId()); },
     .campaigns = campaignsOfSpMatch,
     .beforeFormation = kMatchBefore, .afterRetired = afterRetiredSpMatch,
     .afterEpReward = [] { return isOnSpMatchScreen(EPRewardLottery::SwitchData.spMatchCat) ? kSPMatch : kMatchMenu; }},

    {.type = TUTORIAL, .setInfo = setTutorial, .ownTeam = [] { return PlayingNpc(MasterData::MatchSetting[TUTORIAL_SETTING].HomeNpcId()); },
     .rival = [] { return PlayingNpc(MasterData::MatchSetting[TUTORIAL_SETTING].AwayNpcId()); }, .tips = CondFlags::Tutorial,
     .afterRetired = afterTutorial, .afterMatch = [] { return SceneInfo{afterTutorial()}; }},

    {.type = FRIEND, .setInfo = setFriend, .ownTeam = ownTeamWithBadge, .rival = friendOfRoom, .tips = CondFlags::FriendlyMatch,
     .start = startFollowMatch,
     .resume = [](const auto& match) { FBDataManager::IsFollowMatch = match.MatchName().find("Follow") != std::string::npos; },
     .music = Bgm::MatchSpecial, .chatRoom = [] { return std::to_string(Work::Mode().Fm().Room().HostUserId()); }, .afterTimeOut = kFBHome,
     .isForFun = [] { return FBDataManager::IsFollowMatch; }, .result = "Fm",
     .beforeFormation = [] { return FBDataManager::IsFollowMatch ? kMatchBefore : kFBMatchBefore; },
     .afterRetired = [] { return FBDataManager::IsFollowMatch ? kFBFollowMatch : kFBHome; }, .afterMatch = afterFriend, .afterGetExp = {kFBMatchResult}},

    {.type = PLAY22, .setInfo = setElevenMatch, .tips = CondFlags::ElevenMatch,
     .music = Bgm::MatchSpecial, .chatRoom = [] { return std::string(Work::Mode().Em().MatchRoomId()); },
     .bringsOneCard = true, .result = "Em", .hasEpReward = true,
     .afterRetired = kTBTop, .afterMatch = {kTBRewardReceive}, .afterNoEpReward = {kEPRewardLottery}},

    {.type = VS_MODE, .setInfo = [](StartInfo& info) { cost(info, CostType::BP, Current.consumeBp); }, .ownTeam = ownTeam, .rival = TeamToCome,
     .tellsSides = false, .belowName = stadiumOf, .tips = CondFlags::VSMode,
     .start = VsModeDataManager::StartMatch,
     .music = Bgm::MatchSpecial, .chatRoom = [] { return std::string(Work::Result().Mode().Vs().Polling().MatchRoomId()); },
     .result = "Vs", .beforeFormation = kMatchBefore, .afterRetired = kVsModeTop, .afterGetExp = {kVsModeResult}},

    {.type = JEWEL_DUEL, .setInfo = [](StartInfo& info) { cost(info, CostType::GP, std::uint32_t(Work::Mode().Jd().ConsumeGp())); },
     .ownTeam = [] { return TeamOfDeck({.isTeamName = true}); }, .rival = jewelRival, .tellsSides = false, .isOpen = isOn<JDCommon::GetEventState>,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Jd::StartMatch{.RivalUserId = JDCommon::MatchRivalUserId, .DeckId = deck, .UniformSide = side});
     },
     .result = "Jd", .ground = {"qm/menu/match/jd/qm_menu_match_jd", "JD_img_bg"},
     .beforeFormation = kMatchBefore, .afterGetExp = {kJDMatchResult}},

    {.type = ZIRIZUZ, .setInfo = [](StartInfo& info) { cost(info, CostType::GP, RDCommon::GetConsumeGp()); }, .ownTeam = teamOfSet,
     .rival = [] { return TeamOfUser(Work::Mode().Rd().EventUser().RdSet().Rival().User()); }, .isWatched = isReplay,
     .result = "Rd", .ground = {"qm/menu/match/rd/qm_menu_match_rd", "RD_bg_01"},
     .beforeFormation = kRDMatchBefore, .afterRetired = [] { return isReplay() ? kRDMatchResult : kRDTop; },
     .afterMatch = [] { return SceneInfo{kRDMatchResult, isReplay() ? Follow : Ahead}; }, .afterGetExp = afterExpOfSet},

    {.type = RISING_STADIUM, .setInfo = [](StartInfo& info) { setStadium(info, Work::Mode().Rs()); }, .ownTeam = ownTeam, .rival = TeamToCome,
     .tellsSides = false, .isOpen = [] { return Stadium::First.GetEventState() == EventCommon::State::Event; },
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Rs::StartMatch{.Cat = CSDEF::RS::MATCH_CAT(Current.matchId), .DeckId = deck, .UniformSide = side});
     },
     .result = "Rs", .hasEpReward = true, .epRewardGroup = [] { return epRewardGroupOfStadium(Work::Mode().Rs()); },
     .beforeFormation = kMatchBefore, .afterRetired = kRisingStadiumTop,
     .afterEpReward = [] { return goesOnInStadium(Stadium::First) ? kRisingStadiumTop : kRisingStadiumResult; }},

    {.type = CAMP, .setInfo = [](StartInfo& info) { cost(info, CostType::GP, CPCommon::Match.ConsumeGp); }, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(CPCommon::Match.NpcId); }, .checksKits = true, .isOpen = isOn<CPCommon::GetEventState>,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Camp::StartMatch{.DeckId = deck, .UniformSide = side, .Difficulty = CPCommon::Match.Difficulty});
     },
     .music = Bgm::New_Match04quil,
     .result = "Camp", .ground = {"qm/menu/match/camp/qm_menu_match_camp", "CP_img_bg"},
     .beforeFormation = kMatchBefore, .afterRetired = kCPTop, .afterGetExp = {kCPMatchResult}},

    {.type = JOURNEY_THE_WOLRD, .setInfo = setJw, .ownTeam = [] { return TeamOfDeck({.isAsStored = true}); },
     .rival = [] { return TeamOfNpc(MasterData::JwStage[Current.matchId].NpcId()); }, .checksKits = true,
     .isOpen = isOn<JourneyTheWorldDataManager::GetEventState>,
     .start = [](std::uint32_t deck, Side side) { return Request(Send::Jw::StartMatch{.Id = Current.matchId, .DeckId = deck, .UniformSide = side}); },
     .result = "Jw", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(MasterData::JwStage[Current.matchId].EpRewardGroupId()); },
     .beforeFormation = kMatchBefore, .afterRetired = kJourneyTheWorldTop, .afterEpReward = kJourneyTheWorldResult},

    {.type = LEAGUE, .setInfo = [](StartInfo& info) { cost(info, CostType::BP, 0); }, .tellsSides = hasLeagueSides, .tips = CondFlags::LeagueReplay,
     .isWatched = true, .music = Bgm::MatchLeague,
     .beforeFormation = kLeagueMain, .afterRetired = kLeagueMain, .afterMatch = {kLeagueMain, Follow}},

    {.type = TOURNAMENT2, .setInfo = setTournament,
     .ownTeam = [] { return TeamOfDeck({.deckId = std::uint32_t(CSDEF::DECK::ID::EVENT_PRAVEL), .hasBadge = true}); }, .rival = TeamToCome,
     .tellsSides = false,
     .belowName = [](const TeamInfo& team) { return Qm::TextResources::GetText("TXT_TM__00076") + "\n" + (team.rank ? std::to_string(team.rank) : "---"); },
     .tips = tipsOfTournament,
     .start = tm2::DataManager::StartMatch, .resume = [](const auto& match) { tm2::DataManager::Id = match.MatchId(); },
     .isWatched = isReplay, .music = musicOfTournament, .chatRoom = [] { return std::string(Work::Result().Mode().Tm2().Polling().MatchRoomId()); },
     .addToReport = [](auto& report) { report.MatchPowerGap = GetGap(); }, .onReported = noteDayOfTournament, .result = "Tm2",
     .beforeFormation = kMatchBefore, .afterRetired = kTM2Top,
     .afterMatch = [] { return isReplay() ? SceneInfo{kTM2Top, Follow} : SceneInfo{kMatchGetExp}; }, .afterGetExp = {kTM2MatchResult}},

    {.type = RIVAL_MATCH, .setInfo = setRivalMatch,
     .ownTeam = [] { return TeamOfDeck({.deckId = Work::Mode().RivalMatch().DeckId(), .hasBadge = true, .isAsStored = true}); },
     .rival = [] { return Current.matchId ? TeamOfNpc(rivalStage().NpcId()) : TeamInfo(); }, .checksKits = true,
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::RivalMatch::StartMatch{.EnemyId = Current.matchId, .DeckId = deck, .UniformSide = side});
     },
     .result = "RivalMatch", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(rivalStage().EpRewardGroupId()); },
     .beforeFormation = kRivalMatchTop, .afterRetired = kRivalMatchTop, .afterGetExp = {kRivalMatchResult}, .afterNoEpReward = {kRivalMatchTop, Follow}},

    {.type = RISING_STADIUM2, .setInfo = [](StartInfo& info) { setStadium(info, Work::Mode().Rs2()); }, .ownTeam = ownTeam, .rival = TeamToCome,
     .tellsSides = false, .isOpen = [] { return Stadium::Second.GetEventState() == EventCommon::State::Event; },
     .start = [](std::uint32_t deck, Side side) {
         return Request(Send::Rs2::StartMatch{.Cat = CSDEF::RS2::MATCH_CAT(Current.matchId), .DeckId = deck, .UniformSide = side});
     },
     .result = "Rs2", .hasEpReward = true, .epRewardGroup = [] { return epRewardGroupOfStadium(Work::Mode().Rs2()); },
     .beforeFormation = kMatchBefore, .afterRetired = kRisingStadium2Top,
     .afterEpReward = [] { return goesOnInStadium(Stadium::Second) ? kRisingStadium2Top : kRisingStadium2Result; }},

    {.type = LEGION, .setInfo = [](StartInfo& info) { cost(info, CostType::BP, Work::Mode().Legion().System().ConsumeBp()); },
     .music = Bgm::MatchSpecial, .chatRoom = [] { return std::string(Work::Mode().Legion().MatchRoomId()); }, .bringsOneCard = true,
     .afterRetired = kLegionTop, .afterMatch = {kLegionRewardReceive}},

    {.type = ROAD_TO_GLORY, .setInfo = setRoadToGlory, .ownTeam = ownTeamWithBadge,
     .rival = [] { return TeamOfNpc(MasterData::RgNpc[secondRoadSection().NpcId()].NpcDeckId()); }, .checksKits = true,
     .isOpen = [] { return !CR2DataManager::EventFlag || isOn<CR2DataManager::GetEventState>(); },
     .start = [](std::uint32_t deck, Side side) { return Request(Send::Rtg2::StartMatch{.StageId = secondRoad().StageId(), .DeckId = deck, .UniformSide = side}); },
     .resume = [](const auto& match) { CR2DataManager::EventFlag = isEventStage(match.MatchId()); },
     .result = "Rtg", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(MasterData::RgStage[secondRoad().StageId()].EpRewardGroupId()); },
     .campaigns = [] { return Work::Mode().RoadToGlory().Campaigns(); },
     .beforeFormation = kMatchBefore, .afterRetired = kCR2Home, .afterEpReward = kCR2AfterSeason},

    {.type = PRAVEL, .setInfo = [](StartInfo& info) { cost(info, CostType::None, 0); }, .tips = CondFlags::PravelReplay,
     .isWatched = true, .music = Bgm::MatchLeague,
     .beforeFormation = kPravelMain, .afterRetired = kPravelMain, .afterMatch = {kPravelMain, Follow}},
};

}    // namespace

const MatchMode& ModeOf(CSDEF::MATCH::TYPE type) {
    static const MatchMode none;
    const auto found = std::ranges::find(MODES, type, &MatchMode::type);
    return found == std::end(MODES) ? none : *found;
}

}    // namespace MatchDataManager
