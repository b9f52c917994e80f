/*
 * Keeps what one label carries from playback to playback: its clips, the values drawn last and the
 * time from which it may start again. Slot 0 of the sources is the label's own clip, and
 * SetRandomSources copies the others in behind it, so it has to run again when one of those labels
 * gets another clip. Define puts the random ranges in order, which the draws in Randomise count
 * on.
 */
#include "client/sound/AudioPlayer.h"

#include "engine/data/Random.h"

namespace Tonvi {

namespace {

// Steps are counted from the smallest value, and of two equally near the even one is taken.
float draw(float min, float max, float unit) {
    auto& random = engine::Random::Shared();
    if (unit == 0) return random.Next(min, max);
    const float step = std::abs(unit);
    // From 0 to 1 in units of 0.25, a draw of 2.6 out of 4 rounds to 3 and gives 0.75.
    return std::nearbyint(random.Next(0.f, (max - min) / step)) * step + min;
}

float draw(float min, float max, float unit, bool inconsecutive, std::optional<float>& previous) {
    float value = draw(min, max, unit);
    // The first draw stands, as there is no previous value yet. The limit ends the search in a
    // range that holds a single value.
    for (int i = 0; i < 100 && inconsecutive && value == previous; i++) value = draw(min, max, unit);
    previous = value;    // if that is still the same, there is no other
    return value;
}

void sort(auto& min, auto& max) { if (min > max) std::swap(min, max); }

}    // namespace

// The values go into the record that is already there, because the sources of this label and of
// others point to it.
void AudioPlayer::Define(const AudioLabelSettings& settings) {
    *Settings = settings;
    sort(Settings->volumeRandomMin, Settings->volumeRandomMax);
    sort(Settings->pitchRandomMin, Settings->pitchRandomMax);
    sort(Settings->panRandomMin, Settings->panRandomMax);
}

void AudioPlayer::SetPlayClip(const Clip& clip) {
    FindClip(clip);
    _isSetClip = true;
}

void AudioPlayer::ResetPlayClip() {
    // The slots are emptied but not removed, as PlayClip needs the front one.
    std::ranges::fill(_sources, PlayData{});
    _isSetClip = false;
}

void AudioPlayer::SetRandomSources(const std::vector<const AudioPlayer*>& others) {
    _sources.resize(1);
    for (const AudioPlayer* other : others) _sources.push_back({other->PlayClip(), other->Settings});
    // This never shrinks, so each source has a place and positions saved earlier stay.
    _savedSamples.resize(std::max(_savedSamples.size(), _sources.size()));
}

int AudioPlayer::PickSource() {
    const int count = int(_sources.size());
    int source = 0;
    if (Settings->isRandomPlay && count > 1) {
        const bool skip = Settings->inconsecutiveSource && _previousSource >= 0 && _previousSource < count;
        // With the last source left out, one number fewer is drawn, and those from it upwards move
        // up by one: of 4 sources with 1 played last, 0, 1 and 2 become 0, 2 and 3.
        source = engine::Random::Shared().Next(0, count - skip);
        if (skip && source >= _previousSource) source++;
    }
    return _previousSource = source;
}

void AudioPlayer::Randomise(AudioInstance::Request& request, const AudioLabelSettings& info) {
    if (info.isVolumeRandom)
        request.volume = draw(info.volumeRandomMin, info.volumeRandomMax, info.volumeRandomUnit, info.inconsecutiveVolume,
                              _previousVolume);
    if (info.isPanRandom)
        request.pan = draw(info.panRandomMin, info.panRandomMax, info.panRandomUnit, info.inconsecutivePan, _previousPan);
    if (info.isPitchRandom)
        request.pitch = int(draw(info.pitchRandomMin, info.pitchRandomMax, info.pitchRandomUnit, info.inconsecutivePitch,
                                 _previousPitch));
}

bool AudioPlayer::IsPlayInterval() { return Settings->playInterval <= 0 || AudioParamUpdater::Now() >= _nextStart; }
void AudioPlayer::SetInterval() { _nextStart = AudioParamUpdater::Now() + Settings->playInterval; }

}    // namespace Tonvi
