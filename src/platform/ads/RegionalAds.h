#pragma once

#include <functional>
#include <string>

namespace platform {

/// The ad network of the home region. Events arrive on the main thread.
class RegionalAds {
public:
    enum class Stage { Loaded, Shown, Closed, Error };

    struct AdEvent {
        Stage stage = Stage::Loaded;
        std::string placementId;
        /// Set when a rewarded ad is closed after it was watched.
        bool rewardEarned = false;
        std::string errorReason;
    };

    virtual ~RegionalAds() = default;

    virtual void Configure(const std::string& appId) = 0;
    virtual void SetLoggingEnabled(bool enabled) = 0;
    virtual void SetListener(std::function<void(const AdEvent&)> listener) = 0;
    virtual void PrepareInterstitial(const std::string& placementId) = 0;
    virtual void PrepareRewarded(const std::string& placementId) = 0;
    virtual bool IsLoaded(const std::string& placementId) const = 0;
    virtual void Show(const std::string& placementId) = 0;
};

} // namespace platform
