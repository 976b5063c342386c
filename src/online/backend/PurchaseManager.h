#pragma once

#include "online/backend/AuthManager.h"

namespace online {

class IPurchaseManager {
public:
    virtual ~IPurchaseManager() = default;
    /// Nothing when the backend refused or could not be reached.
    virtual Task<std::optional<LogPurchaseResponse>> LogPurchase(LogPurchaseRequest request) = 0;
};

/// Sends purchase records to the backend's shop service.
class PurchaseManager : public Object, public IPurchaseManager {
public:
    explicit PurchaseManager(std::shared_ptr<IAuthManager> authManager) : authManager(std::move(authManager)) {}

    Task<std::optional<LogPurchaseResponse>> LogPurchase(LogPurchaseRequest request) override;

private:
    std::shared_ptr<IAuthManager> authManager;
};

} // namespace online
