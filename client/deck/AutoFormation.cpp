/*
 * Builds a deck greedily from the player's cards, the strongest first. The cards are ranked once;
 * then each formation in question gets its own Filling, the most valuable result is kept, and
 * ChooseTakers picks captain and kickers from it. A Filling fills the starting places in passes
 * that ask for less and less, then the bench. Whatever it takes goes through admit, which keeps
 * the limits of the deck. The local cards have to be loaded first, which getAutoFormationCards
 * sees to.
 */
#include "client/deck/AutoFormation.h"

#include "client/common/cards/SeriesGroup.h"
#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"

#include <numeric>
#include <set>

namespace FormationDataManager {

using namespace Qm::CardUtil;
using CSDEF::CARD::PARAM;
using CSDEF::CARD::ROLE;
using CSDEF::CARD::ROLE4;
using CSDEF::CARD::ROLE_APPROPRIATENESS;
using LocalCardData::CardOf;
using LocalCardData::LocalCard;
using LocalCardData::TotalOf;
using Qm::MasterData;

namespace {

constexpr std::size_t BENCH = DECK_PLACES - STARTERS;

struct Card {
    std::uint64_t id;
    Qm::MasterCard row;
    std::uint32_t player, total;
    bool isKeeper, isExcluded;

    // Works both ways: a keeper suits no role but GK, and nobody else suits GK.
    bool Suits(ROLE role) const { return isKeeper == (role == ROLE::GK); }
    bool Suits(ROLE role, ROLE_APPROPRIATENESS aptitude) const { return Suits(role) && row.GetPosApts()[role] == aptitude; }
};

LocalCardData::ParamData paramsIn(std::uint32_t deckId, std::uint64_t userCardId, ROLE role) {
    const LocalCard& card = CardOf(userCardId);
    return card.PosParamData(role, getValueDeckId(card.UserCardData(), deckId));
}

// All cards of the player, the strongest first. What a deck makes of them counts only while it is edited.
std::vector<Card> rank(std::uint32_t deckId, const std::vector<std::uint64_t>& excluded) {
    // A deck that isn't in the store is ranked as deck 0.
    const std::uint32_t viewedDeckId = GetStore().AllDeckData.contains(deckId) ? deckId : 0;
    std::vector<Card> cards;
    for (auto& [id, card] : LocalCardData::Cards()) {
        const auto row = card.MasterCardData();
        if (!row.Exists()) continue;
        cards.push_back({id, row, row.CardPlayerId(), card.GetExclusiveTotalParam(getValueDeckId(card.UserCardData(), viewedDeckId)),
                         row.PosCatId() == ROLE4::GK, std::ranges::find(excluded, id) != excluded.end()});
    }
    // Total and id are crossed between the two pairs, so totals fall and, among equals, ids rise:
    // 900 with id 4, 900 with id 9, 850 with id 2. take relies on this order, as it stops at the
    // first card that fits.
    std::ranges::sort(cards, [](auto& a, auto& b) { return std::pair(b.total, a.id) < std::pair(a.total, b.id); });
    return cards;
}

// A deck that is being filled for one formation.
class Filling {
public:
    // Keeps a reference to the cards, so the list must outlive it. Players and limits are only
    // ever counted up, so each formation needs a new Filling.
    Filling(const std::vector<Card>& cards, const Qm::MasterFormation& formation, std::uint32_t deckId)
        : _cards(cards), _roles(formation.GetPosRoles()), _deckId(deckId), _starters(_roles.size()) {}

    // Later passes leave filled places alone, because put returns at once for them. So a place
    // keeps the card of the first pass that found one.
    void Fill() {
        const auto order = scarceFirst();
        for (const auto place : order) {
            std::set<std::uint32_t> tried;             // of a player only the best card
            // The player is noted only after isFirstChoice has agreed, so cards that don't fit the
            // role don't use up his try. If admit then refuses his strongest fitting card, his
            // weaker ones are passed over for this place.
            put(place,
                [&](const Card& card) { return isFirstChoice(card, _roles[place]) && tried.insert(card.player).second; });
        }
        using enum ROLE_APPROPRIATENESS;
        // Each place goes down through the aptitudes before the next place has its turn. Keepers
        // and the others are still kept apart by Suits.
        for (const auto place : order)
            for (const auto aptitude : {GOOD, NORMAL, NONE})
                put(place, [&](const Card& card) { return card.Suits(_roles[place], aptitude); });
        // Here even a keeper may land in the field, or the other way round. One card for each
        // player and the limits in admit still hold.
        for (const auto place : order) put(place, [](const Card&) { return true; });
        for (const bool takesExcluded : {false, true})
            while (_bench.size() < BENCH) {
                // Each card taken blocks its player, so the loop ends with a full bench or when
                // nobody more can be admitted.
                const Card* card = take([&](const Card& each) { return takesExcluded || !each.isExcluded; });
                if (!card) break;
                _bench.push_back(card->id);
            }
    }

    // Starters count with their values for the role of their place, the bench with those for no
    // role. Empty places add nothing.
    std::uint32_t Value() const {
        std::uint32_t value = 0;
        for (std::size_t place = 0; place < _starters.size(); ++place)
            if (_starters[place]) value += TotalOf(paramsIn(_deckId, _starters[place], _roles[place]));
        for (const auto id : _bench) value += TotalOf(paramsIn(_deckId, id, ROLE::NONE));
        return value;
    }

