// The match AI is told of the match that has been started.
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchCorrectUtil.h"
#include "client/match/engine/DravoInterface.h"
#include "client/match/engine/DravoTables.h"
#include "client/match/setup/StartInfo.h"
#include "engine/data/Json.h"

namespace DravoInterface {

using Qm::MasterData;

namespace {

// Compared with the id in start.matchSetting, so the tutorial is told by which setting the match
// uses and not by a column of that setting's row.
constexpr std::uint32_t TUTORIAL_SETTING = 7;
constexpr std::uint32_t MATCHUP_RATES_SINCE = 10900, ADDITIONAL_KNACKS_SINCE = 10900;

// What the server sets of the match AI. A fault in it ends the reading; what was read before stays.
void readConfig(const std::string& text, drvInitData& data) {
    const auto json = engine::ParseJson(text);
    const auto& config = json.As<engine::Data::Table>();
    if (const auto* versions = config.Find("ai_independent_ver")) {
        std::vector<std::int32_t> numbers;
        engine::Read(numbers, *versions);
        // Cut before the copy and counted after it, so nIndependentVerNum equals the number of
        // entries copied: 40 sent numbers leave the first 32 and a count of 32.
        numbers.resize(std::min<std::size_t>(numbers.size(), 32));
        std::copy(numbers.begin(), numbers.end(), data.aiVersion.anIndependentVer.begin());
        data.aiVersion.nIndependentVerNum = std::int32_t(numbers.size());
    }
    if (const auto* rate = config.Find("team_total_correct_rate")) {
        // Has its own catch, so a rate that cannot be read as a number leaves the 0 from Setup and
        // the lists below are still read.
        try { data.match.fTeamTotalCorrectRate = float(rate->Number()); } catch (const std::exception&) {}
    }
    // A list that was not sent leaves its table as it is. The length is compared before the copy,
    // so a table is replaced whole or not at all; a wrong length throws out of readConfig and the
    // lists after it go unread.
    const auto rates = [&](const char* name, auto& table) {
        const auto* list = config.Find(name);
        if (!list) return;
        std::vector<std::uint16_t> numbers;
        engine::Read(numbers, *list);
        if (numbers.size() != table.size()) throw std::length_error("AICONFIGの" + std::string(name) + "の配列長がおかしいです.");
        std::copy(numbers.begin(), numbers.end(), table.begin());
    };
    rates("hp_rate", data.match.auMemberChangeHPRate);
    rates("memchg_plan_rate", data.match.auMemberChangePlanRate);
    rates("pkmatch_correct_rate", data.match.auPKMatchCorrectRate);
    // Below this version the list is ignored even if the server sends it, and so is a wrong length
    // in it.
    if (DravoAIVersion::AIVersion >= MATCHUP_RATES_SINCE) rates("matchup_hp_correct_rate", data.match.auMatchupHPCorrectRate);
}

// Gives the values as the card holds them; the scaling by matchCorrectDataEffect comes later, in
// Setup. An empty place must return before the table lookup, as there is no card 0 to ask for.
CardPlayer playerOf(const MatchDataManager::MatchCard& card, std::uint32_t clubId) {
    CardPlayer player;
    if (!card.cardId) return player;               // an empty place
    const auto master = MasterData::Card[card.cardId];
    player.uCardID = card.cardId;
    player.uRearity = card.rarity;
    player.uSeason = card.cardPlayerId;
    player.eRole4 = card.role4Card;
    player.uLevel = std::uint16_t(card.level);
    player.uHeight = std::uint16_t(master.CardHeight());
    // Each bool multiplies its constant by 0 or 1, so a captain who also takes penalties gets
    // CAPTAIN + PENALTIES. This needs constants whose sums stay distinct.
    player.uTeamRole = card.isCaptain * CardPlayer::CAPTAIN + card.isFK * CardPlayer::FREE_KICKS +
                       card.isCK * CardPlayer::CORNER_KICKS + card.isPK * CardPlayer::PENALTIES;
    player.aeRoleAppropriateness = card.posApts;
    player.auParam = card.paramArr;
    player.auAddParam = card.paramArrAdd;
    player.auExParam = card.paramArrEx;
    player.uStrongerLeg = std::uint8_t(master.StrongerLegId());
    player.uEPLevel = std::uint8_t(card.epLevel);
    player.uEPLevelRate = std::uint8_t(card.GetEPLevelRate());
    const std::uint32_t skills[]{master.SpSkill1Id(), master.SpSkill2Id(), master.SpSkill3Id()};
    // A locked or unknown skill comes back as a default record, so skill i stays in place i and
    // the places are not closed up.
    for (std::size_t i = 0; i < 3; i++) player.aSpSkill[i] = SkillOf(skills[i], card.spSkillLvs[i]);
    for (std::size_t i = 0; i < 4; i++) {
        // KnackOf looks its row up without a check, so unknown ids must be stopped here. The place
        // then keeps its default. The values are worked out for this card and club, unlike those
        // of the additional knacks in Setup.
        const std::uint32_t id = card.knackIds[i];
        if (id && MasterData::CardKnack.Exists(id))
            player.aKnack[i] = KnackOf(id, card.knackEnableMatchBefore[i],
                                       ExMasterCardKnack::CalcTargetParamValues(MasterData::CardKnack[id], master, clubId));
    }
    return player;
}

}    // namespace

// Reads MatchDataManager::startInfo, which must be filled before. The order is defaults, then the
// match setting, then both cards and formation of each team, and last the server's settings, so
// that these win over the defaults.
void drvInitData::Setup() {
    const auto& start = MatchDataManager::startInfo;
    // Must come before readConfig, which asks this global for the version and not startInfo.
    DravoAIVersion::AIVersion = start.AIVersion;
    debug.bUseDummyPlayer = debug.bPlayerHasAllSpSkills = debug.bDebugLogEnable = debug.bAgingEnable = false;
    debug.nDebugDrawLevel = 0;

    match.uRandSeed = start.seed;
    match.fHalfMatchTime = 1.75F;
    match.fFoulRate = 0.25F;
    match.fInjuryRate = 0.4F;
    match.fTeamTotalCorrectRate = 0;
    match.uUserSide = start.isHome ? 0 : 1;
    match.bTutorial = match.bPKMatch = match.bRedCard = match.bInjury = match.bMemberChange = match.bHalfMatch = false;
    match.bSpSkill = true;
    // Without a setting the flags above stay false and the half keeps its default length. bSpSkill
    // is not taken from the setting.
    if (start.matchSetting) {
        const auto setting = MasterData::MatchSetting[*start.matchSetting];
        match.bTutorial = *start.matchSetting == TUTORIAL_SETTING;
        match.bPKMatch = setting.PkMatchOn();
        match.bRedCard = setting.RedYellowCardOn();
        match.bInjury = setting.InjuryOn();
        match.bMemberChange = setting.MemberChangeOn();
        match.bHalfMatch = setting.HalfMatchOn();
        // Halves the whole time and divides it by 60: a MatchTime of 210 gives 210 / 60 * 0.5 =
        // 1.75, the same as the default. 0 keeps the default.
        if (setting.MatchTime()) match.fHalfMatchTime = float(setting.MatchTime()) / 60 * 0.5F;
    }
    // Cleared first, so that no condition of an earlier match remains when there is no
    // startMatchWork.
    match.matchEndEvent = {};
    if (start.startMatchWork) match.matchEndEvent = {start.startMatchWork->MatchEndCond(), start.startMatchWork->MatchEndCondValue()};

    aiVersion.uAIVer = start.AIVersion;
    aiVersion.nIndependentVerNum = 0;
    // These three tables are defaults, which readConfig may replace at the end of Setup.
    match.auMemberChangeHPRate = {300, 290, 280, 270, 260, 250, 240, 230, 220, 210, 200};
    match.auMemberChangePlanRate = {36, 60, 100, 140, 280, 360, 440, 500, 570, 640};
    match.auPKMatchCorrectRate = {100, 100, 100, 100, 100, 150, 200, 250, 350, 450, 600};
    match.vsChallenge = {};
    aAction = {};
    aCardPlayer = {};
    // For older versions aAdditionalKnack is not touched, neither here nor in the loop below.
    if (start.AIVersion >= ADDITIONAL_KNACKS_SINCE) aAdditionalKnack = {};
    aFormation = {};

    for (std::size_t side = 0; side < start.teamInfo.size(); side++) {
        const auto& team = start.teamInfo[side];
        // The two plans of a side lie next to each other: side 0 fills 0 and 1, side 1 fills 2 and
        // 3.
        match.auMemberChangePlan[side * 2] = std::uint16_t(team.chPlanBtl);
        match.auMemberChangePlan[side * 2 + 1] = std::uint16_t(team.chPlanAgg);
        if (team.vsChallenge && MasterData::VsChallenge.Exists(team.vsChallenge->id)) {
            const auto row = MasterData::VsChallenge[team.vsChallenge->id];
            match.vsChallenge[side] = {std::int32_t(team.vsChallenge->id), row.VsSealId(), row.VsChallengeCat(), row.NormaValue()};
        }
        // Cards beyond MEMBER_MAX are dropped; places without a card keep the default record set
        // above.
        for (std::size_t no = 0; no < std::min<std::size_t>(team.matchCardList.size(), MEMBER_MAX); no++) {
            const auto index = std::size_t(PlayerIndex(int(side), int(no)));
            // A reference to the stored record, so the scaling below changes what the match AI
            // gets.
            CardPlayer& player = aCardPlayer[index] = playerOf(team.matchCardList[no], team.clubId);
            const auto& effect = start.matchCorrectDataEffect;
            // Applies to the side that is not winSide. The test against PLAYER_MAX must stand
            // before subjectPlayers[no], since the loop runs up to MEMBER_MAX.
            if (effect && Qm::MatchCorrectUtil::IsEnable() && no < PLAYER_MAX && std::size_t(effect->winSide) != side &&
                effect->subjectPlayers[no]) {
                // Entry 0 is left unscaled, and auExParam is not scaled at all. The cast cuts the
                // fraction off: 333 at a factor of 0.9 becomes 299.
                for (std::size_t i = 1; i < player.auParam.size(); i++)
                    for (auto* param : {&player.auParam[i], &player.auAddParam[i]})
                        *param = std::uint32_t(float(*param) * effect->effectedParams[i]);
            }
            // Ends the round for this player, so a step that concerns all players must be put
            // above this line.
            if (start.AIVersion < ADDITIONAL_KNACKS_SINCE || no >= team.additionalKnackIds.size()) continue;
            const auto& ids = team.additionalKnackIds[no];
            for (std::size_t i = 0; i < std::min(ids.size(), aAdditionalKnack[index].aKnack.size()); i++) {
                if (!ids[i] || !MasterData::CardKnack.Exists(ids[i])) continue;
                // Counts as enabled from the start, and its values are worked out without a card
                // or club.
                aAdditionalKnack[index].aKnack[i] = KnackOf(
                    ids[i], true, ExMasterCardKnack::CalcTargetParamValues(MasterData::CardKnack[ids[i]], false, false));
            }
        }
        SetUpFormation(std::int32_t(team.formationId), std::int32_t(side));
    }
    // Stands last, because what it reads has to overwrite the defaults. A fault here does not undo
    // the rest of Setup.
    try {
        if (start.startMatchWork) readConfig(start.startMatchWork->AiConfig(), *this);
    } catch (const std::exception&) {}             // kept silent: many servers send no settings
}

// Fills the record of one side and leaves the other alone. A side out of range, a negative one
// too, makes at() throw, and Setup does not catch that.
void drvInitData::SetUpFormation(std::int32_t formationId, std::int32_t side) {
    const auto row = MasterData::Formation[formationId];
    Formation& formation = aFormation.at(std::size_t(side));
    formation.nID = formationId;
    formation.nTacticsID = std::int32_t(row.TacticsId());
    formation.uOffenseVCompactness = std::uint8_t(row.OffVCompactness());
    formation.uOffenseHCompactness = std::uint8_t(row.OffHCompactness());
    formation.uOffenseLineHeight = std::uint8_t(row.OffLineHeight());
    formation.uOffenseSideMind = std::uint8_t(row.OffSideMind());
    formation.uDefenseVCompactness = std::uint8_t(row.DefVCompactness());
    formation.uDefenseHCompactness = std::uint8_t(row.DefHCompactness());
    formation.uDefenseLineHeight = std::uint8_t(row.DefLineHeight());
    formation.uDefenseSideMind = std::uint8_t(row.DefSideMind());
    const auto roles = row.GetPosRoles();
    const auto xs = row.GetPosXs(), zs = row.GetPosZs();
    // Runs over the places of the record, so the row's three lists must each have at least that
    // many entries. Positions are narrowed to 16 bits.
    for (std::size_t i = 0; i < formation.avPos.size(); i++) {
        formation.aeRole[i] = roles[i];
        formation.avPos[i] = {std::int16_t(xs[i]), std::int16_t(zs[i])};
    }
}

}    // namespace DravoInterface
