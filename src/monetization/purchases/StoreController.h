#pragma once

#include "monetization/stores/base/StoreRecords.h"

namespace monetization {

class LegacyStoreAdapter;

/// Runs one store for the whole run: it connects, keeps the listed products, and holds every paid order until the
/// game confirms it. Each transaction is announced once, however often the store reports it.
class StoreController : public Object {
public:
    /// Told the failure, or nothing on success.
    using FetchHandler = std::function<void(std::optional<InitializationFailureReason>)>;

    Event<> OnInitialized;
    /// With a message, which may be empty.
    Event<InitializationFailureReason, const std::string&> OnInitializeFailed;
    Event<const Product&> OnPurchasePending;
    /// With the product's id.
    Event<const std::string&, PurchaseFailureReason> OnPurchaseFailed;

    /// Without a store, the start fails.
    void Initialize(std::shared_ptr<LegacyStoreAdapter> adapter, ProductDefinitions registered);
    bool IsInitialized() const { return isInitialized; }
    void FetchAdditionalProducts(const ProductDefinitions& additional, FetchHandler done);

    const std::vector<Product>& Products() const { return products; }
    /// A product that was paid for and never confirmed is announced at once, without a second payment.
    void InitiatePurchase(const std::string& productId);
    /// Finishes the product's oldest pending order.
    void ConfirmPendingPurchase(const std::string& productId);

private:
    void FetchRegisteredProducts();
    void HandleConnectionFailed(const std::string& message, bool isRetryable);
    void HandleProducts(const std::vector<ProductDescription>& descriptions);
    void HandleProductsFailed(InitializationFailureReason reason);
    void AddProduct(const ProductDefinition& definition, const ProductDescription& description);
    void HandleOrder(const PendingOrder& order);
    void HandleFailedOrder(const FailedOrder& order);
    void Announce(PendingOrder order);
    Product* FindProduct(const std::string& productId);
    std::vector<PendingOrder>::iterator FindOrder(const std::string& productId);

    std::shared_ptr<LegacyStoreAdapter> store;
    ProductDefinitions definitions;
    std::vector<Product> products;
    std::vector<PendingOrder> pendingOrders;
    FetchHandler additionalFetch;
    bool isInitialized = false;
};

} // namespace monetization
