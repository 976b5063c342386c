/*
 * Wraps the sign-in, storage and purchase managers, which `OnCreated` makes, so no request may
 * come before it. Each request runs inside `UntilDestroyed`, which waits for the manager's task
 * until `OnDestroyed` cancels the shared source. What a caller gets then is the default of the
 * answer's type.
 */
#pragma once

#include "online/backend/PurchaseManager.h"
#include "online/backend/StorageManager.h"

namespace online {

/// The game's one entry to the backend: sign-in, stored documents and the purchase log. A call that is waiting
/// when this is destroyed ends as a failure.
class NetworkManager : public Component {
public:
    Task<bool> Login() { return UntilDestroyed(authManager->Login()); }
    Task<bool> LoginWithGoogle(std::string idToken);

    template <class T>
    Task<bool> Save(std::string key, const T& data, std::string serviceName) {
        return UntilDestroyed(storageManager->Save(std::move(serviceName), std::move(key), data));
    }
    Task<bool> SaveMany(Json dataMap, std::string serviceName);
    template <class T>
    Task<std::shared_ptr<T>> Load(std::string key, std::string serviceName) {
        return UntilDestroyed(storageManager->Load<T>(std::move(serviceName), std::move(key)));
    }
    Task<std::optional<IStorageManager::Texts>> LoadMany(std::vector<std::string> keys, std::string serviceName);

    Task<std::optional<LogPurchaseResponse>> LogPurchase(LogPurchaseRequest request);
    /// The device's own clock.
    DateTime GetServerTime() const { return Time::DeviceUtcNow(); }

    void OnCreated() override;
    void OnDestroyed() override { cts.Cancel(); }

private:
    // Static, with both arguments by value, so its frame needs neither this component nor the
    // frame of its caller.
    template <class T>
    static Task<> Store(Task<T> call, std::shared_ptr<T> result) {
        *result = co_await call;
    }
    template <class T>
    Task<T> UntilDestroyed(Task<T> call) {
        // Starts as T's default, which the caller gets when the wait is cut short: false, an empty
        // optional or a null pointer.
        const auto result = std::make_shared<T>();
        co_await RunUntilCancelled(Store(std::move(call), result), cts.Token());
        // Past the wait nothing of this component is used, since it may be gone by then.
        co_return std::move(*result);
    }

    CancellationSource cts;
    std::shared_ptr<IAuthManager> authManager;
    std::shared_ptr<IStorageManager> storageManager;
    std::shared_ptr<IPurchaseManager> purchaseManager;
};

} // namespace online
