// What screens ask of the device.
#pragma once

#include "client/Client.h"

namespace Qm::Util {

// By which advertisers know the device; empty until their service has answered. The client asks it once, at its start.
Routine SetupAdId();
std::string GetAdId();

Routine WaitTouchScreen(Ref<Object> baseRect);    // until the player taps somewhere in it; a tap reaches nothing else there

}    // namespace Qm::Util
