// What the game's server offers in the ball store.
#pragma once

#include "client/store/billing/AndroidIAB.h"
#include "engine/text/DateTime.h"

namespace Qm::WorkData::Result::Billing::Billing::GetPurchases { struct PurchasesWork; }

namespace PBStorePurchase {

enum class AGE_STATE { Unregistered = 0, Kids = 1, Teen = 2, Adult = 3 };

struct StoreItem {
    std::uint32_t PurchaseId = 0;                  // by the server's count
    std::string ProductId;                         // in the phone's shop
    std::uint32_t IconId = 0;
    int Priority = 0, Kind = 0, LimitNum = 0;      // kinds other than 0 are limited
    std::uint32_t PurchaseCnt = 0;                 // that are left of a limited one
    std::uint32_t VmAmounts = 0, VmAmountsFree = 0;
    engine::DateTime StartDt, EndDt;
    OrvaneCommonIAB::ProductInfo ProductInfo;      // what the shop says to it

    explicit StoreItem(const Qm::WorkData::Result::Billing::Billing::GetPurchases::PurchasesWork& work);
    bool IsValid(engine::DateTime checkDt) const { return (!Kind || PurchaseCnt) && StartDt <= checkDt && checkDt < EndDt; }
};

}    // namespace PBStorePurchase
