/*
 * Logs a purchase with the shop service, with one repeat after a 401, and returns the answer's
 * result or nothing.
 */
#include "online/backend/PurchaseManager.h"

#include "online/backend/BackendServices.h"
#include "online/backend/RequestRetry.h"

namespace online {

Task<std::optional<LogPurchaseResponse>> PurchaseManager::LogPurchase(LogPurchaseRequest request) {
    // The request is kept, not moved, because `send` may run twice; the reference holds while this
    // task waits.
    const auto send = [&request] { return ShopService::Instance().LogPurchase(request); };
    const auto response =
        co_await ExecuteRequestWithRetry<LogPurchaseResponse>(authManager, "[PurchaseManager]", "LogPurchase", send);
    co_return response.result;
}

} // namespace online
