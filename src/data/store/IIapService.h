#pragma once

#include "data/store/AppStoreProduct.h"
#include "data/store/PurchasedGoods.h"

namespace monetization {
struct Product;
}

namespace data {

/// The one way to sell for real money. The game itself grants what is paid for, whenever the payment becomes known, and
/// saves it; a seller only shows it.
class IIapService {
public:
    using Callback = std::function<void()>;
    using GoodsCallback = std::function<void(const PurchasedGoods&)>;

    /// The store has listed more products: whoever shows a price already looks it up again.
    static inline Event<> OnProductsListed;

    virtual ~IIapService() = default;

    virtual bool Initialized() const = 0;
    /// Takes over the products that the store has listed so far.
    virtual void OnGetAllProducts() = 0;
    /// From now on paid orders are granted: the save is loaded, and the cloud's copies were looked at.
    virtual void StartDelivery() = 0;
    /// Runs exactly one of the callbacks, once; either may be empty, and either may run before this returns. Those of a
    /// second call for the same product replace the first's until the purchase ends. A payment that becomes known after
    /// `OnFail`, or in another scene, is granted all the same, and its goods are for `TakeUnshownGoods`. A `reason`
    /// takes the place of the product's own in the reports of its currency.
    virtual void Purchase(const std::string& productSku, GoodsCallback OnSuccess, Callback OnFail,
                          SinkSourceReason reason = SinkSourceReason::Unknown) = 0;
    /// That product is being bought, or was paid for and waits for its goods.
    virtual bool IsPending(const std::string& sku) const = 0;
    /// What was granted without a seller who waited for it. Each is given once.
    virtual std::vector<PurchasedGoods> TakeUnshownGoods() = 0;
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
