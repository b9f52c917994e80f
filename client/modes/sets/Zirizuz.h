// What other screens need of the sets of three matches. Their own screens are not there yet.
#pragma once

#include "client/Client.h"

namespace RDCommon {
int GetNextMatchOrder();                           // of the set under way, from 0 on; -1 once all three are decided
std::uint32_t GetConsumeGp();
}
