#pragma once

#include "monetization/ads/AdProvider.h"
#include "platform/ads/MediationAds.h"

namespace monetization {

/// Shows the mediation network's ads, and passes on what they pay. Its two ad units are settings.
class ApplovinAdProvider : public AdProvider {
public:
    std::string Name() const override { return "ApplovinAdProvider"; }
    void Init() override;
    void ShowMediationDebugger() override;
    void RequestContent(const std::string& location) override;
    void DisplayContent(AdType adType, AdZoneType zoneType, const std::string& placement, Callback onFinished) override;

private:
    using Network = platform::MediationAds;

    void OnSdkInitialized();
    void ScheduleState(PrecachingState state);
    void OnAdEvent(const Network::AdEvent& event);
    void OnInterstitialEvent(const Network::AdEvent& event);
    void OnRewardedEvent(const Network::AdEvent& event);
    void OnRewardedLoaded();
    void OnRewardedHidden();
    void LoadInterstitial();
    void LoadRewarded();
    void ShowInterstitial();
    void ShowRewarded();

    std::shared_ptr<Network> network;
};

} // namespace monetization
