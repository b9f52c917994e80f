// What other screens need of the sets of three matches.
#pragma once

#include "client/Client.h"

namespace RDCommon {
int GetNextMatchOrder();                           // of the set under way, from 0 on; -1 once all three are decided, or without a set
std::uint32_t GetConsumeGp();                      // of its difficulty
}
