#pragma once

#include "foundation/backend/APIResponse.h"
#include "online/backend/WireRecords.h"

namespace online {

/// Each operation answers whether a valid token is held afterwards.
class IAuthManager {
public:
    virtual ~IAuthManager() = default;

    /// Signs in by device, whatever made the current token.
    virtual Task<bool> ForceLogin() = 0;
    /// Uses the current token while it lasts, then refreshes it, and signs in by device as a last resort.
    virtual Task<bool> Login() = 0;
    virtual Task<bool> LoginWithDeviceId() = 0;
    virtual Task<bool> Refresh() = 0;
    virtual Task<bool> LoginWithGoogle(std::string idToken) = 0;
};

struct TokenConfig {
    Guid accountId;
    std::string accessToken;
    std::string refreshToken;
    DateTime expires;
    FIELDS(accountId, accessToken, refreshToken, expires)
};

/// Holds the backend sign-in. Each new token is stored in protected storage, handed to `HttpAPI`, and sets the
/// trusted clock to the server's time.
class AuthManager : public Object, public IAuthManager {
public:
    static constexpr const char* StorageKey = "token_storage";

    /// Loads the stored token, so `HttpAPI` must exist.
    AuthManager();

    Task<bool> ForceLogin() override { return LoginWithDeviceId(); }
    Task<bool> Login() override;
    Task<bool> LoginWithDeviceId() override;
    Task<bool> Refresh() override;
    Task<bool> LoginWithGoogle(std::string idToken) override;

private:
    void UpdateToken(const AuthResponse& answer);
    void LoadTokenStorage();
    void SaveTokenStorage() const;

    std::optional<TokenConfig> currentToken;
};

} // namespace online
