/*
 * Changes and checks decks before they are sent. Place, Exchange, Copy and Fill work on a copy and
 * return it, so the caller's deck stays as it was. WhatIsMissing and WhyNotToLeave return the
 * first message that applies, or an empty string. Places count from 1 with 0 for none, whereas the
 * card list counts from 0; a card id of 0 is an empty place.
 */
#include "client/formation/DeckEditing.h"

#include "client/common/cards/SeriesGroup.h"
#include "client/common/cards/UserDeck.h"
#include "client/deck/DeckParam.h"
#include "client/deck/DeckRules.h"
#include "client/framework/text/TextResources.h"
#include "client/master/tables/Card.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

namespace DeckEditing {

using namespace FormationDataManager;
using Qm::TextResources::GetText;

namespace {

// Roles belong to the first STARTERS cards. If an exchange moves a taker behind them, or Place
// overwrites him, his role goes back to 0.
void dropRoles(DeckData& deck) {
    const auto end = deck.DeckUserCardIds.begin() + STARTERS;
    for (auto& taker : deck.MatchRole)
        if (std::find(deck.DeckUserCardIds.begin(), end, taker) == end) taker = 0;
}

// The first group of which the deck holds too many.
std::string tooManyOfOneSeries(const DeckData& deck, const char* textId) {
    using namespace Qm::CardUtil;
    std::map<SeriesGroupId, std::uint32_t> counts;
    for (const auto id : deck.DeckUserCardIds) {
        const auto group = id ? GetSeriesGroupId(LocalCardData::CardOf(id).MasterCardData().CardSeriesId()) : SeriesGroupId();
        if (group == SeriesGroupId()) continue;
        const std::uint32_t limit = GetSeriesGroupDeckLimitNum(group);
        // A limit of 0 means none. With a limit of 2 the third card of a group ends the search and
        // the message says 3.
        if (++counts[group] > limit && limit) return Format(GetText(textId), GetSeriesGroupName(group), counts[group]);
    }
    return {};
}

}    // namespace

DeckData Place(DeckData deck, std::uint64_t userCardId, int posNumber) {
    // Place 1 is index 0; place 0 would wrap to a huge index, at which at() throws. The card isn't
    // removed from another place where it may stand, so use Exchange to move one within the deck.
    deck.DeckUserCardIds.at(std::size_t(posNumber - 1)) = userCardId;
    dropRoles(deck);
    return deck;
}

DeckData Exchange(DeckData deck, int posNumber, int otherPosNumber) {
    std::swap(deck.DeckUserCardIds.at(std::size_t(posNumber - 1)), deck.DeckUserCardIds.at(std::size_t(otherPosNumber - 1)));
    dropRoles(deck);
    return deck;
}

DeckData Copy(DeckData source, std::uint32_t deckId) {
    source.DeckId = deckId;
    // A deck with a fixed club keeps its own, whatever club the source has.
    if (!Qm::UserDeck::canChangeClub(deckId)) source.ClubId = Qm::UserDeck::GetUnchangeableClubId(deckId, Qm::WorkData::Work::User());
    return source;
}

DeckData Fill(DeckData deck, const AutoDeck& filled) {
    deck.FormationId = filled.formationId;
    deck.DeckUserCardIds = filled.userCardIds;
    for (std::size_t role = 0; role < deck.MatchRole.size(); ++role)
        deck.MatchRole[role] = filled.rolePos[role] ? filled.userCardIds[filled.rolePos[role] - 1] : 0;
    return deck;
}

std::string WhatIsMissing(const DeckData& deck) {
    if (std::ranges::count(deck.DeckUserCardIds, 0u)) return GetText("TXT_FM__00081");
    if (std::ranges::count(deck.MatchRole, 0u)) return GetText("TXT_FM__00082");
    if (auto message = tooManyOfOneSeries(deck, "TXT_FM__00119"); !message.empty()) return message;
    return deck.ClubId ? "" : GetText("TXT_FM__00141");
}

std::string WhyNotToLeave(const DeckData& deck) {
    if (std::ranges::count(deck.DeckUserCardIds, 0u)) return GetText("TXT_FM__00086");
    if (std::ranges::count(deck.MatchRole, 0u)) return GetText("TXT_FM__00087");
    if (auto message = tooManyOfOneSeries(deck, "TXT_FM__00120"); !message.empty()) return message;
    if (!deck.ClubId) return GetText("TXT_FM__00137");
    return checkGlobalPlayer(deck) ? "" : GetText("TXT_FM__00138");
}

int PlaceOf(const DeckData& deck, std::uint64_t userCardId) {
    const auto found = std::ranges::find(deck.DeckUserCardIds, userCardId);
    // Without the test for 0, an id of 0 would find the first empty place.
    return !userCardId || found == deck.DeckUserCardIds.end() ? 0 : int(found - deck.DeckUserCardIds.begin()) + 1;
}

int PlaceOfSamePlayer(const DeckData& deck, std::uint64_t userCardId) {
    const auto playerOf = [](std::uint64_t id) { return id ? LocalCardData::CardOf(id).MasterCardData().CardPlayerId() : 0; };
    // Both sides are compared by player, so a different card of the same player counts as well.
    const auto found = std::ranges::find(deck.DeckUserCardIds, playerOf(userCardId), playerOf);
    return found == deck.DeckUserCardIds.end() ? 0 : int(found - deck.DeckUserCardIds.begin()) + 1;
}

bool checkGlobalPlayer(const DeckData& deck) {
    // One counter serves the whole deck, so it starts at 0 for each check.
    std::uint32_t count = 0;
    return std::ranges::none_of(deck.DeckUserCardIds, [&](auto id) {
        return id && isGlobalLimitOver(LocalCardData::CardOf(id).MasterCardData(), deck.DeckId, count);
    });
}

bool checkChangeDeck(const DeckData& deck) { return !(deck == DeckData::Of(deck.WorkDeckData())); }

Qm::Net::User::SetDeck RequestOf(const DeckData& deck) {
    // The deck keeps role takers by card id, the request wants places: a taker in the third place
    // becomes 3, an open role 0.
    const auto placeOf = [&](std::size_t role) { return std::uint32_t(PlaceOf(deck, deck.MatchRole[role])); };
    const DeckInfoQuery query{.targetCards = deck.DeckUserCardIds, .deckId = deck.DeckId, .formationId = deck.FormationId,
                              .masteryLvs = GetTFormationMasteryLevels(deck.DeckId, false, deck.FormationId), .emblemId = deck.ClubId};
    return {.DeckId = deck.DeckId, .ClubId = deck.ClubId, .FormationId = deck.FormationId,
            .ChPlanBtl = std::uint32_t(deck.MatchPlan[0]), .ChPlanAgg = std::uint32_t(deck.MatchPlan[1]),
            .PosUserCardIds = deck.DeckUserCardIds, .CpPosIndex = placeOf(0), .FkPosIndex = placeOf(1), .CkPosIndex = placeOf(2),
            .PkPosIndex = placeOf(3), .TotalValue = getDeckInfo(query).TotalTeamValue};
}

}    // namespace DeckEditing
