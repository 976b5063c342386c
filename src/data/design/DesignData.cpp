/*
 * Fills the DesignData record: one call reads the design tables from files, builds the rest from
 * their defaults, then copies stat names and icons into the loaded rows. The type of each field
 * picks the type its file is read as, so a path and its field must agree. Labelling has to come
 * last, because it dereferences several of the tables that the loads have just set. After that,
 * code that shows a stat can read its name and icon from the entry itself, without a lookup in the
 * stat table.
 */
#include "data/design/DesignData.h"

#include "data/design/MainHallResources.h"
#include "data/design/battle/BattleResources.h"
#include "data/design/battle/DragConfig.h"
#include "data/design/battle/DrawConfig.h"
#include "data/design/battle/WaveBannerConfig.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/DefaultInventoryData.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/cards/UpgradeCardResources.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/design/menus/MenuResources.h"
#include "data/design/menus/PopupResources.h"
#include "data/design/remote/AdConfig.h"
#include "data/design/remote/DeviceConfig.h"
#include "data/design/remote/GameSpeedConfig.h"
#include "data/design/remote/ProgressHolders.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/rewards/MileStoneRewardData.h"
#include "data/design/rewards/SeasonPassConfigSO.h"
#include "data/design/rewards/StartingRewards.h"
#include "data/design/shop/ShopResources.h"
#include "data/design/shop/SkuResource.h"

namespace data {

namespace {

// Table is deduced from the pointer passed in, so a call names only the field and the file. That
// needs the full definition of the table, which is why the headers above are included.
template <class Table>
void Load(std::shared_ptr<Table>& table, const std::string& file) {
    // The folder is prepended here: "cards/Stats" becomes "design/cards/Stats". Callers pass paths
    // without it.
    table = Asset<Table>("design/" + file).Shared();
}

/// For the tables whose shipped values are their records' defaults.
template <class... Tables>
void UseDefaults(std::shared_ptr<Tables>&... tables) {
    ((tables = std::make_shared<Tables>()), ...);
}

// Passes the stat lists of the unit, card and main-hall tables to StatResources::Label, which
// edits them in place and fills only blank names and icons. A table with a new stat list needs its
// own loop here, or its entries keep whatever their file gave them.
void LabelStats(DesignData& design) {
    // The tables are dereferenced without a check, so all seven used in this function must be
    // loaded before the call.
    const StatResources& looks = *design.statResources;
    // Turrets are held by pointer, unlike the rows in the loops below. The const covers only the
    // pointer, so their stats can still be changed.
    for (const auto& turret : design.deckItemResources->turrets)
        looks.Label(turret->stats);
    for (BoosterData& booster : design.boosterRecources->boosterDatas)
        looks.Label(booster.stats);
    for (EnemyData& enemy : design.enemyResources->enemiesData)
        looks.Label(enemy.stats);
    for (BossData& boss : design.bossResources->bossDatas)
        looks.Label(boss.stats);
    // An upgrade card has no list of its own here; its stats sit one level deeper, in a list for
    // each level step.
    for (UpgradeCardModel& model : design.upgradeCardResources->upgradeCardModels) {
        for (UpgradeStatData& step : model.LevelStatsData)
            looks.Label(step.stats);
    }
    // An ability keeps stats in two places, its base values and its static upgrades, and both need
    // labels.
    for (AbilityData& ability : design.abilityResources->abilityDatas) {
        looks.Label(ability.baseStats);
        for (AbilityStaticUpgradeData& step : ability.staticUpgradeData)
            looks.Label(step.upgrades);
    }
    looks.Label(design.mainHallResourceData->stats);
}

} // namespace

// Replaces the pointers in this record, so a caller that kept a copy of an earlier pointer still
// holds the earlier table. The loads do not read each other's results; only the labelling at the
// end depends on them.
void DesignData::LoadDesignData() {
    Load(gameLevelResources, "chapters/Campaign");
    Load(enemyResources, "enemies/Enemies");
    Load(enemyLevelResources, "enemies/EnemyLevels");
    Load(bossResources, "enemies/Bosses");
    Load(bossLevelResources, "enemies/BossLevels");
    Load(chapterHealthModifierSo, "enemies/ChapterHealth");

    Load(deckItemResources, "cards/DeckItems");
    Load(turretIconResources, "cards/TowerIcons");
    Load(towerDataResources, "cards/TowerGrowth");
    Load(towerLevelupCostResources, "cards/LevelCosts");
    Load(upgradeCardResources, "cards/TowerUpgrades");
    Load(abilityResources, "cards/Abilities");
    Load(rarityResources, "cards/Ranks");
    Load(classDataResources, "cards/Classes");
    Load(mergeGuideResources, "cards/MergeGuide");
    Load(defaultInventoryData, "cards/DefaultInventory");
    // The source of the names and icons that LabelStats hands out at the end.
    Load(statResources, "cards/Stats");

    Load(mainHallResourceData, "battle/MainHall");
    Load(mainHallUpgradeCostResources, "battle/MainHallCosts");
    Load(projectileResources, "battle/Projectiles");
    Load(boosterRecources, "battle/Boosters");
    Load(damageColorConfig, "battle/DamageColors");
    Load(characterDamageConfig, "battle/HitFlash");
    Load(drawChapterStaticData, "battle/CardDraw");
    Load(chunkRepository, "battle/CardDrawPhases");
    Load(cardCurveConfig, "battle/CardCurve");
    Load(dragConfig, "battle/DragConfig");
    Load(waveIncomingBannerResources, "battle/WaveBanners");
    Load(sleepTimeoutConfig, "battle/SleepTimeout");

    Load(chestResources, "rewards/Chests");
    Load(dailyRewardChestData, "rewards/MedalGoals");
    Load(initialRewardSo, "rewards/InitialReward");
    Load(mileStoneRewardDataRepository, "rewards/Milestones");
    Load(seasonPassConfig, "rewards/SeasonPass");
    Load(shopResources, "shop/Shop");
    Load(skuResources, "shop/StoreSkus");
    Load(adZoneResources, "shop/AdZones");

    Load(featureDataResources, "menus/Features");
    Load(featureUnlockConfig, "menus/FeatureSchedule");
    Load(mainMenuThemeResources, "menus/Theme");
    Load(badgeSpriteMap, "menus/Badges");
    Load(itemResources, "menus/Items");
    Load(videoResources, "menus/Videos");
    // This path and the next have no subfolder, so they resolve directly under "design/".
    Load(languageIconResources, "LanguageIconResources");
    Load(popupResources, "PopupResources");

    // These eight have no file to read. They still get an object, so that no field of the record
    // stays null and remote values have something to change.
    UseDefaults(waveBannerConfig, wavePreviewConfig, tutorialRewardConfig, gameSpeedConfigSo, interstitialAdConfigSo,
                screenRecordConfigSo, playerXpConfigSo, updateInfoSo);
    // Must stay after the loads: run earlier, it would dereference null pointers on a first load.
    LabelStats(*this);
}

} // namespace data
