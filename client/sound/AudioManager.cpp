/*
 * Sets up the sound library in the game world and lets callers start, steer and query sounds by id
 * or by name. Initialize comes first; while no library runs, these calls do nothing or return a
 * fallback. A start goes through Prepare and Start and hands out an id. Later calls use that id,
 * or the name of a label, category or master, to pick live playbacks and run an AudioInstance
 * method on each. An id whose playback is gone is simply not found.
 */
#include "client/sound/AudioManager.h"

#include "client/sound/PlayRequest.h"
#include "client/sound/SoundLibrary.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"

namespace Tonvi::AudioManager {

namespace {

using engine::Object;
using engine::Ref;
using engine::Vec3;
using Request = AudioInstance::Request;

SoundLibrary* library() { return SoundLibrary::Running(); }

// Null once the playback has ended and its id is no longer in use, so callers must check.
AudioInstance* find(int id) { return library() ? library()->Playbacks.Find(id) : nullptr; }

// Which live playbacks an operation is for.
auto withId(int id) { return [=](const AudioInstance& each) { return each.Id == id; }; }
auto ofLabel(Name name) { return [=](const AudioInstance& each) { return each.Player->Name() == name; }; }
// Only playbacks that count against their category's limit are matched. Others can still be
// reached by id, by label or through the operations on all.
auto inCategory(Name name) {
    return [=](const AudioInstance& each) {
        const auto& category = each.Player->Settings->attachCategory;
        return each.IsCounted && category && category->categoryName == name;
    };
}
// Goes by the master that the label's category names, and leaves out uncounted playbacks just as
// inCategory does.
auto underMaster(Name name) {
    return [=](const AudioInstance& each) {
        const auto& category = each.Player->Settings->attachCategory;
        return each.IsCounted && category && category->masterName == name;
    };
}
auto all() { return [](const AudioInstance&) { return true; }; }

// Walks the live list itself and not a copy, so an operation must not add or remove playbacks. The
// methods used here only change the state of the playback they are called on.
void each(auto isMeant, auto operation, auto... arguments) {
    if (!library()) return;
    for (auto& playback : library()->Playbacks)
        if (isMeant(*playback)) std::invoke(operation, *playback, arguments...);
}

// The delay here is only a placeholder for the call. The one that counts is passed to PlayInstance
// later.
int prepare(Name label, const Request& request) {
    float delay = 0;
    const auto* playback = library() ? Tonvi::Prepare(*library(), label, request, delay) : nullptr;
    return playback ? playback->Id : AudioDefine::INSTANCE_ID_ERROR;
}

// The sound gets its place between preparing and starting, or it would begin wherever the voice
// was before. If preparing fails, the id is 0, which no playback has, so the next two steps do
// nothing and the caller gets the 0.
int play3D(Name label, auto place, float delay) {
    const int id = Prepare(label);
    place(id);
    PlayInstance(id, delay);
    return id;
}

}    // namespace

// Repeated calls are harmless to a running library: they return before the sample rate is touched.
void Initialize(int defaultSampleRate) {
    if (IsInitialized()) return;
    // A negative rate leaves the engine's own, 0 means 44100, and anything else is taken as given,
    // such as 48000.
    if (auto* audio = engine::Audio::Current(); audio && defaultSampleRate >= 0)
        audio->SetSampleRate(defaultSampleRate ? defaultSampleRate : AudioDefine::DEFAULT_SAMPLE_RATE);
    const auto object = engine::World::Top()->Attach(std::make_unique<Object>("TonviAudioManager"));
    object->Add<SoundLibrary>();
    // Without this the library, with its labels and playbacks, would go away with a change of
    // scene.
    KeepOverScenes(object);
}

bool IsInitialized() { return library(); }

void Terminate() {
    if (!IsInitialized()) return;
    // RemoveAll works through the running library, so it has to come before its object is
    // destroyed.
    RemoveAll();
    DestroyNow(library()->Owner());
}

// The values of an untouched Request are all out of range, which leaves volume, fade, pan and
// pitch to the label.
int Play(Name label, float delay) {
    const Request request;
    return PlayOption(label, request.volume, request.fadeTime, request.pan, request.pitch, delay);
}

// Prepares and starts in one go. The result is 0 if no playback could be prepared.
int PlayOption(Name label, float volume, float fadeTime, float pan, int pitch, float delay) {
    auto* playback = library() ? Tonvi::Prepare(*library(), label, {volume, fadeTime, pan, pitch}, delay) : nullptr;
    if (!playback) return AudioDefine::INSTANCE_ID_ERROR;
    Start(*library(), *playback, delay);
    return playback->Id;
}

// The playback stays silent in the state PREPARE until PlayInstance starts it or a stop ends it.
// Position, volume and the like can be set in between.
int Prepare(Name label) { return prepare(label, {}); }
int PrepareOption(Name label, float volume, float fadeTime, float pan, int pitch) {
    return prepare(label, {volume, fadeTime, pan, pitch});
}

void PlayInstance(int id, float delay) {
    if (auto* playback = find(id)) Start(*library(), *playback, delay);
}

// Doesn't go through PlayOption, which has no way to pass on isForce2D.
int Play2D(Name label, float delay) {
    const int id = prepare(label, {.isForce2D = true});
    PlayInstance(id, delay);
    return id;
}

int Play3D(Name label, Vec3 position, float delay) {
    return play3D(label, [=](int id) { SetPosition(id, position); }, delay);
}

// The sound moves with the target: each Update reads its position anew.
int Play3D(Name label, Ref<Object> target, float delay) {
    return play3D(label, [=](int id) { SetTrackingObject(id, target); }, delay);
}

// At most one playback has the id. The variants below may reach several, each with its own label's
// fade if the time is negative.
void Stop(int playback, float fadeTime) { each(withId(playback), &AudioInstance::Stop, fadeTime); }
void StopLabel(Name label, float fadeTime) { each(ofLabel(label), &AudioInstance::Stop, fadeTime); }
void StopCategory(Name category, float fadeTime) { each(inCategory(category), &AudioInstance::Stop, fadeTime); }
void StopMaster(Name master, float fadeTime) { each(underMaster(master), &AudioInstance::Stop, fadeTime); }
void StopAll(float fadeTime) { each(all(), &AudioInstance::Stop, fadeTime); }

// Has no effect on playbacks that aren't sounding or are already fading towards a stop or pause.
void OnPause(int playback, float fadeTime) { each(withId(playback), &AudioInstance::OnPause, fadeTime); }
void OnPauseLabel(Name label, float fadeTime) { each(ofLabel(label), &AudioInstance::OnPause, fadeTime); }
void OnPauseCategory(Name category, float fadeTime) { each(inCategory(category), &AudioInstance::OnPause, fadeTime); }
void OnPauseMaster(Name master, float fadeTime) { each(underMaster(master), &AudioInstance::OnPause, fadeTime); }
void OnPauseAll(float fadeTime) { each(all(), &AudioInstance::OnPause, fadeTime); }

void OffPause(int playback, float fadeTime) { each(withId(playback), &AudioInstance::OffPause, fadeTime); }
void OffPauseLabel(Name label, float fadeTime) { each(ofLabel(label), &AudioInstance::OffPause, fadeTime); }
void OffPauseCategory(Name category, float fadeTime) { each(inCategory(category), &AudioInstance::OffPause, fadeTime); }
void OffPauseMaster(Name master, float fadeTime) { each(underMaster(master), &AudioInstance::OffPause, fadeTime); }
void OffPauseAll(float fadeTime) { each(all(), &AudioInstance::OffPause, fadeTime); }

// The overload decides the reach: a number means one playback, a name every live playback of that
// label.
void SetVolume(int playback, float volume, float time) { each(withId(playback), &AudioInstance::SetVolume, volume, time); }
void SetVolume(Name label, float volume, float time) { each(ofLabel(label), &AudioInstance::SetVolume, volume, time); }
void SetPitch(int playback, int pitch, float time) { each(withId(playback), &AudioInstance::SetPitch, pitch, time); }
void SetPitch(Name label, int pitch, float time) { each(ofLabel(label), &AudioInstance::SetPitch, pitch, time); }
void SetPan(int playback, float pan, float time) { each(withId(playback), &AudioInstance::SetPan, pan, time); }
void SetPan(Name label, float pan, float time) { each(ofLabel(label), &AudioInstance::SetPan, pan, time); }
// For a playback that follows an object this lasts only until the next Update. An empty target in
// SetTrackingObject ends the following.
void SetPosition(int playback, Vec3 position) { each(withId(playback), &AudioInstance::SetPosition, position); }
void SetPosition(Name label, Vec3 position) { each(ofLabel(label), &AudioInstance::SetPosition, position); }
void SetTrackingObject(int playback, Ref<Object> target) { each(withId(playback), &AudioInstance::Follow, target); }

void SetTimeSamples(int playback, int sample) { each(withId(playback), &AudioInstance::SetSample, sample); }
// Converts with the clip's own rate: 1.5 seconds at 44100 make sample 66150. SetSample ignores
// results outside the clip.
void SetTime(int id, float seconds) {
    if (auto* playback = find(id)) playback->SetSample(int(seconds * playback->Voice().Clip->SampleRate()));
}

void ResetPlayPosition(Name name) {
    if (auto label = library() ? library()->Labels.Find(name) : nullptr) label->ResetPlayPosition();
}
void ResetPlayPositionAll() {
    if (library()) for (auto& [name, label] : library()->Labels) label->ResetPlayPosition();
}

// An id that is no longer found reads as STOP, so a caller can wait for that state without caring
// whether the playback still exists.
AudioDefine::INSTANCE_STATUS GetInstanceStatus(int id) {
    const auto* playback = find(id);
    return playback ? playback->GetStatus() : AudioDefine::INSTANCE_STATUS::STOP;
}

bool IsPlayingLabel(Name name) {
    const auto label = library() ? library()->Labels.Find(name) : nullptr;
    return label && library()->Playbacks.CountPlaying(*label) > 0;
}

// Here -1 stands for a missing playback, because 0 is a real position.
float GetPlayTime(int id) { return find(id) ? float(find(id)->Voice().Time()) : -1; }
int GetPlaySamples(int id) { return find(id) ? find(id)->Voice().Sample() : -1; }
float GetInstanceVolume(int id) { return find(id) ? find(id)->Volume() : 0; }
// The level the voice really has, with label volume, player factor and stop or pause fades
// included. GetInstanceVolume gives the playback's own volume without them.
float GetInstanceCalcVolume(int id) { return find(id) ? find(id)->Voice().Volume : 0; }

// When the playback is missing this returns false and leaves strengths as it was.
bool GetSpectrumData(int id, std::span<float> strengths, int channel, engine::SpectrumWindow window) {
    auto* playback = find(id);
    if (playback) playback->Voice().Spectrum(strengths, channel, window);
    return playback;
}

}    // namespace Tonvi::AudioManager
