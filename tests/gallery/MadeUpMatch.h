// The teams of a match that nobody plays: for pictures of its display.
#pragma once

#include "client/match/playback/MatchData.h"

std::shared_ptr<match::data::MatchData> MadeUpMatch();
