// Store
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Store.h"

namespace Qm::WorkData {

namespace Common { struct DatetimeRangeValueWork; struct DispStringWork; }

namespace Mode::CoinStore {

// Mode > CoinStore > BuyCounters[id]
struct BuyCounterWork : WorkNode {
    KEY(uint32, CoinStoreItemId)
    KEY(uint32, BuyCnt)
    KEY(uint32, DailyBuyCnt)
    KEY(uint32, WeeklyBuyCnt)
    KEY(uint32, MonthlyBuyCnt)
    KEY(date, LastUpdateDt)
};

// Mode > CoinStore
struct CoinStoreWork : WorkNode {
    CHILDREN(BuyCounterWork, BuyCounters)
};

}    // namespace Mode::CoinStore

namespace Mode::PbStore {

// Mode > PbStore
struct PbStoreWork : WorkNode {
    CHILDREN(Common::DatetimeRangeValueWork, CampaignDts)
};

}    // namespace Mode::PbStore

namespace Result::Mode::Store {

// Result > Mode > Store > RecoverBp
struct RecoverBpWork : WorkNode {
    KEY(bool, IsRecoverBp)
    KEY_ENUM(CSDEF::STORE::RECOVERY_RESULT, RecoveryStatus)
};

// Result > Mode > Store
struct StoreWork : WorkNode {
    CHILD(RecoverBpWork, RecoverBp)
};

}    // namespace Result::Mode::Store

namespace Result::Billing::Billing::GetPurchases {

// Result > Billing > GetPurchases > Purchases[id]
struct PurchasesWork : WorkNode {
    KEY(uint32, PurchaseId)
    KEY(text, ProductId)
    KEY(text, Price)
    KEY(text, Currency)
    KEY(text, Name)
    KEY(text, Description)
    KEY(uint32, IconId)
    KEY(int32, Priority)
    KEY(int32, Kind)
    KEY(int32, LimitNum)
    KEY(uint32, VmAmounts)
    KEY(uint32, VmAmountsFree)
    KEY(text, StartTime)
    KEY(text, EndTime)
    KEY(uint32, PurchaseCnt)
};

}    // namespace Result::Billing::Billing::GetPurchases

namespace Result::Billing::Billing {

// Result > Billing > GetPurchases > User
struct UserWork : WorkNode {
    KEY(int32, Age)
    KEY(uint32, PaymentTotal)
    KEY(uint32, PaymentLimit)
};

// Result > Billing > GetPurchases
struct GetPurchasesWork : WorkNode {
    CHILDREN(GetPurchases::PurchasesWork, Purchases)
    CHILD(UserWork, User)
};

// Result > Billing > VerifyCanBuy
struct VerifyCanBuyWork : WorkNode {
    KEY(bool, CanBuy)
    KEY(bool, IsRegistedAge)
    CHILD(Qm::WorkData::Common::DispStringWork, ErrorDlgTitle)
    CHILD(Qm::WorkData::Common::DispStringWork, ErrorDlgMessage)
    CHILD(UserWork, User)
};

}    // namespace Result::Billing::Billing

namespace Result::Billing::Billing::Regist {

// Result > Billing > Regist > BillingState
struct BillingStateWork : WorkNode {
    KEY(text, Nonce)
};

}    // namespace Result::Billing::Billing::Regist

namespace Result::Billing::Billing {

// Result > Billing > Regist
struct RegistWork : WorkNode {
    CHILD(Regist::BillingStateWork, BillingState)
};

// Result > Billing > Complete
struct CompleteWork : WorkNode {
    CHILD(UserWork, User)
    KEY(int32, IabError)
};

}    // namespace Result::Billing::Billing

namespace Result::Billing {

// Result > Billing
struct BillingWork : WorkNode {
    CHILD(Billing::GetPurchasesWork, GetPurchases)
    CHILD(Billing::VerifyCanBuyWork, VerifyCanBuy)
    CHILD(Billing::RegistWork, Regist)
    CHILD(Billing::CompleteWork, Complete)
};

}    // namespace Result::Billing

}    // namespace Qm::WorkData
