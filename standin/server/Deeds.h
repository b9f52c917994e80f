// What players do that brings missions forward, and that their profile keeps records of. Each command that does something of
// the kind says so:
//
//     Count(call, Deed::TRAINING);
//
// Missions name their deed in the column `counts`; the records are in Notes["Records"], by the names here.
#pragma once

#include "engine/data/Enum.h"
#include "standin/content/Rows.h"
#include "standin/server/Command.h"

namespace standin {

ENUM(Deed, NONE, LOGIN, MATCH, WIN, GOAL, CUP_WIN, CUP_GOAL, FRIEND_MATCH, TRAINING, DRAW, DECK, CHEER, LIMIT_BREAK, SENSE, DECK_VALUE)

void Count(const Owner& player, Deed deed, std::int64_t times = 1);
void Reach(const Owner& player, Deed deed, std::int64_t value);    // for those of which the most counts

// A row of MasterMission: it has begun, and its rewards can still be collected.
bool IsOpen(const Owner& player, const content::Rows& mission);

void BeginMissions(const Owner& player);                  // those of a new day, week or event, if they haven't yet
void BeginMission(const Owner& player, std::int64_t id);  // from its first step

}    // namespace standin
