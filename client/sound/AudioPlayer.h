#pragma once

#include "client/sound/AudioInstance.h"
#include "client/sound/AudioSettings.h"

namespace engine {
class AudioClip;
class MixerGroup;
struct Spatial;
}    // namespace engine

namespace Tonvi {

// What a loaded label needs to play, and what it remembers from one playback to the next.
class AudioPlayer {
public:
    using Clip = std::shared_ptr<engine::AudioClip>;

    // One of the clips that a label may play, with the settings that go with it.
    struct PlayData {
        Clip clip;
        std::shared_ptr<const AudioLabelSettings> info;
    };

    const std::shared_ptr<AudioLabelSettings> Settings = std::make_shared<AudioLabelSettings>();
    std::shared_ptr<const engine::MixerGroup> Mixer;
    std::shared_ptr<const engine::Spatial> SpatialSettings;    // found when it first plays

    const std::string& Name() const { return Settings->name; }
    const Clip& PlayClip() const { return _sources.front().clip; }
    bool IsSetClip() const { return _isSetClip; }              // by name, not just found when the label was loaded
    const std::vector<PlayData>& Sources() const { return _sources; }

    void Define(const AudioLabelSettings& settings);
    void FindClip(const Clip& clip) { _sources.front() = {clip, Settings}; }
    void SetPlayClip(const Clip& clip);
    void ResetPlayClip();
    void SetRandomSources(const std::vector<const AudioPlayer*>& others);

    int PickSource();
    void Randomise(AudioInstance::Request& request, const AudioLabelSettings& info);    // what is random in these

    bool IsPlayInterval();                                     // long enough since the last start?
    void SetInterval();

    int SavedSample(int source) const { return _savedSamples[source]; }
    void SaveSample(int source, int sample) { _savedSamples[source] = sample; }
    void ResetPlayPosition() { std::ranges::fill(_savedSamples, 0); }

    float VolumeFactor() const { return Settings->attachCategory ? Settings->attachCategory->VolumeFactor() : 1; }

private:
    std::vector<PlayData> _sources{1};                         // its own, then the random ones
    std::vector<int> _savedSamples{0};                         // where a loop goes on, for each of them
    bool _isSetClip = false;
    int _previousSource = -1;
    std::optional<float> _previousVolume, _previousPan, _previousPitch;    // if they were random
    double _nextStart = 0;
};

}    // namespace Tonvi
