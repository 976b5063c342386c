#include "monetization/ads/AdiveryAdprovider.h"

#include "engine/core/Strings.h"
#include "foundation/config/BuildFacts.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Platform.h"

namespace monetization {
namespace {

using Stage = platform::RegionalAds::Stage;

constexpr double kReloadDelaySeconds = 1;

} // namespace

void AdiveryAdprovider::Init() {
    if (std::exchange(isSetUpStarted, true)) return;
    BetterDebug::Log("[Adivery] Initialising provider: " + Name());
    interstitial.id = Setting("regionalAds.interstitialPlacement");
    rewarded.id = Setting("regionalAds.rewardedPlacement");
    network = Device().regionalAds;
    if (!network) return;

    network->Configure(Setting("regionalAds.appId"));
    network->SetLoggingEnabled(true);
    network->SetListener(WhileAlive(this, std::bind_front(&AdiveryAdprovider::OnAdEvent, this)));
    LoadInterstitial();
    LoadRewarded();
    isReadyToUse = true;
}

void AdiveryAdprovider::ShowMediationDebugger() {
    BetterDebug::Log("[Adivery] ShowMediationDebugger not available in Adivery SDK.");
}

void AdiveryAdprovider::RequestContent(const std::string& location) {
    if (!isReadyToUse) return;
    if (EqualsIgnoreCase(location, "Interstitial")) LoadInterstitial();
    if (EqualsIgnoreCase(location, "Rewarded")) LoadRewarded();
}

void AdiveryAdprovider::DisplayContent(AdType adType, AdZoneType, const std::string&, Callback onFinished) {
    if (!isReadyToUse) {
        BetterDebug::LogWarning("[Adivery] DisplayContent called before SDK is ready.");
        return ReportCancelled(adType, "provider_not_ready", "");
    }
    if (!Accept(adType, "", std::move(onFinished))) {
        return BetterDebug::LogWarning(fmt::format("[Adivery] Unsupported AdType '{}'", adType));
    }
    if (adType == AdType::Rewarded) return ShowRewarded();
    ShowInterstitial();
}

void AdiveryAdprovider::OnAdEvent(const Network::AdEvent& event) {
    if (event.placementId == rewarded.id) return OnRewardedEvent(event);
    if (event.placementId == interstitial.id) OnInterstitialEvent(event);
}

void AdiveryAdprovider::Fail(Slot& slot, const std::string& reason) {
    // The placement goes by its kind, because its id is a setting.
    BetterDebug::LogWarning(fmt::format("[Adivery] Error on placement '{}': {}", slot.type, reason));
    SetState(slot, PrecachingState::FailedToPrecached);
    Cancel(slot, "provider_error_" + reason);
}

void AdiveryAdprovider::LoadInterstitial() {
    BetterDebug::Log("[Adivery] Loading interstitial…");
    SetState(interstitial, PrecachingState::Precaching);
    network->PrepareInterstitial(interstitial.id);
}

void AdiveryAdprovider::ShowInterstitial() {
    if (!network->IsLoaded(interstitial.id)) {
        BetterDebug::Log("[Adivery] Interstitial not ready – loading…");
        Cancel(interstitial, "not_ready");
        return LoadInterstitial();
    }
    SetState(interstitial, PrecachingState::TryToShow);
    network->Show(interstitial.id);
}

void AdiveryAdprovider::OnInterstitialEvent(const Network::AdEvent& event) {
    switch (event.stage) {
    case Stage::Error:
        return Fail(interstitial, event.errorReason);
    case Stage::Loaded:
        BetterDebug::Log("[Adivery] Interstitial loaded");
        return SetState(interstitial, PrecachingState::Precached);
    case Stage::Shown:
        BetterDebug::Log("[Adivery] Interstitial shown");
        return SetState(interstitial, PrecachingState::Watched);
    case Stage::Closed:
        BetterDebug::Log("[Adivery] Interstitial closed");
        Complete(interstitial);
        SetState(interstitial, PrecachingState::Closed);
        Start(After(kReloadDelaySeconds, [this] { LoadInterstitial(); }));
        return;
    }
}

void AdiveryAdprovider::LoadRewarded() {
    if (rewarded.IsBusy()) return;
    BetterDebug::Log("[Adivery] Loading rewarded…");
    SetState(rewarded, PrecachingState::Precaching);
    network->PrepareRewarded(rewarded.id);
}

void AdiveryAdprovider::ShowRewarded() {
    ShowLoadingView();
    BetterDebug::Log("[Adivery] Show rewarded requested");
    if (!network->IsLoaded(rewarded.id)) {
        AwaitRewarded();
        return LoadRewarded();
    }
    if (BeginRewardedShow()) network->Show(rewarded.id);
}

void AdiveryAdprovider::OnRewardedEvent(const Network::AdEvent& event) {
    switch (event.stage) {
    case Stage::Loaded:
        return OnRewardedLoaded();
    case Stage::Closed:
        return OnRewardedClosed(event.rewardEarned);
    case Stage::Shown:
        BetterDebug::Log("[Adivery] Rewarded shown");
        return SetState(rewarded, PrecachingState::Watched);
    case Stage::Error:
        Fail(rewarded, event.errorReason);
        return ShowLoadFailureIfAwaited();
    }
}

void AdiveryAdprovider::OnRewardedLoaded() {
    BetterDebug::Log("[Adivery] Rewarded loaded");
    SetState(rewarded, PrecachingState::Precached);
    if (!rewarded.showWhenReady) return;
    if (!BeginRewardedShow())
        return BetterDebug::Log("[Adivery] Rewarded: loading panel closed before show – aborting.");
    network->Show(rewarded.id);
}

void AdiveryAdprovider::OnRewardedClosed(bool rewardEarned) {
    BetterDebug::Log(rewardEarned ? "[Adivery] Reward earned!" : "[Adivery] Rewarded closed without reward");
    if (rewardEarned) {
        Complete(rewarded);
    } else {
        Cancel(rewarded, "closed_without_reward");
    }
    rewarded.showWhenReady = false;
    SetState(rewarded, PrecachingState::Closed);
    Start(After(kReloadDelaySeconds, [this] { LoadRewarded(); }));
}

} // namespace monetization
