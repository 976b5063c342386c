/*
 * Acts as an ad network whose loads, displays and payments become events, handed to the listener
 * through Later. Loading puts a format into a shared set, Show takes it out again, and the
 * callback given to the player produces the closing events. Initialize has to come first, because
 * the queued steps call the listener's functions.
 */
#include "sandbox/ads/SandboxMediation.h"

#include "engine/core/Log.h"
#include "sandbox/ads/AdPlayer.h"

#include <fmt/core.h>

namespace sandbox {

void SandboxMediation::Initialize(Listener newListener) {
    listener = std::move(newListener);
    Later([this] { listener.initialized(); });
}

void SandboxMediation::ShowDebugger() {
    engine::Log::Info(fmt::format("[Sandbox] Ads loaded: interstitial={}, rewarded={}",
                                  loaded.contains(Format::Interstitial), loaded.contains(Format::Rewarded)));
}

void SandboxMediation::Report(AdEvent event) {
    Later([this, event] {
        // Marked in the same step that announces it, so IsReady is already true when the listener
        // hears of the load.
        if (event.stage == Stage::Loaded) loaded.insert(event.format);
        listener.adEvent(event);
    });
}

void SandboxMediation::Load(Format format, const std::string& adUnitId) {
    if (failing) return Report({format, Stage::LoadFailed, adUnitId, "NoFill", "The sandbox has no ad to give."});
    Report({format, Stage::Loaded, adUnitId, {}, {}});
}

// Readiness is kept per format and the ad unit is ignored: loading one interstitial unit makes
// every interstitial unit ready.
bool SandboxMediation::IsReady(Format format, const std::string&) const {
    return loaded.contains(format);
}

void SandboxMediation::Show(Format format, const std::string& adUnitId, const std::string& placement) {
    // Erased before the checks, so a refused display uses up the load as well.
    const bool wasLoaded = loaded.erase(format) > 0;
    if (failing || !wasLoaded || player->IsPlaying()) {
        return Report({format, Stage::DisplayFailed, adUnitId, "AdDisplayFailed", "The sandbox cannot show the ad."});
    }
    const bool rewarded = format == Format::Rewarded;
    Report({format, Stage::Displayed, adUnitId, {}, {}});
    const Impression impression{revenue, "Sandbox", adUnitId, rewarded ? "REWARDED" : "INTER", placement};
    Later([this, impression] { listener.revenuePaid(impression); });
    player->Play(rewarded, [this, format, adUnitId](bool rewardEarned) {
        // Queued ahead of Hidden, and only when the player reports a reward.
        if (rewardEarned) Report({format, Stage::RewardReceived, adUnitId, {}, {}});
        Report({format, Stage::Hidden, adUnitId, {}, {}});
    });
}

} // namespace sandbox
