/*
 * Forwards events and purchases to the social service once it has started. `Init` either activates
 * the app at once or leaves that to the service's callback, and a failure on either path sets
 * `_initFailed`, which stops later sends through `CanSend`. An exception from a send is logged and
 * does not switch the provider off.
 */
#include "analytics/providers/FacebookAnalytic.h"

#include "platform/Platform.h"
#include "platform/analytics/SocialAppEvents.h"

namespace analytics {

void FacebookAnalytic::Init() {
    const auto service = Device().socialEvents;
    // A missing service counts as a failed start, so the return below also covers the null
    // pointer.
    if (!service) _initFailed = true;
    if (_isInitialized || _initFailed) return;
    try {
        if (service->IsInitialized()) return ActivateApp();
        service->Initialize(WhileAlive(this, [this] { ActivateApp(); }));
    } catch (const std::exception& failure) {
        _initFailed = true;
        Log::Error(fmt::format("[Facebook] Init failed: {}", failure.what()));
    }
}

void FacebookAnalytic::ActivateApp() {
    // This needs its own try block: as a callback it may run after `Init` has left its own.
    try {
        Device().socialEvents->ActivateApp();
        _isInitialized = true;
    } catch (const std::exception& failure) {
        _initFailed = true;
        Log::Error(fmt::format("[Facebook] ActivateApp failed: {}", failure.what()));
    }
}

bool FacebookAnalytic::CanSend() const {
    // `_initFailed` comes first, so once `Init` has found no service the null pointer is not
    // followed.
    return !_initFailed && Device().socialEvents->IsInitialized();
}

void FacebookAnalytic::LogEvent(const std::string& eventName, const AnalyticData& data) {
    try {
        if (CanSend()) Device().socialEvents->LogAppEvent(eventName, data.ToParameters());
    } catch (const std::exception& failure) {
        Log::Error(fmt::format("[Facebook] LogEvent failed for '{}': {}", eventName, failure.what()));
    }
}

void FacebookAnalytic::LogRevenue(const RevenueReport& revenue) {
    const platform::EventParameters parameters = {
        {"fb_content_id", revenue.productID}, {"fb_num_items", int64_t(1)}, {"fb_description", revenue.signature}};
    try {
        if (CanSend()) Device().socialEvents->LogPurchase(revenue.price, revenue.currencyCode, parameters);
    } catch (const std::exception& failure) {
        Log::Error(fmt::format("[Facebook] LogRevenue failed for '{}': {}", revenue.productID, failure.what()));
    }
}

} // namespace analytics
