// Sums up what a mallet has brought, by the kinds of money.
#pragma once

#include "client/rewards/draws/KozuchiCommon.h"
#include "client/rewards/login/LoginBonusDialog.h"

namespace engine { class Text; }

class KozuchiResultPopup : public LoginBonusDialog {
    COMPONENT(KozuchiResultPopup, LoginBonusDialog)

    std::vector<Ref<Text>> _countTexts, _valueTexts;
    Ref<Text> _totalValueText;

public:
    void Setup(const std::vector<KozuchiCommon::MoneyElm>& moneys);
};
