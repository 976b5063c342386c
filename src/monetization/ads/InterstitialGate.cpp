#include "monetization/ads/InterstitialGate.h"

#include "data/AppData.h"
#include "data/design/remote/AdConfig.h"
#include "data/save/UserProfile.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace monetization::InterstitialGate {

InterstitialAdConfig GetDefaultInterstitialConfig() {
    const Ref<AppData> appData = AppData::Instance();
    return appData && appData->interstitialAdConfigSo ? *appData->interstitialAdConfigSo : InterstitialAdConfigSo();
}

InterstitialAdConfig LoadInterstitialConfig() {
    const std::string stored = Device().preferences->GetString("InterstitialAdConfig");
    try {
        if (!stored.empty()) return FromJsonText<InterstitialAdConfig>(stored);
    } catch (const JsonError& error) {
        BetterDebug::LogWarning(std::string("[Ads] The stored interstitial configuration is unreadable: ") +
                                error.what());
    }
    return GetDefaultInterstitialConfig();
}

bool Allows(const InterstitialAdConfig& config, const UserProfile& profile, DateTime now) {
    if (!config.isActive) return false;
    if ((now - profile.LastAdSeenTime).TotalMinutes() < config.cooldownPerMin) return false;
    if (profile.TotalPlaySessions < config.minPlaySessions) return false;
    if (!profile.progressionData || profile.progressionData->lastUnlockedChapter < config.minUnlockedChapter)
        return false;
    return profile.TotalPlayTimeInSeconds / 60.0 >= config.minTotalPlaytimeMinutes;
}

} // namespace monetization::InterstitialGate
