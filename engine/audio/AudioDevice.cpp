/*
 * Wraps an OpenAL device and its context, either a real output or a loopback that renders into
 * memory. Use must come before sources, buffers or the gain are touched, since those calls act on
 * the current context. Buffers share their device, so the object outlives them even when it has
 * been closed.
 */
#include "engine/audio/AudioDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

namespace engine {

AudioDevice::AudioDevice(bool inMemory, int sampleRate) : _inMemory(inMemory) {
    // At most two rounds: if the real output fails, the second tries memory, with attributes to
    // match, and a failure there is raised.
    for (;; _inMemory = true) {
        _device = _inMemory ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
        _context = _device ? alcCreateContext(_device, attributes(sampleRate).data()) : nullptr;
        if (_context) return;
        if (_device) alcCloseDevice(_device);
        if (_inMemory) throw std::runtime_error("no sound output can be opened");
    }
}

void AudioDevice::Use() {
    alcMakeContextCurrent(_context);
    alDistanceModel(AL_NONE);    // voices know their distance themselves
}

void AudioDevice::Close() {
    if (!_device) return;
    // A context must not be current when it is destroyed.
    if (alcGetCurrentContext() == _context) alcMakeContextCurrent(nullptr);
    alcDestroyContext(_context);
    // The null left behind makes a second Close do nothing and IsOpen answer false.
    alcCloseDevice(std::exchange(_device, nullptr));
}

bool AudioDevice::IsLost() const {
    // Starts as connected, so a query that writes nothing doesn't count as a loss.
    int isConnected = 1;
    alcGetIntegerv(_device, ALC_CONNECTED, 1, &isConnected);
    return !isConnected;
}

int AudioDevice::SampleRate() const {
    int rate = 0;
    alcGetIntegerv(_device, ALC_FREQUENCY, 1, &rate);
    return rate;
}

void AudioDevice::SetSampleRate(int hertz) { alcResetDeviceSOFT(_device, attributes(hertz).data()); }

void AudioDevice::SetSilent(bool silent) { alListenerf(AL_GAIN, silent ? 0.0f : 1.0f); }

void AudioDevice::Render(float* to, int samples) { alcRenderSamplesSOFT(_device, to, samples); }

std::vector<int> AudioDevice::attributes(int sampleRate) const {
    std::vector<int> all{ALC_FREQUENCY, sampleRate, ALC_MONO_SOURCES, 512, ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE};    // a goal is many sounds at once
    // A loopback device has no format of its own; this one matches the interleaved floats that
    // Render writes.
    if (_inMemory)
        all.insert(all.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT});
    // A zero ends the list.
    all.push_back(0);
    return all;
}

AudioBuffer::AudioBuffer(std::shared_ptr<AudioDevice> device, const std::vector<short>& data, int channels, int sampleRate)
    : Device(std::move(device)) {
    alGenBuffers(1, &Id);
    // The size is in bytes: a second of stereo at 44100 Hz is 88200 shorts, or 176400.
    alBufferData(Id, channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, data.data(),
                 ALsizei(data.size() * sizeof(short)), sampleRate);
}

AudioBuffer::~AudioBuffer() {
    if (Device->IsOpen()) alDeleteBuffers(1, &Id);    // a clip may outlive the output
}

}    // namespace engine
