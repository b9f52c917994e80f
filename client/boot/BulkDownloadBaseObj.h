#pragma once

#include "client/Client.h"
#include "engine/device/MoviePlayer.h"

#include <filesystem>

namespace engine {
class MovieDisplay;
class Slider;
class Text;
}    // namespace engine

namespace Qm { class DownloadTask; }

class BulkDownloadBaseObj : public Component {
    COMPONENT(BulkDownloadBaseObj, Component)

    Ref<Object> _gaugeRoot, _downloadingRoot, _downloadedRoot, _skipButtonRoot;
    Ref<Slider> _gaugeBar;
    Ref<Text> _perText;
    Ref<MovieDisplay> _dispVideo;                  // beside its player
    Ref<Qm::DownloadTask> _task;
    bool _moviePlay = false, _skipRequest = false;

    void OnCreated() override;
    void OnDestroyed() override;

    void hideGroups();
    void updateGauge(float rate);
    Routine downloadProc();
    Routine loadAll();
    Routine leave();

    Ref<MoviePlayer> player() const;
    Routine movieProc();
    Answer<bool> fetchMovie();                     // into a file of its own, as players play files
    void playMovie();
    void onMovieReport(MoviePlayer::Report report);
    void stopMovie();
    void disposeMovie();

public:
    void Setup();
    void OnSkipButtonClicked();

    static std::string Percent(float rate);
};
