/*
 * Picks card ids from the master table and sorts them for the directory. cards() narrows the table
 * to the visible cards of the mode, and the public lists narrow that further by club, season, name
 * or filters. Apart from the ownership bits that SetFlags stores, nothing is kept between calls,
 * so a changed field counts from the next call on.
 */
#include "client/directory/DirectoryCards.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/HxTime.h"
#include "engine/data/Base64.h"
#include "engine/object/Log.h"
#include "engine/text/Compare.h"

using Constants::Card::FILTER;
using Constants::Card::FILTER_CARD;
using Constants::Card::ORDER;
using Constants::Card::SORT;
using DTDataManager::MODE;
using Qm::MasterCard;

void DirectoryCards::SetFlags(std::string_view cardBookFlags) {
    try {
        _flags = FromBase64(cardBookFlags);
    } catch (const std::exception& error) {
        _flags.clear();
        LogAs(Severity::WARNING, std::string("The card book can't be read: ") + error.what());
    }
}

bool DirectoryCards::isOwned(const MasterCard& card) const {
    const std::size_t book = card.BookId();
    // Book id 10 is bit 2 of byte 1. The size is tested first, so an id beyond the end of the
    // flags counts as not owned.
    return book / 8 < _flags.size() && std::uint8_t(_flags[book / 8]) >> book % 8 & 1;
}

bool DirectoryCards::IsOwned(std::uint32_t cardId) const { return isOwned(Qm::MasterData::Card[cardId]); }

std::vector<MasterCard> DirectoryCards::cards() const {
    const DateTime now = Qm::HxTime::GetNowJST();
    std::vector<MasterCard> cards;
    for (const auto card : Qm::MasterData::Card) {
        if (!card.IsVisibleBook()) continue;
        // POSSESS goes by the flags whatever the dates are, and EJECT by the emission period, with
        // both ends included. Any other mode lists nothing.
        if (Mode == MODE::POSSESS ? isOwned(card) : Mode == MODE::EJECT && card.EmissionStartDt() <= now && now <= card.EmissionEndDt())
            cards.push_back(card);
    }
    return cards;
}

std::vector<std::uint32_t> DirectoryCards::Seasons() const {
    constexpr std::uint32_t FIRST = 201901;
    std::set<std::uint32_t> seasons;
    // The set drops duplicates and puts the earliest season first.
    for (const auto& card : cards()) if (card.CardSeasonId() >= FIRST) seasons.insert(card.CardSeasonId());
    return {seasons.begin(), seasons.end()};
}

bool DirectoryCards::isWanted(const MasterCard& card) const {
    return Search.empty() || ContainsLoosely(card.CardFullName(), Search) || ContainsLoosely(card.CardUniformName(), Search);
}

// A season shows those before it in the same year, too.
CardFilters DirectoryCards::ofClub(bool isOnlyGlory) const {
    // Without a club the season isn't filtered, either.
    if (!ClubId) return {};
    CardFilters filters{{FILTER::CLUB, {int(ClubId)}}, {FILTER::SEASON, {int(SeasonId)}}};
    if (isOnlyGlory) filters[FILTER::CARD] = {int(FILTER_CARD::GLORY)};
    return filters;
}

DirectoryCards::CardIds DirectoryCards::Best() const {
    CardFilters filters = ofClub(true);            // which card kinds are shown here isn't the player's choice
    // insert leaves existing keys alone, so club, season and card kind from ofClub win over the
    // player's own filters.
    filters.insert(Filters.begin(), Filters.end());
    std::map<std::uint32_t, MasterCard> best;      // by player
    const auto worth = [](const MasterCard& card) { return std::pair(card.CardGrade(), card.Id()); };
    for (const auto& card : cards()) {
        if (!isWanted(card) || !Qm::CardUtil::PassesFilters(std::uint32_t(card.Id()), filters)) continue;
        const auto [other, isFirst] = best.try_emplace(card.CardPlayerId(), card);
        // The higher grade wins, and between equal grades the higher id: grade 5 with id 20
        // replaces grade 5 with id 10.
        if (!isFirst && worth(card) > worth(other->second)) other->second = card;
    }

    std::vector<MasterCard> sorted;
    for (auto& [player, card] : best) sorted.push_back(card);
    std::ranges::sort(sorted, {}, [&](const MasterCard& card) {        // those without a position come last
        // In the default order GK gives 0 and FW 3, and a position that isn't listed gives 4.
        // Grade and id are negated so that the higher one comes first.
        return std::tuple(std::ranges::find(Positions, card.PosCatId()) - Positions.begin(), card.CardNumber(), -int(card.CardGrade()), -std::int64_t(card.Id()));
    });
    CardIds ids;
    for (auto& card : sorted) ids.push_back(std::uint32_t(card.Id()));
    return ids;
}

// Only special skills are more than one key. Equals stay in the order of their rows.
DirectoryCards::CardIds DirectoryCards::OfPlayer(std::uint32_t cardPlayerId) const {
    using enum CSDEF::CARD::SPSKILL;
    std::vector<std::pair<std::array<std::int64_t, 3>, std::uint32_t>> sorted;
    for (const auto& card : cards()) {
        const auto id = std::uint32_t(card.Id());
        if (card.CardPlayerId() != cardPlayerId || !isWanted(card) || !Qm::CardUtil::PassesFilters(id, Filters)) continue;
        // Keys that aren't filled stay 0 and so decide nothing. For DESC the values are negated:
        // 90 and 80 become -90 and -80, which puts 90 first. Ties go to the lower id in both
        // orders.
        std::array<std::int64_t, 3> keys{};
        for (const auto slot : {IDX_1, IDX_2, IDX_3})
            if (slot == IDX_1 || Sort == SORT::SPSKILL) keys[std::size_t(slot)] = Qm::CardUtil::GetSortParamMaster(id, Sort, slot) * (Order == ORDER::DESC ? -1 : 1);
        sorted.emplace_back(keys, id);
    }
    std::ranges::sort(sorted);
    CardIds ids;
    for (auto& [keys, id] : sorted) ids.push_back(id);
    return ids;
}

std::set<std::uint32_t> DirectoryCards::OwnedPlayers() const {
    std::set<std::uint32_t> players;
    // The player's own filters, the search and the glory restriction don't count here, but the
    // mode does, through cards().
    for (const auto& card : cards())
        if (isOwned(card) && Qm::CardUtil::IsCorrespondFilterMaster(std::uint32_t(card.Id()), ofClub(false))) players.insert(card.CardPlayerId());
    return players;
}
