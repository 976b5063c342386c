/*
 * Offers the Myket billing interface, which reports through a set of events instead of one
 * callback per call, on top of a shared till.
 */
#pragma once

#include "platform/billing/MyketBilling.h"

#include <memory>

namespace sandbox {

class Till;

/// The till, speaking as the Myket store.
class SandboxMyket : public platform::MyketBilling {
public:
    explicit SandboxMyket(std::shared_ptr<Till> till) : till(std::move(till)) {}

    void Start(Events listener) override;
    void QuerySkuDetails(const std::vector<std::string>& ids) override;
    void QueryPurchases() override;
    void Purchase(const std::string& productId, const std::string& payload) override;
    void Consume(const std::string& productId) override;

private:
    // Raises one of the failure events through the till.
    void Refuse(const Failure& event);

    std::shared_ptr<Till> till;
    // Empty until Start fills it; the other methods answer through it.
    Events events;
};

} // namespace sandbox
