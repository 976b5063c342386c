#pragma once

#include "data/enums/AdZoneType.h"
#include "foundation/Prelude.h"

namespace data {

/// When interstitial ads may show, as the remote value "interstitialAd" and the preference store hold it.
struct InterstitialAdConfig {
    bool isActive = false;
    int cooldownPerMin = 0;
    int minPlaySessions = 0;
    int minTotalPlaytimeMinutes = 0;
    int minUnlockedChapter = 0;
    FIELDS(isActive, cooldownPerMin, minPlaySessions, minTotalPlaytimeMinutes, minUnlockedChapter)
};

using InterstitialAdConfigDTO = InterstitialAdConfig;

/// The shipped interstitial gate.
struct InterstitialAdConfigSo : InterstitialAdConfig {
    InterstitialAdConfigSo() : InterstitialAdConfig{true, 5, 1, 15, 2} {}

    void SetData(const InterstitialAdConfigDTO& data) { InterstitialAdConfig::operator=(data); }
};

struct AdZone {
    AdZoneType adZoneType = AdZoneType::None;
    std::string androidId;
    std::string iosId;
    FIELDS(adZoneType, androidId, iosId)
};

struct AdZoneResources {
    std::vector<AdZone> mediationAdZones;
    FIELDS(mediationAdZones)
};

} // namespace data
