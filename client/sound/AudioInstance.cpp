/*
 * Drives one playback of a label on an engine voice. Prepare merges the request with the label's
 * settings, Play starts the voice, and Update moves volume, pan and pitch on and writes them to
 * it. Stops and pauses fade through a separate factor, _control, so the playback's own volume is
 * kept, and _fadeEnd says what happens when that factor arrives. Player, Setting and the voice's
 * clip must be in place before Prepare; Release clears them again.
 */
#include "client/sound/AudioInstance.h"

#include "client/sound/AudioPlayer.h"
#include "engine/audio/AudioClip.h"
#include "engine/device/PhoneSound.h"

namespace Tonvi {

void AudioInstance::Prepare(const Request& request, int startSample) {
    _hasBegun = true;
    _fadeEnd = FadeEnd::UNSET;
    _control.Set(1);

    // The request's default of -2000 cents lies below the minimum of -1200, so SetPitch falls back
    // to the label's pitch. Pan works the same way.
    SetPitch(request.pitch, 0);
    // A pitch move of the label replaces the pitch just set, even one the caller asked for.
    if (Setting->isMovePitch && Setting->pitchMoveTime != 0) {
        _pitch.Set(Setting->pitchStart);
        _pitch.MoveTo(Setting->pitchEnd, Setting->pitchMoveTime);
    }
    SetPan(request.pan, 0);
    if (Setting->isMovePan && Setting->panMoveTime != 0) {
        _pan.Set(Setting->panStart);
        _pan.MoveTo(Setting->panEnd, Setting->panMoveTime);
    }

    // Only a looping voice takes up an earlier position, and only one inside the clip. Everything
    // else begins at sample 0.
    const bool goesOn =
        Setting->isPlayLastSamples && _voice.Loop && startSample > 0 && startSample <= _voice.Clip->Samples();
    _lastSample = goesOn ? startSample : 0;
    _voice.SetSample(_lastSample);

    const bool isGiven = request.volume >= AudioDefine::VOLUME_MIN && request.volume <= AudioDefine::VOLUME_MAX;
    // Falls back to 1 and not to the label's volume, because wholeVolume multiplies that in
    // anyway.
    _defaultVolume = isGiven ? request.volume : 1;
    const float ownFade = goesOn ? Setting->fadeInTimeOldSamples : Setting->fadeInTime;
    const float fadeTime = request.fadeTime < 0 ? ownFade : request.fadeTime;
    _volume.Set(fadeTime != 0 ? 0 : _defaultVolume);
    _volume.MoveTo(_defaultVolume, fadeTime);
    _status = Status::PREPARE;
    refresh();
}

void AudioInstance::Play(float delay) {
    _status = Status::PLAY;
    for (auto* mover : {&_volume, &_pan, &_pitch}) mover->Restart();
    if (Setting->isAndroidNative && engine::PhoneSound::Current()) {
        // Nobody fades a sound there, so it gets the volume that a fade-in would lead to. Here the playback ends at once.
        engine::PhoneSound::Current()->Play(Setting->androidSoundId, wholeVolume(_defaultVolume), _voice.Pitch);
        // The voice was never started, so the next Update turns the status from PLAY to STOP.
        return;
    }
    if (delay < 0) delay = Setting->playStartDelay;
    // With a delay the moves must wait too. advance restarts them at the first progress of the
    // voice, so a fade-in isn't used up in silence.
    _hasBegun = delay <= 0;
    _voice.Play(delay);
}

void AudioInstance::Stop(float fadeTime) {
    if (_voice.IsPlaying()) {
        if (fadeTime < 0) fadeTime = Setting->fadeOutTime;
        // Only a sound that has been heard can fade. One still in its delay or at sample 0 stops
        // at once.
        if (fadeTime != 0 && _hasBegun && _voice.Sample() > 0) {
            startFade(0, fadeTime, FadeEnd::STOP);
            _status = Status::STOP_SOON;
        } else {
            stop();
        }
    } else if (_status == Status::PAUSE || _status == Status::PREPARE) {
        _status = Status::STOP;
    }
}

void AudioInstance::OnPause(float fadeTime) {
    // A fade towards a stop or pause isn't replaced by a new pause.
    if (_fadeEnd != FadeEnd::UNSET || !_voice.IsPlaying()) return;
    if (fadeTime < 0) fadeTime = Setting->fadeOutTimeOnPause;
    if (fadeTime != 0 && _hasBegun) {
        startFade(0, fadeTime, FadeEnd::PAUSE);
        _status = Status::PAUSE_SOON;
    } else {
        _control.Set(0);
        pause();
    }
}

void AudioInstance::OffPause(float fadeTime) {
    // The pause hasn't been reached yet, so the fade turns round from its present level and the
    // voice needs no resuming.
    if (_fadeEnd == FadeEnd::PAUSE) {
        startFade(1, fadeTime, FadeEnd::UNSET);
    } else if (_status == Status::PAUSE) {
        if (fadeTime < 0) fadeTime = Setting->fadeInTimeOffPause;
        _control.Set(fadeTime != 0 ? 0 : 1);
        startFade(1, fadeTime, FadeEnd::UNSET);
        // The voice gets its starting level before it resumes, or it would sound for a moment with
        // the old one.
        refresh();
        _voice.Resume();
    }
    _status = Status::PLAY;    // one that was never started ends with the next frame, one that fades out to stop goes on to
}

void AudioInstance::SetVolume(float volume, float moveTime) {
    // Out of range means back to the volume chosen in Prepare.
    if (volume < AudioDefine::VOLUME_MIN || volume > AudioDefine::VOLUME_MAX) volume = _defaultVolume;
    move(_volume, volume, moveTime);
}

void AudioInstance::SetPitch(int cents, float moveTime) {
    if (cents < AudioDefine::PITCH_MIN || cents > AudioDefine::PITCH_MAX) cents = Setting->pitchShiftCent;
    move(_pitch, cents, moveTime);
}

void AudioInstance::SetPan(float pan, float moveTime) {
    if (pan < AudioDefine::PAN_LEFT || pan > AudioDefine::PAN_RIGHT) pan = Setting->pan;
    move(_pan, pan, moveTime);
}

void AudioInstance::SetSample(int sample) {
    if (sample >= 0 && sample <= _voice.Clip->Samples()) _voice.SetSample(sample);
}

// Takes the position at once, not only with the next Update. An empty target ends the following
// and leaves the voice where it was.
void AudioInstance::Follow(engine::Ref<engine::Object> target) {
    _followed = target;
    if (target) _voice.Position = target->Place().WorldPosition();
}

void AudioInstance::Update() {
    if (_followed) Follow(_followed);
    if (!_voice.IsPlaying()) {
        // A prepared or paused voice is silent on purpose. In any other state silence means that
        // the sound has ended.
        if (_status != Status::PREPARE && _status != Status::PAUSE) _status = Status::STOP;
        return;
    }
    if (_voice.Sample() != _lastSample || _fadeEnd == FadeEnd::STOP) advance();    // moves stand still with the sound, but for its end
    refresh();
    // If advance has just stopped or paused the voice, the position was already saved there.
    if (_voice.IsPlaying()) _lastSample = _voice.Sample();
}

void AudioInstance::Release() {
    _voice.Stop();
    _voice.Clip.reset();
    _voice.Group.reset();
    _voice.Space.reset();
    _voice.Position = {};
    Setting.reset();
    _followed = {};
    Player = nullptr;
    Id = AudioDefine::INSTANCE_ID_ERROR;
    _status = Status::STOP;
}

void AudioInstance::advance() {
    if (!std::exchange(_hasBegun, true))
        for (auto* mover : {&_volume, &_pan, &_pitch, &_control}) mover->Restart();
    for (auto* mover : {&_volume, &_pan, &_pitch, &_control}) mover->Step();
    if (_control.IsMoving()) return;
    // Taken out before acting, so that each fade has its effect once.
    const FadeEnd end = std::exchange(_fadeEnd, FadeEnd::UNSET);
    if (end == FadeEnd::PAUSE) pause();
    if (end == FadeEnd::STOP) stop();
}

void AudioInstance::startFade(float target, float seconds, FadeEnd end) {
    // Starts from the present level: a fade turned round at 0.4 goes on from 0.4 without a jump.
    _control.Set(_control.Value());
    _control.MoveTo(target, seconds);
    _fadeEnd = end;
}

void AudioInstance::move(AudioParamUpdater& mover, float target, float seconds) {
    mover.Set(seconds != 0 ? mover.Value() : target);
    mover.MoveTo(target, seconds);
    refresh();
}

void AudioInstance::stop() {
    _lastSample = _voice.Sample();
    _voice.Stop();
    _status = Status::STOP;
}

void AudioInstance::pause() {
    _lastSample = _voice.Sample();
    _voice.Pause();
    _status = Status::PAUSE;
}

void AudioInstance::refresh() {
    _voice.Volume = wholeVolume(_volume.Value());
    _voice.Pitch = AudioDefine::PitchRatio(int(_pitch.Value()));
    _voice.Pan = _pan.Value();
}

float AudioInstance::wholeVolume(float volume) const {
    return _control.Value() * Player->VolumeFactor() * volume * Setting->volume;
}

}    // namespace Tonvi
