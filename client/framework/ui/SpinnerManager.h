// Shows that something is waited for. The waits are counted, and the display goes with the last of them. The lower right
// place stands for the loading character, every other one for the spinner.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

class TipsWindow;

namespace Qm {

class SpinnerManager : public SingletonBehaviour<SpinnerManager> {
    COMPONENT(SpinnerManager, Component)

public:
    enum class PosType { Center = 0, RightBottom = 1 };

    // A cell of the screen: -1 left and bottom, 1 right and top.
    struct Cell {
        int x = 0, y = 0;
        bool operator==(const Cell&) const = default;
    };

    void StartSpinner(PosType pos, bool isForceRelocation = false);
    void StartSpinner(Cell cell, bool isForceRelocation = false);    // forced: moves what is shown already
    void StopSpinner();
    void StopSpinnerAll();
    [[nodiscard]] static std::shared_ptr<void> Take(PosType pos = PosType::Center, bool isForceRelocation = false);    // stops it when let go

    // Out of the way for a moment, such as for an error dialog; the waits go on, and those that begin meanwhile show later.
    [[nodiscard]] static std::shared_ptr<void> MakeRoom();           // comes back when let go
    void StopSpinnerIgnoreActiveCount();
    void StartSpinnerIgnoreActiveCount();

    bool IsBusy() const { return _isBusy; }
    void FollowScreen();                                             // stays where it's seen when the window gets another shape
    void Reset();

    // Tips, one after another, while a match is being prepared. Who stops them waits until they are no longer busy.
    void Setup();                                                    // at each start of the client
    void StartTips(std::vector<std::uint32_t> tipsIds);              // see TipsWindow for lists
    void StopTips();
    bool TipsBusy() const { return _tipsLoop && !_tipsList.empty(); }

private:
    enum class Display { SPINNER, CHARA };

    Ref<Object> _spinner, _chara;
    Vec2 _charaInset;               // from the corner
    Cell _lastPos;
    std::vector<Display> _shown;    // what each wait asked for
    int _resets = 0;                // waits of before end in silence
    int _rooms = 0;                 // that are made at present
    bool _isBusy = false;

    Ref<TipsWindow> _tipsWindow;
    std::vector<std::uint32_t> _tipsList;                            // being shown
    bool _tipsStopRequest = false;
    Running _tipsLoop;

    void OnCreated() override;

    Routine tipsLoop();                                              // TipsLoop.cpp
    void tipsReset();

    void show(Display display, Cell cell);
    void hide(Display display);
    void hideAll();
};

}    // namespace Qm
