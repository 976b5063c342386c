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
    billing->QueryPurchases(Handler(&StandardStore::Deliver, *listed));
}

void StandardStore::Deliver(const std::vector<Billing::Product>& listed, const std::vector<Billing::Purchase>& owned) {
    std::vector<ProductDescription> products;
    for (const auto& item : listed) {
        products.push_back({item.id, {item.priceText, item.title, item.description, item.currencyCode, item.price}});
        for (const auto& purchase : owned) {
            if (purchase.productId == item.id && purchase.finished) products.back().receipt = purchase.receipt;
        }
    }
    LegacyOnProductsRetrieved(std::move(products));
    for (const auto& purchase : owned) {
        if (!purchase.finished) Report(purchase);
    }
}

void StandardStore::LegacyPurchase(const ProductDefinition& product, const std::string&) {
    billing->Buy(product.GetStoreSpecificId(), Handler(&StandardStore::HandlePurchase, product.id));
}

void StandardStore::HandlePurchase(const std::string& productId, const Billing::PurchaseAnswer& answer) {
    if (answer.status == Billing::Status::Success) return Report(answer.purchase);
    auto reason = PurchaseFailureReason::Unknown;
    if (answer.status == Billing::Status::Cancelled) reason = PurchaseFailureReason::UserCancelled;
    if (answer.status == Billing::Status::Unavailable) reason = PurchaseFailureReason::PurchasingUnavailable;
    LegacyOnPurchaseFailed(productId, reason, answer.message);
}

void StandardStore::Report(const Billing::Purchase& purchase) {
    LegacyOnPurchaseSucceeded(purchase.productId, {purchase.receipt, purchase.transactionId});
}

void StandardStore::LegacyFinishTransaction(const ProductDefinition&, const std::string& transactionId) {
    billing->Finish(transactionId);
}

} // namespace monetization
