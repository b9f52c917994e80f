#include "client/platform/BillingWindow.h"

#include "client/framework/ui/CanvasManager.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/ui/Text.h"

STORED(BillingWindow, _title, _description, _price)
HANDLERS(BillingWindow, OnClickPayment)

void BillingWindow::Open(const BillingActivity::SkuDetails& product, std::function<void(Payment)> answer) {
    const auto layout = Resources::Load<Blueprint>("UI/BillingWindow");
    const auto canvas = Qm::CanvasManager::GetCanvas(Qm::CanvasManager::CANVAS_ID::OverlapFull);
    if (!layout || !canvas) return answer(Payment::CANCELED);
    const auto window = Spawn(layout->Top(), canvas)->Get<BillingWindow>();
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
    if (const auto answer = std::exchange(_answer, {})) answer(Payment(payment));
    Destroy(Owner());
}
