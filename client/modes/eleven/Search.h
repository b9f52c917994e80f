// A team comes together: a window with eleven runners, of whom one lights up for each user who is there.
#pragma once

#include "client/framework/dialog/PopupBase.h"

class StageAnimation;
class WindowAction;

class TBnxMatchingPanel : public PopupBase {
    COMPONENT(TBnxMatchingPanel, PopupBase)

    static constexpr int MAX_RUNNER = 11;
    enum class RunnerState { Off, Run, On };

    Ref<WindowAction> _window;
    Ref<Object> _earthRoot;
    Ref<StageAnimation> _runners;

    std::array<RunnerState, MAX_RUNNER> _runnerState{};
    bool _isLoaded = false, _isCanceled = false;
    Callback<> _cancelCallback;

    void OnCreated() override;
    void OnUpdate() override;
    Routine load();
    void run(int runner, RunnerState state);
    bool isRunning() const { return std::ranges::find(_runnerState, RunnerState::Run) != _runnerState.end(); }
    void OnCancelButtonClicked();

public:
    int RunnerNum = 0;                             // that are to be lit

    Routine Open(Callback<> cancel);               // until it stands there. The owner decides what becomes of a wish to cancel
    Routine Close();                               // once everybody has arrived
    void ResetCancel() { _isCanceled = false; }    // the wish was taken back
    void OnBackKeyRecieved() override { OnCancelButtonClicked(); }
};

namespace TBElevenMatch {

// TIMEOUT: nobody has come for long. Who isn't played with is no longer looked for then, and has been told unless he left himself.
enum class Found { Success, Failed, Cancel, Timeout };
Answer<Found> WaitForMatch(Ref<TBnxMatchingPanel> panel, double firstQuestion, std::function<bool()> isCanceled);
Routine StopWaiting(Found outcome);

}    // namespace TBElevenMatch
