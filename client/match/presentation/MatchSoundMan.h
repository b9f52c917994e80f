// What is heard of a match: the ball, the crowd, commentators and music, where the player's options allow it. Without a
// match all of it is silent.
#pragma once

#include "client/match/playback/MatchPlaybackManager.h"
#include "client/sound/SoundManager.h"

namespace match::sound {

namespace MatchSoundMan {

// Loads what this match needs. Sounds end and go with the last owner of what it gives.
Answer<std::shared_ptr<void>> Begin();
void UpdateDelta(double seconds);                  // once a frame, of real time

void PlaySE(std::string_view label, bool isHighPriority = false);    // one of high priority is heard while play is skipped, too
void PlaySystemSE(std::string_view label);         // of buttons: always
bool IsSEPlaying(std::string_view label);
void PlaySEBGM(const std::string& label);          // a song in place of the music, which comes back after it
void StopSEBGM();
void PlayBGM(Qm::SoundManager::BGM_TYPE type);
void StopBGM();
void PlayCheer(MatchCheerID cheer);
void PlayBGCheer(MatchCheerID cheer);              // goes on while the others are stopped
void StopCheer(MatchCheerID cheer);
void StopCheer();                                  // all but that one
void PlayVoice(MatchVoiceGroupID voice, defines::Side side, bool isHighPriority);

}    // namespace MatchSoundMan

}    // namespace match::sound
