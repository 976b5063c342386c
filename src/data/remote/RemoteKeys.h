/*
 * Keeps the spelling of the remote keys in one place, from which the bindings in
 * LocalDataExtensions take theirs. The strings mix snake case, camel case and Pascal case, and
 * must match the configuration exactly, so making their style uniform would break the lookup.
 */
#pragma once

/// The keys of the remote configuration.
namespace data::RemoteKeys {

// FetchUpdateInfoData does not read this key but UpdateInfoKey.
inline constexpr const char* GameUpdateDataKey = "game_update_data";
inline constexpr const char* ChapterHpMultKey = "chapter_health_multiplier";
// Read through FetchDrawCardData; the names of keys and bindings do not always agree.
inline constexpr const char* ChapterConfigKey = "chapter_config";
inline constexpr const char* ChapterChunkKey = "chunkData";
inline constexpr const char* BossLevelDataKey = "bossLevelDatas";
inline constexpr const char* SmartLookStateKey = "smart_look_state";
inline constexpr const char* InitialRewardKey = "initial_reward";
inline constexpr const char* TutorialRewardsKey = "tutorial_rewards";
inline constexpr const char* SpecialEventsKey = "events";
inline constexpr const char* InterstitialAdKey = "interstitialAd";
inline constexpr const char* GameSpeedKey = "game_speed";
inline constexpr const char* UpdateInfoKey = "updateInfo";
inline constexpr const char* EventOfferPackSKUKey = "event_offerpack_sku";
inline constexpr const char* ScreenRecordConfigKey = "ScreenRecordConfig";
// The same text is also stored on the device, but under LiveOpsCampaignsSo::kPreference, which is
// spelled differently.
inline constexpr const char* LiveOpsCampaignsKey = "liveops_campaigns";
inline constexpr const char* PlayerXpConfigKey = "player_xp_config";
inline constexpr const char* EnemyConfigKey = "enemy_config";
inline constexpr const char* CardCurveConfigKey = "card_curve_config";
inline constexpr const char* DragConfigKey = "drag_config";
inline constexpr const char* MiniMidiMaxiConfigKey = "mini_midi_maxi_config";
inline constexpr const char* WavePreviewKey = "wave_preview";
inline constexpr const char* SleepTimeoutKey = "sleep_timeout";
inline constexpr const char* ChapterChestBonusKey = "chapter_chest_bonus";
inline constexpr const char* WaveBannerKey = "wave_banner_config";
inline constexpr const char* OverrideWaveConfigKey = "override_wave_config";

} // namespace data::RemoteKeys
