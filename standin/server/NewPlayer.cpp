/*
 * Builds the work data of a new account from constants, master tables and steps that other files
 * register. Beginning objects put their functions into one shared list; NewPlayer lays down the
 * basics, adds plenty for the rich, and only then walks that list, so each step finds user, cards
 * and decks in place. All of it is written through one Owner with one time, so the dates of a new
 * account agree.
 */
#include "standin/server/NewPlayer.h"

#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Item.h"
#include "standin/server/Decks.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

// Master card ids run on from FIRST_CARD_ID: 1001 to 1030 for most players, up to 1060 for the
// rich.
constexpr int CARDS = 30, CARDS_OF_THE_RICH = 60, FIRST_CARD_ID = 1001, FORMATION_ID = 1, CLUB_ID = 1, BLUE = 22, WHITE = 1;

// A static inside a function is made at the first call, so a Beginning in any file finds the list
// ready, whichever file's globals are constructed first. A plain global vector might not exist by
// then.
auto& beginnings() { static std::vector<void (*)(const Owner&, bool)> all; return all; }

Data::Table kit(int main, int sub) {
    return {{"UniformId", 1}, {"SocksUniformId", 101}, {"MainColorId", main}, {"SubColorId", sub}};
}

void addBasics(const Owner& player, int number, bool isRich) {
    const Value& user = player.User;
    const engine::DateTime now = player.Now;
    const int cards = isRich ? CARDS_OF_THE_RICH : CARDS;
    const std::string date = now.ToText();
    // This replaces the whole user table, so it has to come before team, cards and decks, which
    // are put below it.
    user = Data::Table{
        {"UserId", number}, {"UserName", "FCブレンロ"}, {"Level", 10}, {"Exp", 4500}, {"Division", 1}, {"Money", 50000},
        {"RarePt", 100}, {"Pb", 300}, {"PaidPb", 0}, {"GachaTicket", 3}, {"CardMax", 200}, {"CardExtensionMax", 400},
        {"CurrentDeckId", 1}, {"GpLastUpdated", 30}, {"GpMax", 60}, {"GpLastUpdatedDt", date}, {"BpLastUpdated", 5},
        {"BpMax", 5}, {"BpLastUpdatedDt", date}, {"RegistCountry", "JP"}, {"CreatedAt", date}};
    user["Team"] = Data::Table{{"TeamName", "FCブレンロ"}, {"ShortTeamName", "BRN"}, {"EmblemId", CLUB_ID},
                               {"CountryId", 1}, {"HomeUniform", kit(BLUE, WHITE)}, {"AwayUniform", kit(WHITE, BLUE)}};
    user["Option"] = Data::Table{
        {"PushGp", true}, {"PushBp", true}, {"PushMatch", true}, {"PushTm", true}, {"PushEvent", true}, {"PushLeague", true}, {"PushOther", true},
        {"PushTimeEnabled", true}, {"PushTimeStart", 22}, {"PushTimeEnd", 7},    // the nights are quiet
        {"SoundBgmVolume", 50}, {"SoundSystemVolume", 50}, {"SoundStadiumVolume", 50}, {"SoundVoiceVolume", 50}, {"LanguageText", 1}, {"LanguageVoiceId", 1}};
    for (auto list : {"FormationIds", "EmblemIds", "StampIds"})
        for (std::uint64_t id = 1; id <= 3; ++id) user[list][id]["Id"] = id;
    for (std::uint64_t id = 1; id <= 3; ++id) user["StampDeck"]["StampId" + std::to_string(id)] = id;
    user["Formations"][FORMATION_ID] = Data::Table{{"FormationId", FORMATION_ID}, {"CreatedDt", date}};

    // Player 100000001 gets 100000001001 for his first card. That is beyond an int, hence the
    // conversion before multiplying. Up to 999 cards fit before the numbers of the next player
    // begin.
    const auto userCardId = [&](int index) { return std::uint64_t(number) * 1000 + std::uint64_t(index); };
    for (int index = 1; index <= cards; ++index)
        user["Cards"][userCardId(index)] = NewCard(userCardId(index), FIRST_CARD_ID + index - 1, now);

    using CSDEF::DECK::ID, CSDEF::DECK::CAT;
    // The loop counts through the enum, so its values must be consecutive, with all normal decks
    // before LEAGUE_1. Each deck gets its row here, even if no cards follow.
    for (int id = int(ID::NORMAL_1); id <= int(ID::LEAGUE_2); ++id) {
        const CAT category = id < int(ID::LEAGUE_1) ? CAT::NORMAL : id == int(ID::LEAGUE_1) ? CAT::LEAGUE_1 : CAT::LEAGUE_2;
        user["Decks"][std::uint64_t(id)] = Data::Table{
            {"DeckId", id}, {"DeckCat", int(category)}, {"DeckName", "デッキ" + std::to_string(id)}, {"ClubId", CLUB_ID},
            {"FormationId", FORMATION_ID}, {"CpPosIndex", 6}, {"FkPosIndex", 9}, {"CkPosIndex", 8}, {"PkPosIndex", 11}};
    }
    // Team 0 takes cards 1 to 18, team 1 cards 19 to 36. Unless the player is rich, the condition
    // fails at once for all but NORMAL_1, so the other decks stay without cards.
    for (const auto& [deck, team] : {std::pair(ID::NORMAL_1, 0), {ID::NORMAL_2, 1}, {ID::LEAGUE_1, 0}, {ID::LEAGUE_2, 1}})
        for (int position = 1; position <= DECK_PLACES && (isRich || deck == ID::NORMAL_1); ++position)
            user["Decks"][std::uint64_t(deck)][CardAt(position)] = userCardId(team * DECK_PLACES + position);

    // Category 1 recovers, category 3 trains cards.
    constexpr std::uint64_t ITEMS[][3]{{1, 6, 5}, {1, 7, 2}, {1, 8, 5}, {1, 9, 2}, {3, 1, 20}, {3, 2, 10}};
    // {1, 6, 5} becomes 5 pieces of item 6, kept below Items by category 1 and then by item 6.
    for (auto [category, item, amount] : ITEMS)
        user["Items"][category][item] =
            Data::Table{{"ItemCatId", int(category)}, {"ItemId", int(item)}, {"ItemNum", int(amount)}};
}

