// Sounds to test with, and ears.
#pragma once

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"

#include <cstring>
#include <numbers>

// A steady tone as a WAV file. Only the left one of two channels sounds.
inline std::string Tone(double seconds, int channels = 1, double hertz = 441, int rate = 44100) {
    std::vector<short> samples(std::size_t(seconds * rate) * channels);
    for (std::size_t i = 0; i < samples.size(); i += channels)
        samples[i] = short(16000 * std::sin(2 * std::numbers::pi * hertz * double(i / channels) / rate));
    const int size = int(samples.size() * sizeof(short));
    struct {
        char riff[4]{'R', 'I', 'F', 'F'}; int all; char wave[8]{'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        int formatSize = 16; short format = 1, channels; int rate, bytesPerSecond; short step, bits = 16;
        char data[4]{'d', 'a', 't', 'a'}; int size;
    } header{.all = 36 + size, .channels = short(channels), .rate = rate, .bytesPerSecond = 2 * rate * channels,
             .step = short(2 * channels), .size = size};
    static_assert(sizeof header == 44);
    std::string file(reinterpret_cast<const char*>(&header), sizeof header);
    return file.append(reinterpret_cast<const char*>(samples.data()), size);
}

// How loud the last frame was on each side. The tone above fully on one side gives 1 there.
struct Loudness { float left = 0, right = 0; };

inline Loudness Hear(const engine::Audio& audio) {
    Loudness sum;
    const auto heard = audio.Heard();
    for (std::size_t i = 0; i < heard.size(); i += 2) sum.left += heard[i] * heard[i], sum.right += heard[i + 1] * heard[i + 1];
    const auto level = [&](float squares) { return std::sqrt(squares / (heard.size() / 2)) / (16000 / 32768.f / std::sqrt(2.f)); };
    return {level(sum.left), level(sum.right)};
}
