/*
 * Sets every master's manner factor to 0 or 1, by the phone's ringer and by where the sound comes
 * out. It does nothing without a running library or with ANDROID_MANNER_MODE_MUTE off.
 */
#include "client/sound/MannerMode.h"

#include "client/sound/SoundLibrary.h"
#include "engine/device/PhoneSound.h"

namespace Tonvi {

namespace {

bool isRingerSilent() {
    const auto* phone = engine::PhoneSound::Current();
    return phone && phone->RingerMode != engine::PhoneSound::Ringer::NORMAL;
}

void setMannerMode(bool isSilent) {
    if (!ANDROID_MANNER_MODE_MUTE || !SoundLibrary::Running()) return;
    for (auto& [name, master] : SoundLibrary::Running()->Masters) master->manner = isSilent ? 0 : 1;
}

}    // namespace

void UpdateMannerMode() { setMannerMode(isRingerSilent() && engine::PhoneSound::Current()->IsSpeakerOut); }

void OnHeadsetPlug(std::string_view status) {
    // "noisy" silences without asking IsSpeakerOut; a status not named here unmutes.
    if (status == "mute_on" || status == "mute_off" || status == "false") UpdateMannerMode();
    else setMannerMode(isRingerSilent() && status == "noisy");
}

}    // namespace Tonvi
