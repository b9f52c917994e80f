/*
 * Decodes movie files with FFmpeg. A Stream opens the file for one kind of content and hands out
 * its frames in order, forward only. Movie::State keeps the video stream, one frame decoded ahead
 * and the texture; ShowAt runs through the frames that are due and converts just the last of them.
 * Sound opens the file once more for its audio, decodes it to the end and packs it as a 16-bit WAV
 * file in memory for an AudioClip.
 */
#include "engine/device/Movie.h"

#include "engine/audio/AudioClip.h"
#include "engine/render/Texture.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace engine {

namespace {

// Files that name further files or addresses are none of ours.
constexpr const char* FORMATS = "mov,mp4,matroska,webm,avi,ogg,yuv4mpegpipe";

void check(bool good, const std::string& path) {
    if (!good) throw std::runtime_error("no movie: " + path);
}

// Most of FFmpeg's functions want the address of the pointer, to clear it; here they clear the
// parameter, which is a copy.
struct Close {
    void operator()(AVFormatContext* file) const { avformat_close_input(&file); }
    void operator()(AVCodecContext* decoder) const { avcodec_free_context(&decoder); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
template <class T> using Owned = std::unique_ptr<T, Close>;

// One stream of a file, frame after frame.
class Stream {
public:
    Stream(const std::string& path, AVMediaType type) {
        av_log_set_level(AV_LOG_QUIET);
        AVFormatContext* file = avformat_alloc_context();
        AVDictionary* options = nullptr;
        // Both lists are checked by FFmpeg while it opens: only local files, and only the
        // containers named above. The prefix "file:" keeps a path with a colon in it from being
        // taken for another protocol.
        av_dict_set(&options, "protocol_whitelist", "file", 0);
        av_dict_set(&options, "format_whitelist", FORMATS, 0);
        const int opened = avformat_open_input(&file, ("file:" + path).c_str(), nullptr, &options);
        av_dict_free(&options);
        // After a failure avformat_open_input has freed the context itself, so _file may take it
        // only once this check has passed.
        check(opened == 0, path);
        _file.reset(file);
        check(avformat_find_stream_info(file, nullptr) >= 0, path);

        const AVCodec* codec = nullptr;
        _index = av_find_best_stream(file, type, -1, -1, &codec, 0);
        // A file without such a stream is no error here. The object then tests as false and has no
        // decoder, so Codec and Next must not be called; State refuses such a file, and Sound
        // returns none.
        if (_index < 0) return;
        _decoder.reset(avcodec_alloc_context3(codec));
        check(avcodec_parameters_to_context(_decoder.get(), file->streams[_index]->codecpar) >= 0, path);
        _decoder->thread_count = 1;
        check(avcodec_open2(_decoder.get(), codec, nullptr) == 0, path);
    }

    explicit operator bool() const { return _index >= 0; }
    const AVCodecContext& Codec() const { return *_decoder; }
    // In units of AV_TIME_BASE, a millionth of a second: 2500000 gives 2.5. An unknown duration is
    // negative and becomes 0.
    double Length() const { return double(std::max<std::int64_t>(0, _file->duration)) / AV_TIME_BASE; }
    double TimeOf(const AVFrame& frame) const {
        const AVStream& stream = *_file->streams[_index];
        // Streams needn't start at 0. With a time base of 1/90000 and a start of 9000, the stamp
        // 99000 means (99000 - 9000) / 90000 = 1 second.
        const std::int64_t first = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
        return double(frame.best_effort_timestamp - first) * av_q2d(stream.time_base);
    }

    // The next frame, or none at the end. Damaged ones are left out.
    Owned<AVFrame> Next() {
        Owned<AVFrame> frame(av_frame_alloc());
        for (;;) {
            // The decoder is asked first and fed only when it has nothing to give, since one
            // packet may yield several frames or none.
            const int received = avcodec_receive_frame(_decoder.get(), frame.get());
            if (received == 0) return frame;
            // Once the end was announced, whatever isn't a frame means that no more will come.
            // Before that, an error only leads on to the next packet.
            if (received == AVERROR_EOF || _ended) return nullptr;
            if (av_read_frame(_file.get(), _packet.get()) < 0) {
                _ended = true;
                avcodec_send_packet(_decoder.get(), nullptr);    // for the frames that it still holds
                continue;
            }
            if (_packet->stream_index == _index) avcodec_send_packet(_decoder.get(), _packet.get());
            // The same packet is used for each read, so its data must be let go each time, also
            // for packets of other streams.
            av_packet_unref(_packet.get());
        }
    }

private:
    Owned<AVFormatContext> _file;
    Owned<AVCodecContext> _decoder;
    Owned<AVPacket> _packet{av_packet_alloc()};
    int _index = -1;
    bool _ended = false;
};

// Sound as players of clips know it.
struct Wave {
    // The 44 bytes at the start of a WAV file, copied out just as they lie in memory. The fields
    // must keep this order and these sizes, which leave no gaps, and the machine must be
    // little-endian.
    struct Header {
        char riff[4]{'R', 'I', 'F', 'F'};
        std::uint32_t size = 0;
        char wave[8]{'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        std::uint32_t formatSize = 16;
        std::uint16_t format = 1, channels = 0;
        std::uint32_t rate = 0, bytesPerSecond = 0;
        std::uint16_t bytesPerSample = 0, bits = 16;
        char data[4]{'d', 'a', 't', 'a'};
        std::uint32_t dataSize = 0;
    };

    // How many channels are kept, which may be fewer than a frame has.
    int channels, rate;
    std::vector<std::int16_t> samples;

    void Add(const AVFrame& frame) {
        const auto format = AVSampleFormat(frame.format);
        const bool planar = av_sample_fmt_is_planar(format);
        const int all = frame.ch_layout.nb_channels;
        // One sample as a 16-bit number. Planar frames have an array for each channel; otherwise
        // the channels alternate in one array, so with six of them sample 10 of channel 1 is at 10
        // * 6 + 1 = 61.
        const auto sample = [&](int index, int channel) -> int {
            const std::uint8_t* data = planar ? frame.extended_data[channel] : frame.extended_data[0];
            const std::size_t at = planar ? std::size_t(index)
                                          : std::size_t(index) * std::size_t(all) + std::size_t(channel);
            switch (av_get_packed_sample_fmt(format)) {
                case AV_SAMPLE_FMT_S16: return reinterpret_cast<const std::int16_t*>(data)[at];
                // Keeps the upper 16 of 32 bits.
                case AV_SAMPLE_FMT_S32: return reinterpret_cast<const std::int32_t*>(data)[at] >> 16;
                case AV_SAMPLE_FMT_FLT:
                    // Clamped first, as decoded sound may exceed 1 and would overflow: 1.5 gives
                    // 32767, and 0.5 gives 16384.
                    return int(std::lround(std::clamp(reinterpret_cast<const float*>(data)[at], -1.f, 1.f) * 32767));
                // Other formats count as silence, which keeps the length right.
                default: return 0;
            }
        };
        for (int index = 0; index < frame.nb_samples; ++index)
            for (int channel = 0; channel < channels; ++channel) samples.push_back(std::int16_t(sample(index, channel)));
    }

    std::string File() const {
        Header header;
        header.channels = std::uint16_t(channels);
        header.rate = std::uint32_t(rate);
        // Stereo at 44100 has 4 bytes for each moment, and so 176400 a second.
        header.bytesPerSample = std::uint16_t(2 * channels);
        header.bytesPerSecond = header.rate * header.bytesPerSample;
        header.dataSize = std::uint32_t(samples.size() * 2);
        // WAV doesn't count the first 8 bytes, the tag and this size itself, so it's the data and
        // 36 more.
        header.size = header.dataSize + sizeof header - 8;
        std::string file(reinterpret_cast<const char*>(&header), sizeof header);
        return file.append(reinterpret_cast<const char*>(samples.data()), header.dataSize);
    }
};

}    // namespace

struct Movie::State {
    std::string path;
    Stream stream;
    Owned<SwsContext> scaler;
    // The frame after the one on show, decoded but not due yet, or none after the last; and the
    // RGBA buffer that each conversion reuses.
    Owned<AVFrame> next, colors{av_frame_alloc()};
    std::shared_ptr<Texture> picture;
    double end = 0;

    explicit State(const std::string& path) : path(path), stream(path, AVMEDIA_TYPE_VIDEO) {
        check(bool(stream), path);
        const auto& codec = stream.Codec();
        picture = std::make_shared<Texture>(codec.width, codec.height);
        colors->format = AV_PIX_FMT_RGBA, colors->width = codec.width, colors->height = codec.height;
        check(av_frame_get_buffer(colors.get(), 0) == 0, path);
        next = stream.Next();
        end = stream.Length();
    }

    void show(const AVFrame& frame) {
        // The function either returns the old scaler or frees it and makes another, so ownership
        // is given up before the call. Frames that change their size or format on the way are
        // still scaled to the size of the texture.
        scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height, AVPixelFormat(frame.format),
                                          colors->width, colors->height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr,
                                          nullptr, nullptr));
        if (!scaler) return;
        sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, colors->data, colors->linesize);
        const std::size_t row = std::size_t(colors->width) * 4;
        const auto pixels = picture->Pixels();
        // Copied row by row, because FFmpeg may pad its rows, and upside down: of 720 rows the top
        // one goes to row 719 of the texture.
        for (int y = 0; y < colors->height; ++y)
            std::copy_n(colors->data[0] + std::ptrdiff_t(y) * colors->linesize[0], row,
                        &pixels[std::size_t(colors->height - 1 - y) * row]);
    }
};

