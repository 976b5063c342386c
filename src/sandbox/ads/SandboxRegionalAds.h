#pragma once

#include "platform/ads/RegionalAds.h"
#include "sandbox/StandIn.h"

#include <map>

namespace sandbox {

class AdPlayer;

/// A regional network that always has the sandbox's one ad. While `failing`, loads and displays end in an error.
class SandboxRegionalAds : public platform::RegionalAds, public StandIn {
public:
    explicit SandboxRegionalAds(std::shared_ptr<AdPlayer> player) : player(std::move(player)) {}

    void Configure(const std::string&) override {}
    void SetLoggingEnabled(bool) override {}
    void SetListener(std::function<void(const AdEvent&)> newListener) override;
    void PrepareInterstitial(const std::string& placementId) override;
    void PrepareRewarded(const std::string& placementId) override;
    bool IsLoaded(const std::string& placementId) const override;
    void Show(const std::string& placementId) override;

private:
    void Prepare(const std::string& placementId, bool rewarded);
    void Report(AdEvent event);

    std::shared_ptr<AdPlayer> player;
    std::function<void(const AdEvent&)> listener;
    /// The loaded placements, each with whether it is a rewarded one.
    std::map<std::string, bool> loaded;
};

} // namespace sandbox
