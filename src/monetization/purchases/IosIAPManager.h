#pragma once

#include "monetization/purchases/IAPManager.h"

namespace monetization {

/// The purchase service of the iOS build. It always sells through the platform's store, covers the game while a
/// purchase is in flight, and can restore transactions.
class IosIAPManager : public IAPManager {
public:
    bool Initialized() const override { return IAPManager::Initialized() && !IsInitializing(); }
    /// Translates the id through the SKU table first.
    std::optional<AppStoreProduct> GetProduct(const std::string& sku) const override;
    void RestoreTransactions() override;

protected:
    std::shared_ptr<PlatformIapStoreManager> MakeStoreManager() const override;
    void OnProductsStored(const std::vector<AppStoreProduct>& products) const override;
    void SetPurchaseInFlight(bool inFlight) override;
};

} // namespace monetization
