#include "client/sound/SoundManager.h"

namespace Qm {

STORED(SoundManager)

bool SoundManager::IsInitialized() { return true; }
void SoundManager::SetVolume() {}
void SoundManager::PlayBgm(BGM_TYPE type) {}
void SoundManager::StopBgm() {}
bool SoundManager::IsBgmPlaying() { return false; }
bool SoundManager::IsPlayBgmLoading() { return false; }
void SoundManager::ClearBgmLabel() {}
bool SoundManager::IsClearedBusy() { return false; }
void SoundManager::Reset() {}
std::string SoundManager::getBgmLabel(BGM_TYPE type) { return {}; }

}    // namespace Qm
