/*
 * Translates between the record that the match engine takes and the smaller form that is edited
 * and stored. Of reads a record into that form; ApplyTo writes it back over a record that still
 * holds the values of the match. Both walk sides and players with the same indices, and ApplyTo
 * compares before it writes, so that what wasn't edited keeps values the edited form has no field
 * for.
 */
#include "client/tools/matchviewer/MatchViewerData.h"

#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardParams.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/match/engine/DravoTables.h"

namespace match_viewer {

using DravoInterface::CardPlayer;
using DravoInterface::PlayerIndex;
using Qm::MasterData;

MatchViewerData MatchViewerData::Of(const DravoInterface::drvInitData& record) {
    MatchViewerData data{.mSeed = record.match.uRandSeed};
    for (std::size_t side = 0; side < data.mTeams.size(); ++side) {
        Team& team = data.mTeams[side];
        team.mFormationId = record.aFormation[side].nID;
        // Both sides share one array, two entries each: side 0 has 0 and 1, side 1 has 2 and 3.
        team.mPlanOffensive = record.match.auMemberChangePlan[side * 2];
        team.mPlanAggressive = record.match.auMemberChangePlan[side * 2 + 1];
        for (std::size_t no = 0; no < team.mPlayers.size(); ++no) {
            const auto& card = record.aCardPlayer[std::size_t(PlayerIndex(int(side), int(no)))];
            Player& player = team.mPlayers[no];
            // mKira isn't read from the record and stays 0, which apply takes as "not changed".
            player = {.mCardId = card.uCardID, .mCardLv = card.uLevel, .mTeamRole = card.uTeamRole,
                      .mLBCnt = Qm::CardUtil::GetLbCnt(card.uCardID, card.uLevel)};
            for (std::size_t i = 0; i < player.mSkills.size(); ++i) player.mSkills[i] = {card.aSpSkill[i].nID, card.aSpSkill[i].uLevel};
            for (std::size_t i = 0; i < player.mSenses.size(); ++i) player.mSenses[i] = {card.aKnack[i].nID};
        }
    }
    return data;
}

namespace {

// Without level, parameters, skills and senses.
CardPlayer cardOf(std::uint32_t cardId) {
    CardPlayer card;
    card.uCardID = cardId;
    // An unknown card gets its number and otherwise the defaults, as there is no row to read.
    if (!MasterData::Card.Exists(cardId)) return card;
    const auto row = MasterData::Card[cardId];
    card.uRearity = row.CardRarityId();
    card.uSeason = row.CardPlayerId();
    card.eRole4 = row.PosCatId();
    card.uHeight = std::uint16_t(row.CardHeight());
    card.uStrongerLeg = std::uint8_t(row.StrongerLegId());
    // A role or kind outside its array makes at() throw instead of writing past the end.
    for (const auto& [role, appropriateness] : row.GetPosApts()) card.aeRoleAppropriateness.at(std::size_t(role)) = appropriateness;
    for (const auto& [kind, value] : MasterData::CardAIParam[row.PlayStyleId()].GetExParams()) card.auExParam.at(std::size_t(kind)) = std::uint8_t(value);
    return card;
}

DravoInterface::Knack senseOf(std::uint32_t id, std::uint32_t cardId) {
    constexpr int NO_CLUB = 0;
    // Without a row there are no values to work out, so just the number is kept.
    if (!MasterData::CardKnack.Exists(id)) return {.nID = std::int32_t(id)};
    return DravoInterface::KnackOf(id, true, ExMasterCardKnack::CalcTargetParamValues(MasterData::CardKnack[id], MasterData::Card[cardId], NO_CLUB));
}

// A card that nobody changed keeps what it played with: whether it shone, and how strong a computer's team was, stands nowhere else.
void apply(const MatchViewerData::Player& player, CardPlayer& card) {
    // Worked out before card and level are overwritten below; afterwards they would equal the
    // player's and hide the change. With card 100 at level 50 in the record, an untouched player
    // keeps his parameters, while level 51 or mKira 1 has them computed anew.
    const bool isAsPlayed = card.uCardID == player.mCardId && card.uLevel == player.mCardLv && !player.mKira;
    // Another card starts from its master row, so nothing of the former one, such as height or
    // skills, is carried over.
    if (card.uCardID != player.mCardId) card = cardOf(player.mCardId);
    card.uLevel = player.mCardLv;
    card.uTeamRole = player.mTeamRole;
    if (!isAsPlayed)
        for (const auto& [param, value] : Qm::CardUtil::GetParamsDicAtLevel(player.mCardId, player.mCardLv, player.mKira != 0))
            card.auParam.at(std::size_t(param)) = value;
    for (std::size_t i = 0; i < player.mSkills.size(); ++i) {
        const auto [id, level] = player.mSkills[i];
        auto& skill = card.aSpSkill[i];
        if (id == MatchViewerData::NO_SKILL) {
            skill = {};
            continue;
        }
        // Built anew just when number or level differ, so an untouched skill keeps its other
        // fields. The pair is written once more below, whatever SkillOf filled in.
        if (skill.nID != id || skill.uLevel != level) skill = DravoInterface::SkillOf(std::uint32_t(id), CSDEF::SPSKILL::LV(level));
        skill.nID = id, skill.uLevel = level;
    }
    for (std::size_t i = 0; i < player.mSenses.size(); ++i) {
        const auto id = player.mSenses[i].mID;
        auto& sense = card.aKnack[i];
        // The values of a sense depend on the card as well, hence the player's card number is
        // passed on.
        if (id < 1) sense = {};
        else if (sense.nID != id) sense = senseOf(std::uint32_t(id), player.mCardId);
    }
}

}    // namespace

void MatchViewerData::ApplyTo(DravoInterface::drvInitData& record) const {
    record.match.uRandSeed = mSeed;
    for (std::size_t side = 0; side < mTeams.size(); ++side) {
        const Team& team = mTeams[side];
        // Setting up the same formation again would replace what the record has for it.
        if (record.aFormation[side].nID != team.mFormationId) record.SetUpFormation(team.mFormationId, std::int32_t(side));
        record.match.auMemberChangePlan[side * 2] = team.mPlanOffensive;
        record.match.auMemberChangePlan[side * 2 + 1] = team.mPlanAggressive;
        for (std::size_t no = 0; no < team.mPlayers.size(); ++no) apply(team.mPlayers[no], record.aCardPlayer[std::size_t(PlayerIndex(int(side), int(no)))]);
    }
}

}    // namespace match_viewer
