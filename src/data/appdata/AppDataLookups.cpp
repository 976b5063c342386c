/*
 * Answers questions about the game's design data by searching the loaded resource tables for a
 * type, a name or a level. Most of it is read-only; the save comes in only for the current
 * chapter, which `SetCurrentChapter` also writes. What a failed search gives depends on the
 * method: a null pointer, a neutral value such as `None`, or a fallback row. The static methods at
 * the end need no tables and map one enum to another by fixed rules.
 */
#include "data/AppData.h"

#include "data/CurrentSave.h"
#include "data/design/battle/BattleResources.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/records/RunningBattle.h"
#include "foundation/logging/BetterDebug.h"

namespace data {

const std::vector<Asset<ChapterConfig>>& AppData::GetChapters() const {
    return gameLevelResources->chapterConfig;
}

int AppData::MaxChapterCount() const {
    return gameLevelResources->maxChapterCount;
}

// The chapter index comes from the save at each call, so a reference obtained earlier does not
// follow a change of chapter.
const ChapterConfig& AppData::GetCurrentLevelConfig() const {
    return gameLevelResources->ChapterAt(CurrentInventory().currentChapter);
}

// The index is stored as given, without a range check. The save goes through `SaveProfile`, so it
// is dropped inside `ChangeTogether` and refused during a load, while the value in memory changes
// all the same.
void AppData::SetCurrentChapter(int chapterLevel) {
    CurrentInventory().currentChapter = chapterLevel;
    datahub->SaveProfile();
}

float AppData::GetSpawnInterval() const {
    return gameLevelResources->interval;
}

const EnemyData* AppData::GetEnemyDataByType(EnemyType type) const {
    return FindBy(enemyResources->enemiesData, &EnemyData::enemyType, type);
}

const EnemyData* AppData::GetEnemyDataByName(std::string_view name) const {
    return FindBy(enemyResources->enemiesData, &EnemyData::enemyName, name);
}

TargetType AppData::GetEnemyTargetType(EnemyType enemyType) const {
    const EnemyData* enemy = GetEnemyDataByType(enemyType);
    // An enemy without a definition counts as a ground target, so callers need no null check.
    return enemy ? enemy->detectTargetType : TargetType::Ground;
}

const EnemyLevelData* AppData::GetEnemyLevelDataAt(EnemyType enemyType, int level) const {
    return enemyLevelResources->Find(enemyType, level);
}

const BossData* AppData::GetBossDataByType(BossType type) const {
    return FindBy(bossResources->bossDatas, &BossData::bossType, type);
}

std::vector<BossLevelData> AppData::FindBossLevel() const {
    // Asked first, because the tutorial has rows of its own whatever chapter the save names.
    if (IsTutorialBattle()) return bossLevelResources->RowsOf(BossLevelResources::kTutorialChapter);

    // The saved chapter counts from 0 and the boss table from 1, so chapter 0 reads the rows of
    // chapter 1.
    std::vector<BossLevelData> rows = bossLevelResources->RowsOf(CurrentInventory().currentChapter + 1);
    if (!rows.empty()) return rows;
    BetterDebug::LogError("[BossLevel] No boss level data was found for the requested chapter.");
    // The table's last row stands in for a chapter without rows, so a battle past the end of the
    // table still gets a boss. Only an empty table gives an empty list.
    if (!bossLevelResources->bossLevelData.empty()) rows.push_back(bossLevelResources->bossLevelData.back());
    return rows;
}

// Returns a shared pointer, so the definition stays alive for as long as the caller holds it. The
// lookups that return raw pointers leave ownership with the resource tables, and their results
// must not outlive those.
std::shared_ptr<TurretItemData> AppData::GetTurretItemDataByType(TurretType turretType) const {
    return FindSharedBy(turrets, &TurretItemData::turretType, turretType);
}

std::shared_ptr<RoadItemData> AppData::GetRoadItemDataByType(RoadType roadType) const {
    return FindSharedBy(roads, &RoadItemData::roadType, roadType);
}

std::shared_ptr<MiscItemData> AppData::GetMiscItemDataByType(MiscType miscType) const {
    return FindSharedBy(miscs, &MiscItemData::miscType, miscType);
}

const AbilityData* AppData::GetAbilityDataByType(AbilityType type) const {
    return FindBy(abilityResources->abilityDatas, &AbilityData::abilityType, type);
}

const ProjectileData* AppData::GetProjectileDataByType(ProjectileType projectileType) const {
    return FindBy(projectileResources->projectileDatas, &ProjectileData::projectileType, projectileType);
}

const BoosterData* AppData::GetBoosterDataByType(BoosterType type) const {
    return FindBy(boosterRecources->boosterDatas, &BoosterData::boosterType, type);
}

const ClassData* AppData::GetClassDataByType(ClassType classType) const {
    return FindBy(classDataResources->classDatas, &ClassData::classType, classType);
}

const RarityData* AppData::GetRarityDataByType(RarityType rarityType) const {
    return rarityResources->Get(rarityType);
}

Sprite AppData::GetStatIcon(StatTypes statType) const {
    const StatIconData* entry = FindBy(statResources->statIconDatas, &StatIconData::statTypes, statType);
    // A stat without an entry gets a blank sprite instead of an error.
    return entry ? entry->icon : Sprite();
}

// `None` can mean either that the definition says so or that there is none; only the second case
// logs a warning.
ClassType AppData::GetClassTypeByTurretType(TurretType turretType) const {
    if (const auto turret = GetTurretItemDataByType(turretType)) return turret->classType;
    BetterDebug::LogWarning(fmt::format("The turret {} has no definition.", turretType));
    return ClassType::None;
}

ClassType AppData::GetClassTypeByAbilityType(AbilityType abilityType) const {
    if (const AbilityData* ability = GetAbilityDataByType(abilityType)) return ability->classType;
    BetterDebug::LogWarning(fmt::format("The ability {} has no definition.", abilityType));
    return ClassType::None;
}

// The order is that of the definitions, and a type defined twice appears twice.
std::vector<RoadType> AppData::GetAllRoadTypes() const {
    std::vector<RoadType> types;
    for (const auto& road : roads)
        types.push_back(road->roadType);
    return types;
}

std::vector<MiscType> AppData::GetAllMiscTypes() const {
    std::vector<MiscType> types;
    for (const auto& misc : miscs)
        types.push_back(misc->miscType);
    return types;
}

// The error is logged here, so callers only have to handle the null.
const FeatureUnlockSchedule* AppData::GetFeatureUnlockScheduleByType(FeatureType featureType) const {
    const FeatureUnlockSchedule* schedule = featureUnlockConfig->GetFeatureScheduleByType(featureType);
    if (!schedule) Log::Error("Feature schedule is missing!");
    return schedule;
}

int AppData::GetFeatureRequiredChapterByType(FeatureType featureType) const {
    const FeatureUnlockSchedule* schedule = GetFeatureUnlockScheduleByType(featureType);
    // -1 marks a missing schedule. A plain test for "chapter reached" would take it as unlocked,
    // so compare with -1 first.
    return schedule ? schedule->requiredChapter : -1;
}

// The three classes form a ring: Swift gives Vanguard, Vanguard gives Elemental, and Elemental
// gives Swift. A change to one pair must keep the ring closed, or one class would be named twice
// and another not at all.
ClassType AppData::GetWeakAgainstClassType(ClassType classType) {
    switch (classType) {
    case ClassType::Swift:
        return ClassType::Vanguard;
    case ClassType::Elemental:
        return ClassType::Swift;
    case ClassType::Vanguard:
        return ClassType::Elemental;
    default:
        return ClassType::None;
    }
}

int AppData::GetMaxLevelCardByRarityType(RarityType rarityType) {
    return CardProgressionRules::GetMaxDisplayLevel(rarityType);
}

// `IgniteDuration` is left out for all turrets, `CritChance` only for the flame thrower, and the
// two range stats only for Bowling and Boomerang. Other pairs are not skipped, so a new stat shows
// up unless it is added here.
bool AppData::ShouldSkipStat(TurretType turretType, StatTypes statType) {
    if (statType == StatTypes::IgniteDuration) return true;
    if (statType == StatTypes::CritChance) return turretType == TurretType::FlameThrower;
    const bool isRange = statType == StatTypes::AttackRange || statType == StatTypes::MaxAttackRange;
    return isRange && (turretType == TurretType::Bowling || turretType == TurretType::Boomerang);
}

// Prices have an enum of their own, so the values must be matched by name and not cast. `None`
// tells the caller that the price is not paid from one of these four balances.
CurrencyType AppData::GetCurrencyTypeByPriceType(PriceType priceType) {
    switch (priceType) {
    case PriceType::Coin:
        return CurrencyType::Coin;
    case PriceType::Gem:
        return CurrencyType::Gem;
    case PriceType::GoldenKey:
        return CurrencyType::GoldenKey;
    case PriceType::SilverKey:
        return CurrencyType::SilverKey;
    default:
        return CurrencyType::None;
    }
}

// The same for rewards: one that is not listed here, such as a card, would give `None` and has to
// be granted in another way.
CurrencyType AppData::GetCurrencyTypeByRewardType(RewardType rewardType) {
    switch (rewardType) {
    case RewardType::Coin:
        return CurrencyType::Coin;
    case RewardType::Gem:
        return CurrencyType::Gem;
    case RewardType::GoldenKey:
        return CurrencyType::GoldenKey;
    case RewardType::SilverKey:
        return CurrencyType::SilverKey;
    default:
        return CurrencyType::None;
    }
}

// Narrower than the currency mapping above: a golden key has a currency but no particle, so it
// gives `None` here.
UIParticleType AppData::GetUiParticleTypeByRewardType(RewardType rewardType) {
    if (rewardType == RewardType::Coin) return UIParticleType::Coin;
    return rewardType == RewardType::Gem ? UIParticleType::Gem : UIParticleType::None;
}

} // namespace data
