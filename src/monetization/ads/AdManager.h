#pragma once

#include "foundation/scene/LastingManager.h"
#include "monetization/ads/AdPlacements.h"

namespace monetization {

class AdProvider;

/// The game's one entry for ads. It picks the region's ad network, spares subscribers their ads, and keeps
/// interstitials behind their gate.
class AdManager : public LastingManager<AdManager> {
public:
    using Callback = std::function<void()>;

    /// Picks and starts the provider in the background, once the clock is online.
    void Init();

    /// `onFinished` runs a frame or more later, and only if the ad was completed or the player is spared it. The
    /// view that asked may be gone by then.
    void DisplayAd(AdType adType, const std::string& placement, Callback onFinished,
                   AdZoneType sourceZoneType = AdZoneType::None);
    void DisplayAd(AdType adType, AdZoneType zone, Callback onFinished);
    /// Runs the continuation exactly once: at once if the gate refuses, else after the ad or three seconds.
    void TryShowInterstitialThen(Callback continuation, const std::string& placement);
    void TryShowInterstitialThen(Callback continuation, AdZoneType zone);
    bool CanShowInterstitial() const;
    TimeSpan GetLastSeenAdSpan() const;

    /// An ad was handed to the provider and has neither completed nor been cancelled.
    bool IsShownigAd() const { return isShownigAd; }
    Ref<AdProvider> GetAdProvider() const;
    void ShowMediation() const;
    /// For the providers: an ad's flow ended without completion.
    void HandleAdCancelled(AdType adType, AdZoneType adZoneType, const std::string& reason,
                           const std::string& placement);

private:
    Task<> SetUpProvider();
    Task<> InvokeCallbackSafely(AdType adType, std::string placement, Callback onFinished, bool shouldPersistAdSeen);

    std::shared_ptr<AdProvider> provider;
    TaskHandle setUp;
    bool isShownigAd = false;
};

} // namespace monetization
