#include "foundation/config/FeatureFlags.h"

#include "engine/assets/Content.h"

namespace foundation::FeatureFlags {
namespace {

RunState<Asset<FeatureFlagsSO>> cached;

} // namespace

Asset<FeatureFlagsSO> Settings() {
    const std::string name = FeatureFlagsSO::ResourceName;
    if (!*cached && Content::Exists(name + ".json")) *cached = Asset<FeatureFlagsSO>(name);
    return *cached;
}

bool SeasonPass() {
    const Asset<FeatureFlagsSO> settings = Settings();
    return settings && settings->seasonPass;
}

bool HighPowerSupply() {
    return *cached && (*cached)->highPowerSupply;
}

void ResetCache() {
    *cached = {};
}

} // namespace foundation::FeatureFlags
