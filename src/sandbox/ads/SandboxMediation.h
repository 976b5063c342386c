#pragma once

#include "platform/ads/MediationAds.h"
#include "sandbox/StandIn.h"

#include <set>

namespace sandbox {

class AdPlayer;

/// A mediation network that always has the sandbox's one ad. While `failing`, loads and displays fail.
class SandboxMediation : public platform::MediationAds, public StandIn {
public:
    /// What each impression is reported to have paid.
    double revenue = 0;

    explicit SandboxMediation(std::shared_ptr<AdPlayer> player) : player(std::move(player)) {}

    void Initialize(Listener newListener) override;
    void ShowDebugger() override;
    void Load(Format format, const std::string& adUnitId) override;
    bool IsReady(Format format, const std::string& adUnitId) const override;
    void Show(Format format, const std::string& adUnitId, const std::string& placement) override;

private:
    void Report(AdEvent event);

    std::shared_ptr<AdPlayer> player;
    Listener listener;
    std::set<Format> loaded;
};

} // namespace sandbox
