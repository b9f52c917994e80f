// Opens and closes a small window: it grows with a slight overshoot while it fades in, and takes no touches while it
// moves. What does not fit the current state is ignored: who wants to close a window that still opens waits for it.
#pragma once

#include "client/Client.h"

class WindowAction : public Component {
    COMPONENT(WindowAction, Component)

    bool _isBusy = false;
    bool _isOpen = false;    // from the start of an opening to the start of a closing

    void open();
    void setInteractable(bool on);
    void onComplete();

public:
    static constexpr float ACTION_SEC = 0.25f;

    void Open();
    void OpenWithCanvasGroup();    // also opens one that is active but fully transparent
    void Close();
    void CloseImmidiate();

    bool IsBusy() const { return _isBusy; }
    bool IsOpen() const { return _isOpen; }

    // How a window looks on its way from nothing (0) to its full size (1). Its group may be missing.
    static void Show(Ref<Object> window, float rate);

    // Moves a window that way and reports the end.
    static void Animate(Ref<Object> window, bool opening, Callback<> onComplete);
};
