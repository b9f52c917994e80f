// The game's way to the phone's shop. Each answer comes to the main thread in a frame of its own:
//
//     const auto reply = AndroidIAB::getInventory();
//     co_await Until([reply] { return reply->has_value(); });
#pragma once

#include "client/platform/BillingActivity.h"

#include <memory>
#include <optional>
#include <vector>

namespace OrvaneCommonIAB {

using BillingActivity::Response;

struct ProductInfo {
    std::string productId, title, description, displayedPrice, currency;
    float price = 0;

    ProductInfo() = default;
    explicit ProductInfo(const BillingActivity::SkuDetails& details);
};

// What the player has paid for and the game hasn't taken yet.
struct Purchase {
    BillingActivity::PurchaseInfo info;

    const std::string& productId() const { return info.sku; }
    std::string getReceipt() const;                // for the server alone: it must not be logged

    // What was agreed on before: the server's word for this purchase, and what it cost. Empty if it wasn't begun here.
    struct Payload {
        std::string nonce;
        float price = 0;
        std::string currency;
        RECORD(nonce, price, currency)
    };
    Payload getPayload() const;
};

template <class T> using Reply = std::shared_ptr<const std::optional<T>>;    // empty until the shop has answered

namespace AndroidIAB {

void initialize(const std::string& publicKey);
bool canMakePayment();
Reply<std::vector<ProductInfo>> getItemDetails(std::vector<std::string> productIds);
Reply<std::vector<Purchase>> getInventory();
Reply<std::optional<Purchase>> buyItem(const ProductInfo& product, const std::string& nonce);    // none if nobody can pay now
Reply<bool> consumeItem(const Purchase& purchase);

}    // namespace AndroidIAB

}    // namespace OrvaneCommonIAB
