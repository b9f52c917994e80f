/*
 * Declares the body of the download screen. Its owner calls Setup once, which starts downloadProc;
 * that one runs movieProc, loadAll and leave in turn and waits on _skipRequest for the player's
 * tap.
 */
#pragma once

#include "client/Client.h"

namespace engine {
class Slider;
class Text;
}    // namespace engine

class BundleMovie;

namespace Qm { class DownloadTask; }

class BulkDownloadBaseObj : public Component {
    COMPONENT(BulkDownloadBaseObj, Component)

    Ref<Object> _gaugeRoot, _downloadingRoot, _downloadedRoot, _skipButtonRoot;
    Ref<Slider> _gaugeBar;
    Ref<Text> _perText;
    Ref<BundleMovie> _dispVideo;
    // Null until loadAll creates it; disposed of when the screen is left or destroyed.
    Ref<Qm::DownloadTask> _task;
    bool _skipRequest = false;

    void OnCreated() override;
    void OnDestroyed() override;

    void hideGroups();
    void updateGauge(float rate);
    Routine downloadProc();
    Routine loadAll();
    Routine leave();

    Routine movieProc();

public:
    void Setup();
    void OnSkipButtonClicked();

    static std::string Percent(float rate);
};
