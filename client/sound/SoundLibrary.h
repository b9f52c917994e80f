#pragma once

#include "client/sound/Audio3DSettings.h"
#include "client/sound/AudioPlayer.h"
#include "client/sound/Registry.h"
#include "engine/audio/AudioMixer.h"

namespace Tonvi {

// Everything the sound library holds while it runs: what was loaded, and what plays. Callers reach it through the
// operations in AudioManager.h, which find nothing while it doesn't run.
class SoundLibrary : public engine::Component {
    COMPONENT(SoundLibrary, engine::Component)

public:
    using LoadStatus = AudioDefine::LOAD_STATUS;
    using Clip = AudioPlayer::Clip;

    static engine::Ref<SoundLibrary> Running() { return running; }

    Registry<AudioMasterSettings> Masters;
    Registry<AudioCategorySettings> Categories;
    Registry<AudioPlayer> Labels;
    Registry<engine::AudioClip> Clips;
    Registry<Audio3DSettings> SpatialGroups;
    std::shared_ptr<engine::AudioMixer> Mixer;
    LoadStatus XmlStatus = LoadStatus::STANDBY, JsonStatus = LoadStatus::STANDBY;
    bool IsOnMute = false;

    // Playing. What is live is prepared, plays, is paused, or has stopped since the last frame; the oldest comes first.
    const std::vector<AudioInstance*>& Live() const { return _live; }
    int Prepare(std::string_view label, AudioInstance::Request request, float& delay);
    void Play(AudioInstance& playback, float delay);
    bool IsLive(const AudioPlayer& label) const;

    // Tables. Settings of a known name go into the record that everybody shares.
    bool Add(const AudioMasterSettings& master);
    bool Add(const AudioCategorySettings& category);
    void Add(const AudioLabelSettings& label, bool needsCategory);
    void AttachRandomSources(AudioPlayer& label);
    void Forget(AudioPlayer& label);
    void ReservePlaybacks(int count);
    void ClearPool();

private:
    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;
...
};
