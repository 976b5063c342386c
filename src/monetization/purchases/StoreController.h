#pragma once

#include "monetization/stores/base/StoreRecords.h"

namespace monetization {

class LegacyStoreAdapter;

/// Runs one store for the whole run: it connects, keeps the listed products, and holds every paid order until the
/// game confirms it.
class StoreController : public Object {
public:
    /// Told the failure, or nothing on success.
    using FetchHandler = std::function<void(std::optional<InitializationFailureReason>)>;

    Event<> OnInitialized;
    /// With a message, which may be empty.
    Event<InitializationFailureReason, const std::string&> OnInitializeFailed;
    /// An order was reported, for the first time or again. It may be one of a product that the store no longer lists.
    Event<const PendingOrder&> OnPurchasePending;
    /// With the product's id.
    Event<const std::string&, PurchaseFailureReason> OnPurchaseFailed;
    /// The store has said what the player owns.
    Event<> OnPurchasesFetched;

    /// Without a store, the start fails.
    void Initialize(std::shared_ptr<LegacyStoreAdapter> adapter, ProductDefinitions registered);
    bool IsInitialized() const { return isInitialized; }
    void FetchAdditionalProducts(const ProductDefinitions& additional, FetchHandler done);
    /// Asks the store what the player owns, until it says so.
    void FetchPurchases();

    const std::vector<Product>& Products() const { return products; }
    const Product* FindProduct(const std::string& productId) const;
    /// Empty when there is none.
    std::string ReceiptOf(const std::string& productId) const;
    const std::vector<PendingOrder>& PendingOrders() const { return pendingOrders; }

    /// A product that was paid for and never confirmed is reported at once, without a second payment.
    void InitiatePurchase(const std::string& productId);
    /// Finishes the orders that the game is done with.
    void ConfirmPendingPurchases(const std::function<bool(const PendingOrder&)>& isDone);

private:
    void HandleConnected();
    void FetchRegisteredProducts();
    void FetchPurchasesLater();
    void HandleConnectionFailed(const std::string& message, bool isRetryable);
    void HandleProducts(const std::vector<ProductDescription>& descriptions);
    void HandleProductsFailed(InitializationFailureReason reason);
    void HandleOrder(const PendingOrder& order);
    void HandleFailedOrder(const FailedOrder& order);

    std::shared_ptr<LegacyStoreAdapter> store;
    ProductDefinitions definitions;
    std::vector<Product> products;
    std::vector<PendingOrder> pendingOrders;
    std::map<std::string, std::string> receipts;
    FetchHandler additionalFetch;
    TaskHandle nextFetch;
    bool isInitialized = false;
};

} // namespace monetization
