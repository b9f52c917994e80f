// Labels that make other categories quieter while they play.
#pragma once

namespace Tonvi {

class AudioPlayer;
class SoundLibrary;

void StartDucking(SoundLibrary& library, const AudioPlayer& label);
void UpdateDucking(SoundLibrary& library);                               // once a frame: lets go of what is over
void EndDucking(SoundLibrary& library, const AudioPlayer& label);        // as the label goes

}    // namespace Tonvi
