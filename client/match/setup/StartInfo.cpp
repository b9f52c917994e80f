/*
 * Fills the shared startInfo in two stages: SetInfoForMatchBefore for the screens ahead of a
 * match, then SetInfoForStartMatch or SetInfoOfReply once the server's answer has been copied into
 * it. Outside lessons the mode's settings go in before the answer's header, which can overwrite
 * them, and the teams follow. The handicap comes last, because it compares the finished teams and
 * marks cards in them. SetMatchType and Clear empty the result and, unless the mode is prepared,
 * startInfo as well.
 */
#include "client/match/setup/StartInfo.h"

#include "client/common/cards/CardFilter.h"
#include "client/framework/StartingOver.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchResume.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/Teams.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/data/Random.h"

namespace MatchDataManager {

using Qm::MasterData;
using Qm::WorkData::Work;
using enum CSDEF::MATCH::TYPE;

std::uint32_t MatchCard::GetEPLevelRate() const {
    using namespace CSDEF::CARD;
    constexpr int RATES[]{EPLEVEL_RATE_0, EPLEVEL_RATE_1, EPLEVEL_RATE_2, EPLEVEL_RATE_3, EPLEVEL_RATE_4, EPLEVEL_RATE_5};
    // A level past the table counts as level 0: 5 reads the last rate, 6 gets EPLEVEL_RATE_0.
    return std::uint32_t(epLevel < std::size(RATES) ? RATES[epLevel] : EPLEVEL_RATE_0);
}

namespace {

// The constant exists only so that Join runs during static initialisation. Its callback empties
// the three globals together, so none of them is left describing another match.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::HELD, [] {
    Current = {};
    startInfo = {};
    resultInfo = {};
});

constexpr std::uint32_t FIRST_AI = 1;

void setInfoOfMode(StartInfo& info) { if (const auto set = CurrentMode().setInfo) set(info); }

void setHeader() {
    if (!startInfo.startMatchWork) return;
    const auto& reply = *startInfo.startMatchWork;
    startInfo.seed = reply.Seed();
    // An empty name or a setting of 0 in the answer leaves the value that was there before.
    if (!reply.MatchName().empty()) startInfo.matchName = reply.MatchName();
    startInfo.isHome = reply.IsHome() || CurrentMode().isHost();
    if (reply.MatchSettingId()) startInfo.matchSetting = reply.MatchSettingId();
}

void setTeamsOfReply() {
    for (const SIDE side : {SIDE::HOME, SIDE::AWAY}) startInfo.Team(side) = PlayingTeam(side);
}

// What practised formations teach those who start, by card and mastery.
void setAdditionalKnacks(TeamInfo& team) {
    constexpr std::size_t STARTERS = 11, MASTERIES = 14;
    if (!team.masteryLevels) return;
    // A row for each place and a column for each mastery; 0 means no sense. Only the first 11 rows
    // can be filled below.
    team.additionalKnackIds.assign(18, std::vector<std::uint32_t>(MASTERIES));
    const auto formation = MasterData::Formation[team.formationId];
    const auto& masteries = formation.GetTFormationMasterys();
    for (std::size_t slot = 0; slot < std::min({masteries.size(), team.masteryLevels->size(), MASTERIES}); ++slot) {
        const auto level = team.masteryLevels->at(slot);
        if (!level || !MasterData::TFormationMastery.Exists(masteries[slot])) continue;
        const auto& skills = MasterData::TFormationMastery[masteries[slot]].GetTeamSkillIds();
        // Levels count from 1, so level 3 takes skills[2]. A level beyond the list or an unknown
        // skill is left out.
        if (level > skills.size() || !MasterData::CardTeamSkill.Exists(skills[level - 1])) continue;
        const auto skill = MasterData::CardTeamSkill[skills[level - 1]];
        if (!MasterData::CardKnack.Exists(skill.KnackId())) continue;
        const auto plays = [&](CSDEF::CARD::ROLE role) { return std::ranges::find(skill.GetRoles(), std::pair(role, true)) != skill.GetRoles().end(); };
        // Reserves get nothing. A starter must play one of the skill's roles in this formation,
        // and pass its card filter unless the group is 0.
        for (std::size_t place = 0; place < std::min(STARTERS, team.matchCardList.size()); ++place)
            if (plays(LocalCardData::RoleAt(team.formationId, place)) && (!skill.CardFilterGroupId() || Qm::CardUtil::IsCorrespondingFilterTarget(team.matchCardList[place].cardId, skill.CardFilterGroupId())))
                team.additionalKnackIds[place][slot] = skill.KnackId();
    }
}

