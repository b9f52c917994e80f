// Coin stores, the store for premium currency with its purchases, and recoveries.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Store.h"

namespace Qm::WorkData {

namespace Common { struct DatetimeRangeValueWork; struct DispStringWork; }

namespace Mode::PbStore {

// Mode > PbStore
struct PbStoreWork : WorkNode {
    CHILDREN(Common::DatetimeRangeValueWork, CampaignDts)
};

}    // namespace Mode::PbStore

namespace Mode::CoinStore {

// Mode > CoinStore > BuyCounters[id]
struct BuyCounterWork : WorkNode {
    KEY(uint32, CoinStoreItemId)
    KEY(uint32, BuyCnt)
    KEY(uint32, DailyBuyCnt)
    KEY(uint32, WeeklyBuyCnt)
    KEY(uint32, MonthlyBuyCnt)
    KEY(date, LastUpdateDt)    // the counts of a day, week and month are those of this date
};

// Mode > CoinStore
struct CoinStoreWork : WorkNode {
    CHILDREN(BuyCounterWork, BuyCounters)    // by coin-store item id
};

}    // namespace Mode::CoinStore

namespace Result::Billing::Billing::GetPurchases {

// Result > Billing > GetPurchases > Purchases[id]
struct PurchasesWork : WorkNode {
    KEY(uint32, PurchaseId)
    KEY(text, ProductId)    // the platform's
    KEY(text, Price)
    KEY(text, Currency)
    KEY(text, Name)
    KEY(text, Description)
    KEY(uint32, IconId)
    KEY(int32, Priority)
    KEY(int32, Kind)    // 0: no limit
    KEY(int32, LimitNum)
    KEY(uint32, VmAmounts)    // premium currency
    KEY(uint32, VmAmountsFree)    // more of it for free
    KEY(text, StartTime)    // a date and time
    KEY(text, EndTime)    // a date and time, no longer part of it
    KEY(uint32, PurchaseCnt)    // that are left if there is a limit
};

}    // namespace Result::Billing::Billing::GetPurchases

namespace Result::Billing::Billing::Regist {

// Result > Billing > Regist > BillingState
struct BillingStateWork : WorkNode {
    KEY(text, Nonce)    // empty: the purchase may not go on
};

}    // namespace Result::Billing::Billing::Regist

namespace Result::Mode::Store {

// Result > Mode > Store > RecoverBp
struct RecoverBpWork : WorkNode {
    KEY(bool, IsRecoverBp)
    KEY_ENUM(CSDEF::STORE::RECOVERY_RESULT, RecoveryStatus)    // why not
};

// Result > Mode > Store
struct StoreWork : WorkNode {
    CHILD(RecoverBpWork, RecoverBp)
};

}    // namespace Result::Mode::Store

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

// Result > Billing > Regist
struct RegistWork : WorkNode {
    CHILD(Regist::BillingStateWork, BillingState)
};

// Result > Billing > Complete
struct CompleteWork : WorkNode {
    CHILD(UserWork, User)
    KEY(int32, IabError)    // 0 and -4: accepted, -9: accepted with a notice, others: not accepted

    bool IsAccepted() const;    // never without an answer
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
