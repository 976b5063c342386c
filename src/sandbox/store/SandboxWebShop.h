/*
 * Offers the web shop interface on top of a shared till, which holds the receipts and decides each
 * purchase.
 */
#pragma once

#include "platform/billing/WebShop.h"

#include <memory>

namespace sandbox {

class Till;

/// The till, speaking as the web shop.
class SandboxWebShop : public platform::WebShop {
public:
    explicit SandboxWebShop(std::shared_ptr<Till> till) : till(std::move(till)) {}

    // Prices and products come from the catalogue, so no setting is needed.
    void Configure(const Configuration&) override {}
    // Calls restored for each unfinished receipt, and done with the products or an error.
    void Initialize(const std::vector<std::string>& skus, PurchaseHandler restored, ProductsHandler done) override;
    void FetchAdditionalProducts(const std::vector<std::string>& skus, ProductsHandler done) override;
    void PurchaseProduct(const std::string& sku, const std::string& payload, PurchaseHandler done) override;
    void ConsumeProduct(const std::string& sku, int quantity, const std::string& transactionId,
                        std::function<void(const std::optional<Error>&)> done) override;

private:
    std::shared_ptr<Till> till;
};

} // namespace sandbox
