#pragma once

#include "monetization/stores/base/StoreRecords.h"

namespace monetization {

/// The base of every store's adapter. An adapter implements four operations and reports through the protected calls;
/// the base turns those reports into the orders and connection states that the store controller listens to.
class LegacyStoreAdapter : public Object {
public:
    Event<> OnConnected;
    /// With a message, and whether another try may help.
    Event<const std::string&, bool> OnConnectionFailed;
    /// May be raised more than once for one fetch.
    Event<const std::vector<ProductDescription>&> OnProductsFetched;
    Event<InitializationFailureReason> OnProductsFetchFailed;
    Event<const PendingOrder&> OnPurchaseSucceeded;
    Event<const FailedOrder&> OnPurchaseFailed;
    /// With the transaction's id.
    Event<const std::string&> OnOrderConfirmed;
    Event<const FailedOrder&> OnConfirmationFailed;
    Event<> OnPurchasesFetched;
    Event<> OnPurchasesFetchFailed;
    /// With the product's id and the receipt of a purchase that is finished.
    Event<const std::string&, const std::string&> OnReceiptFound;
    Event<const ProductDefinition&, bool> OnEntitlementChecked;

    void Connect();
    void FetchProducts(const ProductDefinitions& definitions);
    /// Reports every order that the player has paid for and the game has not finished.
    void FetchPurchases() { LegacyRetrievePurchases(); }
    /// Always reports the product as not entitled.
    void CheckEntitlement(const ProductDefinition& product) { OnEntitlementChecked(product, false); }
    void Purchase(const Cart& cart);
    /// Reports the confirmation at once, whatever becomes of the consume.
    virtual void FinishTransaction(const PendingOrder& order);

    ConnectionState StoreConnectionState() const { return connectionState; }
    /// False for a store that stays "connecting" and is to be asked for its products all the same.
    virtual bool ReportsConnection() const { return true; }

protected:
    virtual void LegacyInitialize() = 0;
    virtual void LegacyRetrieveProducts(const ProductDefinitions& definitions) = 0;
    /// A store that cannot be asked reports its orders by itself.
    virtual void LegacyRetrievePurchases() { LegacyOnPurchasesRetrieved({}); }
    virtual void LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) = 0;
    virtual void LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) = 0;

    void LegacyOnStoreConnected();
    void LegacyOnStoreConnectionFailed(const std::string& message, bool isRetryable);
    void LegacyOnSetupFailed(InitializationFailureReason reason);
    void LegacyOnProductsRetrieved(std::vector<ProductDescription> products);
    void LegacyOnPurchasesRetrieved(const std::vector<OwnedPurchase>& purchases);
    void LegacyOnPurchaseSucceeded(const std::string& productId, StoreOrderInfo info);
    /// `attempt` is the `Attempt()` that fails. A failure that comes again, or late, does not end the next one.
    void LegacyOnPurchaseFailed(int attempt, const std::string& productId, PurchaseFailureReason reason,
                                const std::string& message);
    int Attempt() const { return currentAttempt; }

    /// A method of the adapter as a store's callback, which does nothing once the adapter is gone.
    template <class Adapter, class... Args, class... Bound>
    auto Handler(void (Adapter::*method)(Args...), Bound... bound) {
        return WhileAlive(this, std::bind_front(method, static_cast<Adapter*>(this), std::move(bound)...));
    }

private:
    /// The cart in flight if the report is about it, else one built for the reported product.
    Cart TakeCart(const std::string& productId);
    Cart BuildCartForProduct(const std::string& productId) const;

    ProductDefinitions _latestProductDefs;
    Cart _currentCart;
    int currentAttempt = 0;
    ConnectionState connectionState = ConnectionState::Disconnected;
};

} // namespace monetization
