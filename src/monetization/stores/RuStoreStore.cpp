#include "monetization/stores/RuStoreStore.h"

#include "foundation/config/BuildFacts.h"
#include "monetization/stores/base/QMLog.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

#include <fmt/format.h>

namespace monetization {
namespace {

using Pay = platform::RuStorePay;

constexpr double kMinorUnitsPerCurrencyUnit = 100;

std::string JsonOf(const Pay::Error& error) {
    Json json;
    json.Set("name", error.name);
    json.Set("description", error.description);
    return json.Dump();
}

void LogAvailabilityError(const Pay::Error& error) {
    QMLog::LogError("[RuStore] Purchase availability check failed: " + error.name + " - " + error.description);
    QMLog::LogError("[RuStore] Availability error details: " + JsonOf(error));
}

} // namespace

ProductType RuStoreStore::MapType(Pay::ProductType type) {
    if (type == Pay::ProductType::NonConsumable) return ProductType::NonConsumable;
    return type == Pay::ProductType::Subscription ? ProductType::Subscription : ProductType::Consumable;
}

double RuStoreStore::ToDecimalPrice(std::optional<int64_t> minorUnits) {
    return double(minorUnits.value_or(0)) / kMinorUnitsPerCurrencyUnit;
}

std::string RuStoreStore::BuildPlatformStyleReceipt(const std::string& store, const std::string& transactionId,
                                                    const std::string& invoiceId, const std::string& productId,
                                                    bool sandbox) {
    return fmt::format(R"({{"Store":{},"TransactionID":{},"InvoiceID":{},"ProductID":{},"Sandbox":{} }})",
                       Json(store).Dump(), Json(transactionId).Dump(), Json(invoiceId).Dump(), Json(productId).Dump(),
                       sandbox);
}

void RuStoreStore::LegacyInitialize() {
    pay = Device().ruStore;
    if (!pay) return LegacyOnSetupFailed(InitializationFailureReason::PurchasingUnavailable);
    QMLog::Log(fmt::format("[RuStore] RuStore app installed: {}", pay->IsStoreInstalled()));
    QMLog::Log(fmt::format("[RuStore] Network reachable: {}", Device().device->networkReachable));
    QMLog::Log("[RuStore] Plugin version: " + pay->Version());
    QMLog::Log(fmt::format("[RuStore] Platform: {}, OS: {}", PlatformName(), Device().device->systemName));
    pay->GetPurchaseAvailability(LogAvailabilityError, Handler(&RuStoreStore::HandleAvailability));
}

void RuStoreStore::HandleAvailability(const Pay::Availability& availability) {
    QMLog::Log(fmt::format("[RuStore] Payments available: {}", availability.available));
    if (!availability.available && availability.cause) {
        QMLog::LogWarning("[RuStore] Cause name: " + availability.cause->name);
        QMLog::LogWarning("[RuStore] Cause description: " + availability.cause->description);
        QMLog::LogWarning("[RuStore] Cause full JSON: " + JsonOf(*availability.cause));
    }
    pay->GetUserAuthorizationStatus(
        [](const Pay::Error& error) { QMLog::LogError("[RuStore] Auth status error: " + error.name); },
        [](bool authorized) {
            QMLog::Log(
                fmt::format("[RuStore] User authorization status: {}", authorized ? "AUTHORIZED" : "UNAUTHORIZED"));
        });
}

void RuStoreStore::LegacyRetrieveProducts(const ProductDefinitions& definitions) {
    QMLog::Log(fmt::format("[RuStore] RetrieveProducts count={}", definitions.size()));
    for (const auto& definition : definitions) {
        QMLog::Log("[RuStore] PD id=" + definition.id + " storeSpecificId=" + definition.storeSpecificId);
    }
    const auto ids = StoreSpecificIdsOf(definitions);
    QMLog::Log(fmt::format("[RuStore] Requesting {} product IDs:", ids.size()));
    for (const auto& id : ids)
        QMLog::Log("[RuStore]   - " + id);
    if (ids.empty()) return LegacyOnProductsRetrieved({});

    const std::string joined = fmt::format("{}", fmt::join(ids, ", "));
    QMLog::Log("[RuStore] Requesting IDs: " + joined);
    pay->GetProducts(ids, Handler(&RuStoreStore::HandleProductsFailed, joined), Handler(&RuStoreStore::HandleProducts));
}

void RuStoreStore::HandleProducts(const std::vector<Pay::Product>& products) {
    QMLog::Log(fmt::format("[RuStore] GetProducts success. returned={}", products.size()));
    std::vector<ProductDescription> descriptions;
    for (const auto& product : products) {
        QMLog::Log(fmt::format("[RuStore] Product returned: id={} title={} price={} currency={}", product.productId,
                               product.title, product.amountLabel, product.currencyCode));
        const ProductMetadata metadata{product.amountLabel, product.title, product.description, product.currencyCode,
                                       ToDecimalPrice(product.price)};
        descriptions.push_back({product.productId, metadata, MapType(product.type)});
    }
    LegacyOnProductsRetrieved(std::move(descriptions));
}

void RuStoreStore::HandleProductsFailed(const std::string& requestedIds, const Pay::Error& error) {
    QMLog::LogError("[RuStore] GetProducts failed for IDs: " + requestedIds);
    QMLog::LogError("[RuStore] Error name: " + error.name);
    QMLog::LogError("[RuStore] Error description: " + error.description);
    QMLog::LogError("[RuStore] Full error object JSON: " + JsonOf(error));
    LegacyOnProductsRetrieved({});
}

void RuStoreStore::LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) {
    Pay::PurchaseParams params;
    params.productId = product.GetStoreSpecificId();
    if (!developerPayload.empty()) params.appUserId = developerPayload;
    pay->Purchase(params, Handler(&RuStoreStore::HandlePurchaseFailed, Attempt(), params.productId),
                  Handler(&RuStoreStore::HandlePurchase));
}

void RuStoreStore::HandlePurchase(const Pay::PurchaseResult& result) {
    const std::string receipt =
        BuildPlatformStyleReceipt(STORE_NAME, result.purchaseId, result.invoiceId, result.productId, result.sandbox);
    LegacyOnPurchaseSucceeded(result.productId, {receipt, result.purchaseId});
}

void RuStoreStore::HandlePurchaseFailed(int attempt, const std::string& productId, const Pay::Error& error) {
    QMLog::LogWarning("[RuStore] Purchase failed: " + error.name + " - " + error.description);
    LegacyOnPurchaseFailed(attempt, productId, PurchaseFailureReason::PurchasingUnavailable,
                           error.name + ":" + error.description);
}

void RuStoreStore::LegacyFinishTransaction(const ProductDefinition&, const std::string&) {}

} // namespace monetization
