// What screens ask of the device.
#pragma once

#include "client/Client.h"

namespace Qm::Util {

// By which the services of advertisers know the device. The client asks for it once, at its start.
void SetupAdId();
std::string GetAdId();

Routine WaitTouchScreen(Ref<Object> baseRect);    // until the player taps somewhere in it; a tap reaches nothing else there

}    // namespace Qm::Util
