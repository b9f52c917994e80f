// Who may show up after a match of another mode: see commands/Rivals.cpp.
#pragma once

#include "standin/server/Command.h"

namespace standin {

std::int64_t MeetRival(const Call& call);          // his number; 0: nobody comes

}    // namespace standin
