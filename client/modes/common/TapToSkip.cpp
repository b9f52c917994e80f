/*
 * Notes one tap, and keeps it until Allow is called again, so that every Wait after it ends at
 * once.
 */
#include "client/modes/common/TapToSkip.h"

#include "client/sound/Sound.h"

STORED(TapToSkip)

void TapToSkip::Allow(bool on) {
    _isAllowed = on;
    _isAsked = false;
}

void TapToSkip::Tap() {
    if (!_isAllowed || std::exchange(_isAsked, true)) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
}

Routine TapToSkip::Wait(double seconds) {
    co_await Until([this, end = World::Time() + seconds] { return _isAsked || World::Time() >= end; });
}

Routine TapToSkip::WaitForTap() {
    // Forgets an earlier tap, so a new one is needed.
    Allow(true);
    co_await Until([this] { return _isAsked; });
    Allow(false);
}
