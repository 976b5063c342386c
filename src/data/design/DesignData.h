/*
 * Declares the record through which the game reaches its design tables, one shared pointer for
 * each. The tables are only forward-declared, so including this header does not pull in their
 * definitions and a change to one table does not rebuild every user of the record. LoadDesignData
 * must run before a field is dereferenced, since the pointers start out null. Adding a table takes
 * three steps: a declaration, a field, and a line in LoadDesignData that loads it or builds its
 * defaults.
 */
#pragma once

#include <memory>

namespace data {

// A shared_ptr may be declared, copied and destroyed while its type is incomplete, because the
// deleter is fixed where the object is created. Dereferencing one needs the table's own header.
struct AbilityResources;
struct AdZoneResources;
struct BadgeSpriteMap;
struct BoosterRecources;
struct BossLevelResources;
struct BossResources;
struct CardCurveConfig;
struct ChapterHealthModifierSo;
struct CharacterDamageConfig;
struct ChestResources;
struct ChunkRepository;
struct ClassDataResources;
struct DailyRewardChestData;
struct DamageColorConfig;
struct DeckItemResources;
struct DefaultInventoryData;
struct DragConfig;
struct DrawChapterStaticData;
struct EnemyLevelResources;
struct EnemyResources;
struct FeatureDataResources;
struct FeatureUnlockConfig;
struct GameLevelResources;
struct GameSpeedConfigSo;
struct InitialRewardSo;
struct InterstitialAdConfigSo;
struct ItemResources;
struct LanguageIconResources;
struct MainHallResourceData;
struct MainHallUpgradeCostResources;
struct MainMenuThemeResources;
struct MergeGuideResources;
struct MileStoneRewardDataRepository;
struct PlayerXpConfigSo;
struct PopupResources;
struct ProjectileResources;
struct RarityResources;
struct ScreenRecordConfigSo;
struct SeasonPassConfigSO;
struct ShopResources;
struct SkuResource;
struct SleepTimeoutConfig;
struct StatResources;
struct TowerDataResources;
struct TowerLevelupCostResources;
struct TurretIconResources;
struct TutorialRewardConfig;
struct UpdateInfoSo;
struct UpgradeCardResources;
struct VideoResources;
struct WaveBannerConfig;
struct WaveIncomingBannerResources;
struct WavePreviewConfig;

/// Every design table of the game, read from content/design. None is null once loaded, and only the remote
/// configuration changes them. Include the header of the table that you use.
struct DesignData {
    // chapters/, enemies/
    std::shared_ptr<GameLevelResources> gameLevelResources;
    // The stats of these rows, like those of the bosses, get their names and icons after loading.
    std::shared_ptr<EnemyResources> enemyResources;
    std::shared_ptr<EnemyLevelResources> enemyLevelResources;
    std::shared_ptr<BossResources> bossResources;
    std::shared_ptr<BossLevelResources> bossLevelResources;

    // cards/, StatData.h, MainHallResources.h
    std::shared_ptr<DeckItemResources> deckItemResources;
    // Loaded from "cards/TowerIcons"; several file names differ from their field, so look up the
    // path in LoadDesignData.
    std::shared_ptr<TurretIconResources> turretIconResources;
    std::shared_ptr<TowerDataResources> towerDataResources;
    std::shared_ptr<TowerLevelupCostResources> towerLevelupCostResources;
    // Each model keeps a list of stats for each level step, and those lists are labelled too.
    std::shared_ptr<UpgradeCardResources> upgradeCardResources;
    std::shared_ptr<AbilityResources> abilityResources;
    std::shared_ptr<RarityResources> rarityResources;
    std::shared_ptr<ClassDataResources> classDataResources;
    std::shared_ptr<MergeGuideResources> mergeGuideResources;
    std::shared_ptr<DefaultInventoryData> defaultInventoryData;
    // Supplies the default name and icon for stat entries in the other tables. Changing it after
    // loading does not alter entries that are already labelled, as they hold their own copies.
    std::shared_ptr<StatResources> statResources;
    // Its file supplies only the labelled stat entries. Health, damage and attack speed are
    // computed from the levels in the current profile, so those calls need a profile that has
    // them.
    std::shared_ptr<MainHallResourceData> mainHallResourceData;
    // Costs are kept as text cells and parsed at each lookup.
    std::shared_ptr<MainHallUpgradeCostResources> mainHallUpgradeCostResources;

    // battle/
    std::shared_ptr<ProjectileResources> projectileResources;
    std::shared_ptr<BoosterRecources> boosterRecources;
    // A damage type without a row falls back to the default colour of this table.
    std::shared_ptr<DamageColorConfig> damageColorConfig;
    std::shared_ptr<CharacterDamageConfig> characterDamageConfig;
    // Rows are picked by position, with the chapter clamped to the first or last row.
    std::shared_ptr<DrawChapterStaticData> drawChapterStaticData;
    // Holds the chance tables by phase, with the one for Refresh in a separate member that remote
    // data cannot replace.
    std::shared_ptr<ChunkRepository> chunkRepository;
    std::shared_ptr<CardCurveConfig> cardCurveConfig;
    std::shared_ptr<DragConfig> dragConfig;
    // This table and the preview config below are built from defaults in code; the banner
    // resources after them come from a file.
    std::shared_ptr<WaveBannerConfig> waveBannerConfig;
    std::shared_ptr<WavePreviewConfig> wavePreviewConfig;
    std::shared_ptr<WaveIncomingBannerResources> waveIncomingBannerResources;

    // rewards/, shop/
    std::shared_ptr<ChestResources> chestResources;
    std::shared_ptr<DailyRewardChestData> dailyRewardChestData;
    std::shared_ptr<InitialRewardSo> initialRewardSo;
    std::shared_ptr<MileStoneRewardDataRepository> mileStoneRewardDataRepository;
    // Built from defaults, unlike its neighbours in this group, which are loaded from files.
    std::shared_ptr<TutorialRewardConfig> tutorialRewardConfig;
    std::shared_ptr<SeasonPassConfigSO> seasonPassConfig;
    std::shared_ptr<ShopResources> shopResources;
    std::shared_ptr<SkuResource> skuResources;

    // menus/
    std::shared_ptr<FeatureDataResources> featureDataResources;
    std::shared_ptr<FeatureUnlockConfig> featureUnlockConfig;
    std::shared_ptr<MainMenuThemeResources> mainMenuThemeResources;
    std::shared_ptr<BadgeSpriteMap> badgeSpriteMap;
    std::shared_ptr<ItemResources> itemResources;
    std::shared_ptr<LanguageIconResources> languageIconResources;
    std::shared_ptr<PopupResources> popupResources;
    std::shared_ptr<VideoResources> videoResources;

    // remote/
    std::shared_ptr<GameSpeedConfigSo> gameSpeedConfigSo;
    std::shared_ptr<InterstitialAdConfigSo> interstitialAdConfigSo;
    std::shared_ptr<AdZoneResources> adZoneResources;
    std::shared_ptr<SleepTimeoutConfig> sleepTimeoutConfig;
    std::shared_ptr<ScreenRecordConfigSo> screenRecordConfigSo;
    std::shared_ptr<PlayerXpConfigSo> playerXpConfigSo;
    // Its file lies in the enemies folder, although the field is grouped with the remote tables.
    std::shared_ptr<ChapterHealthModifierSo> chapterHealthModifierSo;
    std::shared_ptr<UpdateInfoSo> updateInfoSo;

    /// Faults in the files are reported as content problems.
    void LoadDesignData();
};

} // namespace data
