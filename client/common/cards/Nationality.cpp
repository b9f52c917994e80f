/*
 * Classes players as Japanese, Asian or from overseas, and checks how many foreigners a club may
 * field.
 */
#include "client/common/cards/Nationality.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Profile.h"

namespace Qm::CardUtil {

GlobalKind GetNationalityType(std::uint32_t nationalityId) {
    // No nationality counts as OVERSEA, the highest value, so an empty second one can't win the
    // minimum in getGlobalKind: ASIA and none give ASIA.
    return nationalityId ? GlobalKind(MasterData::Country[nationalityId].ForeignersClass()) : GlobalKind::OVERSEA;
}

GlobalKind getGlobalKind(const MasterCard& card) {
    if (card.AsJapanese()) return GlobalKind::JAPAN;
    return std::min(GetNationalityType(card.Nationality1Id()), GetNationalityType(card.Nationality2Id()));
}

bool IsOverSea(std::uint32_t cardId) {
    return cardId && MasterData::Card.Exists(cardId) && getGlobalKind(MasterData::Card[cardId]) != GlobalKind::JAPAN;
}

std::uint32_t getGlobalLimit(std::uint32_t division) { return division == 1 ? 5 : 4; }

bool checkGlobalLimit(std::uint32_t overSea, std::uint32_t asia, std::uint32_t division) {
    // Three from overseas and two from Asia make 5, which fits in division 1 but not in division
    // 2.
    return overSea + asia <= getGlobalLimit(division);
}

}    // namespace Qm::CardUtil
