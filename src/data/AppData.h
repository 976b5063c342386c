#pragma once

#include "data/cards/CardSuggestions.h"
#include "data/cards/decks/CardOperations.h"
#include "data/design/DesignData.h"
#include "data/enums/BoardTypes.h"
#include "data/enums/CardTypes.h"
#include "data/enums/CurrencyType.h"
#include "data/enums/DeckItemTypes.h"
#include "data/enums/EnemyTypes.h"
#include "data/enums/EventType.h"
#include "data/enums/FeatureType.h"
#include "data/enums/GameMode.h"
#include "data/enums/MenuTypes.h"
#include "data/enums/RewardType.h"
#include "data/enums/ShopTypes.h"
#include "data/enums/StatTypes.h"
#include "data/files/IProfileData.h"
#include "data/records/LastLevelData.h"
#include "data/remote/IRemoteConfigService.h"
#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

#include <algorithm>

namespace engine {
class Sprite;
}

namespace data {

class DataHub;
class MainHallUpgrades;
class RemoteStringContainer;
class SpecialEvents;
enum class WavePreviewContext : int32_t;
struct AbilityData;
struct AbilityItem;
struct BaseItemData;
struct BoosterData;
struct BossData;
struct BossLevelData;
struct ChapterConfig;
struct ClassData;
struct EnemyData;
struct EnemyLevelData;
struct ExtraRangeItemData;
struct FeatureUnlockSchedule;
struct MiscItemData;
struct MoveItemData;
struct PlayerDeckItem;
struct PlayerXpConfig;
struct ProjectileData;
struct RarityData;
struct RewardItemDTO;
struct RoadItemData;
struct ScreenRecordConfig;
struct ShopElement;
struct StatData;
struct SwapItemData;
struct TurretItem;
struct TurretItemData;
struct UpdateInfoDTO;
struct UpgradeItemData;

/// The one object through which the game reaches its design data and the player's save; it outlives every scene.
/// A lookup that misses gives null. What changes the profile starts a save and does not wait for it.
class AppData : public SceneSingleton<AppData>,
                public DesignData,
                public CardOperations,
                public IProfileData,
                public IRemoteDataListener {
public:
    template <class T>
    using Shared = std::vector<std::shared_ptr<T>>;

    static constexpr int MAX_UPGRADE_LEVEL = 5;
    static constexpr int BOSS_REWARD = 20;

    std::shared_ptr<DataHub> datahub;
    LastLevelData lastLevelData;
    /// False from the start of the loading scene until it opens the next one.
    bool HasInitialized = false;
    bool isEpic = false;
    GameMode gameMode = GameMode::Normal;

    /// Added to the range of the towers' weapons.
    float rangeModifier = 0.5f;
    /// Divided by an attack speed, it gives the seconds between two attacks.
    float divisionAttackSpeed = 100.0f;
    float angleOfDot = 100.0f;

    // The cards that a battle can offer.
    Shared<TurretItemData> turrets;
    Shared<RoadItemData> roads;
    Shared<MiscItemData> miscs;
    Shared<UpgradeItemData> upgradeCard;
    std::shared_ptr<SwapItemData> swap;
    std::shared_ptr<MoveItemData> move;
    std::shared_ptr<ExtraRangeItemData> extraRange;

    AppData();
    ~AppData() override;

    // Housekeeping.
    void SetDeactivatedObjects(bool active);
    /// Rebuilds `upgradeCard`; due whenever the current deck's abilities change.
    void UpdatePlayerUpgradeData();
    void CreateNewAccount();
    void SetGameMode(GameMode mode);
    bool IsAppInFocus() const { return isAppInFocus; }
    float DotOfValaue() const;

    // The player's progress.
    void IncrementChapterPlayCount(int chapterId, bool isEpicPlay, int count = 1);
    bool IsWavePassed(int chapter, int wave) const;
    bool IsMileStoneClaimed(int milestoneId) const;
    void ClaimMileStone(int milestoneId);
    /// Marks every wave of the chapters already won as passed. The caller saves.
    void ManuelPassPreviewsChapterWavesPass();
    static bool IsValidUsername(std::string_view username);
    void ChangeUserName(std::string newUserName);

    // Chapters.
    const std::vector<Asset<ChapterConfig>>& GetChapters() const;
    int MaxChapterCount() const;
    const ChapterConfig& GetCurrentLevelConfig() const;
    void SetCurrentChapter(int chapterLevel);
    float GetSpawnInterval() const;
    float GetChapterHealthModifier(int chapterIndex) const;

    // Enemies and bosses. Their tuning is `enemyResources->enemyConfig`.
    const EnemyData* GetEnemyDataByType(EnemyType type) const;
    const EnemyData* GetEnemyDataByName(std::string_view name) const;
    TargetType GetEnemyTargetType(EnemyType enemyType) const;
    const EnemyLevelData* GetEnemyLevelDataAt(EnemyType enemyType, int level) const;
    const BossData* GetBossDataByType(BossType type) const;
    /// The boss rows of the battle in hand.
    std::vector<BossLevelData> FindBossLevel() const;

    // Definitions.
    std::shared_ptr<TurretItemData> GetTurretItemDataByType(TurretType turretType) const;
    std::shared_ptr<RoadItemData> GetRoadItemDataByType(RoadType roadType) const;
    std::shared_ptr<MiscItemData> GetMiscItemDataByType(MiscType miscType) const;
    const AbilityData* GetAbilityDataByType(AbilityType type) const;
    const ProjectileData* GetProjectileDataByType(ProjectileType projectileType) const;
    const BoosterData* GetBoosterDataByType(BoosterType type) const;
    const ClassData* GetClassDataByType(ClassType classType) const;
    const RarityData* GetRarityDataByType(RarityType rarityType) const;
    Sprite GetStatIcon(StatTypes statType) const;
    /// `None`, with a log line, for a type without a definition.
    ClassType GetClassTypeByTurretType(TurretType turretType) const;
    ClassType GetClassTypeByAbilityType(AbilityType abilityType) const;
    std::vector<RoadType> GetAllRoadTypes() const;
    std::vector<MiscType> GetAllMiscTypes() const;
    const FeatureUnlockSchedule* GetFeatureUnlockScheduleByType(FeatureType featureType) const;
    /// -1 for a feature without a schedule.
    int GetFeatureRequiredChapterByType(FeatureType featureType) const;

    // Fixed mappings.
    static ClassType GetWeakAgainstClassType(ClassType classType);
    static int GetMaxLevelCardByRarityType(RarityType rarityType);
    /// Whether the stat is hidden on that tower's card.
    static bool ShouldSkipStat(TurretType turretType, StatTypes statType);
    static CurrencyType GetCurrencyTypeByPriceType(PriceType priceType);
    static CurrencyType GetCurrencyTypeByRewardType(RewardType rewardType);
    static UIParticleType GetUiParticleTypeByRewardType(RewardType rewardType);

    // The player's cards.
    PlayerDeckItem& GetPlayerCurrentDeck() const;
    /// One entry for each card of the deck; null for a card without a definition.
    Shared<TurretItemData> GetPlayerSelectedTurrets() const;
    std::vector<const AbilityData*> GetPlayerSelectedAbilities() const;
    std::vector<TurretType> GetPlayerSelectedTurretTypes() const;
    /// The same for the collection.
    Shared<TurretItemData> GetAllPlayerTurretsDatas() const;
    /// Cards without a definition are left out.
    Shared<TurretItemData> GetTurretItemDatasWithTurretItem(const Shared<TurretItem>& cards) const;
    std::vector<const AbilityData*> GetAbilityItemDatasWithAbilityItem(const Shared<AbilityItem>& cards) const;
    /// A new Common card of every type that `items` lacks.
    Shared<TurretItem> GetLockedTurrets(const Shared<TurretItem>& items) const;
    Shared<AbilityItem> GetLockedAbilities(const Shared<AbilityItem>& items) const;
    /// The deck's tower types that have all of the tags.
    std::vector<TurretType> GetTurretsBasedOnTags(const std::vector<TurretTagType>& tagTypes) const;

    // In battle.
    Shared<BaseItemData> GetSuggestedCards(const std::vector<std::string>& suggestedCards,
                                           const NextLevelLookup& nextLevelOf) const;
    Shared<BaseItemData> SuggestThreeRandomCards() const;
    /// `stats` after the in-battle upgrade to `upgradeLevel`. The caller's lists are not changed.
    std::vector<StatData> GetUpgradedStats(int upgradeLevel, TurretType turretType, const std::vector<StatData>& stats,
                                           const std::vector<StatData>& initialStats) const;
    /// The gems for meeting a new boss.
    Reward GetNewBossReward() const;

    // Main-hall upgrades.
    static SkillType GetMainHallUpgradeType(int upgradeNumber);
    int GetMainHallUpgradeCost(int upgradeNumber) const;
    std::optional<int> TryGetMainHallMaxUpgradeNumber() const;
    bool IsMainHallUpgradeAvailable(int upgradeNumber) const;
    /// Applies the next upgrade, whose number decides the stat. The caller takes the coins.
    void UpgradeMainHall(SkillType skillType);

    // The shop.
    std::vector<std::string> GetProductSKUs() const;
    const ShopElement* GetShopElementBySKU(std::string_view sku) const;
    static int GetGemCostForCoinPurchase(int coinCost);
    bool IsShopLock() const;
    bool IsFreeGemAvailable() const;
    bool IsFreeCoinAvailable() const;
    bool IsGemWithAdAvailable() const;
    bool IsCoinWithAdAvailable() const;
    bool IsGemAvailable() const;
    bool IsCoinAvailable() const;
    bool IsAdForChestReady() const;
    bool IsRouletteAdAvailable() const;

    Ref<SceneObject> RecoveryProfilePopup() const override { return _recoveryProfilePopup; }

    // Remote configuration.
    /// Hands each remote key to the table that it replaces.
    void FetchRemoteData(IRemoteConfigService& remoteConfigService) override;
    void FetchLiveEvents(IRemoteConfigService& remoteConfigService) override;
    /// Reads the stored special events again, once the clock is online.
    void LoadEventData();
    const ScreenRecordConfig& ScreenRecordConfigData() const;
    const PlayerXpConfig& PlayerXpConfigData() const;
    /// Null until the remote value has arrived.
    const UpdateInfoDTO* UpdateInfoData() const;
    std::string EventOfferPackSKU() const;
    std::string LiveOpsCampaigns() const;
    bool IsWavePreviewEnabled(WavePreviewContext context) const;
    int GetSleepTimeoutMode() const;
    bool isHalloweenEventActive() const;
    bool isXMasEventActive() const;
    bool IsBlackFridayEventEventActive() const;

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnAppFocus(bool hasFocus) override { isAppInFocus = hasFocus; }

private:
    std::vector<Ref<SceneObject>> deactivatedObjects;
    OptionalRef<SceneObject> _recoveryProfilePopup;
    FIELDS(deactivatedObjects, _recoveryProfilePopup, rangeModifier, divisionAttackSpeed, angleOfDot)

    std::unique_ptr<RemoteStringContainer> EventOfferPackSKUHolder;
    std::unique_ptr<RemoteStringContainer> LiveOpsCampaignsHolder;
    std::unique_ptr<MainHallUpgrades> mainHallUpgrades;
    std::unique_ptr<SpecialEvents> specialEvents;
    bool isAppInFocus = true;
};

/// The position of a member among its enumeration's, or -1.
template <NamedEnum E>
int GetEnumIndexByType(E type) {
    const std::vector<E> values = EnumValues<E>();
    const auto found = std::ranges::find(values, type);
    return found == values.end() ? -1 : static_cast<int>(found - values.begin());
}

/// Throws for a position that the enumeration lacks.
template <NamedEnum E>
E GetEnumValueByIndex(int index) {
    return EnumValues<E>().at(static_cast<size_t>(index));
}

} // namespace data
