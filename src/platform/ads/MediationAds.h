#pragma once

#include <functional>
#include <string>

namespace platform {

/// The mediation ad network, which serves outside the home region. Events arrive on the main thread.
class MediationAds {
public:
    enum class Format { Interstitial, Rewarded };
    /// A reward is always received before its ad is hidden.
    enum class Stage { Loaded, LoadFailed, Displayed, DisplayFailed, RewardReceived, Hidden };

    struct AdEvent {
        Format format = Format::Interstitial;
        Stage stage = Stage::Loaded;
        std::string adUnitId;
        std::string errorCode;
        std::string errorMessage;
    };

    struct Impression {
        double revenue = 0;
        std::string networkName;
        std::string adUnitId;
        std::string adFormat;
        std::string placement;
    };

    struct Listener {
        std::function<void()> initialized;
        std::function<void(const AdEvent&)> adEvent;
        std::function<void(const Impression&)> revenuePaid;
    };

    virtual ~MediationAds() = default;

    /// There is one listener: this one takes the place of any earlier one.
    virtual void Initialize(Listener listener) = 0;
    virtual void ShowDebugger() = 0;
    virtual void Load(Format format, const std::string& adUnitId) = 0;
    virtual bool IsReady(Format format, const std::string& adUnitId) const = 0;
    virtual void Show(Format format, const std::string& adUnitId, const std::string& placement) = 0;
};

} // namespace platform
