#include "client/match/presentation/MatchSoundMan.h"

#include "client/match/playback/MatchOption.h"
#include "client/sound/Sound.h"

namespace match::sound::MatchSoundMan {

namespace {

std::string seBgm;

}    // namespace

void PlaySE(std::string_view label, bool) {
    if (!label.empty() && MatchOption::SE()) Tonvi::AudioManager::Play(label);
}
bool IsSEPlaying(std::string_view label) { return Tonvi::AudioManager::IsPlayingLabel(label); }

void PlaySEBGM(std::string_view label) {
    StopSEBGM();
    if (MatchOption::BGM()) Tonvi::AudioManager::Play(seBgm = label);
}
void StopSEBGM() {
    if (!seBgm.empty()) Tonvi::AudioManager::StopLabel(std::exchange(seBgm, {}));
}

void PlayBGM(Qm::SoundManager::BGM_TYPE type) {
    if (type != Qm::SoundManager::BGM_TYPE::None) Qm::SoundManager::PlayBgm(type);
}
void StopBGM() { Qm::SoundManager::StopBgm(); }

// There are no recordings of crowds and commentators yet.
void PlayCheer(MatchCheerID) {}
void StopCheer(MatchCheerID) {}
void StopCheer() {}
void PlayVoice(MatchVoiceGroupID, defines::Side, bool) {}

}    // namespace match::sound::MatchSoundMan
