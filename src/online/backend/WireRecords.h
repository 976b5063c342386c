#pragma once

#include "foundation/Prelude.h"

// What the backend's services take and give. The names and the order of the fields are the wire format.
namespace online {

/// 36 characters of hyphenated lower-case hexadecimal.
using Guid = std::string;
inline constexpr const char* kEmptyGuid = "00000000-0000-0000-0000-000000000000";

using SignInMeta = std::optional<std::map<std::string, std::string>>;

struct DeviceSignInRequest {
    std::string DeviceId;
    SignInMeta meta;
    FIELDS(DeviceId, meta)
};

struct GoogleSignInRequest {
    std::string idToken;
    SignInMeta meta;
    FIELDS(idToken, meta)
};

struct RefreshRequest {
    std::string refreshToken;
    FIELDS(refreshToken)
};

struct AuthResponse {
    Guid accountId = kEmptyGuid;
    std::string accessToken;
    std::string refreshToken;
    DateTime accessExpiresAtUtc;
    DateTime refreshExpiresAtUtc;
    /// The server's clock at the time of the answer.
    DateTime currentDateTime;
    FIELDS(accountId, accessToken, refreshToken, accessExpiresAtUtc, refreshExpiresAtUtc, currentDateTime)
};

/// Spare: asks for a sign-in to be tied to the account.
struct LinkAccountRequest {
    std::string provider;
    std::string idToken;
    Guid accountId = kEmptyGuid;
    FIELDS(provider, idToken, accountId)
};

/// One stored document.
struct NamespaceData {
    std::string Namespace;
    std::string DocumentBase64;
    std::optional<std::string> Version;
    int64_t Progress = 0;
    std::optional<std::string> Hash;
    DateTime UpdatedAtUtc;

    std::string DocumentBytes() const;

    FIELDS(Named("namespace", Namespace), Named("document", DocumentBase64), Named("version", Version),
           Named("progress", Progress), Named("hash", Hash), Named("updatedAtUtc", UpdatedAtUtc))
};

struct PlayerProgressionDTO {
    std::vector<NamespaceData> namespaces;
    FIELDS(namespaces)
};

struct LogPurchaseRequest {
    std::string orderId;
    std::string store;
    std::string purchaseToken;
    std::string signature;
    std::string productId;
    std::string receipt;
    std::string payload;
    Guid userId = kEmptyGuid;
    DateTime purchaseAtUtc;
    bool ssSandbox = false;

    /// The time of purchase with its offset written out.
    std::string PurchaseTimeText() const;

    FIELDS(orderId, store, purchaseToken, signature, productId, receipt, payload, userId,
           Computed("purchaseAtUtc", PurchaseTimeText()), ssSandbox)
};

struct LogPurchaseResponse {
    std::string purchaseId;
    FIELDS(purchaseId)
};

} // namespace online
