#include "monetization/stores/MyketStore.h"

#include "monetization/stores/base/QMLog.h"
#include "platform/Platform.h"

namespace monetization {
namespace {

constexpr double kOwnedPurchasesWaitSeconds = 15;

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

void MyketStore::HandleSkuDetails(const std::vector<Billing::SkuDetails>& details) {
    SetSkus(details);
    billing->QueryPurchases();
    Start(After(kOwnedPurchasesWaitSeconds, [this] { MergeProductAndPurchasesAndCallbackToStore({}); }));
}

void MyketStore::HandleSkuDetailsFailed(const std::string&) {
    RetryRetrieval(expectedProducts);
}

void MyketStore::HandleOwnedPurchases(const std::vector<Billing::PurchaseInfo>& purchases) {
    MergeProductAndPurchasesAndCallbackToStore(ToOwned(purchases));
}

void MyketStore::HandleOwnedPurchasesFailed(const std::string&) {
    MergeProductAndPurchasesAndCallbackToStore({});
}

void MyketStore::MergeProductAndPurchasesAndCallbackToStore(const std::vector<OwnedPurchase>& purchases) {
    if (!skus) return LegacyOnSetupFailed(InitializationFailureReason::NoProductsAvailable);
    if (productsDelivered) return;
    productsDelivered = !skus->empty();
    Merge(purchases);
    if (products.empty()) QMLog::LogError("No product found");
    LegacyOnProductsRetrieved(products);
}

void MyketStore::LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) {
    purchasingProduct = product.id;
    billing->Purchase(product.id, developerPayload);
}

void MyketStore::HandlePurchase(const Billing::PurchaseInfo& purchase) {
    LegacyOnPurchaseSucceeded(purchase.productId,
                              {purchase.originalJson, purchase.transactionId, purchase.signature, purchase.receipt});
}

void MyketStore::HandlePurchaseFailed(const std::string& error) {
    QMLog::Log("Purchase Failed :" + error);
    LegacyOnPurchaseFailed(purchasingProduct, PurchaseFailureReason::Unknown, error);
}

void MyketStore::LegacyFinishTransaction(const ProductDefinition& product, const std::string&) {
    billing->Consume(product.id);
}

} // namespace monetization
