// The audio library's side of things, for this folder only.
#pragma once

#include <memory>
#include <vector>

struct ALCcontext_struct;
struct ALCdevice_struct;

namespace engine {

// The output, while it is open.
class AudioDevice {
public:
    explicit AudioDevice(bool inMemory, int sampleRate = 44100);    // in memory, too, if there is no other
    ~AudioDevice() { Close(); }
    void Use();                             // for all that is played from now on
    void Close();                           // all sample data in it is lost

    bool IsOpen() const { return _device; }
    bool IsInMemory() const { return _inMemory; }
    bool IsLost() const;                    // unplugged, or its service has ended: it plays nothing any more
    int SampleRate() const;
    void SetSampleRate(int hertz);
    void SetSilent(bool silent);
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
