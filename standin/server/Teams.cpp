#include "standin/server/Teams.h"

#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Deck.h"
#include "engine/data/Json.h"
#include "standin/server/Accounts.h"
#include "standin/server/Decks.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::DECK::ID;
using CSDEF::UNIFORM::SIDE;

// Whose cards they are, and that every sense may count.
Data::Table entry(int place, const Data& card, const Data::Table& owner) {
    return {{"PosIndex", place}, {"Card", card}, {"User", owner}, {"KnackOrgEnabled", true}, {"Knack1Enabled", true}, {"Knack2Enabled", true},
            {"Knack3Enabled", true}};
}

// Among the others that share no cards.
bool isInAnotherDeck(const Value& user, std::uint64_t userCardId, std::uint64_t deckId) {
    for (auto& [id, ignored] : user["Decks"].Table())
        if (const Value deck = user["Decks"][id]; std::stoull(id) != deckId && !deck["CanDuplicate"].Flag() && HasCard(deck, userCardId)) return true;
    return false;
}

// A deck may change what a card plays with: see DeckRules.h. In matches that is its first correction.
Data::Table played(const Value& user, const Value& card, std::uint64_t deckId) {
    using enum CSDEF::CARD::CORRECT_MODE;
    Data::Table told = card.Table();
    const Value correct = card["Corrects"][deckId];
    const auto mode = CSDEF::CARD::CORRECT_MODE(correct["Mode"].Number());
    const auto isSatisfied = [&] {
        return correct["IsSatisfied"].Flag() && (user["Decks"][deckId]["CanDuplicate"].Flag() ||
                                                 isInAnotherDeck(user, std::uint64_t(card["UserCardId"].Number()), deckId) == (mode == NECESSARY_SATISFIED));
    };
    const bool isNeeded = (mode == NECESSARY_SATISFIED || mode == NECESSARY_UNSATISFIED) && !isSatisfied();
    told["Corrects"] = mode == USE || isNeeded ? Data::Table{{"1", Merged(correct.Table(), {{"Index", 1}, {"Mode", int(USE)}})}} : Data::Table();
    return told;
}

Data::Table teamOf(const Value& user, std::int64_t deckId, SIDE kit) {
    const Value team = user["Team"], deck = user["Decks"][std::uint64_t(deckId)];
    const auto formation = std::uint64_t(deck["FormationId"].Number());
    Data::Table result{{"TeamName", user["UserName"].Text()}, {"UniformSide", int(kit)}, {"Formation", user["Formations"][formation].Table()}, {"SupporterNum", 0}};
    for (auto name : {"HomeUniform", "AwayUniform"}) result[name] = team[name].Table();
    for (auto name : {"EmblemId", "CountryId", "BadgeId"}) result[name] = team[name].Number();
    for (auto name : {"DeckId", "DeckCat", "ClubId", "FormationId", "ChPlanBtl", "ChPlanAgg", "CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex"})
        result[name] = deck[name].Number();
    // The first decks play for the player's own club, whichever it was when they were saved.
    if (ID(deckId) == ID::NORMAL_1 || ID(deckId) == ID::LEAGUE_1) result["ClubId"] = team["EmblemId"].Number();
    const Data::Table owner{{"UserId", user["UserId"].Number()}, {"TeamName", result["TeamName"]}, {"ShortTeamName", team["ShortTeamName"].Text()}};
    Data::Table cards;
    for (int place = 1; place <= DECK_PLACES; ++place) {
        const Value card = user["Cards"][std::uint64_t(deck[CardAt(place)].Number())];
        if (!card.Exists()) throw Refusal();
        cards[std::to_string(place)] = entry(place, played(user, card, std::uint64_t(deckId)), owner);
    }
    result["Cards"] = cards;
    return result;
}

// Those who aren't there in earnest have one deck, whatever number it is asked for by.
std::int64_t chosen(const Value& user, std::int64_t deck) {
    return user["Decks"][std::uint64_t(deck)].Exists() ? deck : user["CurrentDeckId"].Number();
}

Data accountOf(const Call& call, std::uint64_t id) {
    Player* const player = FindPlayer(call, id);
    return player ? Value(player->Work)["User"].Table() : FindOtherUser(id, call.Now).Account();
}

}    // namespace

