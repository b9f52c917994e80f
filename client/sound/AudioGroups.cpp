// Operations on whole groups of sounds: their volumes, muting and ducking, the mixer, and places in space.
#include "client/sound/AudioManager.h"
#include "client/sound/SoundLibrary.h"
#include "engine/audio/AudioMixer.h"
#include "engine/data/Json.h"

namespace Tonvi::AudioManager {

namespace {

SoundLibrary* library() { return SoundLibrary::Running(); }
// Null stands for an unknown name as well as for no running library, so the setters below do
// nothing in either case.
auto findMaster(Name name) { return library() ? library()->Masters.Find(name) : nullptr; }
auto findCategory(Name name) { return library() ? library()->Categories.Find(name) : nullptr; }

// A move without duration gets its step right here, so it needn't wait for the next regular one.
void moveVolume(AudioParamUpdater& volume, float target, float seconds) {
    volume.MoveTo(target, seconds);
    if (seconds <= 0) volume.Step();
}

void eachCategory(auto operation) {
    if (library()) for (auto& [name, category] : library()->Categories) operation(*category);
}

}    // namespace

void SetMasterVolume(Name name, float volume, float moveTime) {
    if (auto master = findMaster(name)) moveVolume(master->programVolume, volume, moveTime);
}
// An unknown master counts as full volume, and so does any name while no library runs.
float GetMasterVolume(Name name) {
    const auto master = findMaster(name);
    return master ? master->programVolume.Value() : 1;
}

void SetCategoryVolume(Name name, float volume, float moveTime) {
    if (auto category = findCategory(name)) moveVolume(category->programVolume, volume, moveTime);
}
// Unlike the master's getter, this tells two failures apart: 1 for an unknown category, 0 when
// there is no library.
float GetCategoryVolume(Name name) {
    const auto category = findCategory(name);
    return category ? category->programVolume.Value() : library() ? 1 : 0;
}

// The flag is kept for GetMuteStatus. The masters hold the reverse, 0 while muted and 1 otherwise,
// and only those loaded at this moment are changed here.
void SetMute(bool onMute) {
    if (!library()) return;
    library()->IsOnMute = onMute;
    for (auto& [name, master] : library()->Masters) master->mute = onMute ? 0 : 1;
}
bool GetMuteStatus() { return library() && library()->IsOnMute; }

// Ducking has a value of its own beside programVolume, so a reset to 1 brings back whatever
// SetCategoryVolume asked for.
void SetDucking(Name name, float targetVolumeFactor, float fadeTime) {
    if (auto category = findCategory(name)) category->duckingVolume.LowerTo(targetVolumeFactor, fadeTime);
}
void ResetDucking(Name name, float fadeTime) {
    if (auto category = findCategory(name)) category->duckingVolume.MoveTo(1, fadeTime);
}
void ResetDuckingAll(float fadeTime) {
    eachCategory([=](auto& category) { category.duckingVolume.MoveTo(1, fadeTime); });
}
// Also forgets the category's ducking triggers, which a plain reset leaves in place.
void ForceResetDucking(Name name, float fadeTime) {
    ResetDucking(name, fadeTime);
    if (auto category = findCategory(name)) category->duckingTriggers.clear();
}
void ForceResetDuckingAll(float fadeTime) {
    ResetDuckingAll(fadeTime);
    eachCategory([](auto& category) { category.duckingTriggers.clear(); });
}

// A null mixer is ignored and the current one stays. UnsetAudioMixer is the way to drop it.
void SetAudioMixer(std::shared_ptr<engine::AudioMixer> mixer) {
    if (library() && mixer) library()->Mixer = std::move(mixer);
}
void UnsetAudioMixer() { if (library()) library()->Mixer.reset(); }
void SetSnapshot(Name snapshot, float seconds) {
    if (library() && library()->Mixer) library()->Mixer->GoTo(snapshot, seconds);
}
void SetAudioMixerExposedParam(Name parameter, float value) {
    if (library() && library()->Mixer) library()->Mixer->SetFloat(parameter, value);
}

// Settings must not be null. Those without a name are skipped, and a name can be registered only
// once: the second attempt throws and leaves the first settings as they were.
void SetAudio3DSettings(std::shared_ptr<const Audio3DSettings> settings) {
    if (!library() || settings->spatialName.empty()) return;
    if (library()->SpatialGroups.Find(settings->spatialName))
        throw std::invalid_argument("3D settings are there already: " + settings->spatialName);
    library()->SpatialGroups.Set(settings->spatialName, std::move(settings));
}
// A duplicate name ends the loop with the exception. The entries before it stay registered.
void SetAudio3DSettings(const std::vector<std::shared_ptr<const Audio3DSettings>>& settings) {
    for (auto& each : settings) SetAudio3DSettings(each);
}

// The text is parsed even when no library runs, so errors from parsing can reach the caller either
// way.
void SetAudio3DSettingsFromJson(Name json) {
    auto settings = std::make_shared<Audio3DSettings>();
    engine::Read(*settings, engine::ParseJson(json));
    SetAudio3DSettings(std::move(settings));
}

}    // namespace Tonvi::AudioManager
