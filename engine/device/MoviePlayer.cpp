/*
 * Plays a movie by the game's clock and reports how it goes. Open only notes the path; the next
 * OnUpdate loads the file through begin, and those after it show the picture that is due, start
 * the voice along with the first one and move the time on. Reports go out last, after the player's
 * own state has changed, because a listener may open, stop or close a movie from within them.
 */
#include "engine/device/MoviePlayer.h"

#include "engine/audio/AudioClip.h"
#include "engine/object/Log.h"
#include "engine/render/Texture.h"

namespace engine {

STORED(MoviePlayer)

void MoviePlayer::Open(const std::string& path) {
    Close();
    _path = path;
    _playing = true;
}

void MoviePlayer::Stop() {
    _playing = false;
    _voice.Stop();
}

void MoviePlayer::Close() {
    Stop();
    // Without a movie Picture gives none, and the next update that plays loads the file anew.
    _movie.reset();
    _voice.Clip = nullptr;
}

void MoviePlayer::SetVolume(float volume) {
    _volume = std::clamp(volume, 0.f, 1.f);
    // The wish is kept apart from what the voice gets, so that the old volume returns when the
    // mute ends.
    _voice.Volume = _muted ? 0 : _volume;
}

void MoviePlayer::SetMute(bool mute) {
    _muted = mute;
    SetVolume(_volume);
}

std::shared_ptr<Texture> MoviePlayer::Picture() const { return _movie && _shown ? _movie->Picture() : nullptr; }

void MoviePlayer::OnUpdate() {
    if (!_playing) return;
    if (!_movie) return begin();

    constexpr double NOTICED = 0.1;                    // by who hears and sees it
    // The time only ever jumps forward to the voice, and only if that is more than 0.1 seconds
    // ahead.
    if (_voice.IsPlaying() && _voice.Time() > _time + NOTICED) _time = _voice.Time();      // sound goes on while a frame takes long
    const bool goesOn = _movie->ShowAt(_time);
    _time += World::Delta();
    if (!std::exchange(_shown, true)) {
        _voice.Play();
        OnReport(Report::FIRST_FRAME_READY);
    }
    // A listener to the first frame may have stopped the player, and then no end is reported.
    if (goesOn || !_playing) return;
    Stop();
    OnReport(Report::FINISHED);
}

void MoviePlayer::begin() {
    _time = 0;
    _shown = false;
    try {
        _movie = std::make_unique<Movie>(_path);
        _voice.Clip = _movie->Sound();
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, error.what());
        // Also ends playing, or the same file would be tried again in each update.
        Close();
        return OnReport(Report::FAILED);
    }
    OnReport(Report::METADATA_READY);
}

void MoviePlayer::OnDisabled() { _voice.Pause(); }
void MoviePlayer::OnEnabled() { _voice.Resume(); }
void MoviePlayer::OnDestroyed() { Close(); }

}    // namespace engine