Data::Table OwnTeam(const Owner& player, std::int64_t deck, SIDE kit) { return teamOf(player.User, deck, kit); }

Data::Table OwnClub(const Owner& player, std::int64_t deck, SIDE kit) {
    return Merged(OwnTeam(player, deck, kit), {{"TeamName", player.User["Team.TeamName"].Text()}});
}

Data::Table UserTeam(const Call& call, std::uint64_t id, std::int64_t deck) {
    Data account = accountOf(call, id);
    const Value user(account);
    return teamOf(user, chosen(user, deck), SIDE::HOME);
}

Data::Table UserDeck(const Call& call, std::uint64_t id, std::int64_t deck) {
    Data account = accountOf(call, id);
    const Value user(account), own = user["Decks"][std::uint64_t(chosen(user, deck))];
    own["Formation"] = user["Formations"][std::uint64_t(own["FormationId"].Number())];
    Data::Table cards;
    for (int place = 1; place <= DECK_PLACES; ++place)
        if (const Value card = user["Cards"][std::uint64_t(own[CardAt(place)].Number())]; card.Exists()) cards[std::to_string(card["UserCardId"].Number())] = card.Table();
    return {{"Deck", own.Table()}, {"Cards", cards}};
}

Data::Table SharedTeam(const Call& call, std::uint64_t leader, std::int64_t formation, std::int64_t captain, const Data::Table& players) {
    constexpr int BALANCED = 5, FORWARD = 11, WINGER = 9;
    Data account = accountOf(call, leader), all = players;
    const Value team = Value(account)["Team"];
    Data::Table cards, result{{"TeamName", team["TeamName"].Text()}, {"UniformSide", int(SIDE::HOME)}, {"FormationId", formation},
        {"Formation", Data::Table{{"FormationId", formation}}}, {"ChPlanBtl", BALANCED}, {"ChPlanAgg", BALANCED}, {"CpPosIndex", captain},
        {"FkPosIndex", WINGER}, {"CkPosIndex", WINGER}, {"PkPosIndex", FORWARD}};
    for (auto name : {"HomeUniform", "AwayUniform"}) result[name] = team[name].Table();
    for (auto name : {"EmblemId", "CountryId", "BadgeId"}) result[name] = team[name].Number();
    result["ClubId"] = team["EmblemId"].Number();          // senses may count for it
    for (int place = 1; place <= DECK_PLACES; ++place) {        // clients count them
        const Value player = Value(all)[std::to_string(place)];
        if (player.Exists()) cards[std::to_string(place)] = entry(place, player["Card"].Table(), player["User"].Table());
    }
    result["Cards"] = cards;
    return result;
}

Data::Table ComputerTeam(const Owner& player, std::int64_t id) {
    const auto npc = FindRow("MasterNpc", "id", id);
    const std::string name = TextFor(player, npc.Text("npc_team_name"));
    const auto number = [&](std::string_view column) { return std::int64_t(npc.Number(column)); };
    Data::Table cards;
    for (int place = 1; place <= DECK_PLACES; ++place)
        cards[std::to_string(place)] = entry(place, engine::ParseJson(npc.Text("pos" + std::to_string(place) + "_npc_card_params_js")), {{"TeamName", name}, {"ShortTeamName", name}});
    return {{"TeamName", name}, {"IsNpc", true}, {"HomeUniform", engine::ParseJson(npc.Text("npc_uniform_js"))},
            {"AwayUniform", engine::ParseJson(npc.Text("npc_uniform2_js"))}, {"UniformSide", int(SIDE::HOME)},
            {"EmblemId", number("npc_emblem_id")}, {"FormationId", number("formation_id")}, {"ChPlanBtl", number("ch_plan_btl")},
            {"ChPlanAgg", number("ch_plan_agg")}, {"CpPosIndex", number("cp_pos")}, {"FkPosIndex", number("fk_pos")}, {"CkPosIndex", number("ck_pos")},
            {"PkPosIndex", number("pk_pos")}, {"Cards", cards}};
}

}    // namespace standin
