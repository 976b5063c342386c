#pragma once

#include "monetization/stores/base/LegacyStoreAdapter.h"
#include "platform/billing/WebShop.h"

namespace monetization {

/// Sells through the web shop. Unlike the other stores it confirms an order only once the consume has succeeded.
class XsollaStore : public LegacyStoreAdapter {
public:
    using Shop = platform::WebShop;

    static constexpr const char* STORE_NAME = "Xsolla";

    /// A development build buys in the shop's sandbox and logs everything.
    XsollaStore();
    XsollaStore(bool sandbox, Shop::LogLevel logLevel) : sandbox(sandbox), logLevel(logLevel) {}

    static PurchaseFailureReason MapPurchaseFailureReason(Shop::ErrorCode code);
    static ProductDescription ToProductDescription(const Shop::Product& product, ProductType type);

    void FinishTransaction(const PendingOrder& order) override;

protected:
    void LegacyInitialize() override;
    void LegacyRetrieveProducts(const ProductDefinitions& definitions) override;
    void LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) override;
    void LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) override;

private:
    enum class Client { Absent, Initializing, Initialized };
    using MaybeError = std::optional<Shop::Error>;
    /// Told the failure's message, or nothing on success.
    using ConsumeHandler = std::function<void(const std::optional<std::string>&)>;

    void FailRetrieval(const std::string& error);
    void InitializeStoreClient(const std::vector<std::string>& skus, const ProductDefinitions& definitions);
    void HandleInitialized(const ProductDefinitions& definitions, const std::vector<Shop::Product>& products,
                           const MaybeError& error);
    void HandleProductsResult(const ProductDefinitions& definitions, const std::vector<Shop::Product>& products,
                              const MaybeError& error);
    void HandlePurchase(int attempt, const std::string& sku, const std::optional<Shop::Purchase>& purchase,
                        const MaybeError& error);
    void HandleRestoredPurchase(const std::optional<Shop::Purchase>& purchase, const MaybeError& error);
    void TrackQuantity(const Shop::Purchase& purchase);
    void Report(const Shop::Purchase& purchase);
    void ConsumeIfRequired(const ProductDefinition& product, const std::string& transactionId, ConsumeHandler done);
    void HandleConsumed(const std::string& transactionId, const ConsumeHandler& done, const MaybeError& error);

    bool sandbox;
    Shop::LogLevel logLevel;
    /// Set once the shop is configured.
    std::shared_ptr<Shop> shop;
    Client client = Client::Absent;
    std::map<std::string, Shop::Product> catalog;
    std::map<std::string, int> quantityByTransaction;
};

} // namespace monetization