    std::vector<std::uint64_t> Cards() const {
        auto all = _starters;
        all.insert(all.end(), _bench.begin(), _bench.end());
        // Fills up with 0 when the cards ran out, so the list has its full length.
        all.resize(DECK_PLACES);
        return all;
    }

private:
    static bool isFirstChoice(const Card& card, ROLE role) {
        return !card.isExcluded && card.Suits(role, ROLE_APPROPRIATENESS::GOOD);
    }

    // Places for which the fewest players are a first choice.
    std::vector<std::size_t> scarceFirst() const {
        std::vector<std::size_t> order(_roles.size()), players;
        std::iota(order.begin(), order.end(), 0);
        for (const ROLE role : _roles) {
            std::set<std::uint32_t> found;
            for (auto& card : _cards) if (isFirstChoice(card, role)) found.insert(card.player);
            players.push_back(found.size());
        }
        // With 4, 1 and 4 players for places 0, 1 and 2 the order is 1, 0, 2: the place number
        // settles ties. Otherwise a place with many candidates could use up the only good one of
        // another.
        std::ranges::sort(order, {}, [&](std::size_t place) { return std::pair(players[place], place); });
        return order;
    }

    void put(std::size_t place, auto isWanted) {
        if (_starters[place]) return;
        if (const Card* card = take(isWanted)) _starters[place] = card->id;
    }

    // The strongest card that is wanted and that the deck may still hold.
    const Card* take(auto isWanted) {
        // admit has to come last: it books the card, so it may run only for one that has passed
        // the other tests.
        for (auto& card : _cards)
            if (!_players.contains(card.player) && isWanted(card) && admit(card)) return &card;
        return nullptr;
    }

    bool admit(const Card& card) {
        // Counted in a copy that is stored back only on success, so a refused card doesn't change
        // the count.
        std::uint32_t overSea = _overSea;
        if (isGlobalLimitOver(card.row, _deckId, overSea)) return false;
        const auto group = GetSeriesGroupId(card.row.CardSeriesId());
        const std::uint32_t limit = GetSeriesGroupDeckLimitNum(group);
        // A limit of 0 means none. With a limit of 2 the third card of the group is refused.
        if (limit && _groups[group] >= limit) return false;
        ++_groups[group];
        _overSea = overSea;
        _players.insert(card.player);
        return true;
    }

    const std::vector<Card>& _cards;
    const std::vector<ROLE> _roles;
    const std::uint32_t _deckId;
    std::vector<std::uint64_t> _starters, _bench;
    std::set<std::uint32_t> _players;
    std::map<SeriesGroupId, std::uint32_t> _groups;
    std::uint32_t _overSea = 0;
};

}    // namespace

std::array<std::uint32_t, 4> ChooseTakers(const std::vector<std::uint64_t>& userCardIds, std::uint32_t formationId,
                                          std::uint32_t deckId) {
    struct Best { std::uint32_t place = 0, value = 0; } captain, shot, penalty;
    const auto offer = [](Best& best, std::uint32_t place, std::uint32_t value) {
        // Of equals the earlier place stays, and a value of 0 never wins, which leaves place 0 for
        // nobody.
        if (value > best.value) best = {place, value};
    };
    for (std::uint32_t place = 1; place <= STARTERS; ++place) {
        // Places count from 1, the list and RoleAt from 0. at throws if the list is shorter than
        // the starting eleven.
        const std::uint64_t id = userCardIds.at(place - 1);
        if (!id) continue;
        const auto params = paramsIn(deckId, id, LocalCardData::RoleAt(formationId, place - 1));
        offer(captain, place, TotalOf(params));
        // A keeper can be captain, but takes no kicks.
        if (CardOf(id).MasterCardData().PosCatId() == ROLE4::GK) continue;
        offer(shot, place, params[std::size_t(PARAM::TECHNIQUE) - 1]);
        offer(penalty, place, params[std::size_t(PARAM::OFFENSE) - 1]);
    }
    return {captain.place, shot.place, shot.place, penalty.place};
}

AutoDeck doAutoFormation(std::uint32_t formationId, std::uint32_t deckId, const std::vector<std::uint64_t>& exclusionUserCardIds) {
    AutoDeck best{formationId, std::vector<std::uint64_t>(DECK_PLACES)};
    const auto cards = rank(deckId, exclusionUserCardIds);
    std::uint32_t bestValue = 0;
    for (auto formation : MasterData::Formation) {
        const auto id = std::uint32_t(formation.Id());
        if (formationId && id != formationId) continue;
        Filling filling(cards, formation, deckId);
        filling.Fill();
        // A formation that was asked for needs no comparison. The 1 makes it beat the initial 0
        // even if no card was found; when choosing freely, a deck worth 0 isn't taken.
        const std::uint32_t value = formationId ? 1 : filling.Value();
        if (value > bestValue) best = {id, filling.Cards()}, bestValue = value;
    }
    if (bestValue) best.rolePos = ChooseTakers(best.userCardIds, best.formationId, deckId);
    return best;
}

AutoDeck getAutoFormationCards(std::uint32_t formationId, std::uint32_t deckId,
                               const std::vector<std::uint64_t>& exclusionUserCardIds) {
    // Has to come first, since the ranking reads LocalCardData::Cards.
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    return doAutoFormation(formationId, deckId, exclusionUserCardIds);
}

}    // namespace FormationDataManager
