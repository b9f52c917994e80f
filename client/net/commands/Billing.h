// Purchases.
#pragma once

#include "client/net/Command.h"

namespace Qm::Net::Billing {

// Complete carries the receipt without a purchase_id, while Regist and VerifyCanBuy name the
// purchase by that number. A price is a bare double, so the currency text has to go with it in
// both commands that send one.
COMMAND(Complete, "billing.Complete", (text) receipt, (double) price, (text) currency, (text) adid, (text) idfv,
        (text) idfa, (text) android_id, (text) gps_adid)
COMMAND(GetPurchases, "billing.GetPurchases")
COMMAND(Regist, "billing.Regist", (uint32) purchase_id, (double) price, (text) currency, (text) timezone,
        (text) syslanguage)
COMMAND(SetUserAge, "billing.SetUserAge", (int32) birthyear, (int32) birthmonth, (int32) age)
COMMAND(VerifyCanBuy, "billing.VerifyCanBuy", (uint32) purchase_id)

}    // namespace Qm::Net::Billing
