/*
 * Offers the Bazaar billing interface on top of a shared till. Purchases live in the till's
 * receipts, so the adapter holds no state beyond the pointer.
 */
#pragma once

#include "platform/billing/BazaarBilling.h"

#include <memory>

namespace sandbox {

// Declaring the class is enough here, because a shared_ptr member may point to an incomplete type.
class Till;

/// The till, speaking as the Bazaar store.
class SandboxBazaar : public platform::BazaarBilling {
public:
    explicit SandboxBazaar(std::shared_ptr<Till> till) : till(std::move(till)) {}

    void Connect(std::function<void(Status)> done) override;
    // Connect opens nothing that would have to be closed.
    void Disconnect() override {}
    void GetSkuDetails(const std::vector<std::string>& ids,
                       std::function<void(const Answer<std::vector<platform::SkuDetails>>&)> done) override;
    void GetPurchases(std::function<void(const Answer<std::vector<PurchaseInfo>>&)> done) override;
    void Purchase(const std::string& productId, const std::string& payload,
                  std::function<void(const Answer<PurchaseInfo>&)> done) override;
    void Consume(const std::string& transactionId) override;

private:
    Status QueryStatus() const;

    std::shared_ptr<Till> till;
};

} // namespace sandbox
