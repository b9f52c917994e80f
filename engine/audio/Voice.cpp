/*
 * Plays a clip through one OpenAL source. Play attaches the clip's buffer and waits as DELAYED
 * until advance has used up the delay; then begin sets the source up and starts it. Stop gives a
 * source that still sounds to the fading list of Audio::current and goes on with a new one. A
 * voice that got no source keeps its settings but stays silent.
 */
#include "engine/audio/Voice.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/Spatial.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>

#include <numbers>

namespace engine {

static unsigned makeSource() {
    unsigned source = 0;    // stays so if there are no more
    alGenSources(1, &source);
    // Positions count from the listener, so prepare and place can hand over plain directions.
    if (source) alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    return source;
}

Voice::Voice() {
    if (Audio::current) _source = makeSource();
    if (_source) Audio::current->_voices.push_back(this);    // else this one stays silent
}

Voice::~Voice() { close(); }

void Voice::close() {
    if (!_source) return;
    // This may exchange _source, so it has to come before the deletion.
    Stop();
    alDeleteSources(1, &_source);
    std::erase(Audio::current->_voices, this);
    _source = 0;
}

void Voice::Play(double delay) {
    // Stop sets _start to 0, so a position set beforehand is put aside: SetSample(1000) and then
    // Play() begins at 1000.
    const int start = std::exchange(_start, 0);
    Stop();
    if (!_source || !Clip) return;
    _buffer = Clip->buffer();
    alSourcei(_source, AL_BUFFER, _buffer->Id);
    _start = start;
    _delay = delay;
    _state = State::DELAYED;
    if (delay <= 0) begin();
}

void Voice::begin() {
    // The source needs its gain and place before it sounds. With 0 seconds there is no speed, as
    // _previous may be from long ago.
    prepare(0);
    alSourcei(_source, AL_SAMPLE_OFFSET, _start);
    alSourcePlay(_source);
    _state = State::PLAYING;
}

void Voice::Pause() {
    if (!IsPlaying()) return;
    if (_state == State::PLAYING) alSourcePause(_source);
    // A pause during the delay has to come back as DELAYED, with the rest of the delay still to
    // go.
    _resumed = std::exchange(_state, State::PAUSED);
}

void Voice::Resume() {
    if (_state != State::PAUSED) return;
    _state = _resumed;
    if (_state == State::PLAYING) alSourcePlay(_source);
}

void Voice::Stop() {
    if (_state == State::STOPPED) return;
    // A source that has run to its end, or is paused, has nothing to fade.
    if (_state == State::PLAYING && IsPlaying()) leaveSource();
    alSourceStop(_source);
    alSourcei(_source, AL_BUFFER, 0);
    _buffer.reset();
    _start = 0;
    _state = State::STOPPED;
}

// A wave that is cut off clicks. So it fades out within moments by itself, and the next sound has another source.
void Voice::leaveSource() {
    const unsigned other = makeSource();
    // Without a spare source Stop goes on with the present one, and the sound ends at once.
    if (!other) return;
    alSourcef(_source, AL_GAIN, 0);
    Audio::current->_fading.push_back({std::exchange(_source, other), std::move(_buffer)});
}

bool Voice::IsPlaying() const {
    if (_state != State::PLAYING) return _state == State::DELAYED;
    int state = 0;
    // _state stays PLAYING when a clip runs out, so only the source can tell.
    alGetSourcei(_source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING || (Loop && Audio::current->_device->IsLost());    // that goes on with the next output
}

bool Voice::moveOver() {
    // As STOPPED, the Stop inside Play returns at once and leaves the new source alone. Only a
    // looping voice starts again, from _start.
    const State before = std::exchange(_state, State::STOPPED);
    _buffer.reset();
    _source = makeSource();
    if (!_source || !Loop || before == State::STOPPED) return _source;
    Play(before == State::DELAYED ? _delay : 0);
    if (before == State::PAUSED) Pause();
    return true;
}

int Voice::Sample() const {
    // Until begin has run, the position is in _start and not in the source.
    const bool begun = _state == State::PLAYING || (_state == State::PAUSED && _resumed == State::PLAYING);
    int sample = _start;
    if (begun) alGetSourcei(_source, AL_SAMPLE_OFFSET, &sample);
    return sample;
}

void Voice::SetSample(int sample) {
    _start = sample;
    if (_state == State::PLAYING || _state == State::PAUSED) alSourcei(_source, AL_SAMPLE_OFFSET, sample);
}

double Voice::Time() const { return Clip ? double(Sample()) / Clip->SampleRate() : 0; }
void Voice::SetTime(double seconds) { if (Clip) SetSample(int(seconds * Clip->SampleRate())); }

void Voice::advance(double seconds) {
    if (_state == State::DELAYED && (_delay -= seconds) <= 0) begin();
}

// Tells the audio library what has been set meanwhile.
void Voice::prepare(double seconds) {
    if (_state != State::DELAYED && _state != State::PLAYING) return;
    float gain = std::clamp(Volume, 0.f, 1.f) * (Group ? Group->Gain() : 1);
    // The direction has length 1: a Pan of 0.6 gives (0.6, 0, 0.8). OpenAL looks along negative z,
    // so z changes its sign when handed over.
    Vec3 direction(Pan, 0, std::sqrt(std::max(0.f, 1 - Pan * Pan)));
    if (Space) direction = place(direction, gain, seconds);
    alSourcef(_source, AL_GAIN, gain);
    alSourcef(_source, AL_PITCH, Pitch);
    alSourcei(_source, AL_LOOPING, Loop);
    alSource3f(_source, AL_POSITION, direction.x, direction.y, -direction.z);

    // A clip with two channels has no place of its own: each channel has its loudspeaker, and moves over to the other one.
    constexpr float SIDE = std::numbers::pi_v<float> / 6;
    // At Pan 1 the left channel goes from 30 to -30 degrees, where the right one is already.
    const float angles[] = {SIDE - 2 * SIDE * std::max(Pan, 0.f), -SIDE - 2 * SIDE * std::min(Pan, 0.f)};
    alSourcefv(_source, AL_STEREO_ANGLES, angles);
}

// Where the listener hears it, which is the nearer to its flat place the less it's meant to be in space.
Vec3 Voice::place(Vec3 flat, float& gain, double seconds) {
    const Audio& audio = *Audio::current;
    const Vec3 offset = audio._listenerTurn.Inverse() * (Position - audio._listener);
    const float distance = offset.Length(), blend = Space->Blend(distance);
    const Vec3 speed = seconds > 0 ? (offset - _previous) * float(blend * Space->dopplerLevel / seconds) : Vec3();
    _previous = offset;
    // A blend of 0.5 and a volume of 0.4 give a factor of 0.7.
    gain *= std::lerp(1.f, Space->Volume(distance), blend);
    alSource3f(_source, AL_VELOCITY, speed.x, speed.y, -speed.z);
    alSourcef(_source, AL_SOURCE_RADIUS, Space->Spread(distance) / 360);
    // By itself OpenAL places only clips with one channel; AL_TRUE places those with two as well.
    alSourcei(_source, AL_SOURCE_SPATIALIZE_SOFT, blend > 0 ? AL_TRUE : AL_AUTO_SOFT);
    return distance > 0 ? flat * (1 - blend) + offset * (blend / distance) : flat;
}

void Voice::Spectrum(std::span<float> strengths, int channel, SpectrumWindow window) const {
    std::ranges::fill(strengths, 0.f);
    if (!IsPlaying()) return;
    engine::Spectrum(Clip->Read(Sample(), 2 * int(strengths.size()), channel), window, strengths);
    for (float& each : strengths) each *= Volume;
}

}    // namespace engine
