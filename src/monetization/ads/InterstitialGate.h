#pragma once

#include "foundation/Prelude.h"

namespace data {
struct InterstitialAdConfig;
struct UserProfile;
} // namespace data

/// When the game may show an interstitial of its own accord.
namespace monetization::InterstitialGate {

/// The design data's values, which the remote configuration may have replaced.
InterstitialAdConfig GetDefaultInterstitialConfig();
/// The record in the preference "InterstitialAdConfig" if there is a readable one, else the default.
InterstitialAdConfig LoadInterstitialConfig();
bool Allows(const InterstitialAdConfig& config, const UserProfile& profile, DateTime now);

} // namespace monetization::InterstitialGate
