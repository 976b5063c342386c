#pragma once

#include "analytics/IAnalytics.h"

namespace analytics {

/// The regional attribution service's options: content/design/AdTraceData.json. Its token and its secret are settings.
struct AdTraceData {
    bool enabled = false;
    std::string environment;
    std::string logLevel;
    bool sendInBackground = false;
    bool eventBuffering = false;
    FIELDS(enabled, environment, logLevel, sendInBackground, eventBuffering)
};

/// The provider of the regional attribution service, which is told of revenue only.
class AdTraceAnalytic : public IAnalytics {
public:
    std::string Name() const override { return "AdTrace"; }
    bool IsEnabled() const override { return isEnabled; }
    void Init() override;
    bool IsValidEventID(const std::string&) const override { return false; }
    void LogEvent(const std::string&, const AnalyticData&) override {}
    void LogRevenue(const RevenueReport& revenue) override;

private:
    bool isEnabled = true;
};

} // namespace analytics
