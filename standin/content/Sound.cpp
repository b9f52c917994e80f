/*
 * Mixes notes into two channels of samples and encodes them with libsndfile. Add lays notes over
 * one another, AddRoom adds echoes of what is there so far, and Finish fades the end and scales
 * the whole to its peak. They belong in this order, since echoes added after Finish could lift the
 * sound above the peak. In a loop, notes that run past the end go on at the beginning. Noise
 * starts from a fixed seed and Ogg pages get a fixed number, so that the same notes give the same
 * bytes.
 */
#include "standin/content/Sound.h"

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <random>
#include <stdexcept>

namespace content {

namespace {

constexpr double TURN = 2 * std::numbers::pi;

// One period, made of a few overtones, so that high notes stay clean.
class Wave {
public:
    Wave(int overtones, double falling) {
        for (int i = 0; i <= SIZE; i++)
            for (int n = 1; n <= overtones; n++) _values[i] += float(std::sin(TURN * n * i / SIZE) / std::pow(n, falling));
    }
    // Phase counts periods, and its fraction picks the place: 1.25 gives 0.25 * 2048 = 512, a
    // quarter of the way through. The values go up to SIZE itself so that i + 1 exists at the last
    // place.
    float At(double phase) const {
        const double place = (phase - std::floor(phase)) * SIZE;
        const int i = int(place);
        return std::lerp(_values[i], _values[i + 1], float(place - i));
    }

private:
    static constexpr int SIZE = 2048;
    std::array<float, SIZE + 1> _values{};
};

const Wave& findWave(std::string_view name) {
    static const Wave SINE(1, 1), SOFT(5, 2), BRIGHT(10, 1.2);
    if (name == "sine") return SINE;
    if (name == "soft") return SOFT;
    if (name == "bright") return BRIGHT;
    throw std::invalid_argument("no such wave: " + std::string(name));
}

// Noise around one frequency.
class Noise {
public:
    float Next(double hertz) {
        const double input = double(_random()) / std::mt19937::max() * 2 - 1;
        // Together the two sums let through a band around hertz. The limit of a sixth of RATE
        // keeps step at 1 or below; with much larger steps the sums could grow without end.
        const double step = 2 * std::sin(TURN / 2 * std::min(hertz, Sound::RATE / 6.) / Sound::RATE);
        _low += step * _band;
        _band += step * (input - _low - 0.7 * _band);
        return float(_band);
    }

private:
    std::mt19937 _random;
    double _low = 0, _band = 0;
};

// What comes back from the walls: four ways of different lengths, blurred twice.
std::vector<float> room(const std::vector<float>& dry, int offset, bool isLoop) {
    std::vector<float> wet(dry.size());
    for (const int way : {1557, 1617, 1491, 1422}) {
        std::vector<float> line(way + offset);
        float dull = 0;
        // A loop goes round twice: the first round just fills the line, so that the second hears
        // at its beginning what still rings from the end.
        for (int round = 0; round <= isLoop; round++) {
            for (std::size_t i = 0, at = 0; i < dry.size(); i++, at = (at + 1) % line.size()) {
                // Each echo comes back duller and, at 0.8 of its strength, weaker, so the ringing
                // dies away.
                dull = std::lerp(line[at], dull, 0.35f);
                if (round == isLoop) wet[i] += line[at] / 4;
                line[at] = dry[i] + 0.8f * dull;
            }
        }
    }
    for (const int way : {225, 556}) {
        std::vector<float> line(way + offset);
        for (std::size_t i = 0, at = 0; i < wet.size(); i++, at = (at + 1) % line.size()) {
            const float late = line[at];
            line[at] = wet[i] + 0.5f * late;
            wet[i] = late - 0.5f * wet[i];
        }
    }
    return wet;
}

}    // namespace

Sound::Sound(double seconds, bool isLoop) : _left(std::size_t(seconds * RATE)), _right(_left.size()), _isLoop(isLoop) {}

void Sound::Add(const Note& note) {
    // Nothing ends with a click, and what keeps its strength leaves as it came.
    const double release = note.fall > 0 ? 0.006 : note.attack;
    const bool isNoise = note.wave == "noise";
    const Wave& wave = findWave(isNoise ? "sine" : note.wave);
    // Equal power wherever the note stands: pan -1 gives 1 and 0, pan 0 gives 0.71 on both sides,
    // pan 1 gives 0 and 1.
    const double left = std::cos((note.pan + 1) * TURN / 8) * note.volume;
    const double right = std::sin((note.pan + 1) * TURN / 8) * note.volume;
    const int count = int(note.length * RATE);
    // Factors for one sample, which reach their goal after count of them: a fall of 60 decibels
    // leaves 0.001 of the strength, and a glide from 440 to 880 hertz passes 622 halfway.
    const double rise = std::pow(note.to / note.from, 1. / count), fall = std::pow(10, -note.fall / 20 / count);
    Noise noise;
    double hertz = note.from, strength = 1, phase = 0;
    std::size_t at = std::size_t(note.at * RATE);
    for (int i = 0; i < count; i++, at++, hertz *= rise, strength *= fall) {
        if (at >= _left.size()) {
            if (!_isLoop) break;
            at %= _left.size();
        }
        const double time = double(i) / RATE, trill = note.shake > 0 ? std::sin(TURN * note.shake * time) : 0;
        const double now = hertz * (1 + 0.02 * trill);
        // Summed sample by sample, because the frequency changes on the way; a phase worked out as
        // time * now would jump with each change.
        phase += now / RATE;
        // The smallest wins: full strength, the way in or the way out. A note shorter than both
        // ramps together therefore stays below full strength.
        const double value = strength * std::min({1., time / note.attack, (note.length - time) / release}) *
                             (1 + 0.35 * trill) * (isNoise ? noise.Next(now) : wave.At(phase));
        _left[at] += float(left * value);
        _right[at] += float(right * value);
    }
}

void Sound::AddRoom(double share) {
    // The right side's lines are 23 samples longer, so the two sides ring differently.
    const auto left = room(_left, 0, _isLoop), right = room(_right, 23, _isLoop);
    for (std::size_t i = 0; i < left.size(); i++) _left[i] += float(share) * left[i], _right[i] += float(share) * right[i];
}

void Sound::Finish(double peak) {
    // The last 50 milliseconds sink to 0, except in a loop, whose end leads into its beginning.
    // This comes before the loudest sample is sought, so the fade can't lower the peak afterwards.
    constexpr std::size_t FADE = RATE / 20;
    for (auto* side : {&_left, &_right})
        for (std::size_t i = 0; !_isLoop && i < std::min(FADE, side->size()); i++) side->end()[-1 - i] *= float(i) / FADE;
    // Both sides share one measure, or the balance between them would shift.
    float loudest = 0;
    for (auto* side : {&_left, &_right}) for (float value : *side) loudest = std::max(loudest, std::abs(value));
    for (auto* side : {&_left, &_right}) for (float& value : *side) value *= float(peak) / loudest;
}

namespace {

// An Ogg stream has a number drawn by chance, and each of its pages a sum of its bytes. The same sound has to be the same file, or
// players would load it again.
void numberPages(std::string& ogg) {
    constexpr std::size_t NUMBER = 14, SUM = 22, COUNT = 26, HEAD = 27;
    constexpr std::uint32_t POLYNOMIAL = 0x04c11db7;
    const auto byte = [&](std::size_t at) { return std::size_t(std::uint8_t(ogg.at(at))); };
    for (std::size_t page = 0; page < ogg.size();) {
        // A page is 27 bytes of head, a table of sizes and the bytes that these add up to: two
        // segments of 255 and 10 make 27 + 2 + 265 = 294.
        std::size_t end = page + HEAD + byte(page + COUNT);
        for (std::size_t segment = page + HEAD, last = end; segment < last; ++segment) end += byte(segment);
        std::fill_n(ogg.begin() + long(page + NUMBER), 4, 1);
        // The sum is taken over the whole page with its own four bytes at 0, and after the new
        // number is in place.
        std::fill_n(ogg.begin() + long(page + SUM), 4, 0);
        std::uint32_t sum = 0;
        for (std::size_t at = page; at < end; ++at) {
            sum ^= std::uint32_t(byte(at)) << 24;
            for (int bit = 0; bit < 8; ++bit) sum = sum << 1 ^ (sum >> 31 ? POLYNOMIAL : 0);
        }
        for (std::size_t i = 0; i < 4; ++i) ogg[page + SUM + i] = char(sum >> 8 * i);
        page = end;
    }
}

}    // namespace

std::string Sound::File(Format format) const {
    struct Bytes { std::string all; sf_count_t at = 0; } bytes;
    SF_VIRTUAL_IO access{
        [](void* to) { return sf_count_t(static_cast<Bytes*>(to)->all.size()); },
        [](sf_count_t offset, int from, void* to) {
            auto& file = *static_cast<Bytes*>(to);
            return file.at = offset + (from == SEEK_SET ? 0 : from == SEEK_CUR ? file.at : sf_count_t(file.all.size()));
        },
        [](void*, sf_count_t, void*) { return sf_count_t(0); },
        [](const void* data, sf_count_t count, void* to) {
            // Writes may go back over earlier bytes, as when an encoder completes its header, so
            // the string grows only when they pass its end.
            auto& file = *static_cast<Bytes*>(to);
            file.all.resize(std::max(file.all.size(), std::size_t(file.at + count)));
            std::copy_n(static_cast<const char*>(data), count, file.all.begin() + file.at);
            file.at += count;
            return count;
        },
        [](void* to) { return static_cast<Bytes*>(to)->at; }};

    const bool isSmall = format == Format::SMALL;
    SF_INFO info{.samplerate = RATE, .channels = 2, .format = isSmall ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_FLAC | SF_FORMAT_PCM_16};
    SNDFILE* file = sf_open_virtual(&access, SFM_WRITE, &info, &bytes);
    if (!file) throw std::runtime_error(sf_strerror(nullptr));
    std::vector<float> samples(2 * _left.size());
    for (std::size_t i = 0; i < _left.size(); i++) samples[2 * i] = _left[i], samples[2 * i + 1] = _right[i];
    constexpr std::size_t AT_ONCE = 4096;              // more would be too much for the encoder
    for (std::size_t at = 0; at < _left.size(); at += AT_ONCE) sf_writef_float(file, &samples[2 * at], sf_count_t(std::min(AT_ONCE, _left.size() - at)));
    // Closing writes what the encoder still holds, so the pages can't be numbered before it.
    sf_close(file);
    if (isSmall) numberPages(bytes.all);
    return bytes.all;
}

}    // namespace content
