/*
 * Presents the till as the platform's store, with prices in dollars. Queries turn catalogue items
 * and receipts into the store's own types, and Buy runs the till's checkout. A purchase is listed
 * until Finish closes it, and a subscription for as long as it runs.
 */
#include "sandbox/store/SandboxStore.h"

#include "sandbox/store/Till.h"

namespace sandbox {
namespace {

using Billing = platform::StoreBilling;

// The till looks a subscription up by its transaction, so that is all a receipt needs to hold.
Billing::Purchase ToPurchase(const Receipt& receipt) {
    return {receipt.productId, receipt.transactionId, receipt.transactionId, receipt.finished};
}

Billing::Status ToStatus(Till::Outcome outcome) {
    if (outcome == Till::Outcome::Confirmed) return Billing::Status::Success;
    return outcome == Till::Outcome::Cancelled ? Billing::Status::Cancelled : Billing::Status::Failed;
}

} // namespace

void SandboxStore::Connect(std::function<void(bool)> done) {
    till->Answer(done, !till->failing);
}

void SandboxStore::QueryProducts(const std::vector<std::string>& ids,
                                 std::function<void(const std::optional<std::vector<Product>>&)> done) {
    // nullopt marks a failed query; a request with only unknown ids gets an empty list instead.
    if (till->failing) return till->Answer(done, std::nullopt);
    std::vector<Product> products;
    for (const auto& item : till->Find(ids)) {
        const Price price = PriceOf(item, Currency::Dollar);
        products.push_back({item.id, item.title, item.description, price.text, price.code, price.amount});
    }
    till->Answer(done, products);
}

void SandboxStore::QueryPurchases(std::function<void(const std::optional<std::vector<Purchase>>&)> done) {
    if (till->failing) return till->Answer(done, std::nullopt);
    std::vector<Purchase> purchases;
    for (const auto& receipt : till->Receipts()) {
        // Finishing does not hide a running subscription, since it must still be found on later
        // queries. Once it has expired, only an unfinished receipt keeps it listed.
        if (!receipt.finished || receipt.IsRunningSubscription()) purchases.push_back(ToPurchase(receipt));
    }
    till->Answer(done, purchases);
}

void SandboxStore::Buy(const std::string& productId, std::function<void(const PurchaseAnswer&)> done) {
    till->Checkout(productId, Currency::Dollar, [done](Till::Outcome outcome, const Receipt& receipt) {
        // A cancelled or failed checkout brings a default receipt, so the status has to be read
        // before the purchase.
        done({ToStatus(outcome), Till::Describe(outcome), ToPurchase(receipt)});
    });
}

void SandboxStore::Finish(const std::string& transactionId) {
    till->Finish(transactionId);
}

void SandboxStore::RestoreTransactions(std::function<void(bool, const std::string&)> done) {
    // Reports only whether the till works. The purchases themselves come from QueryPurchases.
    till->Answer(done, !till->failing, std::string());
}

std::optional<Billing::Subscription> SandboxStore::ReadSubscription(const std::string& receipt,
                                                                    const std::string& productId) const {
    for (const auto& kept : till->Receipts()) {
        // An expiry of 0 marks a product that is no subscription and so has no answer. An expired
        // subscription does have one: not running, with its past expiry. The failing flag plays no
        // part here.
        if (kept.transactionId != receipt || kept.productId != productId || kept.expiry == 0) continue;
        return Subscription{kept.IsRunningSubscription(), kept.expiry};
    }
    return std::nullopt;
}

} // namespace sandbox
