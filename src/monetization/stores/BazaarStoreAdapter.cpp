#include "monetization/stores/BazaarStoreAdapter.h"

#include "foundation/logging/BetterDebug.h"
#include "monetization/stores/base/QMLog.h"
#include "platform/Platform.h"

#include <fmt/format.h>

namespace monetization {
namespace {

StoreOrderInfo InfoOf(const platform::BazaarBilling::PurchaseInfo& purchase) {
    return {purchase.receipt, purchase.transactionId, purchase.dataSignature};
}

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
    Application::OnQuit().Unsubscribe(this); // It may have been connected before.
    Application::OnQuit().Subscribe(this, [this] { payment->Disconnect(); });
    LegacyOnStoreConnected();
}

void BazaarStoreAdapter::LegacyRetrieveProducts(const ProductDefinitions& definitions) {
    const auto ids = PlainIdsOf(definitions);
    const std::string prefix = fmt::format("Bazaar RetrieveProducts: count: {}, ", ids.size());
    BetterDebug::Log(prefix + ToJson(definitions).Dump());
    BetterDebug::Log("{}{}", prefix, fmt::join(ids, ","));
    QMLog::Log("getting SkuDetails");
    payment->GetSkuDetails(ids, Handler(&BazaarStoreAdapter::HandleSkuDetails, definitions));
}

void BazaarStoreAdapter::HandleSkuDetails(const ProductDefinitions& definitions,
                                          const Billing::Answer<std::vector<platform::SkuDetails>>& answer) {
    if (answer.status != Billing::Status::Success) return RetryRetrieval(definitions);
    QMLog::Log("GetSkuDetails: Success");
    Deliver(answer.data);
}

void BazaarStoreAdapter::LegacyRetrievePurchases() {
    QMLog::Log("QueryPurchases");
    payment->GetPurchases(Handler(&BazaarStoreAdapter::HandleOwnedPurchases));
}

void BazaarStoreAdapter::HandleOwnedPurchases(const Billing::Answer<std::vector<Billing::PurchaseInfo>>& answer) {
    if (answer.status != Billing::Status::Success) return OnPurchasesFetchFailed();
    std::vector<OwnedPurchase> owned;
    for (const Billing::PurchaseInfo& purchase : answer.data)
        owned.push_back({purchase.productId, InfoOf(purchase)});
    LegacyOnPurchasesRetrieved(owned);
}

void BazaarStoreAdapter::LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) {
    payment->Purchase(product.GetStoreSpecificId(), developerPayload,
                      Handler(&BazaarStoreAdapter::HandlePurchase, Attempt(), product.id));
}

void BazaarStoreAdapter::HandlePurchase(int attempt, const std::string& productId,
                                        const Billing::Answer<Billing::PurchaseInfo>& answer) {
    if (answer.status != Billing::Status::Success) {
        return LegacyOnPurchaseFailed(attempt, productId, PurchaseFailureReason::Unknown, answer.message);
    }
    LegacyOnPurchaseSucceeded(answer.data.productId, InfoOf(answer.data));
}

void BazaarStoreAdapter::LegacyFinishTransaction(const ProductDefinition&, const std::string& transactionId) {
    payment->Consume(transactionId);
}

} // namespace monetization
