#include "standin/server/Decks.h"

namespace standin {

bool HasGap(const Owner& player, std::uint64_t id) {
    const Value deck = player.User["Decks"][id];
    for (int place = 1; place <= DECK_PLACES; ++place)
        if (!player.User["Cards"][std::uint64_t(deck[CardAt(place)].Number())].Exists()) return true;
    return false;
}

void FillDeck(const Owner& player, std::uint64_t id) {
    const Value deck = player.User["Decks"][id], from = player.User["Decks"][std::uint64_t(player.User["CurrentDeckId"].Number())];
    for (int place = 1; place <= DECK_PLACES; ++place) deck[CardAt(place)] = from[CardAt(place)].Number();
    for (auto name : {"ClubId", "FormationId", "ChPlanBtl", "ChPlanAgg", "CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex"}) deck[name] = from[name].Number();
}

void LockDeck(const Owner& player, std::uint64_t id, const std::string& reason) {
    const Value deck = player.User["Decks"][id];
    if (deck["LockMessage.StrKey"].Text() == reason) return;
    deck["IsLocked"] = !reason.empty();
    deck["LockMessage.StrKey"] = reason;
}

void TellFormations(const Owner& player) {
    for (auto& [id, ignored] : player.User["Decks"].Table()) {
        const Value deck = player.User["Decks"][id], formation = player.User["Formations"][std::uint64_t(deck["FormationId"].Number())];
        if (formation["TFormation"].Exists()) deck["Formation"] = formation;
        else deck["Formation"].Remove();
    }
}

}    // namespace standin
