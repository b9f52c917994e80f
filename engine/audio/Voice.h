#pragma once

#include "engine/audio/Spectrum.h"
#include "engine/data/Geometry.h"

#include <memory>

namespace engine {

class AudioBuffer;
class AudioClip;
class MixerGroup;
struct Spatial;

// Plays one clip at a time. What is set here is heard from the next frame on, at the latest.
class Voice {
public:
    Voice();
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    std::shared_ptr<AudioClip> Clip;           // counts from the next start
    float Volume = 1;                          // 0 to 1
    float Pitch = 1;                           // 2 is twice as fast
    float Pan = 0;                             // -1 left to 1 right
    bool Loop = false;
    std::shared_ptr<const MixerGroup> Group;   // none: straight to the listener
    std::shared_ptr<const Spatial> Space;      // none: the same everywhere
    Vec3 Position;

    void Play(double delay = 0);               // it counts as playing during the delay, too
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const;                    // not while it's paused

    int Sample() const;                        // where it has got to
    void SetSample(int sample);                // kept for the next start if it doesn't play
    double Time() const;
    void SetTime(double seconds);

    // How loud each frequency is now, from 0 to half the clip's sample rate. The size must be a power of two.
    void Spectrum(std::span<float> strengths, int channel, SpectrumWindow window) const;

private:
    friend class Audio;

    void begin();
    void close();
    void leaveSource();
    bool moveOver();                           // to another output; false: there is no place for it
    void prepare(double seconds);
    void advance(double seconds);
    Vec3 place(Vec3 flat, float& gain, double seconds);

    enum class State { STOPPED, DELAYED, PLAYING, PAUSED };

    unsigned _source = 0;
    std::shared_ptr<AudioBuffer> _buffer;      // what it plays, whatever becomes of the clip
    State _state = State::STOPPED, _resumed = State::STOPPED;
    double _delay = 0;
    int _start = 0;
    Vec3 _previous;                            // seen from the listener
};

}    // namespace engine
