// How other folders are heard: sounds by their label, music by its type.
//
//     Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
//     Qm::SoundManager::PlayBgm(Qm::SoundManager::BGM_TYPE::MainMenu);
//
// For everything else the sound library can do, see AudioManager.h.
#pragma once

#include "client/sound/SoundManager.h"

#include <memory>
#include <string_view>

namespace Tonvi::AudioManager {

// All of these do nothing while no sound library runs. A negative time means the label's own.
int Play(std::string_view label, float delay = -1);    // the playback's id, 0 if nothing was started
void Stop(int playback, float fadeTime = -1);
void StopLabel(std::string_view label, float fadeTime = -1);
void StopAll(float fadeTime = -1);
bool IsPlayingLabel(std::string_view label);

}    // namespace Tonvi::AudioManager
