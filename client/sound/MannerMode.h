#pragma once

#include <string_view>

namespace Tonvi {

// Whether a phone whose ringer is silent keeps the game silent, too, unless it's heard through a headset.
inline bool ANDROID_MANNER_MODE_MUTE = false;

void UpdateMannerMode();                            // by what the phone says now
void OnHeadsetPlug(std::string_view status);

}    // namespace Tonvi
