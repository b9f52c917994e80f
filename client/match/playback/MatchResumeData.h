// Where an interrupted match can be gone on with: the match AI computes it again from its start until it comes there.
#pragma once

#include "client/match/playback/PlayerID.h"

#include <vector>

namespace match {

struct MatchResumeData {
    std::vector<int> Frames_1;                     // the last points: their AI frames + 1
    int TotalCount = 0;                            // how many there have been
    defines::MatchHalf MatchHalf{};
    bool IsNight = false;
};

}    // namespace match
