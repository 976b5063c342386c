/*
 * Declares an event provider reached through `IAnalytics`; the ad-revenue and currency calls are
 * static, so they need no provider object.
 */
#pragma once

#include "analytics/IAnalytics.h"

namespace analytics {

// A forward declaration is enough here because the type is taken by reference; code that reads its
// fields needs the full definition.
struct AdPaidInfo;

/// The provider of the attribution service, which `AppsFlyerRoi360Bootstrap` starts.
class AppsFlyerAnalytic : public IAnalytics {
public:
    static void LogAdRevenue(const AdPaidInfo& ad);
    static std::string NormalizeCurrency(const std::string& currency);

    std::string Name() const override { return AnalyticProviderConstants::AppsFlyer; }
    void Init() override;
    void AttachAdRevenue() override;
    void SetUserProperty(const std::string& key, const std::string& value) override;
    bool IsValidEventID(const std::string& eventName) const override;
    void LogEvent(const std::string& eventName, const AnalyticData& data) override;
    void LogRevenue(const RevenueReport& revenue) override;
};

} // namespace analytics
