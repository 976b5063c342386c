#pragma once

#include "monetization/stores/base/LegacyStoreAdapter.h"
#include "platform/billing/RuStorePay.h"

namespace monetization {

/// Sells through the RuStore store, which needs no connection and finishes its purchases by itself.
class RuStoreStore : public LegacyStoreAdapter {
public:
    using Pay = platform::RuStorePay;

    static constexpr const char* STORE_NAME = "RuStore";

    static ProductType MapType(Pay::ProductType type);
    static double ToDecimalPrice(std::optional<int64_t> minorUnits);
    static std::string BuildPlatformStyleReceipt(const std::string& store, const std::string& transactionId,
                                                 const std::string& invoiceId, const std::string& productId,
                                                 bool sandbox);

    bool ReportsConnection() const override { return false; }

protected:
    void LegacyInitialize() override;
    void LegacyRetrieveProducts(const ProductDefinitions& definitions) override;
    void LegacyPurchase(const ProductDefinition& product, const std::string& developerPayload) override;
    void LegacyFinishTransaction(const ProductDefinition& product, const std::string& transactionId) override;

private:
    void HandleAvailability(const Pay::Availability& availability);
    void HandleProducts(const std::vector<Pay::Product>& products);
    void HandleProductsFailed(const std::string& requestedIds, const Pay::Error& error);
    void HandlePurchase(const Pay::PurchaseResult& result);
    void HandlePurchaseFailed(int attempt, const std::string& productId, const Pay::Error& error);

    std::shared_ptr<Pay> pay;
};

} // namespace monetization
