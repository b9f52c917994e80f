#include "client/sound/Sound.h"

namespace Tonvi::AudioManager {

int Play(std::string_view label, float delay) { return 0; }
void Stop(int playback, float fadeTime) {}
void StopLabel(std::string_view label, float fadeTime) {}
void StopAll(float fadeTime) {}
bool IsPlayingLabel(std::string_view label) { return false; }

}    // namespace Tonvi::AudioManager
