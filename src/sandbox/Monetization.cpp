#include "sandbox/Monetization.h"

#include "platform/Settings.h"
#include "sandbox/ads/AdPlayer.h"
#include "sandbox/ads/SandboxMediation.h"
#include "sandbox/ads/SandboxRegionalAds.h"
#include "sandbox/analytics/JournalAnalytics.h"
#include "sandbox/analytics/JournalAttribution.h"
#include "sandbox/analytics/JournalRecording.h"
#include "sandbox/store/SandboxBazaar.h"
#include "sandbox/store/SandboxMyket.h"
#include "sandbox/store/SandboxRuStore.h"
#include "sandbox/store/SandboxServicesCore.h"
#include "sandbox/store/SandboxStore.h"
#include "sandbox/store/SandboxWebShop.h"
#include "sandbox/store/Till.h"

namespace sandbox {
namespace {

void InstallStores(platform::Platform& platform) {
    const auto till = Plug<Till>(platform, platform.files);
    platform.servicesCore = Plug<SandboxServicesCore>(platform);
    platform.store = std::make_shared<SandboxStore>(till);
    platform.bazaar = std::make_shared<SandboxBazaar>(till);
    platform.myket = std::make_shared<SandboxMyket>(till);
    platform.webShop = std::make_shared<SandboxWebShop>(till);
    platform.ruStore = std::make_shared<SandboxRuStore>(till);
}

void InstallAds(platform::Platform& platform) {
    const auto player = Plug<AdPlayer>(platform);
    platform.mediationAds = Plug<SandboxMediation>(platform, player);
    platform.regionalAds = Plug<SandboxRegionalAds>(platform, player);
}

void InstallAnalytics(platform::Platform& platform) {
    const auto appAnalytics = Plug<JournalAppAnalytics>(platform, platform.files, "app");
    platform.appAnalytics = appAnalytics;
    platform.crashReporter = appAnalytics;
    platform.progressionAnalytics = Plug<JournalProgression>(platform, platform.files, "progression");
    platform.socialEvents = Plug<JournalSocialEvents>(platform, platform.files, "social");
    platform.attribution = Plug<JournalAttribution>(platform, platform.files, "attribution");
    platform.regionalAttribution = Plug<JournalRegionalAttribution>(platform, platform.files, "regionalAttribution");
    platform.sessionRecorder = Plug<JournalRecorder>(platform, platform.files, "recording");
    platform.performanceTuner = Plug<JournalTuner>(platform, platform.files, "tuner");
    Journal::RotateIfLong(*platform.files);
}

/// The stand-ins take any key, but the game wants one, and tells its ad units apart by their ids.
void FillBlankSettings(platform::Settings& settings) {
    for (const std::string name : {"attribution.devKey", "mediationAds.interstitialUnit", "mediationAds.rewardedUnit",
                                   "regionalAds.interstitialPlacement", "regionalAds.rewardedPlacement"}) {
        if (settings.Get(name).empty()) settings.Set(name, "sandbox-" + name);
    }
}

} // namespace

void InstallMonetization(platform::Platform& platform) {
    InstallStores(platform);
    InstallAds(platform);
    InstallAnalytics(platform);
    FillBlankSettings(*platform.settings);
}

} // namespace sandbox
