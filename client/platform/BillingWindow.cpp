/*
 * Shows one product over the game and hands the pressed button to whoever opened the window. Open
 * fills in the texts and keeps the answer, and OnClickPayment calls it and destroys the window.
 */
#include "client/platform/BillingWindow.h"

#include "client/platform/PhoneWindow.h"
#include "engine/ui/Text.h"

STORED(BillingWindow, _title, _description, _price)
HANDLERS(BillingWindow, OnClickPayment)

void BillingWindow::Open(const BillingActivity::SkuDetails& product, std::function<void(Payment)> answer) {
    const auto object = PhoneWindow::SpawnOverGame("UI/BillingWindow");
    // With no window there is no button to press, so the buyer gets his answer here.
    if (!object) return answer(Payment::CANCELED);
    const auto window = object->Get<BillingWindow>();
    window->_title->SetText(product.title);
    window->_description->SetText(product.description);
    window->_price->SetText(product.price);
    window->_answer = std::move(answer);
}

void BillingWindow::OnEnabled() {
    PopupBase::OnEnabled();
    World::SetTimeScale(0);
}

void BillingWindow::OnDisabled() {
    PopupBase::OnDisabled();
    World::SetTimeScale(1);
}

void BillingWindow::OnClickPayment(int payment) {
    // The answer is taken out before it's called, so a second press finds it empty and can't pay
    // twice.
    if (const auto answer = std::exchange(_answer, {})) answer(Payment(payment));
    Destroy(Owner());
}
