/*
 * Declares a provider with two start steps: `Init` subscribes to paid ads, and `OnInitDoneAsync`
 * later opens the way for events. The ready flag and the queue are the state that its methods
 * share.
 */
#pragma once

#include "analytics/IAnalytics.h"
#include "analytics/IAnalyticsPlatformInitListener.h"

namespace analytics {

struct AdPaidInfo;

/// The provider of the app-analytics service and its crash reporter. Until the platform's services have started it
/// holds events back, and drops everything else.
class FirebaseAnalytic : public IAnalytics, public IAnalyticsPlatformInitListener {
public:
    static std::string GetCrashReportingUserId();

    std::string Name() const override { return AnalyticProviderConstants::Firebase; }
    void Init() override { AttachAdRevenue(); }
    void AttachAdRevenue() override;
    void SetUserProperty(const std::string& key, const std::string& value) override;
    void LogEvent(const std::string& eventName, const AnalyticData& data) override;
    void ConfirmPrivacy() override;
    Task<> OnInitDoneAsync() override;

    void LogCrashlyticsInfo(const std::string& message) const;
    void LogCrashException(const std::exception& failure) const;
    void LogAdRevenue(const AdPaidInfo& ad);
    void LogSink(const std::string& currency, int amount, const std::string& itemId) const;
    void LogSource(const std::string& currency, int amount, const std::string& itemId) const;

private:
    // Holds the name and data by value, since the references given to `LogEvent` may be gone when
    // the queue is sent.
    struct PendingEvent {
        std::string EventName;
        AnalyticData Data;
    };

    // Needs a service that exists, so call it after the ready flag is set.
    void Send(const std::string& eventName, const AnalyticData& data) const;
    void LogCurrency(const std::string& eventName, const std::string& currency, int amount,
                     const std::string& itemId) const;

    // Set in `OnInitDoneAsync` and not cleared again.
    bool _isFirebaseReady = false;
    std::vector<PendingEvent> _pendingEvents;
};

} // namespace analytics
