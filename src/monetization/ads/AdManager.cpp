#include "monetization/ads/AdManager.h"

#include "app/NavigationManager.h"
#include "app/region/TimezoneManager.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/design/remote/AdConfig.h"
#include "data/store/SubscriptionManager.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/ads/AdiveryAdprovider.h"
#include "monetization/ads/ApplovinAdProvider.h"
#include "monetization/ads/InterstitialGate.h"

namespace monetization {

REGISTER_COMPONENT(AdManager)

namespace {

using app::TimeManager;
using data::SubscriptionManager;

constexpr double kSetUpTimeoutSeconds = 10;
constexpr double kContinueTimeoutSeconds = 3;

bool IsOnline() {
    return TimeManager::IsOnline().Value();
}

/// Only says when the time is up, and waits on: who connects late finds the ads ready.
Task<> WaitFor(std::string service, std::function<bool()> isReady) {
    const double timeout = Time::RealNow() + kSetUpTimeoutSeconds;
    co_await Until([&] { return isReady() || Time::RealNow() >= timeout; });
    if (!isReady()) BetterDebug::Log("AdManager Init timed out waiting for {}.", service);
    co_await Until(isReady);
}

bool IsSparedOf(AdType adType) {
    if (adType == AdType::Rewarded) return SubscriptionManager::HaveNoAd();
    return adType == AdType::Interstitial && (SubscriptionManager::HaveAnySubscribe() || CurrentAccount().isAdFree);
}

AdManager::Callback OnlyOnce(AdManager::Callback continuation) {
    return [pending = std::make_shared<AdManager::Callback>(std::move(continuation))] {
        if (const auto action = std::exchange(*pending, {})) RunGuarded(nullptr, action);
    };
}

} // namespace

void AdManager::Init() {
    if (!provider && !setUp.IsRunning()) setUp = Start(SetUpProvider());
}

Task<> AdManager::SetUpProvider() {
    co_await WaitFor("TimeManager", IsOnline);
    co_await WaitFor("TimezoneManager", [] { return bool(app::TimezoneManager::Instance()); });
    if (app::TimezoneManager::InsideCountry()) {
        provider = std::make_shared<AdiveryAdprovider>();
    } else {
        provider = std::make_shared<ApplovinAdProvider>();
    }
    provider->Init();
}

Ref<AdProvider> AdManager::GetAdProvider() const {
    return provider;
}

void AdManager::ShowMediation() const {
    if (provider) provider->ShowMediationDebugger();
}

void AdManager::DisplayAd(AdType adType, AdZoneType zone, Callback onFinished) {
    DisplayAd(adType, AdPlacements::FromZone(zone), std::move(onFinished), zone);
}

void AdManager::DisplayAd(AdType adType, const std::string& placement, Callback onFinished, AdZoneType sourceZoneType) {
    if (placement.empty()) {
        Log::Warning(
            fmt::format("[Ads] Missing placement for {}. AppLovin adzone will still be forced to None.", adType));
    }
    if (IsSparedOf(adType)) {
        Start(InvokeCallbackSafely(adType, placement, std::move(onFinished), false));
        return;
    }
    if (!TimeManager::Instance()) return;
    if (!IsOnline()) {
        return app::NavigationManager::Instance()->ShowSystemMessagePopup(
            data::SystemMessagePopupType::ConnectionRequire);
    }
    if (!provider) {
        return Log::Warning(
            fmt::format("[Ads] Tried to show {} for placement {}, but provider is null.", adType, placement));
    }

    // An ad may take seconds to come up. Whoever taps again meanwhile would lose the reward of the first.
    if (provider->IsComingUp()) return;
    isShownigAd = true;
    BetterDebug::Log("[Ads] Showing {}. sourceZone={}, forcedAdZone={}, placement={}", adType, sourceZoneType,
                     AdZoneType::None, placement);
    provider->DisplayContent(adType, AdZoneType::None, placement,
                             [=, this] { Start(InvokeCallbackSafely(adType, placement, onFinished, true)); });
}

Task<> AdManager::InvokeCallbackSafely(AdType adType, std::string placement, Callback onFinished,
                                       bool shouldPersistAdSeen) {
    co_await NextFrame();
    try {
        if (onFinished) onFinished();
    } catch (const std::exception& error) {
        Log::Error(
            fmt::format("[Ads] Completion callback failed. adType={}, zone={}, placement={}, focus={}, exception={}",
                        adType, AdZoneType::None, placement, Application::HasFocus(), error.what()));
    }
    isShownigAd = false;
    if (shouldPersistAdSeen && FindHub()) {
        CurrentProfile().LastAdSeenTime = TimeManager::UtcNow();
        Hub().SaveProfile();
    }
}

void AdManager::HandleAdCancelled(AdType adType, AdZoneType adZoneType, const std::string& reason,
                                  const std::string& placement) {
    isShownigAd = false;
    BetterDebug::LogWarning(fmt::format("[Ads] Cancelled {}. adzone={}, placement={}, reason={}, focus={}", adType,
                                        adZoneType, placement, reason.empty() ? "unknown" : reason,
                                        Application::HasFocus()));
}

void AdManager::TryShowInterstitialThen(Callback continuation, AdZoneType zone) {
    TryShowInterstitialThen(std::move(continuation), AdPlacements::FromZone(zone));
}

void AdManager::TryShowInterstitialThen(Callback continuation, const std::string& placement) {
    const Callback moveOn = OnlyOnce(std::move(continuation));
    if (!TimeManager::Instance() || !IsOnline() || !provider || !CanShowInterstitial()) return moveOn();
    Start(After(kContinueTimeoutSeconds, moveOn, Clock::Real));
    DisplayAd(AdType::Interstitial, placement, moveOn);
}

bool AdManager::CanShowInterstitial() const {
    const InterstitialAdConfig config = InterstitialGate::LoadInterstitialConfig();
    BetterDebug::Log(config.isActive ? "interstitialConfig isActiveTrue" : "interstitialConfig isActiveFalse");
    return InterstitialGate::Allows(config, CurrentProfile(), TimeManager::UtcNow());
}

TimeSpan AdManager::GetLastSeenAdSpan() const {
    return TimeManager::UtcNow() - CurrentProfile().LastAdSeenTime;
}

} // namespace monetization
