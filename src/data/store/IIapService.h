#pragma once

#include "data/store/AppStoreProduct.h"
#include "foundation/Prelude.h"

namespace monetization {
struct Product;
}

namespace data {

/// The one way to sell for real money.
class IIapService {
public:
    using Callback = std::function<void()>;

    virtual ~IIapService() = default;

    virtual bool Initialized() const = 0;
    /// Takes over the products that the store has listed so far.
    virtual void OnGetAllProducts() = 0;
    /// Runs exactly one of the callbacks, once; either may be empty, and either may run before this returns.
    /// `OnSuccess` must grant the goods before it returns, whether or not the view that sold them still exists: the
    /// profile is saved and the purchase consumed right after it. If it throws, the purchase stays owed.
    virtual void Purchase(const std::string& productSku, Callback OnSuccess, Callback OnFail) = 0;
    virtual void GetPurchaseResult() = 0;
    /// At least one product is listed.
    virtual bool IsFetched() const = 0;
    virtual std::optional<AppStoreProduct> GetProduct(const std::string& sku) const = 0;
    virtual std::optional<AppStoreProduct> TryGetProduct(const std::string& sku) const = 0;
    virtual void ConfirmPendingPurchase(const monetization::Product& product) = 0;
    /// `DateTime::Min()` unless the store knows of a running subscription.
    virtual DateTime GetSubscriptionEndDate(const std::string& sku) const = 0;
    virtual void RestoreTransactions() = 0;
};

} // namespace data
