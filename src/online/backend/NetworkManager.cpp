/*
 * Creates the three managers and forwards calls to them, wrapped so that a wait ends when this
 * component is destroyed.
 */
#include "online/backend/NetworkManager.h"

namespace online {
REGISTER_COMPONENT(NetworkManager)

void NetworkManager::OnCreated() {
    // The sign-in manager comes first because the other two are built with it, and so share one
    // token.
    authManager = std::make_shared<AuthManager>();
    storageManager = std::make_shared<StorageManager>(authManager);
    purchaseManager = std::make_shared<PurchaseManager>(authManager);
}

Task<bool> NetworkManager::LoginWithGoogle(std::string idToken) {
    return UntilDestroyed(authManager->LoginWithGoogle(std::move(idToken)));
}

// The service name comes last here but first in the storage manager, so the arguments change
// places.
Task<bool> NetworkManager::SaveMany(Json dataMap, std::string serviceName) {
    return UntilDestroyed(storageManager->SaveMany(std::move(serviceName), std::move(dataMap)));
}

Task<std::optional<IStorageManager::Texts>> NetworkManager::LoadMany(std::vector<std::string> keys,
                                                                     std::string serviceName) {
    return UntilDestroyed(storageManager->LoadMany(std::move(serviceName), std::move(keys)));
}

Task<std::optional<LogPurchaseResponse>> NetworkManager::LogPurchase(LogPurchaseRequest request) {
    return UntilDestroyed(purchaseManager->LogPurchase(std::move(request)));
}

} // namespace online
