/*
 * Declares three backend services, each a set of typed requests under one service name. They add
 * no state of their own, so a caller reaches them through `Instance()` and awaits the answer. The
 * sign-in service differs in that it switches off logging for all of its calls.
 */
#pragma once

#include "foundation/backend/APIService.h"
#include "online/backend/WireRecords.h"

namespace online {

/// Signs in and refreshes tokens. Nothing of it is logged.
class IdentityService : public APIService<IdentityService> {
public:
    // Without `meta`, a default `SignInMeta` is sent.
    Task<ServiceResponse<AuthResponse>> DeviceSignIn(std::string identifier, SignInMeta meta = {}) const;
    Task<ServiceResponse<AuthResponse>> GoogleSignIn(std::string idToken, SignInMeta meta = {}) const;
    Task<ServiceResponse<AuthResponse>> Refresh(std::string refreshToken) const;

private:
    std::string ServiceName() const override { return "identity"; }
    // `ServiceEndpoint` joins this with the call's own flag by "or", so a single call cannot turn
    // the log back on.
    bool DisableAllLogs() const override { return true; }
};

/// Stores the player's documents.
class PlayerProgressService : public APIService<PlayerProgressService> {
public:
    Task<ServiceResponse<PlayerProgressionDTO>> LoadProfile(const std::vector<std::string>& namespaces) const;
    Task<ServiceResponse<PlayerProgressionDTO>> SaveProfile(const PlayerProgressionDTO& profile) const;

private:
    std::string ServiceName() const override { return "player-progress"; }
};

/// Keeps a log of purchases.
class ShopService : public APIService<ShopService> {
public:
    Task<ServiceResponse<LogPurchaseResponse>> LogPurchase(const LogPurchaseRequest& request) const;

private:
    std::string ServiceName() const override { return "shop"; }
};

} // namespace online
