// Developers look at the motions of the home screen's players, one by one.
#pragma once

#include "client/tools/TestScreen.h"

namespace engine { class InputField; class Text; }

class HomePlayer;

class MainHomeCheckMotionController : public tools::TestScreen {
    COMPONENT(MainHomeCheckMotionController, TestScreen)

    Ref<HomePlayer> _player;
    Ref<Text> _txtChange;
    Ref<InputField> _ipSec;                            // how long he is shown

    int _nowCnt = 0;
    Counted _bLoadMotion;
    Running _runMotion;

    void OnStart() override { Start(start()); }
    Routine start();
    Routine changeMotionFileName(int step);
    Routine waitCardChange();
    void OnClickChange() { Start(changeMotionFileName(1)); }
    void OnClickChangePrev() { Start(changeMotionFileName(-1)); }
    void OnClickRun() { Start(changeMotionFileName(0)); }
};
