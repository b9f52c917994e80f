// Where the account that the player wants on this device is known.
#pragma once

#include "client/boot/title/TitlePopupBase.h"

namespace engine { class Button; class CanvasGroup; class InputField; class Text; }

class TitleMigratePopup : public TitlePopupBase {
    COMPONENT(TitleMigratePopup, TitlePopupBase)

public:
    enum class Type { None = 0, OrvaneId = 1, OsId = 2, PlayerId = 3 };

    void Setup() override;
    void Open() override;
    bool IsBusy() const override { return !_checking.IsFree() || TitlePopupBase::IsBusy(); }
    Type MigrateType() const { return Type(answer()); }
    const std::string& OrvaneId() const { return _orvaneId; }    // a code that is good for one time
    std::string PlayerId() const;

private:
    static constexpr float WINDOW_HEIGHT_FULL = 800, WINDOW_HEIGHT_NO_RECOVER = 680;

    Ref<CanvasGroup> _cvg;
    Ref<Text> _osText;
    Ref<Object> _playerIdRootObj;                  // for developers
    Ref<InputField> _playerIdText;
    std::string _orvaneId;
    Counted _checking;

    void OnClickBtnOrvaneId();
    void OnClickBtnOsId();
    void OnClickBtnPlayerId();
    Routine orvaneIdCheckProc();
};
