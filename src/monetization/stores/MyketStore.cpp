#include "monetization/stores/MyketStore.h"

#include "monetization/stores/base/QMLog.h"
#include "platform/Platform.h"

namespace monetization {
namespace {

StoreOrderInfo InfoOf(const platform::MyketBilling::PurchaseInfo& purchase) {
    return {purchase.originalJson, purchase.transactionId, purchase.signature, purchase.receipt};
}

} // namespace

void MyketStore::LegacyInitialize() {
    billing = Device().myket;
    if (!billing) return HandleBillingNotSupported("");
    billing->Start({
        .billingSupported = Handler(&MyketStore::HandleBillingSupported),
        .billingNotSupported = Handler(&MyketStore::HandleBillingNotSupported),
        .skuDetailsSucceeded = Handler(&MyketStore::HandleSkuDetails),
        .skuDetailsFailed = Handler(&MyketStore::HandleSkuDetailsFailed),
        .purchasesSucceeded = Handler(&MyketStore::HandleOwnedPurchases),
        .purchasesFailed = Handler(&MyketStore::HandleOwnedPurchasesFailed),
        .purchaseSucceeded = Handler(&MyketStore::HandlePurchase),
        .purchaseFailed = Handler(&MyketStore::HandlePurchaseFailed),
        .consumeSucceeded = [](const std::string& productId) { QMLog::Log("Consume Success :" + productId); },
        .consumeFailed = [](const std::string& error) { QMLog::Log("Consume failed :" + error); },
    });
}

void MyketStore::HandleBillingSupported() {
    QMLog::Log("Myket is inited.");
    LegacyOnStoreConnected();
}

void MyketStore::HandleBillingNotSupported(const std::string&) {
    QMLog::Log("Myket Can't init !");
    LegacyOnSetupFailed(InitializationFailureReason::PurchasingUnavailable);
}

void MyketStore::LegacyRetrieveProducts(const ProductDefinitions& definitions) {
    if (expectedProducts.empty()) expectedProducts = definitions;
    billing->QuerySkuDetails(PlainIdsOf(definitions));
}

void MyketStore::HandleSkuDetails(const std::vector<platform::SkuDetails>& details) {
    if (details.empty()) QMLog::LogError("No product found");
    Deliver(details);
}

void MyketStore::HandleSkuDetailsFailed(const std::string&) {
    RetryRetrieval(expectedProducts);
}

void MyketStore::LegacyRetrievePurchases() {
    billing->QueryPurchases();
}

void MyketStore::HandleOwnedPurchases(const std::vector<Billing::PurchaseInfo>& purchases) {
    std::vector<OwnedPurchase> owned;
    for (const Billing::PurchaseInfo& purchase : purchases)
        owned.push_back({purchase.productId, InfoOf(purchase)});
    LegacyOnPurchasesRetrieved(owned);
}

void MyketStore::HandleOwnedPurchasesFailed(const std::string&) {
    OnPurchasesFetchFailed();
}

void MyketStore::LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) {
    purchasingProduct = product.id;
    billing->Purchase(product.id, developerPayload);
}

void MyketStore::HandlePurchase(const Billing::PurchaseInfo& purchase) {
    LegacyOnPurchaseSucceeded(purchase.productId, InfoOf(purchase));
}

void MyketStore::HandlePurchaseFailed(const std::string& error) {
    QMLog::Log("Purchase Failed :" + error);
    LegacyOnPurchaseFailed(Attempt(), purchasingProduct, PurchaseFailureReason::Unknown, error);
}

void MyketStore::LegacyFinishTransaction(const ProductDefinition& product, const std::string&) {
    billing->Consume(product.id);
}

} // namespace monetization
