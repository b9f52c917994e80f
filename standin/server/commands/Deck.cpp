/*
 * Serves the commands with which a player changes decks, and lays out the decks of a new player.
 * Setting and resetting a deck go through unlockedDeckOf, which rests on deckOf, and refuse before
 * they write anything. A deck holds the ids of the player's own cards, with 0 for an empty place.
 * For a new player begin adds the event decks, then plans and takers; a rich one also gets cards,
 * filled decks and experience, in that order, as the later steps read the cards that the earlier
 * ones placed.
 */
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Deck.h"
#include "engine/text/Characters.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Decks.h"
#include "standin/server/Deeds.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

#include <algorithm>
#include <map>

namespace standin {

namespace {

using CSDEF::DECK::CAT, CSDEF::DECK::ID;

// Places count from 1: the first eleven play in a role of the formation, and those after them up
// to DECK_PLACES are the bench.
constexpr std::size_t STARTERS = 11;
constexpr int BALANCED = 5;                            // a plan

// The player's own.
Value deckOf(Call& call) {
    const Value deck = call.User["Decks"][std::uint64_t(call.Params["DeckId"].Number())];
    if (!deck.Exists()) throw Refusal();
    return deck;
}

// A locked deck keeps its team. Clients let it have another name.
Value unlockedDeckOf(Call& call) {
    const Value deck = deckOf(call);
    if (deck["IsLocked"].Flag()) throw Refusal();
    return deck;
}

// A formation may be used if its row has has_initially set, or if the player has it among the
// Formations.
bool hasFormation(Call& call, std::int64_t id) {
    return Whole(FindRow("MasterFormation", "id", id), "has_initially") || call.User["Formations"][std::uint64_t(id)].Exists();
}

// Eleven cards and up to seven for the bench, all of them the player's own and none of them twice.
void setDeck(Call& call) {
    const Value deck = unlockedDeckOf(call);
    if (!hasFormation(call, call.Params["FormationId"].Number())) throw Refusal();
    auto cards = call.Params["PosUserCardIds"].Numbers();
    // A list that is too long is refused here, because the resize below would cut it to size
    // without a word.
    if (cards.size() > DECK_PLACES) throw Refusal();
    // 0 is an empty place and may come up repeatedly, while any other id must be an own card and
    // stand in the list once: 5, 0, 0, 7 passes if both cards are there, and 5, 0, 5 is refused.
    for (auto id : cards)
        if (id && (!call.User["Cards"][id].Exists() || std::ranges::count(cards, id) > 1)) throw Refusal();
    // A short list is filled up with 0, so the places it doesn't reach lose their old cards:
    // eleven ids empty the whole bench.
    cards.resize(DECK_PLACES);
    for (std::size_t place = 0; place < DECK_PLACES; ++place) deck[CardAt(place + 1)] = cards[place];
    for (auto name : {"FormationId", "ChPlanBtl", "ChPlanAgg", "CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex"})
        deck[name] = call.Params[name].Number();
    // A ClubId of 0 leaves the deck with the club it had.
    if (const auto club = call.Params["ClubId"].Number()) deck["ClubId"] = club;
    deck["IsEventDeckExpired"].Remove();               // it's for the next one now
    Count(call, Deed::DECK);
    if (CAT(deck["DeckCat"].Number()) != CAT::EVENT) Reach(call, Deed::DECK_VALUE, call.Params["TotalValue"].Number());
}

// Empties a deck without removing it: its id, category and name stay, so deckOf still finds it.
// The plans go back to BALANCED and the formation to 1, as at the beginning.
void clear(const Value& deck) {
    for (std::size_t place = 0; place < DECK_PLACES; ++place) deck[CardAt(place + 1)] = 0;
    for (auto name : {"CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex", "ClubId"}) deck[name] = 0;
    for (auto plan : {"ChPlanBtl", "ChPlanAgg"}) deck[plan] = BALANCED;
    deck["FormationId"] = 1;
}

// The first deck is there for whoever has no other, and leagues and the tournament go on playing with theirs.
void resetDeck(Call& call) {
    const Value deck = unlockedDeckOf(call);
    const auto category = CAT(deck["DeckCat"].Number());
    // The first deck has to be refused, because the current deck falls back on it when another is
    // emptied.
    if (deck["DeckId"].Number() == int(ID::NORMAL_1) || (category != CAT::NORMAL && category != CAT::EVENT)) throw Refusal();
    clear(deck);
    if (call.User["CurrentDeckId"].Number() == deck["DeckId"].Number()) call.User["CurrentDeckId"] = int(ID::NORMAL_1);    // nobody can play with an empty one
}

void resetExpiredEventDeck(Call& call) {
    for (auto id : call.Params["DeckIds"].Numbers()) {
        const Value deck = call.User["Decks"][id];
        // setDeck removes this flag too, so a deck that was set anew since it expired is refused
        // and keeps its cards.
        if (!deck["IsEventDeckExpired"].Flag()) throw Refusal();
        clear(deck);
        deck["IsEventDeckExpired"].Remove();
    }
}

void setDeckName(Call& call) {
    const std::string name = call.Params["DeckName"].Text();
    if (name.empty()) throw Refusal();
    deckOf(call)["DeckName"] = name;
}

void setCurrentDeckId(Call& call) {
    const auto id = std::uint64_t(call.Params["CurrentDeckId"].Number());
    // A card in the first place is the sign that a deck can be played; the other places aren't
    // looked at.
    if (!call.User["Decks"][id][CardAt(1)].Number()) throw Refusal();
    call.User["CurrentDeckId"] = id;
}

void missionMaxDeckValue(Call& call) { Reach(call, Deed::DECK_VALUE, call.Params["TotalValue"].Number()); }

// ---- What players begin with -----------------------------------------------------------------------------------------

void addDeck(const Owner& player, ID id, CAT category, const std::string& name) {
    player.User["Decks"][std::uint64_t(id)] = Data::Table{
        {"DeckId", int(id)}, {"DeckCat", int(category)}, {"DeckName", name},
        {"ClubId", player.User["Team.EmblemId"].Number()}, {"FormationId", 1}};
}

// Whoever suits each place, of the cards that no deck has yet; then the bench.
void fill(const Owner& player, std::uint64_t deckId) {
    const Value deck = player.User["Decks"][deckId];
    // Cards of the same row share one entry, so a filled deck gets just one of them.
    std::map<std::int64_t, std::uint64_t> free;        // own cards by their rows
    for (auto& [id, card] : player.User["Cards"].Table()) free[player.User["Cards"][id]["CardId"].Number()] = std::stoull(std::string(id));
    for (std::size_t place = 0; place < DECK_PLACES; ++place) {
        // Only the cards of the first deck are taken out, so the decks that begin fills one after
        // another may share cards.
        const auto taken = std::uint64_t(player.User["Decks.1"][CardAt(place + 1)].Number());
        std::erase_if(free, [&](auto& each) { return each.second == taken; });
    }
    const auto formation = FindRow("MasterFormation", "id", deck["FormationId"].Number());
    std::vector<std::string> columns;                  // how well a card suits the place
    // columns[0] belongs to place 1: a role of "GK" in pos1_role would give the column pos_apt_gk.
    for (std::size_t place = 1; place <= STARTERS; ++place) columns.push_back("pos_apt_" + engine::ToLower(formation.Text("pos" + std::to_string(place) + "_role")));
    std::vector<std::uint64_t> chosen(DECK_PLACES);
    for (auto card = Table("MasterCard"); card.Next();) {
        const auto own = free.find(std::int64_t(card.Number("id")));
        if (own == free.end()) continue;
        // A card goes to the first open place for which it is GOOD, and no later card pushes it
        // out. The break must follow the erase, after which own points to nothing.
        for (std::size_t place = 0; place < STARTERS; ++place) {
            if (chosen[place] || card.Text(columns[place]) != "GOOD") continue;
            chosen[place] = own->second;
            free.erase(own);
            break;
        }
    }
    for (std::size_t place = 0; place < DECK_PLACES; ++place) {
        // Starters for whom no GOOD card was found come before the bench, and take the lowest row
        // that is left. extract removes the card as it reads it, so none is placed twice; once
        // free is empty, the place gets 0.
        if (!chosen[place] && !free.empty()) chosen[place] = free.extract(free.begin()).mapped();
        deck[CardAt(place + 1)] = chosen[place];
    }
}

// One card for each way in which an event deck may change cards.
void correct(const Owner& player, std::uint64_t deckId) {
    int mode = 0;
    // Modes 0 to 4 go to these places in turn, so the satisfied ones, 1 and 4, are at places 2 and
    // 11.
    for (const int place : {1, 2, 6, 10, 11}) {
        const Value card = player.User["Cards"][std::uint64_t(player.User["Decks.1"][CardAt(place)].Number())];
        Data::Table params;
        for (int kind = 1; kind <= 6; ++kind) params[std::to_string(kind)] = Data::Table{{"Index", kind}, {"Value", 400 + 20 * kind}};
        card["Corrects"][deckId] = Data::Table{
            {"Index", int(deckId)}, {"Mode", mode}, {"IsSatisfied", mode == 1 || mode == 4}, {"IsSp", mode == 1}, {"Level", 30}, {"LbCnt", 2},
            {"SpSkill1Lv", 2}, {"SpSkill2Lv", 1}, {"SpSkill3Lv", 1}, {"Params", params}};
        ++mode;
    }
}

void nameTakers(const Value& deck) {
    for (auto [name, place] : {std::pair{"CpPosIndex", 6}, {"FkPosIndex", 6}, {"CkPosIndex", 8}, {"PkPosIndex", 11}}) deck[name] = place;
}

void begin(const Owner& player, bool isRich) {
    for (int id = int(ID::NORMAL_1); id <= int(ID::LEAGUE_2); ++id) player.User["Decks"][std::uint64_t(id)]["CanDuplicate"] = true;
    for (int number = 1; number <= 3; ++number)
        addDeck(player, ID(int(ID::EVENT_1) + number - 1), CAT::EVENT, "デッキE" + std::to_string(number));
    addDeck(player, ID::EVENT_PRAVEL, CAT::EVENT_P, "大会");
    for (auto id = std::uint64_t(ID::NORMAL_1); id <= std::uint64_t(ID::EVENT_PRAVEL); ++id)
        for (auto plan : {"ChPlanBtl", "ChPlanAgg"}) player.User["Decks"][id][plan] = BALANCED;
    nameTakers(player.User["Decks.1"]);
    correct(player, std::uint64_t(ID::EVENT_1));
    if (!isRich) return;

    constexpr std::uint64_t FIRST_GLORY_CARD = 2001, GLORY_CARDS = 7;      // a deck may hold five of them
    // The cards have to be there before fill runs, since it picks from what the player owns.
    for (std::uint64_t id = 0; id < GLORY_CARDS; ++id) Give(player, {CATE::CARD, FIRST_GLORY_CARD + id});
    for (const ID deck : {ID::NORMAL_2, ID::LEAGUE_2, ID::EVENT_PRAVEL, ID::EVENT_1}) fill(player, std::uint64_t(deck));       // with the same cards
    for (const ID deck : {ID::EVENT_1, ID::EVENT_PRAVEL}) nameTakers(player.User["Decks"][std::uint64_t(deck)]);
    // Gives the cards different experience: with 18 places, the first gets 8000, the second 15000,
    // the third 22000 and the fourth 11000, as 21 % 18 is 3.
    for (const char* deck : {"Decks.1", "Decks.2"})
        for (std::size_t place = 0; place < DECK_PLACES; ++place)
            AddExp(player.User["Cards"][std::uint64_t(player.User[deck][CardAt(place + 1)].Number())], std::int64_t(8000 + 1000 * (place * 7 % DECK_PLACES)));
    const Value striker = player.User["Cards"][std::uint64_t(player.User["Decks.1"][CardAt(11)].Number())];
    for (auto [name, value] : {std::pair{"KnackAddCnt", CSDEF::CARD::KNACK_BONUS_BASE}, {"Knack1Id", 401}, {"Knack2Id", 405}, {"Knack3Id", 406}})
        striker[name] = value;
    striker["IsKira"] = true;
    constexpr std::int64_t LIKES_THE_CLUB = 410;
    // Place 11 isn't among these, so the striker keeps the Knack1Id set above.
    for (const int place : {3, 6, 8}) player.User["Cards"][std::uint64_t(player.User["Decks.1"][CardAt(place)].Number())]["Knack1Id"] = LIKES_THE_CLUB;
}

}    // namespace

const Beginning DECK_BEGINNING(begin);

const Commands DECK{
    {"user.SetDeck", setDeck},
    {"user.ResetDeck", resetDeck},
    {"user.ResetExpiredEventDeck", resetExpiredEventDeck},
    {"user.SetDeckName", setDeckName},
    {"user.SetCurrentDeckId", setCurrentDeckId},
    {"user.MissionMaxDeckValue", missionMaxDeckValue},
};

}    // namespace standin