// Ids come from the master tables rather than from a list here, so rows added there are given too.
void addPlenty(const Owner& player) {
    using ITEM = CSDEF::ITEM::CATE;
    constexpr std::pair<CATE, const char*> COLLECTIONS[] = {
        {CATE::FORMATION, "MasterFormation"}, {CATE::EMBLEM, "MasterEmblem"}, {CATE::STAMP, "MasterStamp"},
        {CATE::BADGE, "MasterBadge"}};
    constexpr std::pair<ITEM, const char*> ITEMS[] = {
        {ITEM::PARAM_RECOVERY, "MasterItemRecovery"}, {ITEM::SP_SKILL_MATERIAL, "MasterItemSkillMaterial"}, {ITEM::CARD_EXP, "MasterItemCardExp"}};
    for (auto [category, table] : COLLECTIONS)
        for (auto row = Table(table); row.Next();) Give(player, {category, std::uint64_t(row.Number("id"))});
    for (int id = 4; id <= 10; ++id) player.User["StampDeck"]["StampId" + std::to_string(id)] = id;
    for (auto [category, table] : ITEMS)
        for (auto row = Table(table); row.Next();) Give(player, {CATE::ITEM, std::uint64_t(category), std::uint64_t(row.Number("id")), 100});
    for (auto row = Table("MasterCoinStore"); row.Next();) Give(player, {CATE::STORE_COIN, std::uint64_t(row.Number("id")), 0, 10'000});
    // These amounts are set, not added: they replace what addBasics wrote, such as its 50000
    // Money.
    for (auto [name, amount] : {std::pair{"Money", 10'000'000}, {"RarePt", 100'000}, {"Pb", 10'000}, {"GachaTicket", 100}})
        player.User[name] = amount;
}

}    // namespace

// The function is only noted here and called for each player made later. C++ leaves the order of
// registration between files open, so none may count on another having run.
Beginning::Beginning(void (*begin)(const Owner&, bool)) { beginnings().push_back(begin); }

// The later dash goes in first, as the one at 3 would shift what follows: 100000001 becomes
// 100000-001, then 100-000-001. Numbers below seven digits stay without dashes. FindPlayer looks
// accounts up by this text.
std::string PlayerId(int number) {
    std::string id = std::to_string(number);
    return id.size() < 7 ? id : id.insert(6, "-").insert(3, "-");
}

Player NewPlayer(int number, engine::DateTime now, bool isRich) {
    Player player{.Id = PlayerId(number), .Work = Data::Table()};
    const Owner owner = OwnerOf(player, now);
    addBasics(owner, number, isRich);
    if (isRich) addPlenty(owner);
    for (auto begin : beginnings()) begin(owner, isRich);
    return player;
}

}    // namespace standin
