#pragma once

#include "engine/asset/Asset.h"
#include "engine/routine/Background.h"


namespace engine {

class AudioBuffer;

// A recorded sound, from the bytes of a WAV, FLAC or Ogg file with one or two channels. Its sample data can be dropped
// to save memory, and comes back when it's needed.
class AudioClip : public Asset {
public:
    AudioClip(std::string name, std::string file);    // raises an error if that is no sound
    ~AudioClip() override;

    int Channels() const { return _channels; }
    int SampleRate() const { return _sampleRate; }
    int Samples() const { return _samples; }          // of each channel
    double Length() const { return double(_samples) / _sampleRate; }

    bool Preload = true;                              // its user wants the sample data to stay
    void LoadData();                                  // on another thread; who plays it sooner waits
    void UnloadData();
    bool IsReady() const { return _buffer || (_loading && _loading->IsDone()); }
    std::vector<float> Read(int from, int count, int channel) const;    // silence beyond its end

private:
    friend class Voice;
    std::shared_ptr<AudioBuffer> buffer();

    std::shared_ptr<const std::string> _file;
    int _channels = 0, _sampleRate = 0, _samples = 0;
    std::optional<Background> _loading;
    std::shared_ptr<std::vector<short>> _data;        // until the device has taken it over
    std::shared_ptr<AudioBuffer> _buffer;
};

}    // namespace engine
