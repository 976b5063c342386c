#include "monetization/stores/StandardStore.h"

#include "platform/Platform.h"

namespace monetization {

void StandardStore::LegacyInitialize() {
    billing = Device().store;
    if (!billing) return HandleConnection(false);
    billing->Connect(Handler(&StandardStore::HandleConnection));
}

void StandardStore::HandleConnection(bool connected) {
    if (!connected) return LegacyOnSetupFailed(InitializationFailureReason::PurchasingUnavailable);
    LegacyOnStoreConnected();
}

void StandardStore::LegacyRetrieveProducts(const ProductDefinitions& definitions) {
    billing->QueryProducts(StoreSpecificIdsOf(definitions), Handler(&StandardStore::HandleProducts));
}

void StandardStore::HandleProducts(const std::optional<std::vector<Billing::Product>>& listed) {
    if (!listed) return LegacyOnSetupFailed(InitializationFailureReason::NoProductsAvailable);
    std::vector<ProductDescription> products;
    for (const auto& item : *listed)
        products.push_back({item.id, {item.priceText, item.title, item.description, item.currencyCode, item.price}});
    LegacyOnProductsRetrieved(std::move(products));
}

void StandardStore::LegacyRetrievePurchases() {
    billing->QueryPurchases(Handler(&StandardStore::HandleOwnedPurchases));
}

void StandardStore::HandleOwnedPurchases(const std::optional<std::vector<Billing::Purchase>>& purchases) {
    if (!purchases) return OnPurchasesFetchFailed();
    std::vector<OwnedPurchase> owned;
    for (const auto& purchase : *purchases)
        owned.push_back({purchase.productId, {purchase.receipt, purchase.transactionId}, purchase.finished});
    LegacyOnPurchasesRetrieved(owned);
}

void StandardStore::LegacyPurchase(const ProductDefinition& product, const std::string&) {
    billing->Buy(product.GetStoreSpecificId(), Handler(&StandardStore::HandlePurchase, Attempt(), product.id));
}

void StandardStore::HandlePurchase(int attempt, const std::string& productId, const Billing::PurchaseAnswer& answer) {
    const Billing::Purchase& purchase = answer.purchase;
    if (answer.status == Billing::Status::Success)
        return LegacyOnPurchaseSucceeded(purchase.productId, {purchase.receipt, purchase.transactionId});
    auto reason = PurchaseFailureReason::Unknown;
    if (answer.status == Billing::Status::Cancelled) reason = PurchaseFailureReason::UserCancelled;
    if (answer.status == Billing::Status::Unavailable) reason = PurchaseFailureReason::PurchasingUnavailable;
    LegacyOnPurchaseFailed(attempt, productId, reason, answer.message);
}

void StandardStore::LegacyFinishTransaction(const ProductDefinition&, const std::string& transactionId) {
    billing->Finish(transactionId);
}

} // namespace monetization
