#pragma once

#include "foundation/config/FeatureFlags.h"

namespace foundation {

ENUM(BuildMode, Debug = 0, Release = 1)
ENUM(StoreType, GooglePlay = 0, Bazaar = 1, Myket = 2, DirectApk = 3, AppleAppStore = 4, Russia = 5)
ENUM(AndroidStoreBinding, None = 0, GooglePlay = 1, Bazaar = 2, Myket = 3, Udp = 4, AppleAppStore = 5, RuStore = 6)
ENUM(SupportContactType, Email = 0, Goftino = 1)
ENUM(LegacyBuildType, Debug = 0, ReleaseGoogle = 1, ReleaseApple = 2, ReleaseAPK = 3)

// Used where the build configuration names nothing. They lead nowhere: a release sets its own.
inline constexpr const char* DefaultSupportEmail = "support@bastionfall.example";
inline constexpr const char* DefaultRateUsUrl = "https://bastionfall.example/android";
inline constexpr const char* DefaultPrivacyPolicyUrl = "https://bastionfall.example/privacy";
inline constexpr const char* DefaultEulaUrl = "https://bastionfall.example/eula";
inline constexpr const char* DefaultGoftinoUrl = "https://bastionfall.example/chat";

/// The links and packaging choices of a build for one store.
struct StoreBuildConfig {
    std::string name;
    StoreType storeType = StoreType::GooglePlay;
    std::string rateUsUrl;
    SupportContactType supportContactType = SupportContactType::Email;
    std::string supportEmail = DefaultSupportEmail;
    std::string supportGoftinoUrl = DefaultGoftinoUrl;
    std::string eula;
    std::string privacyPolicy;
    bool buildAppBundle = false;
    bool splitApplicationBinary = false;
    AndroidStoreBinding androidStoreBinding = AndroidStoreBinding::GooglePlay;
    FIELDS(name, storeType, rateUsUrl, supportContactType, supportEmail, supportGoftinoUrl, eula, privacyPolicy,
           buildAppBundle, splitApplicationBinary, androidStoreBinding)

    std::string StoreName() const { return EnumName(storeType); }
    static AndroidStoreBinding ResolveDefaultBinding(StoreType store);
    /// An entry with the default links.
    static StoreBuildConfig CreateFallback(StoreType store);
};

/// Which store this build is for, how it runs and logs, and where it sends the player.
struct BuildConfig {
    std::string version = "1.0.0";
    int bundleVersionCode = 1;
    int targetFrameRate = 60;
    /// Set by `buildMode`, whatever the file says. Also shortens chest unlocks and days, so a shipped build has it off.
    bool canShowLog = false;
    BuildMode buildMode = BuildMode::Debug;
    StoreType storeType = StoreType::GooglePlay;
    std::vector<StoreBuildConfig> storeConfigs;
    Asset<FeatureFlagsSO> featureFlags;
    std::string activeRateUsUrl = DefaultRateUsUrl;
    std::string activeSupportEmail = DefaultSupportEmail;
    std::string activeEulaUrl = DefaultEulaUrl;
    std::string activePrivacyPolicyUrl = DefaultPrivacyPolicyUrl;
    LegacyBuildType legacyBuildType = LegacyBuildType::Debug;
    bool hasMigratedLegacyBuildType = false;
    FIELDS(version, bundleVersionCode, targetFrameRate, canShowLog, buildMode, storeType, storeConfigs, featureFlags,
           activeRateUsUrl, activeSupportEmail, activeEulaUrl, activePrivacyPolicyUrl, legacyBuildType,
           hasMigratedLegacyBuildType)

    /// The configuration of this build, content/design/BuildConfig.json.
    static BuildConfig& Current();

    std::string ActiveRateUsUrl() const;
    std::string ActiveSupportEmail() const;
    std::string ActiveEulaUrl() const;
    std::string ActivePrivacyPolicyUrl() const;

    /// Derives the mode and the store from the older single build type, once.
    void TryMigrateLegacyBuildType();
    /// The entry of this build's store; null when there is none.
    const StoreBuildConfig* GetStoreConfig() const;
    StoreBuildConfig GetStoreConfigOrFallback();
    /// Makes the store's links the active ones, and logging follow the build mode.
    void ApplyResolvedStore(const StoreBuildConfig& store);
    void OnDeserialized() { ApplyResolvedStore(GetStoreConfigOrFallback()); }
};

/// The application's version text.
std::string AppVersion();

} // namespace foundation
