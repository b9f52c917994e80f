#pragma once

#include "engine/object/Callback.h"

namespace engine {

// What a phone does for sound beside the engine: it plays short sounds from a pool of its own, and tells about its headset
// and its ringer. There is none here; a test makes one, which writes down what it's asked for.
class PhoneSound {
public:
    enum class Ringer { SILENT, VIBRATE, NORMAL };

    PhoneSound() { current = this; }
    ~PhoneSound() { current = nullptr; }
    static PhoneSound* Current() { return current; }

    int Load(std::string_view className, std::string_view function, std::string_view file);    // the sound's id
    int Play(int sound, float volume, float rate);                                             // the stream's id
    void Stop(int stream);
    void Unload(int sound);

    bool IsSpeakerOut = true;                 // not through a headset
    Ringer RingerMode = Ringer::NORMAL;
    Event<std::string_view> HeadsetPlug;      // "mute_on", "mute_off", "noisy", "false" or another word
    std::vector<std::string> Calls;

private:
    static inline PhoneSound* current = nullptr;

    int _lastId = 0;
};

}    // namespace engine
