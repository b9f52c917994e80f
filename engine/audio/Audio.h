#pragma once

#include "engine/data/Geometry.h"

#include <future>
#include <memory>
#include <span>
#include <vector>

namespace engine {

class AudioBuffer;
class AudioDevice;
class Voice;

// Where the game is heard. Off screen nobody listens: there sound is rendered exactly as far as the frames go, however
// quick they are, and can be measured. There is one at a time; without it every sound ends as soon as it starts.
class Audio {
public:
    enum class Output { SPEAKERS, MEMORY };

    explicit Audio(Output output);    // without a sound card speakers are memory, too
    ~Audio();

    static Audio* Current() { return current; }
    int SampleRate() const;
    void SetSampleRate(int hertz);
    void SetSilent(bool silent);                               // as a game in the background is; everything plays on
    void MoveTo(std::shared_ptr<AudioDevice> next);            // loops begin anew there, all else has ended
    void SetListener(Vec3 position, Quaternion turn) { _listener = position, _listenerTurn = turn; }

    // What each frame of the world begins with: goes on by the time since the frame before.
    void Advance(double seconds);
    double Time() const { return _time; }                      // by its frames
    std::span<const float> Heard() const { return _heard; }    // left, right, left ... of that time; memory only

private:
    friend class AudioClip;
    friend class Voice;

    struct Fading {                          // what was cut off, also by a voice that is gone
        unsigned source;
        std::shared_ptr<AudioBuffer> buffer;
        double rest = 0.1;                   // the longest that an output may take to notice
    };
    void endFading(double seconds);
    void lookForOutput(double seconds);

    static inline Audio* current = nullptr;

    std::shared_ptr<AudioDevice> _device;    // clips have their sample data there
    std::future<std::shared_ptr<AudioDevice>> _next;    // looked for while that one is lost
    std::vector<Voice*> _voices;
    std::vector<Fading> _fading;
    std::vector<float> _heard;
    double _time = 0, _unheard = 0;          // the second in samples: a part of one is left over
    double _untilLook = 0;
    bool _isSilent = false;
    Vec3 _listener;
    Quaternion _listenerTurn;
};

}    // namespace engine
