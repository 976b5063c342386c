#pragma once

#include "data/enums/AdZoneType.h"

namespace monetization {

ENUM(AdType, None = 0, Interstitial = 1, Rewarded = 2)

/// The texts that tell the ad network why an ad is shown.
namespace AdPlacements {

inline constexpr const char* None = "";
inline constexpr const char* Interstitial = "interstitial";
inline constexpr const char* Revive = "revive";
inline constexpr const char* Gem = "gem";
inline constexpr const char* Coin = "coin";
inline constexpr const char* StandardChest = "standard_chest";
inline constexpr const char* OpalChest = "opal_chest";
inline constexpr const char* Daily = "daily";
inline constexpr const char* BoostChest = "boost_chest";
inline constexpr const char* RemoveChest = "remove_chest";
inline constexpr const char* FreeEventSpinner = "free_event_spinner";
inline constexpr const char* OfflineReward = "offline_reward";
inline constexpr const char* LuckyRoulette = "lucky_roulette";

const char* FromZone(data::AdZoneType zone);

} // namespace AdPlacements
} // namespace monetization
