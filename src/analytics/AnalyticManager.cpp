/*
 * Queues each event together with the names of the providers meant to get it, and sends it once
 * the play time is known. The LogEvent family and its fixed-provider variants choose those names
 * and hand them to Route, which appends to the hub's queue; FlushPendingEvents drains the queue
 * and Dispatch finds each provider by name. Currency flows, revenue, breadcrumbs and privacy calls
 * skip the queue and go straight to what ReportingProviders returns. All of this rests on the
 * provider list that Boot fills.
 */
#include "analytics/AnalyticManager.h"

#include "analytics/providers/AdTraceAnalytic.h"
#include "analytics/providers/AppsFlyerAnalytic.h"
#include "analytics/providers/FacebookAnalytic.h"
#include "analytics/providers/FirebaseAnalytic.h"
#include "analytics/providers/GameAnalytic.h"
#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

#include <algorithm>

namespace analytics {

REGISTER_COMPONENT(AnalyticManager)

namespace {

// Kept outside the manager so that the source can be set before a hub exists.
RunState<std::function<std::optional<double>()>> playTimeSource;

// Gives the names in the order of the asset's entries. An entry that is refused does not block a
// later one for the same provider, and two accepted entries still yield one name, so an event is
// not sent twice to one provider.
template <class Predicate>
std::vector<std::string> WhitelistedProviders(Predicate receives) {
    std::vector<std::string> names;
    for (const auto& entry : *Asset<std::vector<ValidAnalyticEvents>>("design/AnalyticsWhitelists")) {
        const bool isNew = std::ranges::find(names, entry.EventProvider) == names.end();
        if (isNew && receives(entry)) names.push_back(entry.EventProvider);
    }
    return names;
}

std::string TextOr(const Json& value, const std::string& fallback) {
    return value.IsNull() ? fallback : value.AsString();
}

// Fills the gaps of a partial object: with just "pk" given, the report has price 0, currency USD
// and empty order and signature.
RevenueReport ReadRevenue(const Json& arguments) {
    return {.productID = TextOr(arguments["pk"], ""),
            .price = arguments["pv"].IsNull() ? 0 : arguments["pv"].AsNumber(),
            .appStore = "GooglePlay",
            .currencyCode = TextOr(arguments["pcc"], "USD"),
            .orderID = TextOr(arguments["or"], ""),
            .signature = TextOr(arguments["Signature"], "")};
}

} // namespace

void AnalyticManager::Boot() {
    if (_isInitialized) {
        // A profile recovery drops every listener of the ad revenue before it boots the game again.
        for (const auto& provider : _analytics)
            provider->AttachAdRevenue();
        return;
    }
    _analytics = {std::make_shared<FirebaseAnalytic>(), std::make_shared<analytics::GameAnalytic>(),
                  std::make_shared<FacebookAnalytic>(), std::make_shared<AppsFlyerAnalytic>(),
                  std::make_shared<AdTraceAnalytic>()};
    isDebug = BetterDebug::CanLog();
    for (const auto& provider : _analytics) {
        // Each provider has its own try block, so one that throws is logged and the rest still
        // start. It stays in the list, and later events are still offered to it while it calls
        // itself enabled.
        try {
            // Init may itself switch a provider off, as AdTraceAnalytic does without its data, so
            // Dispatch asks IsEnabled again for each event.
            if (provider->IsEnabled()) provider->Init();
        } catch (const std::exception& error) {
            BetterDebug::LogError(
                fmt::format("[Analytics] Failed to initialize {}: {}", provider->Name(), error.what()));
        }
    }
    _isInitialized = true;
    // Sends what was reported before the providers existed, provided the play time is known by
    // now.
    FlushPendingEvents();
}

// Sets the flag but leaves the provider list empty. A later Boot then takes its early return and
// starts nothing, so events of this session find no provider.
void AnalyticManager::BootDisabledForSession() {
    if (std::exchange(_isInitialized, true)) return;
    isDebug = BetterDebug::CanLog();
}

Ref<IAnalytics> AnalyticManager::FindAnalytic(const std::string& name) const {
    const auto found = std::ranges::find(_analytics, name, &IAnalytics::Name);
    return found != _analytics.end() ? found->get() : nullptr;
}

Ref<GameAnalytic> AnalyticManager::GameAnalytic() const {
    return FindAnalytic(AnalyticProviderConstants::GameAnalytics).As<analytics::GameAnalytic>();
}

void AnalyticManager::LogEvent(EventTypes type, AnalyticData data) {
    // Without a hub the event would be dropped in Route anyway; leaving here also spares the
    // whitelist lookup.
    if (!Instance()) return;
    const auto listsType = [type](const ValidAnalyticEvents& entry) {
        return std::ranges::find(entry.eventNames, type) != entry.eventNames.end();
    };
    Route(EnumName(type), std::move(data), WhitelistedProviders(listsType));
}

void AnalyticManager::LogEvent(const std::string& eventName, AnalyticData data) {
    // The names are fixed at the time of the call, so a provider that becomes enabled while the
    // event waits does not get it.
    std::vector<std::string> enabled;
    for (const auto& provider : ReportingProviders()) {
        if (provider->IsEnabled()) enabled.push_back(provider->Name());
    }
    Route(eventName, std::move(data), std::move(enabled));
}

void AnalyticManager::LogActonEvent(const std::string& eventName) {
    if (!Instance()) return;
    Route(eventName, {}, WhitelistedProviders(std::mem_fn(&ValidAnalyticEvents::canSendActionEvent)));
}

void AnalyticManager::LogAppsflyerEvent(const std::string& eventName, AnalyticData data) {
    Route(eventName, std::move(data), {AnalyticProviderConstants::AppsFlyer});
}

void AnalyticManager::LogFirebaseEvent(const std::string& eventName, AnalyticData data) {
    Route(eventName, std::move(data), {AnalyticProviderConstants::Firebase});
}

void AnalyticManager::GameAnalytics(const std::string& eventName, AnalyticData data) {
    Route(eventName, std::move(data), {AnalyticProviderConstants::GameAnalytics});
}

// Queues the event even when it could be sent at once, so that events which already wait go out
// before it. A blank name is dropped.
void AnalyticManager::Route(const std::string& eventName, AnalyticData data, std::vector<std::string> providerNames) {
    const Ref<AnalyticManager> hub = Instance();
    if (!hub || Trim(eventName).empty()) return;
    hub->_pendingEvents.push_back({eventName, std::move(data), std::move(providerNames)});
    hub->FlushPendingEvents();
}

void AnalyticManager::SetPlayTimeSource(std::function<std::optional<double>()> totalSeconds) {
    *playTimeSource = std::move(totalSeconds);
    // Events may have been waiting for just this source, so they are tried right away.
    if (const Ref<AnalyticManager> hub = Instance()) hub->FlushPendingEvents();
}

void AnalyticManager::FlushPendingEvents() {
    // Asked once per flush, so all events sent together carry the same play time, that of sending
    // and not of reporting. With no source or no answer the loop is skipped and the queue stays as
    // it is.
    const std::optional<double> playTime = *playTimeSource ? (*playTimeSource)() : std::nullopt;
    while (playTime && !_pendingEvents.empty()) {
        PendingAnalyticsEvent event = std::move(_pendingEvents.front());
        // Removed before it is sent: if a provider reports another event from inside LogEvent, the
        // nested flush must not find this one again.
        _pendingEvents.pop_front();
        Dispatch(std::move(event), *playTime);
    }
}

void AnalyticManager::Dispatch(PendingAnalyticsEvent event, double playTime) const {
    // In a debug session the event ends here, after it has left the queue, so the queue does not
    // grow.
    if (isDebug) return;
    // Rounds down first because the format alone would round to nearest: 59.7 becomes "59", not
    // "60". A negative time becomes "0". A value the caller gave under this key is overwritten.
    event.Data[TotalPlaytimeParameter] = fmt::format("{:.0f}", std::floor(std::max(0.0, playTime)));

    for (const std::string& name : event.ProviderNames) {
        const Ref<IAnalytics> provider = FindAnalytic(name);
        // The catch sits inside the loop so that a failing service does not keep the event from
        // the providers after it.
        try {
            if (provider && provider->IsEnabled()) provider->LogEvent(event.EventName, event.Data);
        } catch (const std::exception& error) {
            BetterDebug::LogError(fmt::format("[Analytics] Event={}, Provider={}, Status=Failed, Error={}",
                                              event.EventName, name, error.what()));
        }
    }
}

std::vector<std::shared_ptr<IAnalytics>> AnalyticManager::ReportingProviders() {
    const Ref<AnalyticManager> hub = Instance();
    if (!hub || hub->isDebug) return {};
    // Returns a copy whose shared pointers keep the providers alive while the caller loops over
    // them.
    return hub->_analytics;
}

void AnalyticManager::LogSourceEvent(const std::string& currency, int amount, const std::string& category,
                                     const std::string& itemId) {
    if (amount == 0) return;
    for (const auto& provider : ReportingProviders()) {
        // Providers that do not implement IResourceAnalytic give a null pointer here and are
        // passed over.
        const auto flows = std::dynamic_pointer_cast<IResourceAnalytic>(provider);
        if (flows) flows->EarnCurrency(currency, amount, category, itemId);
    }
}

void AnalyticManager::LogSinkEvent(const std::string& currency, int amount, const std::string& category,
                                   const std::string& itemId) {
    if (amount == 0) return;
    for (const auto& provider : ReportingProviders()) {
        const auto flows = std::dynamic_pointer_cast<IResourceAnalytic>(provider);
        if (flows) flows->SpendCurrency(currency, amount, category, itemId);
    }
}

void AnalyticManager::LogRevenue(const Json& arguments) {
    try {
        for (const auto& provider : ReportingProviders()) {
            // The attribution service learns of purchases from its own connector.
            if (provider->Name() != AnalyticProviderConstants::AppsFlyer) provider->LogRevenue(ReadRevenue(arguments));
        }
    } catch (const std::exception& error) {
        Log::Error(std::string("Error logging revenue : ") + error.what());
    }
}

void AnalyticManager::LogCrash(const std::string& message) {
    for (const auto& provider : ReportingProviders()) {
        // Breadcrumbs are particular to the Firebase provider and not part of IAnalytics, hence
        // the cast.
        const auto reporter = std::dynamic_pointer_cast<FirebaseAnalytic>(provider);
        try {
            if (reporter) reporter->LogCrashlyticsInfo(message);
        } catch (const std::exception&) {
            // A lost breadcrumb must not stop the payment or scene change that left it.
        }
    }
}

void AnalyticManager::SetUserProperty() {
    for (const auto& provider : ReportingProviders())
        RunGuarded(provider, [&] { provider->SetUserProperty("Device ID", Device().device->deviceId); });
}

void AnalyticManager::ConfirmPrivacy() {
    for (const auto& provider : ReportingProviders())
        RunGuarded(provider, [&] { provider->ConfirmPrivacy(); });
}

} // namespace analytics
