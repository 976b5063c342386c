#pragma once

#include "monetization/stores/base/RialStoreAdapter.h"
#include "platform/billing/MyketBilling.h"

namespace monetization {

/// Sells through the Myket store, which reports a failed purchase without saying which one.
class MyketStore : public RialStoreAdapter {
public:
    MyketStore() : RialStoreAdapter("صفر") {}

protected:
    void LegacyInitialize() override;
    void LegacyRetrieveProducts(const ProductDefinitions& definitions) override;
    void LegacyRetrievePurchases() override;
    void LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) override;
    void LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) override;

private:
    using Billing = platform::MyketBilling;

    void HandleBillingSupported();
    void HandleBillingNotSupported(const std::string& error);
    void HandleSkuDetails(const std::vector<platform::SkuDetails>& details);
    void HandleSkuDetailsFailed(const std::string& error);
    void HandleOwnedPurchases(const std::vector<Billing::PurchaseInfo>& purchases);
    void HandleOwnedPurchasesFailed(const std::string& error);
    void HandlePurchase(const Billing::PurchaseInfo& purchase);
    void HandlePurchaseFailed(const std::string& error);

    std::shared_ptr<Billing> billing;
    std::string purchasingProduct;
    ProductDefinitions expectedProducts;
};

} // namespace monetization
