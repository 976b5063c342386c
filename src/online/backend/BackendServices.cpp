/*
 * Turns each call's arguments into JSON, sends them to one method of its service, and has `Typed`
 * read the answer as the expected record.
 */
#include "online/backend/BackendServices.h"

namespace online {

Task<ServiceResponse<AuthResponse>> IdentityService::DeviceSignIn(std::string identifier, SignInMeta meta) const {
    return Typed<AuthResponse>(Post("device", ToJson(DeviceSignInRequest{std::move(identifier), std::move(meta)})));
}

Task<ServiceResponse<AuthResponse>> IdentityService::GoogleSignIn(std::string idToken, SignInMeta meta) const {
    return Typed<AuthResponse>(Post("google", ToJson(GoogleSignInRequest{std::move(idToken), std::move(meta)})));
}

// Unlike the sign-ins, this sends the token alone, without a `SignInMeta`.
Task<ServiceResponse<AuthResponse>> IdentityService::Refresh(std::string refreshToken) const {
    return Typed<AuthResponse>(Post("refresh", ToJson(RefreshRequest{std::move(refreshToken)})));
}

Task<ServiceResponse<PlayerProgressionDTO>>
PlayerProgressService::LoadProfile(const std::vector<std::string>& namespaces) const {
    // All the namespaces travel as one JSON array under a single key, so an empty list is still
    // sent as a parameter.
    Json query;
    query.Set("namespaces", ToJson(namespaces));
    return Typed<PlayerProgressionDTO>(Get("profile", std::move(query)));
}

// Goes to the same method as `LoadProfile`, but by POST; the answer is again a progression record,
// not a plain yes or no.
Task<ServiceResponse<PlayerProgressionDTO>>
PlayerProgressService::SaveProfile(const PlayerProgressionDTO& profile) const {
    return Typed<PlayerProgressionDTO>(Post("profile", ToJson(profile)));
}

Task<ServiceResponse<LogPurchaseResponse>> ShopService::LogPurchase(const LogPurchaseRequest& request) const {
    return Typed<LogPurchaseResponse>(Post("purchases", ToJson(request)));
}

} // namespace online
