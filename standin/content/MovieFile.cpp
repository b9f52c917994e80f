/*
 * Encodes pictures and stereo sound into an mp4 file. Each Track has its own encoder and one frame
 * that is filled again and again, while both write into the file that State owns. The constructor
 * opens both tracks before it writes the header; then come the pictures through Add, and Finish
 * writes the sound, empties both encoders and closes the file with its trailer. Failures that are
 * checked throw.
 */
#include "standin/content/MovieFile.h"

#include "engine/render/Texture.h"
#include "standin/content/Sound.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace content {

namespace {

void check(bool good, const char* what) {
    if (!good) throw std::runtime_error(std::string("movie: no ") + what);
}

// Lets one Owned serve all of the library's types, each with its own way to be freed. The output
// must be closed before its context is freed, since the context holds the pointer to it.
struct Close {
    void operator()(AVCodecContext* encoder) const { avcodec_free_context(&encoder); }
    void operator()(AVFormatContext* file) const {
        avio_closep(&file->pb);
        avformat_free_context(file);
    }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
template <class T> using Owned = std::unique_ptr<T, Close>;

}    // namespace

// The pictures or the sound.
struct MovieFile::Track {
    // Borrowed from State, whose file is declared before the tracks and so outlives them.
    AVFormatContext* file;
    Owned<AVCodecContext> encoder;
    AVStream* stream = nullptr;
    Owned<AVFrame> frame{av_frame_alloc()};
    // Start of the next frame in the encoder's unit: pictures count 0, 1, 2, sound counts 0, 1024,
    // 2048.
    std::int64_t time = 0;

    // Leaves the encoder unopened, so that size, format and quality can be set before Open.
    Track(AVFormatContext* file, AVCodecID id, AVRational unit) : file(file) {
        const AVCodec* codec = avcodec_find_encoder(id);
        check(codec, "encoder");
        encoder.reset(avcodec_alloc_context3(codec));
        encoder->time_base = unit;
        // The codec's headers go into the file's header, where mp4 wants them. Together with the
        // single thread, the second flag keeps the output the same from run to run.
        encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
        encoder->thread_count = 1;
    }

    // The encoder and the frame must be set up by now: the frame's buffer is sized by its format
    // and dimensions or samples. The stream copies its parameters after the encoder is open,
    // because opening can add to them.
    void Open() {
        check(avcodec_open2(encoder.get(), encoder->codec, nullptr) == 0, "encoder");
        stream = avformat_new_stream(file, nullptr);
        stream->time_base = encoder->time_base;
        avcodec_parameters_from_context(stream->codecpar, encoder.get());
        check(av_frame_get_buffer(frame.get(), 0) == 0, "memory");
    }

    void Write(std::int64_t duration) {
        av_frame_make_writable(frame.get());
        frame->pts = time;
        time += duration;
        send(frame.get());
    }
    // No frame means the end: the encoder then gives out what it still holds.
    void End() { send(nullptr); }

private:
    void send(const AVFrame* next) {
        check(avcodec_send_frame(encoder.get(), next) == 0, "place for a frame");
        const Owned<AVPacket> packet(av_packet_alloc());
        // One frame may give no packet, or several. Writing takes over the packet's data and
        // leaves it blank for the next round.
        while (avcodec_receive_packet(encoder.get(), packet.get()) == 0) {
            // Writing the header may change the stream's unit. If it became 1/15360 at 15 pictures
            // a second, time 1 would turn into 1024.
            av_packet_rescale_ts(packet.get(), encoder->time_base, stream->time_base);
            packet->stream_index = stream->index;
            check(av_interleaved_write_frame(file, packet.get()) == 0, "place in the file");
        }
    }
};

struct MovieFile::State {
    Owned<AVFormatContext> file;
    std::unique_ptr<Track> pictures, sound;
    Owned<SwsContext> scaler;
};

MovieFile::MovieFile(const std::filesystem::path& path, int width, int height, int rate)
    : _state(std::make_unique<State>()) {
    av_log_set_level(AV_LOG_ERROR);
    auto& [file, pictures, sound, scaler] = *_state;
    AVFormatContext* opened = nullptr;
    check(avformat_alloc_output_context2(&opened, nullptr, "mp4", path.c_str()) >= 0, "format");
    file.reset(opened);
    file->flags |= AVFMT_FLAG_BITEXACT;
    check(avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE) >= 0, "file");

