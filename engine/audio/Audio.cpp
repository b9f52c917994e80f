/*
 * Drives the sound output once a frame and replaces it when it is lost. Advance takes the time of
 * the frame: it looks after the output, lets the voices prepare, renders that much sound if the
 * output is in memory, and then moves voices and fading sources on. Opening a replacement and the
 * final closing run on threads of their own.
 */
#include "engine/audio/Audio.h"

#include "engine/audio/AudioDevice.h"
#include "engine/audio/Voice.h"
#include "engine/device/Input.h"

#include <AL/al.h>

#include <thread>

namespace engine {

[[maybe_unused]] static const bool IN_EACH_FRAME = World::At(Stage::INPUT, [] {
    if (!Audio::Current()) return;
    using enum InputEvent::Kind;
    for (const InputEvent& event : Input::Events())
        if (event.kind == PAUSED || event.kind == RESUMED) Audio::Current()->SetSilent(event.kind == PAUSED);
    Audio::Current()->Advance(World::RealDelta());
});

// Asks the sound service for something. One that hangs answers after half a minute: neither frames nor the game's end wait
// for that.
template <class F> static auto ask(F what) {
    // The future of a packaged task, unlike that of std::async, doesn't wait in its destructor, so
    // an answer can be dropped.
    std::packaged_task<std::invoke_result_t<F>()> task(std::move(what));
    auto answer = task.get_future();
    std::thread(std::move(task)).detach();
    return answer;
}

Audio::Audio(Output output) : _device(std::make_shared<AudioDevice>(output == Output::MEMORY)) {
    current = this;
    _device->Use();
}

Audio::~Audio() {
    while (!_voices.empty()) _voices.back()->close();
    // An infinite step uses up whatever rest is left, so the sources are deleted while their
    // context is still open.
    endFading(INFINITY);
    constexpr auto PATIENCE = std::chrono::seconds(1);
    if (_next.valid()) _next.wait_for(PATIENCE);    // nobody should be at it when the program takes the audio library down
    // The task shares the device, which therefore lives on if closing takes longer than the wait.
    ask([device = _device] { device->Close(); }).wait_for(PATIENCE);
    current = nullptr;
}

int Audio::SampleRate() const { return _device->SampleRate(); }
void Audio::SetSampleRate(int hertz) { _device->SetSampleRate(hertz); }
void Audio::SetSilent(bool silent) { _device->SetSilent(_isSilent = silent); }

void Audio::MoveTo(std::shared_ptr<AudioDevice> next) {
    endFading(INFINITY);
    _device->Close();
    _device = std::move(next);
    _device->Use();
    // The gain was set in the old context, so the new one has to be told.
    _device->SetSilent(_isSilent);
    std::erase_if(_voices, [](Voice* voice) { return !voice->moveOver(); });
}

// A headset may be gone after the computer has slept, and the sound service start anew.
void Audio::lookForOutput(double seconds) {
    constexpr double PAUSE = 2;
    // A wait of zero just asks whether the search is over; get() then empties the future, which
    // lets another begin.
    if (_next.valid() && _next.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        if (auto next = _next.get(); !next->IsInMemory()) MoveTo(std::move(next));
    if ((_untilLook -= seconds) > 0 || _next.valid()) return;
    _untilLook = PAUSE;
    if (_device->IsLost()) _next = ask([rate = SampleRate()] { return std::make_shared<AudioDevice>(false, rate); });
}

void Audio::Advance(double seconds) {
    _time += seconds;
    lookForOutput(seconds);
    for (Voice* voice : _voices) voice->prepare(seconds);
    if (_device->IsInMemory()) {
        // At 44100 Hz a frame of 1/64 s is 689.0625 samples: 689 are rendered and 0.0625 is
        // carried over, so rounding errors don't add up.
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
