#pragma once

#include "monetization/ads/AdProvider.h"
#include "platform/ads/RegionalAds.h"

namespace monetization {

/// Shows the ads of the home region's network, which takes no placement text and reports no revenue. Its application
/// id and its two placement ids are settings.
class AdiveryAdprovider : public AdProvider {
public:
    std::string Name() const override { return "AdiveryAdprovider"; }
    void Init() override;
    void ShowMediationDebugger() override;
    void RequestContent(const std::string& location) override;
    void DisplayContent(AdType adType, AdZoneType zoneType, const std::string& placement, Callback onFinished) override;

private:
    using Network = platform::RegionalAds;

    void OnAdEvent(const Network::AdEvent& event);
    void OnInterstitialEvent(const Network::AdEvent& event);
    void OnRewardedEvent(const Network::AdEvent& event);
    void OnRewardedLoaded();
    void OnRewardedClosed(bool rewardEarned);
    void Fail(Slot& slot, const std::string& reason);
    void LoadInterstitial();
    void LoadRewarded();
    void ShowInterstitial();
    void ShowRewarded();

    std::shared_ptr<Network> network;
};

} // namespace monetization
