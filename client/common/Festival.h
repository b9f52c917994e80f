#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace Constants::Menu::Match {

// How far the festival has come, or None while players don't see any.
enum class FesState { None, Qualifiers, Finals };
FesState GetFesState();
FesState GetFesState(DateTime now);

}    // namespace Constants::Menu::Match
