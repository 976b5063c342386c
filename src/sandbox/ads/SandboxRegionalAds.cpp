/*
 * Acts as an ad network that keeps its ads per placement: preparing one records whether it is
 * rewarded, and Show takes the record out and passes that flag to the player. Outcomes reach the
 * listener through Later, so SetListener has to come before the first of them.
 */
#include "sandbox/ads/SandboxRegionalAds.h"

#include "sandbox/ads/AdPlayer.h"

namespace sandbox {

void SandboxRegionalAds::SetListener(std::function<void(const AdEvent&)> newListener) {
    listener = std::move(newListener);
}

void SandboxRegionalAds::PrepareInterstitial(const std::string& placementId) {
    Prepare(placementId, false);
}

void SandboxRegionalAds::PrepareRewarded(const std::string& placementId) {
    Prepare(placementId, true);
}

void SandboxRegionalAds::Prepare(const std::string& placementId, bool rewarded) {
    if (failing) return Report({Stage::Error, placementId, false, "no fill"});
    Later([this, placementId, rewarded] {
        loaded[placementId] = rewarded;
        listener({Stage::Loaded, placementId, false, {}});
    });
}

bool SandboxRegionalAds::IsLoaded(const std::string& placementId) const {
    return loaded.contains(placementId);
}

void SandboxRegionalAds::Show(const std::string& placementId) {
    // Extracting removes the placement even if the display is then refused. The handle is empty
    // for a placement that is not loaded.
    const auto ad = loaded.extract(placementId);
    if (failing || !ad || player->IsPlaying()) return Report({Stage::Error, placementId, false, "cannot show"});
    Report({Stage::Shown, placementId, false, {}});
    // The reward travels inside the Closed event, not as an event of its own.
    player->Play(ad.mapped(),
                 [this, placementId](bool rewardEarned) { Report({Stage::Closed, placementId, rewardEarned, {}}); });
}

void SandboxRegionalAds::Report(AdEvent event) {
    Later([this, event] { listener(event); });
}

} // namespace sandbox
