// Teams in a match.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::TEAM {

// Counts from 0, unlike UNIFORM::SIDE.
ENUM(SIDE, HOME, AWAY)

// Numbers of players.
ENUM(MEMBER, START_MAX = 11, MAX = 18, MEMBERCHANGE_MAX = 3)

ENUM(MEMBERCHANGEPLAN, OFFENSIVE, AGGRESSIVE)

ENUM(TACTICS, RANDOM, POSSESSION, LEFT_SIDE_ATTACK, RIGHT_SIDE_ATTACK, CENTER_ATTACK, SHORT_COUNTER, LONG_COUNTER)

// First values of a deck's two match plans.
constexpr int CHANGE_PLAN_INITIAL_DATA = 5, ACTION_PLAN_INITIAL_DATA = 5;

}    // namespace CSDEF::TEAM
