// How a player without an account begins.
#pragma once

#include "client/boot/title/TitlePopupBase.h"

class TitleGameStartPopup : public TitlePopupBase {
    COMPONENT(TitleGameStartPopup, TitlePopupBase)

public:
    enum class Type { None = 0, NewData = 1, InheritData = 2, RecoverData = 3 };

    void Setup() override;
    // Turns the base's number back into a Type: the values must match those passed to answer, and
    // 0, the way back, must stay None.
    Type GameStartType() const { return Type(answer()); }

private:
    static constexpr float WINDOW_HEIGHT_FULL = 660, WINDOW_HEIGHT_NO_RECOVER = 540;

    Ref<Object> _btnRecoverObj;

    void OnClickBtnNewData();
    void OnClickBtnInheritData();
    void OnClickBtnRecoverData();
};
