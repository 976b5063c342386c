#include "foundation/config/BuildConfig.h"

#include "engine/core/Strings.h"

#include <algorithm>

namespace foundation {
namespace {

std::string OrDefault(const std::string& value, const char* fallback) {
    return Trim(value).empty() ? fallback : value;
}

std::pair<BuildMode, StoreType> FromLegacy(LegacyBuildType type) {
    switch (type) {
    case LegacyBuildType::ReleaseGoogle:
        return {BuildMode::Release, StoreType::GooglePlay};
    case LegacyBuildType::ReleaseApple:
        return {BuildMode::Release, StoreType::AppleAppStore};
    case LegacyBuildType::ReleaseAPK:
        return {BuildMode::Release, StoreType::DirectApk};
    default:
        return {BuildMode::Debug, StoreType::GooglePlay};
    }
}

} // namespace

AndroidStoreBinding StoreBuildConfig::ResolveDefaultBinding(StoreType store) {
    switch (store) {
    case StoreType::Bazaar:
        return AndroidStoreBinding::Bazaar;
    case StoreType::Myket:
        return AndroidStoreBinding::Myket;
    case StoreType::AppleAppStore:
        return AndroidStoreBinding::AppleAppStore;
    default:
        return AndroidStoreBinding::GooglePlay;
    }
}

StoreBuildConfig StoreBuildConfig::CreateFallback(StoreType store) {
    StoreBuildConfig config;
    config.name = EnumName(store) + " (Generated)";
    config.storeType = store;
    config.rateUsUrl = DefaultRateUsUrl;
    config.eula = DefaultEulaUrl;
    config.privacyPolicy = DefaultPrivacyPolicyUrl;
    config.buildAppBundle = store == StoreType::GooglePlay;
    config.splitApplicationBinary = store == StoreType::GooglePlay;
    config.androidStoreBinding = ResolveDefaultBinding(store);
    return config;
}

BuildConfig& BuildConfig::Current() {
    return *Asset<BuildConfig>("design/BuildConfig");
}

std::string BuildConfig::ActiveRateUsUrl() const {
    return OrDefault(activeRateUsUrl, DefaultRateUsUrl);
}

std::string BuildConfig::ActiveSupportEmail() const {
    return OrDefault(activeSupportEmail, DefaultSupportEmail);
}

std::string BuildConfig::ActiveEulaUrl() const {
    return OrDefault(activeEulaUrl, DefaultEulaUrl);
}

std::string BuildConfig::ActivePrivacyPolicyUrl() const {
    return OrDefault(activePrivacyPolicyUrl, DefaultPrivacyPolicyUrl);
}

void BuildConfig::TryMigrateLegacyBuildType() {
    if (hasMigratedLegacyBuildType) return;
    std::tie(buildMode, storeType) = FromLegacy(legacyBuildType);
    hasMigratedLegacyBuildType = true;
}

const StoreBuildConfig* BuildConfig::GetStoreConfig() const {
    const auto found = std::ranges::find(storeConfigs, storeType, &StoreBuildConfig::storeType);
    return found == storeConfigs.end() ? nullptr : &*found;
}

StoreBuildConfig BuildConfig::GetStoreConfigOrFallback() {
    TryMigrateLegacyBuildType();
    const StoreBuildConfig* store = GetStoreConfig();
    return store ? *store : StoreBuildConfig::CreateFallback(storeType);
}

void BuildConfig::ApplyResolvedStore(const StoreBuildConfig& store) {
    activeRateUsUrl = OrDefault(store.rateUsUrl, DefaultRateUsUrl);
    activeSupportEmail = OrDefault(store.supportEmail, DefaultSupportEmail);
    activeEulaUrl = OrDefault(store.eula, DefaultEulaUrl);
    activePrivacyPolicyUrl = OrDefault(store.privacyPolicy, DefaultPrivacyPolicyUrl);
    canShowLog = buildMode == BuildMode::Debug;
}

std::string AppVersion() {
    return BuildConfig::Current().version;
}

} // namespace foundation
