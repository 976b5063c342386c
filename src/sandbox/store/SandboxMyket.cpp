/*
 * Serves the Myket billing interface from the till by raising the events given to Start, which
 * therefore has to come first. Queries answer with one event for success and another for failure.
 * A confirmed purchase stays unfinished until Consume looks it up by product and finishes it.
 */
#include "sandbox/store/SandboxMyket.h"

#include "sandbox/store/Till.h"

#include <algorithm>

namespace sandbox {
namespace {

platform::MyketBilling::PurchaseInfo ToPurchase(const Receipt& receipt) {
    return {receipt.productId, receipt.transactionId, receipt.transactionId, Till::kSignature, receipt.ToJson()};
}

} // namespace

void SandboxMyket::Refuse(const Failure& event) {
    // The text is that of a failed outcome, whatever the reason for the refusal.
    till->Answer(event, Till::Describe(Till::Outcome::Failed));
}

void SandboxMyket::Start(Events listener) {
    // Stored before the check, so that a refusal here and all later calls have their handlers.
    events = std::move(listener);
    if (till->failing) return Refuse(events.billingNotSupported);
    till->Answer(events.billingSupported);
}

void SandboxMyket::QuerySkuDetails(const std::vector<std::string>& ids) {
    if (till->failing) return Refuse(events.skuDetailsFailed);
    std::vector<platform::SkuDetails> details;
    for (const auto& item : till->Find(ids)) {
        details.push_back({item.id, item.title, PriceOf(item, Currency::Rial).text, item.description, "inapp"});
    }
    till->Answer(events.skuDetailsSucceeded, details);
}

void SandboxMyket::QueryPurchases() {
    if (till->failing) return Refuse(events.purchasesFailed);
    std::vector<PurchaseInfo> purchases;
    for (const auto& receipt : till->Unfinished())
        purchases.push_back(ToPurchase(receipt));
    till->Answer(events.purchasesSucceeded, purchases);
}

void SandboxMyket::Purchase(const std::string& productId, const std::string&) {
    // It consumes by product, so it sells none of which a purchase is still to be consumed.
    if (std::ranges::count(till->Unfinished(), productId, &Receipt::productId) > 0)
        return Refuse(events.purchaseFailed);
    // The events are copied into the callback, so an open sheet answers the handlers that were set
    // when the purchase began, even if Start is called again.
    till->Checkout(productId, Currency::Rial, [events = events](Till::Outcome outcome, const Receipt& receipt) {
        if (outcome != Till::Outcome::Confirmed) return events.purchaseFailed(Till::Describe(outcome));
        events.purchaseSucceeded(ToPurchase(receipt));
    });
}

void SandboxMyket::Consume(const std::string& productId) {
    for (const auto& receipt : till->Unfinished()) {
        // Finish is false when the till is failing or the file cannot be written; the search then
        // goes on to the next receipt of the product. At most one receipt is finished per call,
        // and if none is, the consume fails.
        if (receipt.productId != productId || !till->Finish(receipt.transactionId)) continue;
        return till->Answer(events.consumeSucceeded, productId);
    }
    Refuse(events.consumeFailed);
}

} // namespace sandbox
