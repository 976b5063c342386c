#pragma once

#include "monetization/stores/base/LegacyStoreAdapter.h"
#include "platform/billing/StoreBilling.h"

namespace monetization {

/// Sells through the platform's own store.
class StandardStore : public LegacyStoreAdapter {
protected:
    void LegacyInitialize() override;
    void LegacyRetrieveProducts(const ProductDefinitions& definitions) override;
    void LegacyRetrievePurchases() override;
    void LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) override;
    void LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) override;

private:
    using Billing = platform::StoreBilling;

    void HandleConnection(bool connected);
    void HandleProducts(const std::optional<std::vector<Billing::Product>>& listed);
    void HandleOwnedPurchases(const std::optional<std::vector<Billing::Purchase>>& purchases);
    void HandlePurchase(int attempt, const std::string& productId, const Billing::PurchaseAnswer& answer);

    std::shared_ptr<Billing> billing;
};

} // namespace monetization
