// Where players pay in the phone's shop. It stands for what a phone shows over the game, which rests meanwhile.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/platform/BillingActivity.h"

namespace engine { class Text; }

class BillingWindow : public PopupBase {
    COMPONENT(BillingWindow, PopupBase)

public:
    enum class Payment { CANCELED, PAID, REFUSED, SLOW };    // each is a button

    static void Open(const BillingActivity::SkuDetails& product, std::function<void(Payment)> answer);
    void OnClickPayment(int payment);
    void OnBackKeyRecieved() override { OnClickPayment(int(Payment::CANCELED)); }

private:
    Ref<Text> _title, _description, _price;
    std::function<void(Payment)> _answer;

    void OnEnabled() override;
    void OnDisabled() override;
};
