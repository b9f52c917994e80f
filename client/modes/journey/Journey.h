// What other screens need of the journey around the world.
#pragma once

#include "client/Client.h"

namespace JourneyTheWorldDataManager {
Routine SetWorldBgForMatchEnd();                   // behind what is told after its matches
}
