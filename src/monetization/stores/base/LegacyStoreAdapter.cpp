#include "monetization/stores/base/LegacyStoreAdapter.h"

namespace monetization {
namespace {

bool IsKnownAs(const ProductDefinition& definition, const std::string& productId) {
    return definition.id == productId || definition.GetStoreSpecificId() == productId;
}

} // namespace

void LegacyStoreAdapter::Connect() {
    connectionState = ConnectionState::Connecting;
    LegacyInitialize();
}

void LegacyStoreAdapter::FetchProducts(const ProductDefinitions& definitions) {
    _latestProductDefs = definitions;
    LegacyRetrieveProducts(definitions);
}

void LegacyStoreAdapter::Purchase(const Cart& cart) {
    _currentCart = cart;
    ++currentAttempt;
    if (cart.empty()) return OnPurchaseFailed({cart, PurchaseFailureReason::Unknown, "Cart is empty"});
    LegacyPurchase(cart.front(), "");
}

void LegacyStoreAdapter::FinishTransaction(const PendingOrder& order) {
    if (order.cart.empty()) return;
    LegacyFinishTransaction(order.cart.front(), order.info.TransactionID);
    OnOrderConfirmed(order.info.TransactionID);
}

void LegacyStoreAdapter::LegacyOnStoreConnected() {
    connectionState = ConnectionState::Connected;
    OnConnected();
}

void LegacyStoreAdapter::LegacyOnStoreConnectionFailed(const std::string& message, bool isRetryable) {
    connectionState = ConnectionState::Disconnected;
    OnConnectionFailed(message, isRetryable);
}

void LegacyStoreAdapter::LegacyOnSetupFailed(InitializationFailureReason reason) {
    if (connectionState != ConnectionState::Connected) LegacyOnStoreConnectionFailed(EnumName(reason), false);
    OnProductsFetchFailed(reason);
}

void LegacyStoreAdapter::LegacyOnProductsRetrieved(std::vector<ProductDescription> products) {
    OnProductsFetched(products);
}

void LegacyStoreAdapter::LegacyOnPurchasesRetrieved(const std::vector<OwnedPurchase>& purchases) {
    for (const OwnedPurchase& purchase : purchases) {
        if (purchase.isFinished) {
            OnReceiptFound(purchase.productId, purchase.info.Receipt);
        } else {
            LegacyOnPurchaseSucceeded(purchase.productId, purchase.info);
        }
    }
    OnPurchasesFetched();
}

void LegacyStoreAdapter::LegacyOnPurchaseSucceeded(const std::string& productId, StoreOrderInfo info) {
    if (info.PurchaseToken.empty()) info.PurchaseToken = info.TransactionID;
    OnPurchaseSucceeded({TakeCart(productId), std::move(info)});
}

void LegacyStoreAdapter::LegacyOnPurchaseFailed(int attempt, const std::string& productId, PurchaseFailureReason reason,
                                                const std::string& message) {
    if (attempt != currentAttempt) return;
    ++currentAttempt;
    OnPurchaseFailed({TakeCart(productId), reason, message});
}

Cart LegacyStoreAdapter::TakeCart(const std::string& productId) {
    if (!_currentCart.empty() && IsKnownAs(_currentCart.front(), productId)) return std::exchange(_currentCart, {});
    return BuildCartForProduct(productId);
}

Cart LegacyStoreAdapter::BuildCartForProduct(const std::string& productId) const {
    for (const auto& definition : _latestProductDefs) {
        if (IsKnownAs(definition, productId)) return {definition};
    }
    return {ProductDefinition{productId}};
}

} // namespace monetization
