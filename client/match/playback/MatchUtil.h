// Chance in a match, and the names of its objects.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "engine/data/Random.h"

#include <array>

namespace match::Util {

// Each purpose has numbers of its own, so that another sound doesn't change how a player moves. `Parser` belongs to the
// thread of the match AI, all others to the main thread.
ENUM(RndType, Motion, Demo, Sound, Camera, Parser)

void SetRndSeed(std::uint64_t seed);    // before a match: the same seed gives the same numbers
Random& Stream(RndType type);

int Rnd(RndType type, int below);       // from 0 on
float Rnd(RndType type, float below);

// One of the list, or nothing of an empty one, which takes no number.
template <class List> requires requires(const List& list) { list[0]; }
typename List::value_type Rnd(RndType type, const List& list) {
    return list.empty() ? typename List::value_type() : list[std::size_t(Rnd(type, int(list.size())))];
}

std::string PlayerName(PlayerID id);    // of his model's object: "player1/7"
std::string RefereeName(int no);
defines::Side GetPlayerSideFromName(std::string_view name);

// Closes the dialog that is open, and tells the match so.
void ForcedCloseDialog();

}    // namespace match::Util