    pictures = std::make_unique<Track>(opened, AV_CODEC_ID_MPEG4, AVRational{1, rate});
    auto& video = *pictures->encoder;
    video.width = pictures->frame->width = width;
    video.height = pictures->frame->height = height;
    video.pix_fmt = AV_PIX_FMT_YUV420P;
    pictures->frame->format = video.pix_fmt;
    video.flags |= AV_CODEC_FLAG_QSCALE;
    // A fixed quantizer of 2 instead of a bit rate, in the library's finer unit.
    video.global_quality = FF_QP2LAMBDA * 2;
    pictures->frame->quality = video.global_quality;
    pictures->Open();

    sound = std::make_unique<Track>(opened, AV_CODEC_ID_AAC, AVRational{1, Sound::RATE});
    auto& audio = *sound->encoder;
    audio.sample_rate = sound->frame->sample_rate = Sound::RATE;
    audio.sample_fmt = AV_SAMPLE_FMT_FLTP;
    audio.bit_rate = 128'000;
    av_channel_layout_default(&audio.ch_layout, 2);
    sound->frame->format = audio.sample_fmt;
    sound->frame->nb_samples = 1024;    // what this encoder takes
    av_channel_layout_default(&sound->frame->ch_layout, 2);
    sound->Open();

    // Needs both streams with their parameters, so it comes after both calls of Open.
    check(avformat_write_header(opened, nullptr) >= 0, "header");
    // The size stays the same; only the colours are converted.
    scaler.reset(sws_getContext(width, height, AV_PIX_FMT_RGBA, width, height, AV_PIX_FMT_YUV420P, SWS_BILINEAR,
                                nullptr, nullptr, nullptr));
}

// Stands here because State is complete only in this file, and unique_ptr needs that to delete it.
MovieFile::~MovieFile() = default;

void MovieFile::Add(engine::Texture& picture) {
    AVFrame& frame = *_state->pictures->frame;
    // The encoder may still refer to the last picture's buffer, which must not change under it.
    av_frame_make_writable(&frame);
    // The texture's rows are read from the last to the first, which turns the picture over. At 360
    // by 640 the start is byte 1440 * 639 = 920160 and each step is -1440.
    const std::uint8_t* top = &picture.Pixels()[std::size_t(picture.Width()) * 4 * (picture.Height() - 1)];
    const int row = -4 * picture.Width();
    sws_scale(_state->scaler.get(), &top, &row, 0, picture.Height(), frame.data, frame.linesize);
    _state->pictures->Write(1);
}

void MovieFile::Finish(const std::vector<float>& left, const std::vector<float>& right) {
    auto& [file, pictures, sound, scaler] = *_state;
    AVFrame& frame = *sound->frame;
    // Takes whole frames only: of 220500 samples, 215 frames use 220160 and the last 340 are left
    // out. The right side must be at least as long as the left, which alone sets the count.
    for (std::size_t from = 0; from + std::size_t(frame.nb_samples) <= left.size(); from += std::size_t(frame.nb_samples)) {
        av_frame_make_writable(&frame);
        std::copy_n(&left[from], frame.nb_samples, reinterpret_cast<float*>(frame.data[0]));
        std::copy_n(&right[from], frame.nb_samples, reinterpret_cast<float*>(frame.data[1]));
        sound->Write(frame.nb_samples);
    }
    // Both encoders must be emptied before the trailer, as their last packets still belong in the
    // file.
    pictures->End();
    sound->End();
    check(av_write_trailer(file.get()) == 0, "end");
}

}    // namespace content
