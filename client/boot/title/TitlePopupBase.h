// The windows of the title. Each asks one question and closes with the answer:
//
//     setPopup(PopupType::GameStart);
//     co_await Until([this] { return !_gameStartPopup->IsActive(); });
#pragma once

#include "client/framework/dialog/PopupBase.h"

class WindowAction;

class TitlePopupBase : public PopupBase {
    COMPONENT(TitlePopupBase, PopupBase)

    Ref<WindowAction> _window;
    Counted _moving;
    bool _isActive = false, _isAnswered = false;
    int _answer = 0;

    Routine move(bool opening);

protected:
    virtual void OnClickBtnBack();                 // what the back key does, too

    bool canAnswer() const { return !IsBusy() && !_isAnswered; }
    void answer(int type, std::string_view sound); // ignored while the window moves, and after the first one
    int answer() const { return _answer; }         // 0: the player went back
    void setHeight(float height);

public:
    virtual void Setup();                          // hidden, when the title begins
    virtual void Open();
    virtual bool IsBusy() const { return !_moving.IsFree(); }
    bool IsActive() const { return _isActive; }    // from the start of its opening to the end of its closing
    void OnBackKeyRecieved() override;
};
