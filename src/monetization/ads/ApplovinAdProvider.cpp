#include "monetization/ads/ApplovinAdProvider.h"

#include "engine/core/Strings.h"
#include "foundation/config/BuildFacts.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Platform.h"

namespace monetization {
namespace {

using Format = platform::MediationAds::Format;
using Stage = platform::MediationAds::Stage;

/// The log names the rewarded zone so, because its ad unit id is a setting.
constexpr const char* kZoneName = "rewarded";
constexpr double kStateDelaySeconds = 1;

void OnRevenue(const platform::MediationAds::Impression& ad) {
    AdProvider::OnAdPaid({ad.revenue, ad.networkName, ad.adUnitId, ad.adFormat, "AppLovin", "USD", ad.placement});
}

void WarnOfFailure(const std::string& what, const platform::MediationAds::AdEvent& event) {
    BetterDebug::LogWarning(fmt::format("[MAX] {}: {} – {}", what, event.errorCode, event.errorMessage));
}

} // namespace

void ApplovinAdProvider::Init() {
    if (std::exchange(isSetUpStarted, true)) return;
    interstitial.id = Setting("mediationAds.interstitialUnit");
    rewarded.id = Setting("mediationAds.rewardedUnit");
    network = Device().mediationAds;
    if (!network) return;
    network->Initialize({.initialized = WhileAlive(this, [this] { OnSdkInitialized(); }),
                         .adEvent = WhileAlive(this, std::bind_front(&ApplovinAdProvider::OnAdEvent, this)),
                         .revenuePaid = OnRevenue});
}

void ApplovinAdProvider::OnSdkInitialized() {
    BetterDebug::Log("[AppLovin] SDK initialised");
    BetterDebug::Log("[AppLovin] HookRevenueCallbacks");
    network->Load(Format::Interstitial, interstitial.id);
    LoadInterstitial();
    LoadRewarded();
    isReadyToUse = true;
}

void ApplovinAdProvider::ShowMediationDebugger() {
    if (network) network->ShowDebugger();
}

void ApplovinAdProvider::ScheduleState(PrecachingState state) {
    Start(After(kStateDelaySeconds, [this, state] { SetLastState(state); }));
}

void ApplovinAdProvider::RequestContent(const std::string& location) {
    if (!isReadyToUse || !HasLocation(location)) return ScheduleState(PrecachingState::FailedToPrecached);
    if (EqualsIgnoreCase(location, "Interstitial")) return LoadInterstitial();
    LoadRewarded();
}

void ApplovinAdProvider::DisplayContent(AdType adType, AdZoneType zoneType, const std::string& placement,
                                        Callback onFinished) {
    if (!isReadyToUse) return ReportCancelled(adType, "provider_not_ready", placement);
    if (zoneType != AdZoneType::None) {
        BetterDebug::LogWarning(
            fmt::format("[AppLovin] Ignoring requested adzone {}. MAX adzone is forced to None; placement={}.",
                        zoneType, placement));
    }
    if (!Accept(adType, placement, std::move(onFinished))) {
        return BetterDebug::LogWarning(fmt::format("[AppLovin] Unsupported AdType '{}'", adType));
    }
    if (placement.empty()) BetterDebug::LogWarning(fmt::format("[AppLovin] {} placement is missing or empty.", adType));
    if (adType == AdType::Rewarded) return ShowRewarded();
    ShowInterstitial();
}

void ApplovinAdProvider::OnAdEvent(const Network::AdEvent& event) {
    if (event.format == Format::Interstitial) return OnInterstitialEvent(event);
    if (event.adUnitId == rewarded.id) OnRewardedEvent(event);
}

void ApplovinAdProvider::LoadInterstitial() {
    if (interstitial.IsBusy()) return;
    SetState(interstitial, PrecachingState::Precaching);
    network->Load(Format::Interstitial, interstitial.id);
}

void ApplovinAdProvider::ShowInterstitial() {
    if (!network->IsReady(Format::Interstitial, interstitial.id)) {
        BetterDebug::LogWarning("[MAX] Interstitial not ready. adzone=None, placement=" + interstitial.placement);
        Cancel(interstitial, "not_ready");
        return LoadInterstitial();
    }
    SetState(interstitial, PrecachingState::TryToShow);
    BetterDebug::Log("[AppLovin] Interstitial requested. adzone=None, placement=" + interstitial.placement);
    network->Show(Format::Interstitial, interstitial.id, interstitial.placement);
}

void ApplovinAdProvider::OnInterstitialEvent(const Network::AdEvent& event) {
    switch (event.stage) {
    case Stage::Loaded:
        return SetState(interstitial, PrecachingState::Precached);
    case Stage::Displayed:
        return SetState(interstitial, PrecachingState::Watched);
    case Stage::RewardReceived:
        return;
    case Stage::LoadFailed:
        WarnOfFailure("Interstitial load failed", event);
        return SetState(interstitial, PrecachingState::FailedToPrecached);
    case Stage::DisplayFailed:
        WarnOfFailure("Interstitial display failed", event);
        SetState(interstitial, PrecachingState::FailedToPrecached);
        break;
    case Stage::Hidden:
        if (interstitial.state != PrecachingState::Watched) SetState(interstitial, PrecachingState::Closed);
        break;
    }
    Complete(interstitial);
    LoadInterstitial();
}

void ApplovinAdProvider::LoadRewarded() {
    if (rewarded.IsBusy()) return;
    SetState(rewarded, PrecachingState::Precaching);
    BetterDebug::Log("[AppLovin] Zone {}: loading...", kZoneName);
    network->Load(Format::Rewarded, rewarded.id);
}

void ApplovinAdProvider::ShowRewarded() {
    BetterDebug::Log("[AppLovin] Rewarded state before request: {}.", rewarded.state);
    ShowLoadingView();
    BetterDebug::Log("[AppLovin] Rewarded requested. adzone=None, placement=" + rewarded.placement);
    if (!network->IsReady(Format::Rewarded, rewarded.id)) {
        BetterDebug::LogWarning("[MAX] Rewarded not ready. adzone=None, placement=" + rewarded.placement);
        AwaitRewarded();
        return LoadRewarded();
    }
    if (!BeginRewardedShow()) return;
    network->Show(Format::Rewarded, rewarded.id, rewarded.placement);
    BetterDebug::Log("[AppLovin] Rewarded ad show requested for placement '" + rewarded.placement + "'.");
}

void ApplovinAdProvider::OnRewardedEvent(const Network::AdEvent& event) {
    switch (event.stage) {
    case Stage::Loaded:
        return OnRewardedLoaded();
    case Stage::Displayed:
        return SetState(rewarded, PrecachingState::Displayed);
    case Stage::Hidden:
        return OnRewardedHidden();
    case Stage::RewardReceived:
        SetState(rewarded, PrecachingState::Watched);
        return Complete(rewarded);
    case Stage::LoadFailed:
        WarnOfFailure(fmt::format("Rewarded load failed ({})", kZoneName), event);
        SetState(rewarded, PrecachingState::FailedToPrecached);
        Cancel(rewarded, "load_failed_" + event.errorCode);
        return ShowLoadFailureIfAwaited();
    case Stage::DisplayFailed:
        WarnOfFailure(fmt::format("Rewarded display failed ({})", kZoneName), event);
        SetState(rewarded, PrecachingState::FailedToPrecached);
        Cancel(rewarded, "display_failed_" + event.errorCode);
        return LoadRewarded();
    }
}

void ApplovinAdProvider::OnRewardedLoaded() {
    BetterDebug::Log("[AppLovin] Zone {}: loaded", kZoneName);
    SetState(rewarded, PrecachingState::Precached);
    if (!rewarded.showWhenReady) return;
    if (!BeginRewardedShow()) {
        return BetterDebug::Log("[AppLovin] Rewarded ad show cancelled because the loading view was dismissed.");
    }
    network->Show(Format::Rewarded, rewarded.id, rewarded.placement);
}

void ApplovinAdProvider::OnRewardedHidden() {
    if (rewarded.state != PrecachingState::Watched) SetState(rewarded, PrecachingState::Closed);
    // A reward has taken its completion away, so this only concerns an ad that was not watched.
    Cancel(rewarded, "closed_without_reward");
    LoadRewarded();
}

} // namespace monetization
