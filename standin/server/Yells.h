// How clubs are cheered on: the supporters of both sides come little by little in the days before a match, and a player adds his own
// points. The season of the club supporters and the one that mirrors the real league count them alike.
#pragma once

#include "standin/server/Command.h"

namespace standin {

std::int64_t YellsOfOthers(std::uint64_t match, std::size_t side, engine::DateTime kickOff, engine::DateTime now);
std::int64_t YellLevel(std::int64_t yells);
std::int64_t YellBonus(std::int64_t level);                    // in tenths of a percent

// Points come with matches and with days on which the player is there. Takes note of those that are collected now.
std::int64_t CollectYells(const Owner& player, const Value& collected, std::int64_t has);

// Who has chosen so cheers with them as they come, without a look at his club's matches.
void SendAutomaticYells(const Call& call);

// ---- The mirrored season -------------------------------------------------------------------------------------------

void EnterPravel(const Owner& player, std::int64_t club, std::int64_t division);
bool YellInPravel(Call& call);                                 // false: that match is none of it

}    // namespace standin
