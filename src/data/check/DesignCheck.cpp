#include "data/check/DesignCheck.h"

#include "data/AppData.h"
#include "data/cards/CardList.h"
#include "data/design/DesignData.h"
#include "data/design/battle/BattleResources.h"
#include "data/design/battle/DrawConfig.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/DefaultInventoryData.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/cards/UpgradeCardResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/design/menus/MenuResources.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/ShopLookup.h"
#include "data/quests/QuestConfig.h"
#include "foundation/text/StringTables.h"

#include <set>

namespace data {

namespace {

struct TableCheck {
    const DesignData& design;
    DesignProblems& problems;

    void Require(bool holds, const char* file, std::string message) const {
        if (!holds) problems.push_back({file, std::move(message)});
    }

    /// Every member of the field's enumeration, `None` aside, has exactly one row.
    template <class Rows, class Row, class Key>
    void RequireRows(const char* file, const Rows& rows, Key Row::* field) const {
        for (const Key key : EnumValues<Key>()) {
            Require(key == Key::None || std::ranges::count(rows, key, field) == 1, file,
                    fmt::format("{} must have one row", key));
        }
    }

    template <class Rows, class Row>
    void RequireOwnIds(const char* file, const Rows& rows, int Row::* field) const {
        std::set<int> ids;
        for (const auto& row : rows) {
            const int id = std::invoke(field, row);
            Require(ids.insert(id).second, file, fmt::format("two rows have the id {}", id));
        }
    }

    void CheckEveryTypeHasRows() const {
        RequireRows("cards/DeckItems", design.deckItemResources->turrets, &TurretItemData::turretType);
        RequireRows("cards/DeckItems", design.deckItemResources->roads, &RoadItemData::roadType);
        RequireRows("cards/TowerGrowth", design.towerDataResources->sheetTowerData, &SheetTowerData::Name);
        RequireRows("cards/TowerUpgrades", design.upgradeCardResources->upgradeCardModels,
                    &UpgradeCardModel::turretType);
        RequireRows("cards/TowerIcons", design.turretIconResources->turretIcons, &TurretIconData::turretType);
        RequireRows("cards/Abilities", design.abilityResources->abilityDatas, &AbilityData::abilityType);
        RequireRows("cards/Abilities", design.abilityResources->rankMultipliers, &RankMultiplier::rarityType);
        RequireRows("cards/Ranks", design.rarityResources->rarityDatas, &RarityData::rarityType);
        RequireRows("cards/Classes", design.classDataResources->classDatas, &ClassData::classType);
        RequireRows("cards/Stats", design.statResources->statIconDatas, &StatIconData::statTypes);
        RequireRows("enemies/Enemies", design.enemyResources->enemiesData, &EnemyData::enemyType);
        RequireRows("enemies/EnemyLevels", design.enemyLevelResources->enemyLevelDatas, &EnemiesLevelData::enemyType);
        RequireRows("enemies/Bosses", design.bossResources->bossDatas, &BossData::bossType);
        RequireRows("battle/Boosters", design.boosterRecources->boosterDatas, &BoosterData::boosterType);
        RequireRows("rewards/Chests", design.chestResources->chestDatas, &ChestData::chestType);
        RequireRows("shop/Shop", design.shopResources->rewardDatas, &RewardData::rewardType);
        RequireRows("menus/FeatureSchedule", design.featureUnlockConfig->featureUnlockSchedules,
                    &FeatureUnlockSchedule::featureType);
    }

    /// A copied row may keep its model's id, and then nobody who knows the model is told of what is new.
    void CheckIds() const {
        RequireOwnIds("cards/DeckItems", design.deckItemResources->turrets, &TurretItemData::id);
        RequireOwnIds("cards/Abilities", design.abilityResources->abilityDatas, &AbilityData::id);
        RequireOwnIds("enemies/Enemies", design.enemyResources->enemiesData, &EnemyData::id);
        RequireOwnIds("enemies/Bosses", design.bossResources->bossDatas, &BossData::id);
        RequireOwnIds("menus/Features", design.featureDataResources->featureDatas, &FeatureData::id);
    }

    void RequireStats(const char* file, const std::string& unit, const StatList& stats, const StatList& changes) const {
        for (const StatData& change : changes) {
            Require(FindStat(stats, change.statType), file,
                    fmt::format("an upgrade changes {}, which {} lacks", change.statType, unit));
        }
    }

    void CheckTowerUpgrades() const {
        for (const UpgradeCardModel& model : design.upgradeCardResources->upgradeCardModels) {
            const auto tower =
                FindSharedBy(design.deckItemResources->turrets, &TurretItemData::turretType, model.turretType);
            for (int level = 1; level <= AppData::MAX_UPGRADE_LEVEL; ++level) {
                const UpgradeStatData* step = FindBy(model.LevelStatsData, &UpgradeStatData::statIndex, level);
                Require(step, "cards/TowerUpgrades", fmt::format("{} has no level {}", model.turretType, level));
                if (step && tower)
                    RequireStats("cards/TowerUpgrades", EnumName(model.turretType), tower->stats, step->stats);
            }
        }
        for (const TurretIconData& tower : design.turretIconResources->turretIcons) {
            Require(tower.icons.size() > AppData::MAX_UPGRADE_LEVEL, "cards/TowerIcons",
                    fmt::format("{} needs a picture for each in-battle level", tower.turretType));
        }
    }

