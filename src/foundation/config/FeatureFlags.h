#pragma once

#include "engine/assets/Asset.h"
#include "foundation/Prelude.h"

namespace foundation {

/// The product features that a build can switch off.
struct FeatureFlagsSO {
    static constexpr const char* ResourceName = "design/FeatureFlags";

    bool seasonPass = true;
    bool highPowerSupply = true;
    bool shareFeature = true;
    FIELDS(seasonPass, highPowerSupply, shareFeature)
};

namespace FeatureFlags {

/// Loads the switches on first use; empty when the build has none.
Asset<FeatureFlagsSO> Settings();
bool SeasonPass();
/// False until `Settings` or `SeasonPass` has loaded the switches, as the loading scene does.
bool HighPowerSupply();
void ResetCache();

} // namespace FeatureFlags
} // namespace foundation
