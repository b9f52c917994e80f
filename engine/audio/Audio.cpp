#include "engine/audio/Audio.h"

#include "engine/audio/AudioDevice.h"
#include "engine/audio/Voice.h"
#include "engine/device/Input.h"

#include <AL/al.h>

namespace engine {

[[maybe_unused]] static const bool IN_EACH_FRAME = World::At(Stage::INPUT, [] {
    if (!Audio::Current()) return;
    using enum InputEvent::Kind;
    for (const InputEvent& event : Input::Events())
        if (event.kind == PAUSED || event.kind == RESUMED) Audio::Current()->SetSilent(event.kind == PAUSED);
    Audio::Current()->Advance(World::RealDelta());
});

Audio::Audio(Output output) : _device(std::make_shared<AudioDevice>(output == Output::MEMORY)) { current = this; }

Audio::~Audio() {
    while (!_voices.empty()) _voices.back()->close();
    endFading(INFINITY);
    _device->Close();
    current = nullptr;
}

int Audio::SampleRate() const { return _device->SampleRate(); }
void Audio::SetSampleRate(int hertz) { _device->SetSampleRate(hertz); }
void Audio::SetSilent(bool silent) { _device->SetSilent(_isSilent = silent); }

void Audio::Reopen() {
    endFading(INFINITY);
    const auto last = _device;
    const int sampleRate = last->SampleRate();
    last->Close();
    _device = std::make_shared<AudioDevice>(last->IsInMemory(), sampleRate);
    _device->SetSilent(_isSilent);
    std::erase_if(_voices, [](Voice* voice) { return !voice->moveOver(); });
}

// A headset may be gone after the computer has slept, and the sound service start anew.
void Audio::lookForOutput(double seconds) {
    constexpr double PAUSE = 2;
    if ((_untilLook -= seconds) > 0) return;
    _untilLook = PAUSE;
    if (_device->IsLost() && AudioDevice::IsAnyThere()) Reopen();
}

void Audio::Advance(double seconds) {
    _time += seconds;
    lookForOutput(seconds);
    for (Voice* voice : _voices) voice->prepare(seconds);
    if (_device->IsInMemory()) {
        _unheard += seconds * SampleRate();
        const int samples = int(std::lround(_unheard));
        _unheard -= samples;
        _heard.resize(2 * samples);
        _device->Render(_heard.data(), samples);
    }
    for (Voice* voice : _voices) voice->advance(seconds);
    endFading(seconds);
}

void Audio::endFading(double seconds) {
    std::erase_if(_fading, [seconds](Fading& each) {
        const bool isOver = (each.rest -= seconds) <= 0;
        if (isOver) alDeleteSources(1, &each.source);
        return isOver;
    });
}

}    // namespace engine
