#include "client/workdata/ExDeckWork.h"

#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/StartMatch.h"

using Constants::Card::CATEGORY;

namespace {

std::uint32_t formationOf(const auto& team) {
    const std::uint32_t own = team.Formation().FormationId();
    return own ? own : team.FormationId();
}

}    // namespace

CATEGORY ExDeckWork::GetCardCategory(const DeckWork& deck, std::uint64_t userCardId) {
    if (userCardId == 0) return CATEGORY::RESERVE;
    const auto cards = deck.GetPosUserCardIds();
    const auto place = std::ranges::find(cards, userCardId) - cards.begin();
    return place < 11 ? CATEGORY::MAIN : place < std::ssize(cards) ? CATEGORY::SUB : CATEGORY::RESERVE;
}

std::uint32_t ExDeckWork::GetFormationId(const DeckWork& deck) { return formationOf(deck); }
std::uint32_t ExMatchTeamWork::GetFormationId(const MatchTeamWork& team) { return formationOf(team); }

std::optional<std::vector<std::uint32_t>> ExDeckWork::GetTFormationMasteryLevels(const DeckWork& deck) {
    if (!deck.Formation().Exists() || deck.Formation().FormationId() == 0) return std::nullopt;
    return Qm::WorkData::WorkUtil::GetUintValues(deck.Formation().TFormation().MasteryLvs());
}
