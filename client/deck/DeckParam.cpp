/*
 * Sums up a deck as a DeckParam, with its present and its earlier state side by side. The
 * overloads for a match team and for a query turn their cards into DeckCards and pass them to
 * summaryOf with ready parameters; the one for a deck id first builds a query. summaryOf then lets
 * count tally team skills, special skills and senses, once for each state.
 */
#include "client/deck/DeckParam.h"

#include "client/common/cards/CardSkill.h"
#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/master/ExMasterCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/match/MatchCorrectUtil.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

using Qm::MasterData;
using Qm::WorkData::Work;

namespace menu::formation {

// Both limits are tested before anything is written, so the number, the points of the rank and the
// whole stay in step. A valid Add(2, 1, 30) puts one more into RankTotal[2][1] and 30 each into
// PointTotal[2] and Point.
void RankTally::Add(std::size_t rank, std::size_t level, std::uint32_t point) {
    if (rank >= RANKS || level >= LEVELS) return;
    ++RankTotal[rank][level];
    PointTotal[rank] += point;
    Point += point;
}

}    // namespace menu::formation

namespace FormationDataManager {

using namespace menu::formation;
using LocalCardData::ParamData;

namespace {

// The member pointer picks Now or Prev in all three tallies, so one function serves both states.
void count(DeckParam& param, const Qm::MasterCard& card, const CardSkills& skills, RankTally NowAndPrev<RankTally>::*state) {
    using namespace Qm::MatchCorrectUtil;
    // The same lbCnt chooses the team skill, its level in the tally and its points. A card that
    // has none at that count adds nothing.
    if (const auto team = ExMasterCard::GetTeamSkill(card, skills.lbCnt))
        (param.TeamSkill.*state).Add(std::size_t(team->Rank()), skills.lbCnt, GetTeamSkillAddPoint(team->Rank(), skills.lbCnt));
    for (std::size_t slot = 0; slot < skills.spSkillLvs.size(); ++slot) {
        const auto id = ExMasterCard::GetSpSkillId(card, int(slot));
        const auto level = skills.spSkillLvs[slot];
        // Levels and skill ids are paired by slot, so an empty or locked slot is skipped without
        // shifting those after it.
        if (!id || level == CSDEF::SPSKILL::LV::LOCKED) continue;
        const auto rank = MasterData::CardSpSkill[id].SpSkillRank();
        (param.SpSkill.*state).Add(std::size_t(rank), std::size_t(level), GetSkillAddPoint(rank, level));
    }
    for (const auto id : skills.knackIds) {
        if (!id) continue;
        // Senses are tallied by rank alone, so they all go under level 0.
        const auto rank = MasterData::CardKnack[id].CardKnackRank();
        (param.Sense.*state).Add(rank, 0, GetKnackAddPoint(rank));
    }
}

// Deck 0 gives the card's own skills, any other id those corrected for that deck. All three parts
// must use the same id, or the tallies would mix two states.
CardSkills skillsOf(const CardWork& card, std::uint32_t valueDeckId) {
    return {valueDeckId ? card.Corrects()[valueDeckId].LbCnt() : card.LbCnt(), Qm::CardUtil::GetSPSkillLvs(card, valueDeckId),
            Qm::CardUtil::GetKnackIds(card, valueDeckId)};
}

DeckParam summaryOf(const std::vector<DeckCard>& cards, const NowAndPrev<ParamData>& params, std::uint32_t emblemId) {
    DeckParam param{.Param = params, .emblemId = emblemId};
    for (auto& each : cards) {
        param.TotalGrade += each.grade;
        if (each.rarity < param.RarityTotal.size()) ++param.RarityTotal[each.rarity];
        // Grade and rarity are counted before this test, so an entry without a card id still adds
        // to them but has no skills to look up.
        if (!each.cardId) continue;
        const auto card = MasterData::Card[each.cardId];
        count(param, card, each.skills.Now, &NowAndPrev<RankTally>::Now);
        count(param, card, each.skills.Prev, &NowAndPrev<RankTally>::Prev);
    }
    return param;
}

}    // namespace

// Earlier skills, senses and parameters that the match doesn't give are replaced by the present
// ones, so that they show as unchanged.
DeckParam GetDeckParam(const MatchDataManager::TeamInfo& team) {
    std::vector<DeckCard> cards;
    for (auto& each : team.matchCardList)
        cards.push_back({each.cardId, each.rarity, each.grade,
                         {{each.lbCnt, each.spSkillLvs, each.knackIds},
                          {each.prevLbCnt, each.prevSpSkillLvs.value_or(each.spSkillLvs), each.prevKnackIds.value_or(each.knackIds)}}});
    return summaryOf(cards, {team.deckInfo.Params, team.prevDeckInfo.value_or(team.deckInfo).Params}, team.emblemId);
}

DeckParam GetDeckParam(const DeckInfoQuery& query) {
    std::vector<DeckCard> cards;
    for (const auto id : query.targetCards) {
        // Empty places are left out of this list only; the query keeps them, because getDeckInfo
        // reads the place from the index.
        if (!id) continue;
        const auto& card = LocalCardData::CardOf(id);
        const auto& work = card.UserCardData();
        const auto row = card.MasterCardData();
        cards.push_back({card.CardId(), row.CardRarityId(), row.CardGrade(), {skillsOf(work, getValueDeckId(work, query.deckId)), skillsOf(work, 0)}});
    }
    // The same query without the deck's corrections gives the earlier parameters, just as skillsOf
    // with 0 gives the earlier skills.
    auto before = query;
    before.bChange = false;
    return summaryOf(cards, {getDeckInfo(query).Params, getDeckInfo(before).Params},
                     getDeckEmblemId(query.deckId, query.bUserWork, query.emblemId));
}

DeckParam GetDeckParam(std::uint32_t deckId, bool bUserWork, std::uint32_t formationId, std::uint32_t emblemId) {
    DeckInfoQuery query{.deckId = deckId, .bUserWork = bUserWork, .formationId = formationId,
                        .masteryLvs = GetTFormationMasteryLevels(deckId, bUserWork, formationId), .emblemId = emblemId};
    // Cards and mastery levels come from the same side, the server's deck or the edited copy. For
    // the latter the store must already hold the deck.
    if (bUserWork) {
        query.targetCards = CardsOf(Work::User().Decks()[deckId]);
    } else {
        query.targetCards = GetStore().AllDeckData.at(deckId).DeckUserCardIds;
    }
    return GetDeckParam(query);
}

// For the edited copy the levels are kept by formation and not by deck, so a formation of 0 is
// settled first. A formation without an entry gives no levels, which is not the same as levels of
// zero.
MasteryLevels GetTFormationMasteryLevels(std::uint32_t deckId, bool bUserWork, std::uint32_t formationId) {
    if (bUserWork) return ExDeckWork::GetTFormationMasteryLevels(Work::User().Decks()[deckId]);
    const auto& levels = GetStore().AllFormationMasteryLevel;
    const auto found = levels.find(getFormationId(deckId, false, formationId));
    return found == levels.end() ? std::nullopt : MasteryLevels(found->second);
}

ParamData getDeckParamByUserWork(std::uint32_t deckId) {
    // Has to come before getDeckInfo, which looks the ids up among the local cards; the returned
    // value isn't needed.
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    return getDeckInfo({.targetCards = CardsOf(Work::User().Decks()[deckId]), .deckId = deckId, .bUserWork = true}).Params;
}

}    // namespace FormationDataManager