std::uint32_t aiVersion() {
    try {
        const auto config = engine::ParseJson(startInfo.startMatchWork->AiConfig());
        const auto* version = config.As<Data::Table>().Find("ai_ver");
        const std::int64_t number = version ? version->Whole() : FIRST_AI;
        // A number that doesn't fit, such as -1 or 5000000000, falls back to 1, as a missing
        // ai_ver does.
        return std::in_range<std::uint32_t>(number) ? std::uint32_t(number) : FIRST_AI;
    } catch (const std::exception&) { return FIRST_AI; }   // many servers send no settings
}

void compareTeams(std::uint32_t settingId) {
    using namespace Qm::MatchCorrectUtil;
    if (!IsEnable(settingId)) return;
    // Both teams must be complete here, as the effect is worked out from their values.
    startInfo.matchCorrectDataInfo = {GetCorrectInfo(startInfo.teamInfo[0]), GetCorrectInfo(startInfo.teamInfo[1])};
    startInfo.matchCorrectDataEffect = GetCorrectEffect(*startInfo.matchCorrectDataInfo);
}

// Whom the handicap hits is the server's choice.
void takeDrawnPlayers() {
    auto& effect = startInfo.matchCorrectDataEffect;
    if (!effect) return;
    effect->subjectPlayers = {};
    for (const auto rank : startInfo.startMatchWork->ParamCorrection().GetKeys()) {
        // The key is the rank in the draw, the value the place of the card. With a
        // subjectPlayerCount of 2, the entries 0:4, 1:9 and 2:5 mark places 4 and 9; rank 2 is too
        // high.
        const auto place = startInfo.startMatchWork->ParamCorrection()[rank].Value();
        if (rank < effect->subjectPlayerCount && place < effect->subjectPlayers.size()) effect->subjectPlayers[place] = true;
    }
}

void weaken() {
    const auto& effect = startInfo.matchCorrectDataEffect;
    if (!effect) return;
    auto& cards = startInfo.Team(effect->loseSide).matchCardList;
    for (std::size_t place = 0; place < std::min(cards.size(), effect->subjectPlayers.size()); ++place) cards[place].isDebuff = effect->subjectPlayers[place];
}

}    // namespace

void SetMatchType(Match match) {
    if (match.type == NONE || !IsDefined(match.type)) return;
    Log("set match type : " + std::string(NameOf(match.type)) + " ==========================================");
    match::MatchResume::SetShown(match.replayId != 0);
    if (!match.isResume) match::MatchResume::Clear();
    match.result = CSDEF::MATCH::RESULT::NONE;
    Current = match;
    Init();
    // Has to follow Init, which may empty startInfo and would take the copied answer with it.
    if (match.isResume) SetMatchInGameWork();
}

void Clear() {
    Current = {};
    Init();
}

void Init() {
    resultInfo = {};
    if (!CurrentMode().isPrepared()) startInfo = {};
}

void SetMatchInGameWork() {
    if (const auto reply = Work::Result().StartMatch(); reply.Exists() && !CurrentMode().isLesson) startInfo.startMatchWork = DeepCopy(reply);
}

Qm::WorkData::Result::StartMatch::StartMatchWork StartedMatch() {
    return startInfo.startMatchWork ? *startInfo.startMatchWork : Work::Result().StartMatch();
}

