// Stands on a screen's controller object and moves the whole screen in and out. It keeps the screen's input switched off
// while anybody asks for it, and tells when the screen has loaded its content.
#pragma once

#include "client/framework/scene/Transition.h"

namespace engine { class CanvasGroup; }

class TransitionLeader : public Component, public ITransition {
    COMPONENT(TransitionLeader, Component)

    using Set = std::vector<Ref<ITransition>>;

    std::vector<Ref<CanvasGroup>> CanvasGroupList;
    std::vector<Ref<Object>> TargetList;    // the workers

    Set _workers[2];                        // still moving: in, out
    Handler _onComplete;
    Transition::Action _nowAction = Transition::Action::None;
    int _canvasGroupInactiveCount = 0;
    unsigned _busyCount = 0;
    unsigned _loadingCount = 0;
    bool _isStarted = false;

    void OnStart() override { _isStarted = true; }

    Ref<ITransition> workerOf(Ref<Object> target);
    Set& workersOf(Transition::Action action) { return _workers[action == Transition::Action::Appear ? 0 : 1]; }
    bool start(Transition::Action action, Handler onComplete);
    void onWorkerComplete(Ref<ITransition> worker, ITransitionEventArgs args);
    void complete();

public:
    // What a screen holds while something lasts. It lets go when it goes out of scope, also in a routine that is cut off.
    using Hold = std::shared_ptr<void>;

    void InitAppear() override;
    bool StartAppear(Handler onComplete) override { return start(Transition::Action::Appear, onComplete); }
    bool StartDisappear(Handler onComplete) override { return start(Transition::Action::Disappear, onComplete); }

    bool IsStarted() const { return _isStarted; }
    bool IsLoading() const { return _loadingCount != 0; }
    void SetLoading(bool loading);                // counted; also shows the load indicator
    [[nodiscard]] Hold TakeLoading();

    bool IsBusy() const { return _busyCount != 0; }
    void SetBusy(bool busy);                      // the running action completes only when nobody is busy
    [[nodiscard]] Hold TakeBusy();

    bool IsInteractable() const { return _canvasGroupInactiveCount == 0; }
    void SetInteractable(bool enable);            // counted
    [[nodiscard]] Hold TakeNonInteractable();

    // The same as StartAppear and StartDisappear, to wait for.
    Routine Appear();
    Routine Disappear();

    // A screen that must confirm or finish something before it is left sets this, and sets it back when it goes. It gets
    // the name of the scene that comes next (empty for the back key) and calls the answer.
    using BeforeChangeScene = Callback<std::string, std::function<void(bool)>>;
    static BeforeChangeScene callbackExecBeforeChangeScene;
    static Answer<bool> ExecBeforeChangeScene(std::string sceneName);
};
