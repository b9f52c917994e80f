// Senses: when they work and on what.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::KNACK {

// The score in which a sense works.
ENUM(SCORE_DIFF, NONE, EVEN, LEAD, BEHIND)

ENUM(SUB, NONE, START_MEMBER, SUB_MEMBER)

// How the opponent has to compare before the match.
ENUM(TOTAL_PARAM, NONE, ENEMY_IS_LOWER, ENEMY_IS_GREATER)

// Where the match has to take place.
ENUM(SIDE, NONE, HOME, AWAY)

// How a sense's value applies to its target.
ENUM(TARGET_PARAM_VALUE_CAT, NONE, FIXED_VALUE, RATE, FIXED_VALUE_BY_SCORE_DIFF, RATE_BY_SCORE_DIFF)

// What a sense acts on.
ENUM(TARGET_PARAM_CAT_1, NONE, CARD_PARAM, CARD_HIDDEN_PARAM, STAMINA, EP, SPSKILL)

// Of the icon.
ENUM(SIZE, NONE, SMALL, LARGE)

ENUM(RANK, NONE, D, C, B, A)

// Flags for the parts of a match in which a sense works.
constexpr int MATCH_TIME_NONE = 0, MATCH_TIME_FIRST_HALF = 1, MATCH_TIME_FIRST_ADDITIONAL = 2,
              MATCH_TIME_SECOND_HALF = 4, MATCH_TIME_SECOND_ADDITIONAL = 8, MATCH_TIME_PK_MATCH = 16;

constexpr int MODE_LIMIT_NUM = 5, TARGET_PARAM_NUM = 5;

}    // namespace CSDEF::KNACK
