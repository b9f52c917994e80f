// The audio library's side of things, for this folder only.
#pragma once

#include <memory>
#include <vector>

struct ALCcontext_struct;
struct ALCdevice_struct;

namespace engine {

// An open output. It closes with the last one who holds it.
class AudioDevice {
public:
    static constexpr int DEFAULT_RATE = 44100;

    explicit AudioDevice(bool inMemory);
    ~AudioDevice();

    void Use() const;                       // until then the audio library's calls go to another one
    bool IsInMemory() const { return _inMemory; }
    int SampleRate() const;
    void SetSampleRate(int hertz);
    void Render(float* to, int samples);    // left and right in turns; only in memory

private:
    std::vector<int> attributes(int sampleRate) const;

    bool _inMemory;
    ALCdevice_struct* _device = nullptr;
    ALCcontext_struct* _context = nullptr;
};

// Sample data that a device holds.
class AudioBuffer {
public:
    AudioBuffer(std::shared_ptr<AudioDevice> device, const std::vector<short>& data, int channels, int sampleRate);
    ~AudioBuffer();

    const std::shared_ptr<AudioDevice> Device;
    unsigned Id = 0;
};

}    // namespace engine
