#include "monetization/stores/XsollaStore.h"

#include "foundation/config/BuildFacts.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/stores/base/IABConfig.h"
#include "monetization/stores/base/QMLog.h"
#include "platform/Platform.h"

#include <algorithm>
#include <fmt/format.h>

namespace monetization {
namespace {

using Shop = platform::WebShop;

constexpr double kPriceUnitsPerCurrencyUnit = 1'000'000;

std::string FullTextOf(const Shop::Error& error) {
    return fmt::format("error {}: {}", int(error.code), error.message);
}

std::string MessageOf(const Shop::Error& error) {
    return error.message.empty() ? FullTextOf(error) : error.message;
}

std::vector<std::string> DistinctSkusOf(const ProductDefinitions& definitions) {
    std::vector<std::string> skus;
    for (const auto& sku : StoreSpecificIdsOf(definitions)) {
        if (std::ranges::find(skus, sku) == skus.end()) skus.push_back(sku);
    }
    return skus;
}

} // namespace

XsollaStore::XsollaStore()
    : XsollaStore(IsDevelopmentBuild(), IsDevelopmentBuild() ? Shop::LogLevel::Debug : Shop::LogLevel::Error) {}

PurchaseFailureReason XsollaStore::MapPurchaseFailureReason(Shop::ErrorCode code) {
    switch (code) {
    case Shop::ErrorCode::Unauthorized:
        return PurchaseFailureReason::PurchasingUnavailable;
    case Shop::ErrorCode::Cancelled:
        return PurchaseFailureReason::UserCancelled;
    case Shop::ErrorCode::Aborted:
        return PurchaseFailureReason::PaymentDeclined;
    default:
        return PurchaseFailureReason::Unknown;
    }
}

ProductDescription XsollaStore::ToProductDescription(const Shop::Product& product, ProductType type) {
    const bool discounted = !product.formattedDiscountedPrice.empty();
    const std::string& priceText = discounted ? product.formattedDiscountedPrice : product.formattedPrice;
    const double price = double(discounted ? product.discountedPrice : product.price) / kPriceUnitsPerCurrencyUnit;
    return {product.sku, {priceText, product.title, product.description, product.currencyCode, price}, type};
}

void XsollaStore::LegacyInitialize() {
    const auto settings = WebShopSettings::Load();
    if (!settings) {
        return LegacyOnStoreConnectionFailed(
            "The web shop settings were not found. Create content/design/XsollaSDKSettings.json.", false);
    }
    if (!settings->IsFilledIn()) {
        return LegacyOnStoreConnectionFailed(
            "Xsolla Project ID and Login ID must be configured in Resources/XsollaSDKSettings.", false);
    }
    try {
        if (!Device().webShop) throw std::runtime_error("this device has no web shop");
        Device().webShop->Configure({settings->projectId, settings->loginId, sandbox, logLevel});
    } catch (const std::exception& error) {
        QMLog::LogError(error.what());
        return LegacyOnStoreConnectionFailed(std::string("Failed to configure Xsolla: ") + error.what(), false);
    }
    shop = Device().webShop;
    BetterDebug::Log("[Xsolla] Configured project {}; sandbox={}, platform={}.", settings->projectId, sandbox,
                     PlatformName());
    LegacyOnStoreConnected();
}

void XsollaStore::LegacyRetrieveProducts(const ProductDefinitions& definitions) {
    if (definitions.empty()) return LegacyOnProductsRetrieved({});
    if (!shop) return FailRetrieval("[Xsolla] FetchProducts was called before the store was configured.");

    const auto skus = DistinctSkusOf(definitions);
    QMLog::Log(fmt::format("[Xsolla] Fetching {} product(s): {}", skus.size(), fmt::join(skus, ", ")));
    switch (client) {
    case Client::Absent:
        return InitializeStoreClient(skus, definitions);
    case Client::Initializing:
        return FailRetrieval("[Xsolla] A product request was made while the store client was still initializing.");
    case Client::Initialized:
        return shop->FetchAdditionalProducts(skus, Handler(&XsollaStore::HandleProductsResult, definitions));
    }
}

void XsollaStore::FailRetrieval(const std::string& error) {
    QMLog::LogError(error);
    LegacyOnSetupFailed(InitializationFailureReason::PurchasingUnavailable);
}

void XsollaStore::InitializeStoreClient(const std::vector<std::string>& skus, const ProductDefinitions& definitions) {
    client = Client::Initializing;
    shop->Initialize(skus, Handler(&XsollaStore::HandleRestoredPurchase),
                     Handler(&XsollaStore::HandleInitialized, definitions));
}

void XsollaStore::HandleInitialized(const ProductDefinitions& definitions, const std::vector<Shop::Product>& products,
                                    const MaybeError& error) {
    client = error ? Client::Absent : Client::Initialized;
    HandleProductsResult(definitions, products, error);
}

void XsollaStore::HandleProductsResult(const ProductDefinitions& definitions,
                                       const std::vector<Shop::Product>& products, const MaybeError& error) {
    if (error) return FailRetrieval("[Xsolla] Product fetch failed: " + FullTextOf(*error));
    for (const auto& product : products) {
        if (!product.sku.empty()) catalog[product.sku] = product;
    }
    std::vector<ProductDescription> descriptions;
    for (const auto& definition : definitions) {
        const std::string& sku = definition.GetStoreSpecificId();
        if (catalog.contains(sku)) {
            descriptions.push_back(ToProductDescription(catalog[sku], definition.type));
        } else {
            QMLog::LogWarning("[Xsolla] Product '" + sku + "' was not returned by the Xsolla catalog.");
        }
    }
    QMLog::Log(
        fmt::format("[Xsolla] Product fetch succeeded: {}/{} product(s).", descriptions.size(), definitions.size()));
    LegacyOnProductsRetrieved(std::move(descriptions));
}

void XsollaStore::LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) {
    const std::string& sku = product.GetStoreSpecificId();
    if (client != Client::Initialized) {
        return LegacyOnPurchaseFailed(Attempt(), sku, PurchaseFailureReason::PurchasingUnavailable,
                                      "Xsolla is not initialized. Fetch products before purchasing.");
    }
    if (!catalog.contains(sku)) {
        return LegacyOnPurchaseFailed(Attempt(), sku, PurchaseFailureReason::ProductUnavailable,
                                      "Xsolla product '" + sku + "' was not returned by the catalog.");
    }
    BetterDebug::Log("[Xsolla] Purchasing product '" + sku + "'.");
    shop->PurchaseProduct(sku, developerPayload, Handler(&XsollaStore::HandlePurchase, Attempt(), sku));
}

