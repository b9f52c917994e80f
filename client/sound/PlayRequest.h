// How a sound comes to play: whether there is room for it, and who makes room.
#pragma once

#include "client/sound/AudioInstance.h"

#include <string_view>

namespace Tonvi {

class SoundLibrary;

// None if the label is unknown, starts too soon again, finds no room, or has no clip. A queued one waits: that changes
// its delay.
AudioInstance* Prepare(SoundLibrary& library, std::string_view label, AudioInstance::Request request, float& delay);
void Start(SoundLibrary& library, AudioInstance& playback, float delay);

}    // namespace Tonvi
