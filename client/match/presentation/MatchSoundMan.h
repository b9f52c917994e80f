// What is heard of a match, where the player's options allow it. Sounds that this match has no recording of are silent.
#pragma once

#include "client/match/playback/MatchPlaybackManager.h"
#include "client/sound/SoundManager.h"

namespace match::sound {

namespace MatchSoundMan {

void PlaySE(std::string_view label, bool isHighPriority = false);
bool IsSEPlaying(std::string_view label);
void PlaySEBGM(std::string_view label);            // a sound in place of music
void StopSEBGM();
void PlayBGM(Qm::SoundManager::BGM_TYPE type);
void StopBGM();
void PlayCheer(MatchCheerID cheer);
void StopCheer(MatchCheerID cheer);
void StopCheer();                                  // all of them
void PlayVoice(MatchVoiceGroupID voice, defines::Side side, bool isHighPriority);

}    // namespace MatchSoundMan

}    // namespace match::sound
