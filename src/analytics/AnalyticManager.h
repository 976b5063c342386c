#pragma once

#include "analytics/AnalyticData.h"
#include "analytics/EventTypes.h"
#include "foundation/scene/LastingManager.h"

#include <deque>

namespace analytics {

class GameAnalytic;
class IAnalytics;

/// For the parameters that must not be sent empty.
inline std::string OrUnknown(const std::string& text) {
    return text.empty() ? "UNKNOWN" : text;
}

/// Which standard events one provider receives.
struct ValidAnalyticEvents {
    std::string EventProvider;
    std::vector<EventTypes> eventNames;
    bool canSendActionEvent = false;
    FIELDS(EventProvider, eventNames, canSendActionEvent)
};

/// The one way to report analytics. It picks the providers of each event, stamps it with the total play time, and
/// holds it back until that is known. The static calls do nothing when there is no hub or in a development build.
class AnalyticManager : public LastingManager<AnalyticManager> {
public:
    static constexpr const char* TotalPlaytimeParameter = "totalPlayTime";

    /// To the providers whose whitelist holds the type.
    static void LogEvent(EventTypes type, AnalyticData data = {});
    /// To every enabled provider.
    static void LogEvent(const std::string& eventName, AnalyticData data = {});
    /// To the providers whose whitelist allows action events.
    static void LogActonEvent(const std::string& eventName);
    static void LogAppsflyerEvent(const std::string& eventName, AnalyticData data = {});
    static void LogFirebaseEvent(const std::string& eventName, AnalyticData data = {});
    static void GameAnalytics(const std::string& eventName, AnalyticData data = {});

    static void LogSourceEvent(const std::string& currency, int amount, const std::string& category,
                               const std::string& itemId);
    static void LogSinkEvent(const std::string& currency, int amount, const std::string& category,
                             const std::string& itemId);
    /// An object with "pk" (product), "pv" (price), "pcc" (currency), "or" (order) and "Signature", all optional.
    static void LogRevenue(const Json& arguments);
    /// Events wait until this is known and answers.
    static void SetPlayTimeSource(std::function<std::optional<double>()> totalSeconds);
    /// A breadcrumb for the crash reporter.
    static void LogCrash(const std::string& message);
    static void SetUserProperty();
    static void ConfirmPrivacy();

    /// Starts the providers, once. After a restart inside the process it only gives them the ad revenue back.
    void Boot();
    void BootDisabledForSession();
    Ref<IAnalytics> FindAnalytic(const std::string& name) const;
    /// Empty unless the providers were started.
    Ref<GameAnalytic> GameAnalytic() const;
    bool IsDebug() const { return isDebug; }

private:
    struct PendingAnalyticsEvent {
        std::string EventName;
        AnalyticData Data;
        std::vector<std::string> ProviderNames;
    };

    static void Route(const std::string& eventName, AnalyticData data, std::vector<std::string> providerNames);
    /// Empty unless a hub exists that may talk to the outside.
    static std::vector<std::shared_ptr<IAnalytics>> ReportingProviders();

    void FlushPendingEvents();
    void Dispatch(PendingAnalyticsEvent event, double playTime) const;

    bool _isInitialized = false;
    bool isDebug = false;
    std::vector<std::shared_ptr<IAnalytics>> _analytics;
    std::deque<PendingAnalyticsEvent> _pendingEvents;
};

} // namespace analytics
