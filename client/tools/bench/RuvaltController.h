// A bench on which pieces of the game's staging play by themselves, without the screens that they belong to. Each test is a `BenchTest` with
// its controls in a panel of its own; what it plays appears in the area above them, and a tap there leads it on.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/tools/TestScreen.h"

class TapToSkip;

class RuvaltController : public tools::TestScreen, public Qm::IBackKeyMessage {
    COMPONENT(RuvaltController, TestScreen)

    Ref<Object> _popupMask, _testContent;              // behind what a test plays while it runs; where that stands
    Ref<TapToSkip> _touch;

    Counted _isBusy;

    void OnStart() override;
    Routine runAlone(Routine test);
    void OnSceneTestButtonClicked(int number);

public:
    bool IsBusy() const { return !_isBusy.IsFree(); }
    void Run(Routine test);                            // unless there is one already
    void LeaveFor(const char* scene);                  // and comes back from there; unless a test is running

    Ref<Object> Content() const { return _testContent; }
    void Clear();
    Ref<TapToSkip> Touch() const { return _touch; }    // anywhere on the screen, as long as a test runs
    Routine WaitForTouch();

    bool Enable() override { return true; }
    void OnBackKeyRecieved() override { OnClickBack(); }
    void OnClickBack() override;
    void OnAppearSceneEnd();
};

class BenchTest : public Component {
    COMPONENT(BenchTest, Component)

protected:
    Ref<RuvaltController> bench() const { return Owner()->GetAbove<RuvaltController>(); }
};
