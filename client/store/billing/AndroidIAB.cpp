/*
 * Turns the callbacks of BillingActivity into replies that a coroutine can poll. Each request
 * makes an empty shared slot, gives the shop a listener that holds it, and returns the slot at
 * once. The listener doesn't fill the slot itself but queues that through InAppBilling, so a reply
 * changes only when the main thread works off its queue.
 */
#include "client/store/billing/AndroidIAB.h"

#include "client/store/billing/InAppBilling.h"
#include "engine/data/Json.h"

namespace OrvaneCommonIAB {

// The shop gives prices in millionths of the currency unit: 1'990'000 becomes 1.99. The cast comes
// before the division, which would otherwise drop the fraction.
ProductInfo::ProductInfo(const BillingActivity::SkuDetails& details)
    : productId(details.sku), title(details.title), description(details.description), displayedPrice(details.price),
      currency(details.priceCurrencyCode), price(float(details.priceAmountMicros) / 1'000'000) {}

// The shop's JSON goes in as a string, unparsed, because the signature holds only for its exact
// text.
std::string Purchase::getReceipt() const { return ToJson(engine::Data::Table{{"receipt", info.originalJson}, {"signature", info.signature}}); }

Purchase::Payload Purchase::getPayload() const {
    // A payload that can't be parsed or read gives an empty one instead of an exception.
    try {
        Payload payload;
        engine::Read(payload, engine::ParseJson(info.developerPayload));
        return payload;
    } catch (const std::exception&) { return {}; }
}

namespace {

// What a listener of the shop is given, and where it goes.
template <class T> struct Listened {
    // Shared by the caller, the listener and the queued task, so the slot lives until the last of
    // them is done, even if the caller stops waiting.
    std::shared_ptr<std::optional<T>> reply = std::make_shared<std::optional<T>>();

    void operator()(T answer) const {
        InAppBilling::RunOnMainThread([reply = reply, answer = std::move(answer)] { *reply = answer; });
    }
};

}    // namespace

void AndroidIAB::initialize(const std::string& publicKey) { BillingActivity::Initialize(publicKey, false); }
bool AndroidIAB::canMakePayment() { return BillingActivity::CanMakePayment(); }

Reply<std::vector<ProductInfo>> AndroidIAB::getItemDetails(std::vector<std::string> productIds) {
    const Listened<std::vector<ProductInfo>> listened;
    // The response code isn't passed on; the reply holds whatever details came with it.
    BillingActivity::GetItemDetails(std::move(productIds), [listened](Response, auto details) { listened({details.begin(), details.end()}); });
    return listened.reply;
}

Reply<std::vector<Purchase>> AndroidIAB::getInventory() {
    const Listened<std::vector<Purchase>> listened;
    BillingActivity::GetInventory([listened](Response, auto purchases) {
        std::vector<Purchase> owned;
        for (auto& purchase : purchases) owned.push_back({purchase});
        listened(std::move(owned));
    });
    return listened.reply;
}

Reply<std::optional<Purchase>> AndroidIAB::buyItem(const ProductInfo& product, const std::string& nonce) {
    // A null pointer, not an empty reply: callers must test for it before they poll.
    if (!canMakePayment()) return nullptr;
    const Listened<std::optional<Purchase>> listened;
    // Travels with the purchase, so that getPayload can read nonce and price back from it later.
    const std::string payload = engine::ToJson(engine::Write(Purchase::Payload{nonce, product.price, product.currency}));
    BillingActivity::BuyItem(product.productId, payload, [listened](Response response, auto purchase) {
        // Two optionals lie inside each other: the outer one is empty until the shop answers, the
        // inner one is empty if the answer was anything but SUCCESS.
        listened(response == Response::SUCCESS ? std::optional(Purchase{std::move(purchase)}) : std::nullopt);
    });
    return listened.reply;
}

Reply<bool> AndroidIAB::consumeItem(const Purchase& purchase) {
    const Listened<bool> listened;
    BillingActivity::ConsumeItem(purchase.info, [listened](Response response) { listened(response == Response::SUCCESS); });
    return listened.reply;
}

}    // namespace OrvaneCommonIAB
