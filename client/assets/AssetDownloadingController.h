// The bar that shows how far the downloads of a screen have come. It hides shortly after the last of them.
#pragma once

#include "client/assets/AssetBundleManager.h"

namespace engine {
class CanvasGroup;
class Slider;
class Text;
}    // namespace engine

class AssetDownloadingController : public Component, public AssetBundles::IAssetLoadHandler {
    COMPONENT(AssetDownloadingController, Component)

    Ref<CanvasGroup> rootCanvasGroup;
    Ref<Slider> slider;
    Ref<Text> progressText;
    Ref<Object> viewObj;

    enum class State { WaitRequest = 0, Shown = 1, NotRequest = 2 };    // idle, busy, complete and about to hide

    State _state = State::WaitRequest;
    int _stateFrames = 0;
    int _ended = 0;
    int _nextIndex = 0;
    std::vector<float> _progress;                  // of each download in the batch, 0 to 1

    void OnUpdate() override;

    void changeState(State state);
    void show(bool on);
    void showPercent(int percent);

public:
    bool CanRequest() override { return _state == State::WaitRequest; }
    void BeginRequest(int count) override;
    void OnRemove() override;
    void OnClear(bool enable) override;
    int GetNextIndex() override { return _nextIndex++; }
    void OnProgress(int index, float progress) override;

    float Progress() const;
};
