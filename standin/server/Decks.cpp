/*
 * Reads and changes the player's decks, which hold ids of his cards in one field for each place;
 * what a card is has to be looked up through his cards. FindSubstitute() merely names a card, and
 * its caller has to put it into the deck. Locks are a mark on the deck that nothing here checks
 * before writing.
 */
#include "standin/server/Decks.h"

#include "standin/server/CardGrowth.h"

#include <map>
#include <set>

namespace standin {

bool HasCard(const Value& deck, std::uint64_t userCardId) {
    for (int place = 1; place <= DECK_PLACES; ++place)
        if (std::uint64_t(deck[CardAt(place)].Number()) == userCardId) return true;
    return false;
}

// A place is also a gap if it names a card that the player no longer has. The bench counts like
// the eleven.
bool HasGap(const Owner& player, std::uint64_t id) {
    const Value deck = player.User["Decks"][id];
    for (int place = 1; place <= DECK_PLACES; ++place)
        if (!player.User["Cards"][std::uint64_t(deck[CardAt(place)].Number())].Exists()) return true;
    return false;
}

void FillDeck(const Owner& player, std::uint64_t id) {
    const Value deck = player.User["Decks"][id], from = player.User["Decks"][std::uint64_t(player.User["CurrentDeckId"].Number())];
    for (int place = 1; place <= DECK_PLACES; ++place) deck[CardAt(place)] = from[CardAt(place)].Number();
    // Fields not named here, such as the lock, stay as they were in the deck that is filled.
    for (auto name : {"ClubId", "FormationId", "ChPlanBtl", "ChPlanAgg", "CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex"}) deck[name] = from[name].Number();
}

content::Rows CardRowAt(const Owner& player, std::uint64_t deck, int place) { return MasterOf(player.User["Cards"][std::uint64_t(player.User["Decks"][deck][CardAt(place)].Number())]); }

std::uint64_t FindSubstitute(const Owner& player, std::uint64_t deck, int place, const std::function<bool(const content::Rows&)>& mayPlay) {
    std::set<std::int64_t> players;
    std::map<std::int64_t, std::int64_t> others;           // how many there are of each group of series
    for (int each = 1; each <= DECK_PLACES; ++each) {
        const auto card = CardRowAt(player, deck, each);
        players.insert(Whole(card, "card_player_id"));
        // The card to be replaced isn't counted, as it makes room for one of its series. Its
        // player is in the set above all the same, so another card of him won't do.
        others[SeriesGroupOf(card)] += each != place;
    }
    const auto hasRoomFor = [&](const content::Rows& card) {
        // Group 0 and a limit of 0 both mean no limit. With a limit of 3 and two others in the
        // deck, a third may come in.
        const std::int64_t group = SeriesGroupOf(card), limit = group ? Whole(FindRow("MasterCardSeriesGroup", "id", group), "deck_limit_num") : 0;
        return !limit || others[group] < limit;
    };
    const std::string position = CardRowAt(player, deck, place).Text("pos_cat_id");
    // Compared by grade, then by the higher id. It starts at 0 and 0, so the id stays 0 if no card
    // fits.
    std::pair<std::int64_t, std::uint64_t> best;
    for (auto& [id, ignored] : player.User["Cards"].Table()) {
        const auto card = MasterOf(player.User["Cards"][id]);
        if (card.Text("pos_cat_id") == position && !players.contains(Whole(card, "card_player_id")) && mayPlay(card) && hasRoomFor(card))
            best = std::max(best, {Whole(card, "card_grade"), std::stoull(id)});
    }
    return best.second;
}

// An empty reason unlocks the deck. If the reason is the one it has already, nothing is written.
void LockDeck(const Owner& player, std::uint64_t id, const std::string& reason) {
    const Value deck = player.User["Decks"][id];
    if (deck["LockMessage.StrKey"].Text() == reason) return;
    deck["IsLocked"] = !reason.empty();
    deck["LockMessage.StrKey"] = reason;
}

void TellFormations(const Owner& player) {
    for (auto& [id, ignored] : player.User["Decks"].Table()) {
        const Value deck = player.User["Decks"][id], formation = player.User["Formations"][std::uint64_t(deck["FormationId"].Number())];
        // Copied anew each time, as the deck has its own copy. If the formation has nothing
        // learnt, the old copy has to go, or it would still be told.
        if (formation["TFormation"].Exists()) deck["Formation"] = formation;
        else deck["Formation"].Remove();
    }
}

}    // namespace standin
