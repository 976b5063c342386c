#pragma once

#include "analytics/AnalyticData.h"
#include "foundation/Prelude.h"

namespace analytics {

namespace AnalyticProviderConstants {
inline constexpr const char* AppsFlyer = "AppsFlyer";
inline constexpr const char* Firebase = "Firebase";
inline constexpr const char* GameAnalytics = "GameAnalytics";
inline constexpr const char* FaceBook = "Facebook";
} // namespace AnalyticProviderConstants

/// A real-money purchase, as the providers are told of it.
struct RevenueReport {
    std::string productID;
    double price = 0;
    std::string appStore;
    std::string currencyCode;
    std::string orderID;
    std::string signature;
};

/// An adapter between the analytics hub and one outside service. What a provider does not override has no effect.
class IAnalytics : public Object {
public:
    virtual std::string Name() const = 0;
    virtual bool IsEnabled() const { return true; }
    virtual void Init() = 0;
    /// Listens to `AdRevenue::OnAdPaid`, exactly once however often it is called.
    virtual void AttachAdRevenue() {}
    virtual void SetUserID() {}
    virtual void SetUserProperty(const std::string& /*key*/, const std::string& /*value*/) {}
    virtual bool IsValidEventID(const std::string& /*eventName*/) const { return true; }
    virtual void LogEvent(const std::string& eventName, const AnalyticData& data) = 0;
    virtual void UserManager_LoggedInEvent() {}
    virtual void LogRevenue(const RevenueReport& /*revenue*/) {}
    virtual void ConfirmPrivacy() {}
};

/// A provider that also records currency flows.
class IResourceAnalytic {
public:
    virtual ~IResourceAnalytic() = default;

    virtual void EarnCurrency(const std::string& currencyType, int count, const std::string& earnType,
                              const std::string& earnMeta) = 0;
    virtual void SpendCurrency(const std::string& currencyType, int count, const std::string& spendType,
                               const std::string& spendMeta) = 0;
};

} // namespace analytics
