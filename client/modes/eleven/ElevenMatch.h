// What other screens need of the Eleven Match. Its own screens are not there yet.
#pragma once

#include "client/Client.h"

namespace TBElevenMatch {
inline std::uint32_t CurrentEmId = 0;              // the event that is played
}
