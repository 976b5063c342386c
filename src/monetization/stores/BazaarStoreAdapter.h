#pragma once

#include "monetization/stores/base/RialStoreAdapter.h"
#include "platform/billing/BazaarBilling.h"

namespace monetization {

/// Sells through the Bazaar store.
class BazaarStoreAdapter : public RialStoreAdapter {
public:
    BazaarStoreAdapter() : RialStoreAdapter("???") {}

protected:
    void LegacyInitialize() override;
    void LegacyRetrieveProducts(const ProductDefinitions& definitions) override;
    void LegacyRetrievePurchases() override;
    void LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) override;
    void LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) override;

private:
    using Billing = platform::BazaarBilling;

    void HandleConnection(Billing::Status status);
    void HandleSkuDetails(const ProductDefinitions& definitions,
                          const Billing::Answer<std::vector<platform::SkuDetails>>& answer);
    void HandleOwnedPurchases(const Billing::Answer<std::vector<Billing::PurchaseInfo>>& answer);
    void HandlePurchase(int attempt, const std::string& productId,
                        const Billing::Answer<Billing::PurchaseInfo>& answer);

    std::shared_ptr<Billing> payment;
};

} // namespace monetization