    void CheckAbilities() const {
        for (const AbilityData& ability : design.abilityResources->abilityDatas) {
            const bool isTimed =
                FindStat(ability.baseStats, StatTypes::Duration) && FindStat(ability.baseStats, StatTypes::Cooldown);
            Require(isTimed, "cards/Abilities", fmt::format("{} needs a Duration and a Cooldown", ability.abilityType));
            for (const AbilityStaticUpgradeData& step : ability.staticUpgradeData)
                RequireStats("cards/Abilities", EnumName(ability.abilityType), ability.baseStats, step.upgrades);
        }
    }

    /// The player chooses among these.
    void CheckLanguages() const {
        for (const std::string& language : StringTables::AvailableLocales()) {
            Require(design.languageIconResources->GetLanguageIcon(language), "LanguageIconResources",
                    fmt::format("the language '{}' has no entry", language));
        }
    }

    void CheckCollection() const {
        using Rules = CardProgressionRules;
        for (int level = 1; level <= Rules::GetMaxDisplayLevel(Rules::MaxRank); ++level) {
            Require(design.towerLevelupCostResources->Find(level), "cards/LevelCosts",
                    fmt::format("level {} has no row", level));
        }
        const DefaultInventoryData& start = *design.defaultInventoryData;
        Require(start.defaultTurrets.size() >= PlayerTurrets::kDeckSize, "cards/DefaultInventory",
                "defaultTurrets must fill a deck");
        Require(start.tutorialTurrets.size() >= DefaultInventoryData::kTutorialDeckSize, "cards/DefaultInventory",
                "tutorialTurrets needs five cards");
        Require(!FindBy(start.tutorialTurrets, &TurretItem::turretType, TurretType::Tesla), "cards/DefaultInventory",
                "the Tesla is won after the tutorial");
    }

    void RequireProduct(const std::string& sku) const {
        Require(std::ranges::count(design.shopResources->allGameSku, sku) == 1, "shop/Shop",
                fmt::format("allGameSku must list '{}' once", sku));
    }

    /// The section shows its own copy of the rewards, and the pack's are granted.
    void CheckPacksInSections(const std::vector<ShopSection>& sections) const {
        for (const ShopSection& section : sections) {
            for (const SectionItem& item : section.SectionItems) {
                const OfferPack* pack = design.shopResources->offerPackResources.FindOfferPack(item.sku);
                Require(!pack || ToJson(pack->items) == ToJson(item.Rewards), "shop/Shop",
                        fmt::format("'{}' shows other rewards than it gives", item.sku));
            }
        }
    }

    void CheckEventOffers() const {
        const ShopResources& shop = *design.shopResources;
        const std::vector<OfferPack>& packs = shop.offerPackResources.offerPackList.offer_packs;
        for (const EventType season : {EventType::Halloween, EventType::Xmas, EventType::BlackFriday})
            Require(FindBy(packs, &OfferPack::eventType, season), "shop/Shop",
                    fmt::format("{} has nothing to sell", season));
        for (const OfferPack& pack : packs) {
            Require(pack.eventKey.empty() || ShopLookup::FindEventSectionForSku(shop, pack.sku), "shop/Shop",
                    fmt::format("eventOffers must list '{}'", pack.sku));
            const bool isAdvertised =
                pack.hasSplash || std::ranges::count(shop.offerPackResources.offerPacksForPopup, pack.sku) > 0;
            Require(!isAdvertised || pack.splashImage || pack.background, "shop/Shop",
                    fmt::format("'{}' needs a splashImage", pack.sku));
        }
    }

    void CheckShop() const {
        const ShopResources& shop = *design.shopResources;
        std::string error;
        if (!shop.miniMidiMaxiConfig.IsValid(error)) problems.push_back({"shop/Shop", error});
        for (const ShopSection& section : shop.shopElementLists.shopElements) {
            for (const SectionItem& item : section.SectionItems) {
                if (FindBy(item.prices, &Price::priceType, PriceType::USD)) RequireProduct(item.sku);
            }
        }
        for (const OfferPack& pack : shop.offerPackResources.offerPackList.offer_packs)
            RequireProduct(pack.sku);
        CheckPacksInSections(shop.shopElementLists.shopElements);
        CheckPacksInSections(shop.eventOffers);
        CheckEventOffers();
        for (const MiniMidiMaxiTierConfig& tier : shop.miniMidiMaxiConfig.tiers)
            RequireProduct(tier.sku);
        for (const SubscriptionData& subscription : shop.subscriptionData)
            RequireProduct(subscription.sku);
    }
};

} // namespace

DesignProblems FindDesignProblems(const DesignData& design) {
    DesignProblems problems;
    const TableCheck tables{design, problems};
    tables.CheckEveryTypeHasRows();
    tables.CheckIds();
    tables.CheckTowerUpgrades();
    tables.CheckAbilities();
    tables.CheckLanguages();
    tables.CheckCollection();
    tables.CheckShop();
    tables.Require(design.chunkRepository->IsComplete(), "battle/CardDrawPhases",
                   "every phase needs one row for each category");
    CheckChapters(design, problems);
    CheckTextKeys(design, problems);
    CheckQuests(QuestLists::Shipped(), problems);
    return problems;
}

} // namespace data
