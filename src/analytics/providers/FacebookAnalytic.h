#pragma once

#include "analytics/IAnalytics.h"

namespace analytics {

/// The provider of the social network's app events. A failed start switches it off for the run.
class FacebookAnalytic : public IAnalytics {
public:
    std::string Name() const override { return AnalyticProviderConstants::FaceBook; }
    bool IsEnabled() const override { return !_initFailed; }
    void Init() override;
    void LogEvent(const std::string& eventName, const AnalyticData& data) override;
    void LogRevenue(const RevenueReport& revenue) override;

private:
    void ActivateApp();
    bool CanSend() const;

    bool _isInitialized = false;
    bool _initFailed = false;
};

} // namespace analytics