Movie::Movie(const std::string& path) : _state(std::make_unique<State>(path)) {}
// Defined here, where State is complete, as the unique_ptr needs that to delete it.
Movie::~Movie() = default;

double Movie::Length() const { return _state->end; }
const std::shared_ptr<Texture>& Movie::Picture() const { return _state->picture; }

std::shared_ptr<AudioClip> Movie::Sound() const {
    // A stream of its own, so that the place reached in the video doesn't change.
    Stream stream(_state->path, AVMEDIA_TYPE_AUDIO);
    if (!stream) return nullptr;
    Wave wave{std::min(2, stream.Codec().ch_layout.nb_channels), stream.Codec().sample_rate};
    while (const auto frame = stream.Next()) wave.Add(*frame);
    return wave.samples.empty() ? nullptr : std::make_shared<AudioClip>(_state->path, wave.File());
}

bool Movie::ShowAt(double seconds) {
    Owned<AVFrame> shown;
    // Passes all frames that are due and keeps the last. With frames at 0, 0.04 and 0.08, a time
    // of 0.05 shows the second and leaves the third waiting. The small addition makes up for
    // rounding when a time falls right on a frame.
    while (_state->next && _state->stream.TimeOf(*_state->next) <= seconds + 1e-6) {
        shown = std::exchange(_state->next, _state->stream.Next());
    }
    // If no new frame is due, the texture stays as it is.
    if (shown) _state->show(*shown);
    // After the last frame the movie goes on until its length is reached, so that this picture
    // gets its time too. With an unknown length it ends at once.
    return _state->next || seconds < _state->end;
}

}    // namespace engine
