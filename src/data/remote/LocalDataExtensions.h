/*
 * Ties remote keys to the way their values are delivered. A Binding stores a key, and calling it
 * deduces the value type from the holder and picks the matching service method at compile time.
 * That lets the constants below be called like functions.
 */
#pragma once

#include "data/remote/IRemoteConfigService.h"
#include "data/remote/RemoteKeys.h"

/// Which remote key feeds which holder. Each is called as `FetchEnemyConfig(holder, service)`.
namespace data::LocalDataExtensions {

/// Delivers one key, as the record, flag or text that the holder takes.
struct Binding {
    // Only the pointer is kept, so the text must outlive the binding, as the literals in
    // RemoteKeys do.
    const char* key;

    template <class T>
    void operator()(ILocalData<T>& holder, IRemoteConfigService& service) const {
        // Flags and texts cannot take the last branch: GetData starts from T(), and RemoteValue
        // has no default constructor. The constexpr test keeps that branch from being compiled for
        // them. A missing key still sets a flag holder to false, whereas a record holder keeps its
        // value.
        if constexpr (std::is_same_v<T, RemoteValue<bool>>) {
            service.FetchBoolData(key, holder);
        } else if constexpr (std::is_same_v<T, RemoteValue<std::string>>) {
            service.FetchStringData(key, holder);
        } else {
            service.FetchData(key, holder);
        }
    }
};

// A binding does not fix the record type. Passing a holder of another type still compiles, and the
// key's JSON is then read as that type.
inline constexpr Binding FetchEnemyConfig{RemoteKeys::EnemyConfigKey};
inline constexpr Binding FetchCardCurveConfig{RemoteKeys::CardCurveConfigKey};
inline constexpr Binding FetchDragConfigData{RemoteKeys::DragConfigKey};
inline constexpr Binding FetchBossLevelData{RemoteKeys::BossLevelDataKey};
inline constexpr Binding FetchScreenRecordingData{RemoteKeys::ScreenRecordConfigKey};
inline constexpr Binding FetchXPConfigData{RemoteKeys::PlayerXpConfigKey};
inline constexpr Binding FetchHpMultiplierData{RemoteKeys::ChapterHpMultKey};
inline constexpr Binding FetchSpecialEventData{RemoteKeys::SpecialEventsKey};
inline constexpr Binding FetchUpdateInfoData{RemoteKeys::UpdateInfoKey};
inline constexpr Binding FetchInterstitialAdData{RemoteKeys::InterstitialAdKey};
inline constexpr Binding FetchGameSpeedData{RemoteKeys::GameSpeedKey};
inline constexpr Binding FetchInitialRewardData{RemoteKeys::InitialRewardKey};
inline constexpr Binding FetchTutorialRewardData{RemoteKeys::TutorialRewardsKey};
inline constexpr Binding FetchDrawCardData{RemoteKeys::ChapterConfigKey};
inline constexpr Binding FetchChunkData{RemoteKeys::ChapterChunkKey};
inline constexpr Binding FetchMiniMidiMaxiConfig{RemoteKeys::MiniMidiMaxiConfigKey};
inline constexpr Binding FetchSmartlookStateData{RemoteKeys::SmartLookStateKey};
inline constexpr Binding FetchEventOfferpackSKUData{RemoteKeys::EventOfferPackSKUKey};
inline constexpr Binding FetchChapterChestBonusData{RemoteKeys::ChapterChestBonusKey};
inline constexpr Binding FetchWaveBannerData{RemoteKeys::WaveBannerKey};
inline constexpr Binding FetchOverrideWaveConfigData{RemoteKeys::OverrideWaveConfigKey};
inline constexpr Binding FetchSleepTimeoutData{RemoteKeys::SleepTimeoutKey};
inline constexpr Binding FetchWavePreviewData{RemoteKeys::WavePreviewKey};

/// Besides the holder, the text goes to `LiveOpsCampaignsSo`, which stores it for the campaign service.
void FetchLiveOpsCampaignsData(ILocalData<RemoteValue<std::string>>& holder, IRemoteConfigService& service);

} // namespace data::LocalDataExtensions
