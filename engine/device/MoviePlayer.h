#pragma once

#include "engine/audio/Voice.h"
#include "engine/device/Movie.h"
#include "engine/object/Callback.h"

namespace engine {

// Plays a movie file on the game's clock while it's switched on. Where its picture is shown is another's business.
class MoviePlayer : public Component {
    COMPONENT(MoviePlayer, Component)

public:
    enum class Report { METADATA_READY, FIRST_FRAME_READY, FINISHED, FAILED };
    Event<Report> OnReport;

    void Open(const std::string& path);            // plays from the next frame in which it's switched on
    void Stop();                                   // the last picture stays
    void Close();
    bool IsPlaying() const { return _playing; }

    void SetVolume(float volume);                  // 0 to 1
    void SetMute(bool mute);

    std::shared_ptr<Texture> Picture() const;      // none before the first frame

private:
    void OnUpdate() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void begin();

    std::string _path;
    std::unique_ptr<Movie> _movie;
    Voice _voice;
    double _time = 0;
    float _volume = 1;
    bool _playing = false, _muted = false, _shown = false;
};

}    // namespace engine