void SetInfoForMatchBefore() {
    const MatchMode& mode = CurrentMode();
    if (mode.lookIntoRoom) mode.lookIntoRoom();
    setInfoOfMode(startInfo);
    setHeader();
    if (startInfo.startMatchWork && !mode.lookIntoRoom) return setTeamsOfReply();
    if (!mode.ownTeam) return;
    TeamInfo own = mode.ownTeam(), rival = mode.rival();
    // Reads the team still in startInfo, so a kit chosen earlier survives; that is why it runs
    // before the new teams are moved in. If that one is NONE too, it becomes HOME.
    if (own.uniformSide == CSDEF::UNIFORM::SIDE::NONE) own.uniformSide = GetDefaultUniformSide(startInfo.Left());
    if (rival.uniformSide == CSDEF::UNIFORM::SIDE::NONE) rival.uniformSide = GetDefaultUniformSide(startInfo.Right());
    startInfo.Team(startInfo.Left()) = std::move(own);
    startInfo.Team(startInfo.Right()) = std::move(rival);
}

bool RenewCost() {
    // The mode fills a scratch object, so nothing but the cost can change in startInfo. Going from
    // 10 to 5 stores 5 and gives true; a started match or another cost type gives false.
    StartInfo now;
    setInfoOfMode(now);
    if (startInfo.startMatchWork || now.costType != startInfo.costType || now.costValue == startInfo.costValue) return false;
    startInfo.costValue = now.costValue;
    return true;
}

bool SetInfoForStartMatch() {
    SetMatchInGameWork();
    setInfoOfMode(startInfo);
    return SetInfoOfReply();
}

bool SetInfoOfReply() {
    setHeader();
    if (CurrentMode().isLesson) {
        SetInfoTutorial();
    } else if (startInfo.startMatchWork) {
        setTeamsOfReply();
        for (auto& team : startInfo.teamInfo) setAdditionalKnacks(team);
    } else {
        return false;
    }
    startInfo.challengeIds = CurrentMode().challenges();
    if (!startInfo.startMatchWork) return true;
    startInfo.AIVersion = aiVersion();
    // The order matters: the comparison makes the effect, the server's draw fills in its players,
    // and weaken copies them to the cards.
    compareTeams(startInfo.startMatchWork->MatchSettingId());
    takeDrawnPlayers();
    weaken();
    return true;
}

void SetInfoTutorial() {
    // Asks the tutorial's mode by type, whichever is current. Its own team goes into the home
    // place, and matchSetting has to hold a value by the last line.
    const MatchMode& mode = ModeOf(TUTORIAL);
    mode.setInfo(startInfo);
    startInfo.teamInfo = {mode.ownTeam(), mode.rival()};
    startInfo.AIVersion = MasterData::MatchSetting[*startInfo.matchSetting].AiVersion();
}

void SetInfoSimulated(std::uint32_t deckId, std::uint32_t npcId) {
    constexpr std::uint32_t SETTING = 13;
    // Replaces startInfo as a whole, so no server answer remains. Teams and seed have to be in
    // place before SetHandicap, which uses both.
    startInfo = {.matchName = "VMARD 試合シミュレーター", .isHome = true, .teamInfo = {PlayingDeck(deckId), PlayingNpc(npcId)}, .matchSetting = SETTING,
                 .seed = std::uint32_t(Random::Shared().Next(0, std::numeric_limits<int>::max())), .AIVersion = FIRST_AI};
    SetHandicap(SETTING);
}

// Whom it hits is drawn by the seed: the same one is the same match.
void SetHandicap(std::uint32_t settingId) {
    compareTeams(settingId);
    Random draw(startInfo.seed);
    if (auto& effect = startInfo.matchCorrectDataEffect) Qm::MatchCorrectUtil::LotterySubjectPlayers(*effect, draw);
    weaken();
}

bool IsEnterMatch() {
    using enum Constants::Menu::Match::CostType;
    if (startInfo.costType == BP) return true;
    // Compares with the maximum, not with what is left: a cost of 30 passes with a GpMax of 50
    // even if only 5 remain, and fails with 25.
    if (startInfo.costType == GP) return startInfo.costValue <= Work::User().GpMax();
    Log("costType is not set in IsEntryMatch:" + std::string(NameOf(startInfo.costType)));
    return false;
}

}    // namespace MatchDataManager
