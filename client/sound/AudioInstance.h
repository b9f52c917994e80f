#pragma once

#include "client/sound/AudioDefine.h"
#include "client/sound/AudioParamUpdater.h"
#include "engine/audio/Voice.h"

namespace Tonvi {

class AudioPlayer;
struct AudioLabelSettings;

// One playback of a label, from its preparation until the frame after it has stopped. Then it's used again under a new id.
//
// A negative fade time means the label's own, 0 at once.
class AudioInstance {
public:
    using Status = AudioDefine::INSTANCE_STATUS;

    // What a caller asks for. Whatever is out of range is left to the label.
    struct Request {
        float volume = AudioDefine::DEFAULT_VOLUME, fadeTime = AudioDefine::DEFAULT_FADE, pan = AudioDefine::DEFAULT_PAN;
        int pitch = AudioDefine::DEFAULT_PITCH;
        bool isForce2D = false;
    };

    int Id = AudioDefine::INSTANCE_ID_ERROR;
    AudioPlayer* Player = nullptr;
    std::shared_ptr<const AudioLabelSettings> Setting;    // of the clip, which may come from another label
    int Source = 0;                                       // which of the label's clips
    bool IsCounted = false;                               // against its category's limit

    void Prepare(const Request& request, int startSample);
    void Play(float delay);
    void Stop(float fadeTime);
    void OnPause(float fadeTime);
    void OffPause(float fadeTime);
    void SetVolume(float volume, float moveTime);
    void SetPitch(int cents, float moveTime);
    void SetPan(float pan, float moveTime);
    void SetSample(int sample);
    void SetPosition(engine::Vec3 position) { _voice.Position = position; }
    void Follow(engine::Ref<engine::Object> target);      // wherever that goes
    void Update();                                        // once a frame
    void Release();

    Status GetStatus() const { return _status; }
    bool IsStopping() const { return _status == Status::STOP || _status == Status::STOP_SOON; }
    int LastSample() const { return _lastSample; }
    float Volume() const { return _volume.Value(); }
    engine::Voice& Voice() { return _voice; }

private:
    enum class FadeEnd { UNSET, PAUSE, STOP };

    void advance();
    void startFade(float target, float seconds, FadeEnd end);
    void move(AudioParamUpdater& mover, float target, float seconds);
    void stop();
    void pause();
    void refresh();
    float wholeVolume(float volume) const;

    engine::Voice _voice;
    engine::Ref<engine::Object> _followed;
    Status _status = Status::STOP;
    AudioParamUpdater _volume, _pan, _pitch;
    AudioParamUpdater _control;                           // of stops and pauses
    FadeEnd _fadeEnd = FadeEnd::UNSET;                    // what that one leads to
    float _defaultVolume = 1;
    int _lastSample = 0;
    bool _hasBegun = true;                                // its delay is over
};

}    // namespace Tonvi
