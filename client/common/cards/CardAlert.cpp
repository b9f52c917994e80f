/*
 * Looks through chosen user cards and gathers what makes them worth a warning. GetAlertStatusList
 * judges each card by five kinds and keeps the gravest finding of a kind over all cards. The
 * training and fusion lists take that result and may add one alert, from comparing the cards with
 * a base card. checkSell instead counts different card ids, in the sale and among the user's
 * cards.
 */
#include "client/common/cards/CardAlert.h"

#include "client/common/cards/CardSkill.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/OwnCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"

#include <set>

namespace Qm::CardUtil {

using WorkData::Common::CardWork;

namespace {

// Checked from the top, as a grade of 88 is also above 55 and 70.
ALERT ofGrade(std::uint32_t grade) {
    return grade >= 85   ? ALERT::Grade_Upper_85
           : grade >= 70 ? ALERT::Grade_Upper_70
           : grade >= 55 ? ALERT::Grade_Upper_55
                         : ALERT::None;
}

// A high rank hides a limit break: a card of rank 3 with limit breaks gives Sense_RankB alone.
ALERT ofSenses(std::uint32_t rank, const CardWork& card) {
    return rank >= 4      ? ALERT::Sense_RankA
           : rank == 3    ? ALERT::Sense_RankB
           : card.LbCnt() ? ALERT::Sense_LimitBreaked
                          : ALERT::None;
}

ALERT ofSkills(const CardWork& card) {
    const auto ids = GetSPSkillIds(card.CardId());
    const auto levels = GetSPSkillLvs(card);
    // Both lists run by slot, so an id and its level must share an index. Id 0 is an empty slot.
    for (std::size_t i = 0; i < ids.size(); ++i)
        if (ids[i] && levels[i] != LV::LOCKED) return ALERT::SpSkill_Unlocked;
    return ALERT::None;
}

// Cards without a card id are passed over, and without a base the answer is no. The base isn't
// skipped if it is among the cards, where it would match its own player.
bool isAny(std::uint64_t baseUserCardId, const UserCardIds& cards, auto condition) {
    const std::uint32_t base = GetCardId(baseUserCardId);
    return base && std::ranges::any_of(cards, [&](auto id) {
        const std::uint32_t card = GetCardId(id);
        return card && condition(MasterData::Card[base], MasterData::Card[card]);
    });
}

}    // namespace

std::vector<ALERT> GetAlertStatusList(const UserCardIds& cards) {
    ALERT alerts[5]{};                                     // the later one of a kind is the graver one
    for (const auto id : cards) {
        const CardWork card = GetUserCard(id);
        if (!card.Exists()) continue;
        const ALERT found[] = {ofGrade(MasterData::Card[card.CardId()].CardGrade()),
                               card.IsKira() ? ALERT::Kira_Card : ALERT::None,
                               card.Level() >= 2 ? ALERT::Level_2Over : ALERT::None,
                               ofSenses(getMaxSenseRank(id, false), card), ofSkills(card)};
        // Relies on the order in ALERT, and on found listing the kinds in the same order for each
        // card. Cards of grade 60 and 88 leave Grade_Upper_85 alone.
        for (int kind = 0; kind < 5; ++kind) alerts[kind] = std::max(alerts[kind], found[kind]);
    }
    std::vector<ALERT> list(std::begin(alerts), std::end(alerts));
    // What remains keeps the order of kinds; with no finding the list is empty.
    std::erase(list, ALERT::None);
    return list;
}

std::vector<ALERT> GetAlertStatusListForTraining(std::uint64_t baseUserCardId, const UserCardIds& cards) {
    auto list = GetAlertStatusList(cards);
    const auto isSamePlayer = [](const MasterCard& base, const MasterCard& card) {
        return card.CardPlayerId() == base.CardPlayerId();
    };
    if (isAny(baseUserCardId, cards, isSamePlayer)) list.push_back(ALERT::Training_SameName);
    return list;
}

std::vector<ALERT> GetAlertStatusListForFusion(std::uint64_t baseUserCardId, const UserCardIds& cards) {
    auto list = GetAlertStatusList(cards);
    const auto isBetter = [](const MasterCard& base, const MasterCard& card) { return card.CardGrade() > base.CardGrade(); };
    if (isAny(baseUserCardId, cards, isBetter)) list.push_back(ALERT::Grade_Upper);
    return list;
}

bool checkSell(const UserCardIds& cards) {
    // A sold card id counts as gone, even if the user holds more copies, while owned still
    // includes the cards for sale. Selling 2 different cards thus takes 20 different ones owned,
    // so that 18 are left.
    constexpr std::size_t DECK_SIZE = 18;
    std::set<std::uint32_t> sold, owned;
    const auto note = [](std::set<std::uint32_t>& ids, std::uint32_t card) {
        if (card && !IsOverSea(card)) ids.insert(card);
    };
    for (const auto id : cards) note(sold, GetCardId(id));
    // Nothing in the sale counts towards the deck, so selling can't take from it.
    if (sold.empty()) return true;
    for (auto card : WorkData::Work::User().Cards()) {
        if (!card.IsDeleted()) note(owned, card.CardId());
        if (owned.size() >= sold.size() + DECK_SIZE) return true;
    }
    return false;
}

bool IsSameCard(std::uint32_t cardA, std::uint32_t cardB) {
    return cardA && cardB && MasterData::Card[cardA].CardPlayerId() == MasterData::Card[cardB].CardPlayerId();
}

}    // namespace Qm::CardUtil
