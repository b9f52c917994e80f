// The order in which the words of a frame are understood: duels first, kicks before moves end, moves end before others
// begin, and the end of a scene last. Within one kind the match AI's own order stays.
#pragma once

#include "client/match/engine/DravoAIQueue.h"

#include <vector>

namespace match::playback::aiparser {

class AIMessageReorder {
public:
    // The places of the frame's commands, until the next call.
    const std::vector<int>& Of(const DravoAIQueue::drvAIQueueArray& words);

private:
    std::vector<int> _order;
    std::array<std::vector<int>, 8> _kinds;
};

}    // namespace match::playback::aiparser
