/*
 * Declares the platform store on top of a shared till. Answers come through callbacks, except for
 * ReadSubscription, which returns its result directly. After a purchase is delivered the caller
 * passes its transaction id to Finish; until then QueryPurchases returns it again.
 */
#pragma once

#include "platform/billing/StoreBilling.h"

#include <memory>

namespace sandbox {

class Till;

/// The till, speaking as the platform's own store.
class SandboxStore : public platform::StoreBilling {
public:
    explicit SandboxStore(std::shared_ptr<Till> till) : till(std::move(till)) {}

    std::string Name() const override { return "Sandbox"; }
    void Connect(std::function<void(bool)> done) override;
    void QueryProducts(const std::vector<std::string>& ids,
                       std::function<void(const std::optional<std::vector<Product>>&)> done) override;
    void QueryPurchases(std::function<void(const std::optional<std::vector<Purchase>>&)> done) override;
    void Buy(const std::string& productId, std::function<void(const PurchaseAnswer&)> done) override;
    void Finish(const std::string& transactionId) override;
    void RestoreTransactions(std::function<void(bool, const std::string&)> done) override;
    // Both the receipt, which is a transaction id here, and the product must match the same kept
    // receipt; otherwise the result is nullopt.
    std::optional<Subscription> ReadSubscription(const std::string& receipt,
                                                 const std::string& productId) const override;

private:
    std::shared_ptr<Till> till;
};

} // namespace sandbox
