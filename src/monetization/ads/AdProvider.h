#pragma once

#include "analytics/AdRevenue.h"
#include "foundation/Prelude.h"
#include "monetization/ads/AdPlacements.h"

namespace monetization {

ENUM(PrecachingState, Idle = 0, Precaching = 1, Precached = 2, Displayed = 3, FailedToPrecached = 4, Closed = 5,
     Clicked = 6, Watched = 7, TryToShow = 8, Opend = 9)

/// What the ad service asks of an ad network, with the steps that all networks share: a slot for each kind of ad,
/// and the loading view behind which a rewarded ad is waited for.
class AdProvider : public Object, public analytics::AdRevenue {
public:
    using Callback = std::function<void()>;

    virtual std::string Name() const = 0;
    virtual void Init() = 0;
    virtual void ShowMediationDebugger() = 0;
    /// Loads the kind of ad that the location names.
    virtual void RequestContent(const std::string& location) = 0;
    /// Ends in `onFinished`, or in the ad service's `HandleAdCancelled`.
    virtual void DisplayContent(AdType adType, AdZoneType zoneType, const std::string& placement,
                                Callback onFinished) = 0;

    /// The state that either kind of ad took last.
    PrecachingState CachingState() const { return lastState; }
    /// The network was told to show an ad, and has not said yet that it is up.
    bool IsComingUp() const { return rewarded.IsComingUp() || interstitial.IsComingUp(); }
    /// An ad is coming up, or is up.
    bool IsShowing() const { return rewarded.IsShowing() || interstitial.IsShowing(); }
    void ResetIfNotPrecached();
    /// Withdraws the rewarded request that waits for its ad to load.
    void CancelPendingShow();

    /// The locations that `RequestContent` knows, each with its ad id.
    std::map<std::string, std::string> VideoLocations;
    bool HasLocation(const std::string& location) const { return VideoLocations.contains(location); }
    /// Throws for an unknown location.
    const std::string& GetAdIDFromLocation(const std::string& location) const { return VideoLocations.at(location); }

protected:
    /// One kind of ad: its progress, and the request that waits for it.
    struct Slot {
        AdType type;
        std::string id = {};
        PrecachingState state = PrecachingState::Idle;
        double stateSince = 0;
        Callback completion = {};
        std::string placement = {};
        bool showWhenReady = false;

        /// These end by themselves, as a network may never say what became of the ad.
        bool IsComingUp() const;
        bool IsShowing() const;
        bool IsBusy() const { return state == PrecachingState::Precaching || IsComingUp(); }
    };

    static void ReportCancelled(AdType adType, const std::string& reason, const std::string& placement);
    static void ShowLoadingView();
    static void ShowLoadFailureIfAwaited();

    void SetState(Slot& slot, PrecachingState state);
    void SetLastState(PrecachingState state) { lastState = state; }
    /// Gives the request to its kind's slot, in place of an earlier one. False, and cancelled, for an unknown kind.
    bool Accept(AdType adType, const std::string& placement, Callback onFinished);
    void Complete(Slot& slot);
    /// Drops the slot's request, if one waits, and tells the ad service.
    void Cancel(Slot& slot, const std::string& reason);
    /// Keeps the rewarded request until its ad has loaded or the player closes the loading view.
    void AwaitRewarded();
    /// Hides the loading view for the loaded rewarded ad; false when the player has closed it and nothing may show.
    bool BeginRewardedShow();

    Slot interstitial{AdType::Interstitial};
    Slot rewarded{AdType::Rewarded};
    bool isSetUpStarted = false;
    bool isReadyToUse = false;

private:
    Task<> CancelWhenDismissed();

    PrecachingState lastState = PrecachingState::Idle;
    TaskHandle dismissalWatch;
};

} // namespace monetization
