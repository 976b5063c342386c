/*
 * Passes events, the user id and ad revenue to the attribution service. Events come from the hub
 * through LogEvent, while paid impressions arrive directly from AdRevenue::OnAdPaid. The calls
 * that use the service check that the device has one, and failures in sending are logged here
 * instead of reaching the caller.
 */
#include "analytics/providers/AppsFlyerAnalytic.h"

#include "analytics/AdRevenue.h"
#include "engine/core/Strings.h"
#include "platform/Platform.h"
#include "platform/analytics/Attribution.h"

namespace analytics {
namespace {

/// What the attribution service calls the mediation network.
constexpr const char* kMediationNetwork = "ApplovinMax";

void OnInAppResponse(const platform::Attribution::Response& response) {
    const std::string error = response.errorDescription.empty() ? "none" : response.errorDescription;
    Device().attribution->Log("AppsFlyerOnInAppResponse",
                              fmt::format("Status code: {}, error: {}", response.statusCode, error));
}

} // namespace

void AppsFlyerAnalytic::Init() {
    AttachAdRevenue();
    if (Device().attribution) Device().attribution->SetInAppResponseHandler(OnInAppResponse);
}

void AppsFlyerAnalytic::AttachAdRevenue() {
    // Removes the earlier subscription first. Boot can attach again after a restart, and two
    // subscriptions would report each impression twice.
    AdRevenue::OnAdPaid.Unsubscribe(this);
    AdRevenue::OnAdPaid.Subscribe(this, LogAdRevenue);
}

// Ignores the key: whatever property is set, its value becomes the customer user id. The hub uses
// this to pass the device id.
void AppsFlyerAnalytic::SetUserProperty(const std::string&, const std::string& value) {
    if (Device().attribution && !Trim(value).empty()) Device().attribution->SetCustomerUserId(value);
}

bool AppsFlyerAnalytic::IsValidEventID(const std::string& eventName) const {
    return !Trim(eventName).empty();
}

void AppsFlyerAnalytic::LogEvent(const std::string& eventName, const AnalyticData& data) {
    if (!Device().attribution || !IsValidEventID(eventName)) return;
    try {
        Device().attribution->SendEvent(eventName, data.ToParameters());
    } catch (const std::exception& failure) {
        Log::Error(fmt::format("[AppsFlyer] Failed to send event '{}': {}", eventName, failure.what()));
    }
}

// Purchases reach the service through the purchase observer that AppsFlyerRoi360Bootstrap sets up,
// so sending them here too would report them twice.
void AppsFlyerAnalytic::LogRevenue(const RevenueReport& revenue) {
    Log::Info("[AppsFlyer ROI360] Ignored manual revenue for '" + revenue.productID + "'.");
}

void AppsFlyerAnalytic::LogAdRevenue(const AdPaidInfo& ad) {
    // Impressions that paid nothing are not reported.
    if (!Device().attribution || ad.Revenue <= 0) return;
    platform::EventParameters parameters;
    // Blank details are left out of the parameters, not sent as empty texts.
    if (!Trim(ad.AdUnitIdentifier).empty()) parameters.emplace_back("ad_unit", ad.AdUnitIdentifier);
    if (!Trim(ad.AdFormat).empty()) parameters.emplace_back("ad_type", ad.AdFormat);
    if (!Trim(ad.PlacementId).empty()) parameters.emplace_back("placement", ad.PlacementId);
    // Falls back to the platform when the network is blank: network "" with platform "X" is
    // reported as "X".
    const std::string& network = Trim(ad.NetworkName).empty() ? ad.AdPlatform : ad.NetworkName;
    try {
        Device().attribution->LogAdRevenue(
            {network, kMediationNetwork, NormalizeCurrency(ad.Currency), ad.Revenue, parameters});
    } catch (const std::exception& failure) {
        Log::Error(fmt::format("[AppsFlyer] Failed to log ad revenue: {}", failure.what()));
    }
}

// The currency is sent in capitals, so "eur" becomes "EUR"; a blank one counts as US dollars.
std::string AppsFlyerAnalytic::NormalizeCurrency(const std::string& currency) {
    return Trim(currency).empty() ? "USD" : ToUpper(currency);
}

} // namespace analytics
