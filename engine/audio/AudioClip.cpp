/*
 * Decodes sound files with libsndfile and hands their samples to the output. A clip keeps the
 * encoded file for good and goes from there to decoded samples in the background, then to a buffer
 * of the device, after which the decoded samples are dropped. Unloading or a change of device just
 * leads back to the first step.
 */
#include "engine/audio/AudioClip.h"

#include "engine/asset/AssetKind.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioDevice.h"

#include <sndfile.h>

namespace engine {

namespace {

// A sound file that lies in memory.
class SoundFile {
public:
    // Opening already calls the functions below and fills `info`, so `info`, `_bytes` and `_at`
    // must stay declared before `_file`: members are initialised in that order.
    explicit SoundFile(const std::string& bytes) : _bytes(bytes), _file(sf_open_virtual(&ACCESS, SFM_READ, &info, this)) {
        if (!_file) throw std::runtime_error(sf_strerror(nullptr));
    }
    ~SoundFile() { sf_close(_file); }

    bool Has(sf_count_t sample) { return sf_seek(_file, sample, SEEK_SET) >= 0; }

    std::vector<short> Read(sf_count_t from, sf_count_t count) {
        // Starts as zeros, so whatever the file can't supply stays silent.
        std::vector<short> samples(count * info.channels);
        sf_seek(_file, from, SEEK_SET);
        sf_readf_short(_file, samples.data(), count);
        return samples;
    }

    SF_INFO info{};

private:
    static sf_count_t size(void* self) { return static_cast<SoundFile*>(self)->_bytes.size(); }
    static sf_count_t tell(void* self) { return static_cast<SoundFile*>(self)->_at; }
    static sf_count_t write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t seek(sf_count_t to, int from, void* self) {
        auto& file = *static_cast<SoundFile*>(self);
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? file._at : size(self);
        // Kept within the file, because the copy in `read` would throw for a position beyond the
        // end.
        return file._at = std::clamp<sf_count_t>(start + to, 0, size(self));
    }
    static sf_count_t read(void* to, sf_count_t count, void* self) {
        auto& file = *static_cast<SoundFile*>(self);
        count = file._bytes.copy(static_cast<char*>(to), count, file._at);
        file._at += count;
        return count;
    }
    static inline SF_VIRTUAL_IO ACCESS{size, seek, read, write, tell};

    const std::string& _bytes;
    sf_count_t _at = 0;
    SNDFILE* _file;
};

[[maybe_unused]] const bool KNOWN = AddAssetKind<AudioClip>({"flac", "ogg", "wav"}, [](const AssetFile& file) {
    return std::make_shared<AudioClip>(file.name, file.bytes);
});

// It also keeps the count within an int, which the constructor casts it to.
constexpr sf_count_t LONGEST = 1 << 28;    // samples: more than an hour; a damaged file may claim anything

}    // namespace

AudioClip::AudioClip(std::string name, std::string file) : _file(std::make_shared<std::string>(std::move(file))) {
    Name = std::move(name);
    SoundFile sound(*_file);
    const SF_INFO& info = sound.info;
    // The header's length is tested by seeking to the last sample that it claims.
    if (info.channels < 1 || info.channels > 2 || info.samplerate < 1 || info.frames < 1 || info.frames > LONGEST ||
        !sound.Has(info.frames - 1))
        throw std::runtime_error("not a sound of one or two channels: " + Name);
    _channels = info.channels;
    _sampleRate = info.samplerate;
    _samples = int(info.frames);
    LoadData();
}

AudioClip::~AudioClip() = default;

void AudioClip::LoadData() {
    if (_buffer || _loading) return;
    _data = std::make_shared<std::vector<short>>();
    // The task shares the file and the target and doesn't touch the clip itself.
    _loading.emplace([data = _data, file = _file, count = _samples] { *data = SoundFile(*file).Read(0, count); });
}

void AudioClip::UnloadData() {
    _buffer.reset();
    _loading.reset();
    _data.reset();
}

std::vector<float> AudioClip::Read(int from, int count, int channel) const {
    const auto data = SoundFile(*_file).Read(std::clamp(from, 0, _samples), count);
    std::vector<float> samples(count);
    // Channels lie in turns: in stereo, sample 3 of channel 1 is data[7]. A mono clip gives its
    // one channel for any number. Dividing maps -32768 to -1 and 16384 to 0.5.
    for (int i = 0; i < count; i++) samples[i] = data[i * _channels + std::clamp(channel, 0, _channels - 1)] / 32768.f;
    return samples;
}

// Needs a current Audio. A buffer belongs to one device, so after a move it is made again from the
// file.
std::shared_ptr<AudioBuffer> AudioClip::buffer() {
    const auto& device = Audio::current->_device;
    if (_buffer && _buffer->Device != device) _buffer.reset();
    if (!_buffer) {
        LoadData();
        _loading->CheckError();    // waits for it
        auto buffer = std::make_shared<AudioBuffer>(device, *_data, _channels, _sampleRate);
        // This clears `_buffer` too, so the new one is stored after it.
        UnloadData();
        _buffer = std::move(buffer);
    }
    return _buffer;
}

}    // namespace engine