void XsollaStore::HandlePurchase(int attempt, const std::string& sku, const std::optional<Shop::Purchase>& purchase,
                                 const MaybeError& error) {
    if (error) {
        const PurchaseFailureReason reason = MapPurchaseFailureReason(error->code);
        if (reason == PurchaseFailureReason::UserCancelled) {
            QMLog::LogWarning("[Xsolla] Purchase cancelled: " + FullTextOf(*error));
        } else {
            QMLog::LogError("[Xsolla] Purchase failed: " + FullTextOf(*error));
        }
        return LegacyOnPurchaseFailed(attempt, sku, reason, MessageOf(*error));
    }
    if (!purchase) {
        return LegacyOnPurchaseFailed(attempt, sku, PurchaseFailureReason::Unknown,
                                      "Xsolla completed the purchase without returning purchase data.");
    }
    QMLog::Log(fmt::format("[Xsolla] Purchase succeeded: sku={}, transactionId={}, orderId={}.", purchase->sku,
                           purchase->transactionId, purchase->orderId));
    Report(*purchase);
}

void XsollaStore::HandleRestoredPurchase(const std::optional<Shop::Purchase>& purchase, const MaybeError& error) {
    if (error) return QMLog::LogError("[Xsolla] Purchase restore failed: " + FullTextOf(*error));
    if (!purchase || purchase->sku.empty()) return;
    QMLog::Log(fmt::format("[Xsolla] Restored purchase: sku={}, transactionId={}, status={}.", purchase->sku,
                           purchase->transactionId, purchase->status));
    Report(*purchase);
}

void XsollaStore::TrackQuantity(const Shop::Purchase& purchase) {
    if (!purchase.transactionId.empty()) quantityByTransaction[purchase.transactionId] = std::max(1, purchase.quantity);
}

void XsollaStore::Report(const Shop::Purchase& purchase) {
    TrackQuantity(purchase);
    LegacyOnPurchaseSucceeded(purchase.sku, {.Receipt = purchase.receiptJson,
                                             .TransactionID = purchase.transactionId,
                                             .quantity = std::max(1, purchase.quantity)});
}

void XsollaStore::FinishTransaction(const PendingOrder& order) {
    const auto report = [this, order](const std::optional<std::string>& failure) {
        if (failure) return OnConfirmationFailed({order.cart, PurchaseFailureReason::Unknown, *failure});
        OnOrderConfirmed(order.info.TransactionID);
    };
    if (order.cart.empty()) return report("The Xsolla pending order has no product.");
    ConsumeIfRequired(order.cart.front(), order.info.TransactionID, report);
}

void XsollaStore::LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) {
    ConsumeIfRequired(product, transactionId, [](const std::optional<std::string>& failure) {
        if (failure) QMLog::LogError("[Xsolla] FinishTransaction failed: " + *failure);
    });
}

void XsollaStore::ConsumeIfRequired(const ProductDefinition& product, const std::string& transactionId,
                                    ConsumeHandler done) {
    if (product.type != ProductType::Consumable) {
        quantityByTransaction.erase(transactionId);
        return done(std::nullopt);
    }
    if (client != Client::Initialized) return done("Xsolla is not initialized.");
    if (transactionId.empty()) return done("Xsolla cannot consume a purchase without a transaction ID.");

    const auto tracked = quantityByTransaction.find(transactionId);
    const int quantity = tracked != quantityByTransaction.end() ? tracked->second : 1;
    const std::string& sku = product.GetStoreSpecificId();
    BetterDebug::Log("[Xsolla] Consuming sku={}, quantity={}, transactionId={}.", sku, quantity, transactionId);
    shop->ConsumeProduct(sku, quantity, transactionId, Handler(&XsollaStore::HandleConsumed, transactionId, done));
}

void XsollaStore::HandleConsumed(const std::string& transactionId, const ConsumeHandler& done,
                                 const MaybeError& error) {
    if (error) return done(MessageOf(*error));
    quantityByTransaction.erase(transactionId);
    QMLog::Log("[Xsolla] Consumption succeeded for transaction '" + transactionId + "'.");
    done(std::nullopt);
}

} // namespace monetization
