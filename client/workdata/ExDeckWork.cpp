/*
 * Works out facts about cards, decks and match teams from the server's state and the master
 * tables, and keeps nothing itself. Decks and match teams share formationOf(), as both have a
 * nested formation beside a plain formation id. Mastery levels come back as nullopt where the
 * formation has none to offer, which isn't the same as an empty list.
 */
#include "client/workdata/ExDeckWork.h"

#include "client/common/cards/UserDeck.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/StartMatch.h"

using Constants::Card::CATEGORY;
using Qm::MasterData;

namespace {

// The nested formation wins, and the plain id counts only if that one is 0: 7 and 3 give 7, 0 and
// 3 give 3.
std::uint32_t formationOf(const auto& team) {
    const std::uint32_t own = team.Formation().FormationId();
    return own ? own : team.FormationId();
}

}    // namespace

Qm::MasterCard ExCardWork::GetMaster(const CardWork& work) { return MasterData::Card[work.CardId()]; }

std::vector<std::uint32_t> ExCardWork::getKnackIds(const CardWork& work) {
    std::vector<std::uint32_t> ids;
    // The knack from the master table joins only once KnackAddCnt() reaches the base. It's pushed
    // before the others so that it stands first.
    if (work.KnackAddCnt() >= CSDEF::CARD::KNACK_BONUS_BASE) ids.push_back(GetMaster(work).KnackId());
    std::ranges::copy(work.GetKnackIds(), std::back_inserter(ids));
    // Zeros go, whichever source they came from, and the rest moves up: 5, 0, 9 becomes 5, 9. An
    // index into the result is therefore no place on the card.
    std::erase(ids, 0);
    return ids;
}

std::optional<Qm::MasterCardTeamSkill> ExCardWork::GetTeamSkill(const CardWork& work) {
    return ExMasterCard::GetTeamSkill(GetMaster(work), work.LbCnt());
}

bool ExCardWork::hasClubLinkBonusKnack(const CardWork& work) {
    const auto ids = work.GetKnackIds();
    // Looks only at the card's own list, not at the master's knack that getKnackIds() may add. A 0
    // is sorted out before the table is asked for it.
    return std::ranges::any_of(ids, [](auto id) { return id && ExMasterCardKnack::isClubNack(MasterData::CardKnack[id]); });
}

CATEGORY ExDeckWork::GetCardCategory(const DeckWork& deck, std::uint64_t userCardId) {
    // Otherwise an id of 0 would match a slot that holds 0 and pass for a card in the deck.
    if (userCardId == 0) return CATEGORY::RESERVE;
    const auto cards = deck.GetPosUserCardIds();
    const auto place = std::ranges::find(cards, userCardId) - cards.begin();
    // The order of the slots decides. In a list of 18, index 10 is MAIN and index 11 is SUB, and
    // an id that isn't found ends at 18, which is RESERVE.
    return place < 11 ? CATEGORY::MAIN : place < std::ssize(cards) ? CATEGORY::SUB : CATEGORY::RESERVE;
}

std::uint32_t ExDeckWork::GetClubId(const DeckWork& deck, const Qm::WorkData::User::UserWork& user) {
    const std::uint32_t id = deck.DeckId();
    // Some decks can't change their club. For those the deck's own ClubId() is passed over, and
    // the club follows from the deck's id and the user.
    return Qm::UserDeck::canChangeClub(id) ? deck.ClubId() : Qm::UserDeck::GetUnchangeableClubId(id, user);
}

std::uint32_t ExDeckWork::GetFormationId(const DeckWork& deck) { return formationOf(deck); }
std::uint32_t ExMatchTeamWork::GetFormationId(const MatchTeamWork& team) { return formationOf(team); }

std::optional<std::vector<std::uint32_t>> ExDeckWork::GetTFormationMasteryLevels(const DeckWork& deck) {
    if (!deck.Formation().Exists() || deck.Formation().FormationId() == 0) return std::nullopt;
    return Qm::WorkData::WorkUtil::GetUintValues(deck.Formation().TFormation().MasteryLvs());
}

std::optional<std::vector<std::uint32_t>> ExMatchTeamWork::GetTFormationMasteryLevels(const MatchTeamWork& team) {
    const auto learnt = team.Formation().TFormation();
    // Stricter than for a deck: the levels count only if the master table has the team's formation
    // as a T formation.
    if (!learnt.Exists() || !MasterData::Formation[GetFormationId(team)].IsTFormation()) return std::nullopt;
    return Qm::WorkData::WorkUtil::GetUintValues(learnt.MasteryLvs());
}
