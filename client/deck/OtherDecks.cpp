/*
 * Brings an opponent's deck from different modes into one form, so that its user needn't know
 * which mode it came from. FindOtherDeck picks the stored answer by the kind of cards, an overload
 * of deckOf reads the formation, mastery levels and card keys from it, and the shared template
 * builds the deck and gives it its roles.
 */
#include "client/deck/OtherDecks.h"

#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"

namespace {

OtherDeck deckOf(const auto& work, std::uint32_t formationId, std::optional<std::vector<std::uint32_t>> masteryLevels, const auto& cards) {
    OtherDeck other{{.ClubId = work.ClubId(), .FormationId = formationId, .DeckUserCardIds = {cards.begin(), cards.end()}}, std::move(masteryLevels)};
    other.deck.SetRoles(work);
    return other;
}

OtherDeck deckOf(const Qm::WorkData::Common::DeckWork& work) {
    return deckOf(work, ExDeckWork::GetFormationId(work), ExDeckWork::GetTFormationMasteryLevels(work), work.GetPosUserCardIds());
}

OtherDeck deckOf(const Qm::WorkData::Result::StartMatch::MatchTeamWork& team) {
    // A match team is keyed by place, from 1 on, so the places stand in for user card ids here.
    return deckOf(team, ExMatchTeamWork::GetFormationId(team), ExMatchTeamWork::GetTFormationMasteryLevels(team), LocalCardData::PlacesOf(team.Cards().Count()));
}

}    // namespace

std::optional<OtherDeck> FindOtherDeck(LocalCardData::DATA_TYPE cards) {
    switch (cards) {
        using enum LocalCardData::DATA_TYPE;
        case LEAGUE: return deckOf(LeagueDataManager::OtherUserDeckWork.Deck());
        case PRAVEL: return deckOf(PravelDataManager::MatchUserDeckWork.Deck());
        case RD: return deckOf(RDFormationData::MatchTeamWork());
        default: return std::nullopt;
    }
}

Qm::WorkData::Result::StartMatch::MatchTeamWork RDFormationData::MatchTeamWork() {
    using enum CSDEF::MATCH::RESULT;
    const auto user = Qm::WorkData::Work::Mode().Rd().EventUser();
    const auto results = user.RdSet().GetMatchResults();
    // The number of decided matches gives the next one: after a WIN and a LOSE it is 2, so the
    // third rival team comes. Other results don't count.
    switch (std::ranges::count_if(results, [](auto result) { return result == WIN || result == LOSE; })) {
        case 0: return user.RivalMatchTeam1();
        case 1: return user.RivalMatchTeam2();
        case 2: return user.RivalMatchTeam3();
        default: return {};
    }
}
