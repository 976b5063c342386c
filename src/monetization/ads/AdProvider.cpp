#include "monetization/ads/AdProvider.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "monetization/ads/AdManager.h"

namespace monetization {
namespace {

constexpr double kLongestComingUpSeconds = 5;
constexpr double kLongestAdSeconds = 60;

bool IsLoadingViewUp() {
    const auto navigation = app::NavigationManager::Instance();
    return navigation && navigation->IsShowLoading();
}

void SetLoadingView(bool shown) {
    const auto navigation = app::NavigationManager::Instance();
    if (navigation) navigation->ShowLoading(shown, app::ELoadingType::LoadingAd);
}

} // namespace

void AdProvider::ResetIfNotPrecached() {
    if (lastState != PrecachingState::Precached) lastState = PrecachingState::Idle;
}

void AdProvider::SetState(Slot& slot, PrecachingState state) {
    slot.state = state;
    slot.stateSince = Time::RealNow();
    lastState = state;
}

bool AdProvider::Slot::IsComingUp() const {
    return state == PrecachingState::TryToShow && Time::RealNow() < stateSince + kLongestComingUpSeconds;
}

bool AdProvider::Slot::IsShowing() const {
    const bool isUp = state == PrecachingState::Displayed || state == PrecachingState::Watched;
    return IsComingUp() || (isUp && Time::RealNow() < stateSince + kLongestAdSeconds);
}

bool AdProvider::Accept(AdType adType, const std::string& placement, Callback onFinished) {
    if (adType != AdType::Rewarded && adType != AdType::Interstitial) {
        ReportCancelled(adType, "unsupported_type", placement);
        return false;
    }
    Slot& slot = adType == AdType::Rewarded ? rewarded : interstitial;
    slot.placement = placement;
    slot.completion = std::move(onFinished);
    return true;
}

void AdProvider::Complete(Slot& slot) {
    if (const Callback completion = std::exchange(slot.completion, {})) completion();
}

void AdProvider::Cancel(Slot& slot, const std::string& reason) {
    const bool wasAwaited = slot.completion || slot.showWhenReady;
    slot.completion = {};
    slot.showWhenReady = false;
    if (wasAwaited) ReportCancelled(slot.type, reason, slot.placement);
}

void AdProvider::ReportCancelled(AdType adType, const std::string& reason, const std::string& placement) {
    if (const auto ads = AdManager::Instance()) ads->HandleAdCancelled(adType, AdZoneType::None, reason, placement);
}

void AdProvider::ShowLoadingView() {
    SetLoadingView(true);
}

void AdProvider::ShowLoadFailureIfAwaited() {
    if (IsLoadingViewUp()) app::ShowToast(Localize("_MSG_LOADING_AD_FAILED_PLEASE_TRY_AGAIN"), Color::Red(), true);
}

void AdProvider::AwaitRewarded() {
    rewarded.showWhenReady = true;
    if (!dismissalWatch.IsRunning()) dismissalWatch = Start(CancelWhenDismissed());
}

Task<> AdProvider::CancelWhenDismissed() {
    co_await Until([this] { return !rewarded.showWhenReady || !IsLoadingViewUp(); });
    CancelPendingShow();
}

void AdProvider::CancelPendingShow() {
    if (rewarded.showWhenReady) Cancel(rewarded, "loading_dismissed");
}

bool AdProvider::BeginRewardedShow() {
    if (!IsLoadingViewUp()) {
        Cancel(rewarded, "loading_dismissed");
        return false;
    }
    rewarded.showWhenReady = false;
    SetState(rewarded, PrecachingState::TryToShow);
    SetLoadingView(false);
    return true;
}

} // namespace monetization
