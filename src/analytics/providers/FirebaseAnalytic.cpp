/*
 * Sends events, user properties, ad revenue and currency flows to the app-analytics service, and
 * messages and exceptions to the crash reporter. `_isFirebaseReady` splits the run in two: before
 * it is set `LogEvent` queues, and afterwards it goes straight to `Send`. `OnInitDoneAsync` makes
 * the switch and empties the queue in order of arrival.
 */
#include "analytics/providers/FirebaseAnalytic.h"

#include "analytics/AdRevenue.h"
#include "analytics/AnalyticManager.h"
#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/analytics/AppAnalytics.h"

namespace analytics {

std::string FirebaseAnalytic::GetCrashReportingUserId() {
    return Device().device->deviceId;
}

void FirebaseAnalytic::AttachAdRevenue() {
    // Removing the old subscription first makes a repeated call harmless: one ad still reports
    // once, not twice.
    AdRevenue::OnAdPaid.Unsubscribe(this);
    AdRevenue::OnAdPaid.Subscribe(this, &FirebaseAnalytic::LogAdRevenue);
}

Task<> FirebaseAnalytic::OnInitDoneAsync() {
    const auto service = Device().appAnalytics;
    // The first test stops a second run from sending the start event again; without a service the
    // flag stays false, which keeps the gated calls below from using a null pointer.
    if (_isFirebaseReady || !service) co_return;

    // A build that may write debug logs does not collect. The provider still becomes ready in that
    // case, so calls go on reaching the service.
    const bool collects = !BetterDebug::CanLog();
    service->SetCollectionEnabled(collects);
    if (!collects) service->SetSessionTimeout(0);
    Log::Info(collects ? "[Analytics] Collection is on." : "[Analytics] Collection is off.");

    // The flag must be set before the queue is sent, because `LogCrashException` tests it when a
    // queued event fails. It also lets an event logged from here on go out directly instead of
    // joining the queue.
    _isFirebaseReady = true;
    // The exchange empties the member before the loop starts, so the loop walks a list that
    // nothing else can change.
    for (const auto& event : std::exchange(_pendingEvents, {}))
        Send(event.EventName, event.Data);
    Log::Info("Firebase is Ready to Use");
    AnalyticManager::LogEvent("FirebaseAnalytic_InitComplete");
}

void FirebaseAnalytic::LogEvent(const std::string& eventName, const AnalyticData& data) {
    if (_isFirebaseReady) return Send(eventName, data);
    if (!Trim(eventName).empty()) _pendingEvents.push_back({eventName, data});
}

void FirebaseAnalytic::Send(const std::string& eventName, const AnalyticData& data) const {
    try {
        Device().appAnalytics->LogEvent(eventName, data.ToParameters());
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        // The report calls the service directly rather than `Send`, so a service that keeps
        // failing cannot cause endless recursion.
        RunGuarded(this, [&] {
            Device().appAnalytics->LogEvent("LoggingException", {{"Message", failure.what()}});
            LogCrashException(failure);
        });
    }
}

void FirebaseAnalytic::SetUserProperty(const std::string& key, const std::string& value) {
    if (_isFirebaseReady) Device().appAnalytics->SetUserProperty(key, value);
}

void FirebaseAnalytic::ConfirmPrivacy() {
    using Consent = platform::AppAnalytics::Consent;
    // Consent does not wait for `_isFirebaseReady`, so an answer given before the start still
    // reaches the service.
    if (Device().appAnalytics) Device().appAnalytics->GrantConsent({Consent::AnalyticsStorage, Consent::AdStorage});
}

void FirebaseAnalytic::LogCrashlyticsInfo(const std::string& message) const {
    if (_isFirebaseReady && Device().crashReporter) Device().crashReporter->Log(message);
}

void FirebaseAnalytic::LogCrashException(const std::exception& failure) const {
    if (_isFirebaseReady && Device().crashReporter) Device().crashReporter->RecordException(failure.what());
}

void FirebaseAnalytic::LogAdRevenue(const AdPaidInfo& ad) {
    if (!_isFirebaseReady) return;
    Device().appAnalytics->LogEvent("ad_impression", {{"ad_platform", ad.AdPlatform},
                                                      {"ad_source", ad.NetworkName},
                                                      {"ad_unit_name", ad.AdUnitIdentifier},
                                                      {"ad_format", ad.AdFormat},
                                                      {"placement_id", ad.PlacementId},
                                                      {"value", ad.Revenue},
                                                      {"currency", ad.Currency}});
}

void FirebaseAnalytic::LogSink(const std::string& currency, int amount, const std::string& itemId) const {
    LogCurrency("spend_virtual_currency", currency, amount, itemId);
}

void FirebaseAnalytic::LogSource(const std::string& currency, int amount, const std::string& itemId) const {
    LogCurrency("earn_virtual_currency", currency, amount, itemId);
}

void FirebaseAnalytic::LogCurrency(const std::string& eventName, const std::string& currency, int amount,
                                   const std::string& itemId) const {
    // Currency flows are not queued. Once ready, a sink of 50 goes out as `spend_virtual_currency`
    // with the value 50, not -50: the event name tells the direction.
    if (!_isFirebaseReady) return;
    Device().appAnalytics->LogEvent(
        eventName, {{"value", int64_t(amount)}, {"virtual_currency_name", currency}, {"item_name", itemId}});
}

} // namespace analytics
