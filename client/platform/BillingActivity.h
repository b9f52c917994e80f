// The phone's shop: what it sells, the window where players pay, and what they have paid for until the game has taken it. All
// answers come on a thread of its own. There is no shop behind this one, so nothing costs anything.
#pragma once

#include "engine/data/Data.h"

#include <functional>

namespace BillingActivity {

enum class Response { SUCCESS = 0, FAILED = -1, CANCELED = -2 };

struct SkuDetails {
    std::string sku, title, description, price;    // the price as players read it
    std::int64_t priceAmountMicros = 0;
    std::string priceCurrencyCode;
};

struct PurchaseInfo {
    std::string sku, orderId, token;
    std::string originalJson, signature;           // what servers check
    std::string developerPayload;
    std::string comesOn;                           // if the payment takes long; until then the shop doesn't tell of it
    RECORD(sku, orderId, token, originalJson, signature, developerPayload, comesOn)
};

void Initialize(std::string publicKey, bool isDebuggable);
bool CanMakePayment();
void GetItemDetails(std::vector<std::string> skus, std::function<void(Response, std::vector<SkuDetails>)> listener);
void GetInventory(std::function<void(Response, std::vector<PurchaseInfo>)> listener);
void BuyItem(std::string sku, std::string developerPayload, std::function<void(Response, PurchaseInfo)> listener);
void ConsumeItem(PurchaseInfo purchase, std::function<void(Response)> listener);

// What may go wrong, besides what players choose in the window.
struct Troubles { bool noPayments = false, noDetails = false, noConsuming = false; };
inline Troubles Trouble;

}    // namespace BillingActivity
