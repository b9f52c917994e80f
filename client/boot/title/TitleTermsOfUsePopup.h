// The terms that the player must accept before the game begins.
#pragma once

#include "client/boot/title/TitlePopupBase.h"

namespace engine { class Button; class Toggle; }

class TitleTermsOfUsePopup : public TitlePopupBase {
    COMPONENT(TitleTermsOfUsePopup, TitlePopupBase)

public:
    void Setup() override;
    bool IsBusy() const override;
    // Reads the base's number: 1 after the next button, 0 after the way back and also before any
    // answer, so ask only once IsActive is false.
    bool IsTermsNext() const { return answer() != 0; }    // accepted
    void Clear();

private:
    static constexpr float WINDOW_HEIGHT_FULL = 1020;

    Ref<Toggle> _tglAgree;
    Ref<Button> _btnNext;
    Ref<Object> _btnAdIdObj;
    // Last toggle state that was handled; a report of the same state plays no sound.
    bool _agreeState = false;

    void OnClickBtnContent();
    void OnClickBtnCurrency();
    void OnClickBtnPrivacy();
    void OnClickBtnAdId();
    void OnClickBtnNext();
    void OnValueChangeTglAgree(bool on);

    void read(const char* page, bool outside);
};
