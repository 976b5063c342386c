#pragma once

#include "platform/billing/RuStorePay.h"

#include <memory>

namespace sandbox {

class Till;

/// The till, speaking as the RuStore store. That store cannot be asked for past purchases, so a payment whose answer
/// never arrived answers the next purchase of its product.
class SandboxRuStore : public platform::RuStorePay {
public:
    explicit SandboxRuStore(std::shared_ptr<Till> till) : till(std::move(till)) {}

    bool IsStoreInstalled() const override { return true; }
    std::string Version() const override { return "sandbox"; }
    void GetPurchaseAvailability(Failure failed, std::function<void(const Availability&)> done) override;
    void GetUserAuthorizationStatus(Failure failed, std::function<void(bool)> done) override;
    void GetProducts(const std::vector<std::string>& ids, Failure failed,
                     std::function<void(const std::vector<Product>&)> done) override;
    void Purchase(const PurchaseParams& params, Failure failed,
                  std::function<void(const PurchaseResult&)> done) override;

private:
    std::shared_ptr<Till> till;
};

} // namespace sandbox
