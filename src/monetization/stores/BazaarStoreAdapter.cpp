#include "monetization/stores/BazaarStoreAdapter.h"

#include "foundation/logging/BetterDebug.h"
#include "monetization/stores/base/QMLog.h"
#include "platform/Platform.h"

#include <fmt/format.h>

namespace monetization {
namespace {

constexpr double kOwnedPurchasesWaitSeconds = 5;

} // namespace

void BazaarStoreAdapter::LegacyInitialize() {
    payment = Device().bazaar;
    if (!payment) return HandleConnection(Billing::Status::Disconnected);
    payment->Connect(Handler(&BazaarStoreAdapter::HandleConnection));
}

void BazaarStoreAdapter::HandleConnection(Billing::Status status) {
    if (status != Billing::Status::Success) {
        QMLog::LogError("BazaarBilling Can't init ! ");
        return LegacyOnSetupFailed(InitializationFailureReason::PurchasingUnavailable);
    }
    QMLog::Log("BazaarBilling is initialized.");
    Application::OnQuit().Subscribe(this, [this] { payment->Disconnect(); });
    LegacyOnStoreConnected();
}

void BazaarStoreAdapter::LegacyRetrieveProducts(const ProductDefinitions& definitions) {
    const auto ids = PlainIdsOf(definitions);
    const std::string prefix = fmt::format("Bazaar RetrieveProducts: count: {}, ", ids.size());
    BetterDebug::Log(prefix + ToJson(definitions).Dump());
    BetterDebug::Log(fmt::format("{}{}", prefix, fmt::join(ids, ",")));
    QMLog::Log("getting SkuDetails");
    payment->GetSkuDetails(ids, Handler(&BazaarStoreAdapter::HandleSkuDetails, definitions));
}

void BazaarStoreAdapter::HandleSkuDetails(const ProductDefinitions& definitions,
                                          const Billing::Answer<std::vector<Billing::SkuDetails>>& answer) {
    if (answer.status != Billing::Status::Success) return RetryRetrieval(definitions);
    QMLog::Log("GetSkuDetails: Success");
    SetSkus(answer.data);
    QueryPurchases();
}

void BazaarStoreAdapter::QueryPurchases() {
    QMLog::Log("QueryPurchases");
    Start(After(kOwnedPurchasesWaitSeconds, [this] { MergeProductsAndPurchases({}); }));
    payment->GetPurchases(Handler(&BazaarStoreAdapter::HandleOwnedPurchases));
}

void BazaarStoreAdapter::HandleOwnedPurchases(const Billing::Answer<std::vector<Billing::PurchaseInfo>>& answer) {
    if (answer.status == Billing::Status::Success) MergeProductsAndPurchases(ToOwned(answer.data));
}

void BazaarStoreAdapter::MergeProductsAndPurchases(const std::vector<OwnedPurchase>& purchases) {
    QMLog::Log("MergeProductsAndPurchases");
    if (!skus) return QMLog::LogError("sku infos is null");
    Merge(purchases);
    LegacyOnProductsRetrieved(products);
}

void BazaarStoreAdapter::LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) {
    payment->Purchase(product.GetStoreSpecificId(), developerPayload,
                      Handler(&BazaarStoreAdapter::HandlePurchase, product.id));
}

void BazaarStoreAdapter::HandlePurchase(const std::string& productId,
                                        const Billing::Answer<Billing::PurchaseInfo>& answer) {
    if (answer.status != Billing::Status::Success) {
        return LegacyOnPurchaseFailed(productId, PurchaseFailureReason::Unknown, answer.message);
    }
    const Billing::PurchaseInfo& purchase = answer.data;
    LegacyOnPurchaseSucceeded(purchase.productId, {purchase.receipt, purchase.transactionId, purchase.dataSignature});
}

void BazaarStoreAdapter::LegacyFinishTransaction(const ProductDefinition&, const std::string& transactionId) {
    payment->Consume(transactionId);
}

} // namespace monetization
