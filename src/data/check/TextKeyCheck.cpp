#include "data/check/DesignCheck.h"

#include "data/design/DesignData.h"
#include "data/design/battle/BattleResources.h"
#include "data/design/battle/WaveBannerConfig.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/design/menus/MenuResources.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/shop/ShopResources.h"
#include "data/quests/QuestConfig.h"
#include "foundation/text/StringTables.h"

namespace data {

namespace {

/// Looks keys up in the default language; the text tables' own check holds the other languages to that one.
struct KeyCheck {
    DesignProblems& problems;
    std::shared_ptr<const StringTable> texts =
        StringTables::GetTable(StringTables::DynamicTextTableName, StringTables::kDefaultLocale);

    void Key(const char* file, const std::string& key) const {
        if (!texts->contains(key)) problems.push_back({file, fmt::format("there is no text '{}'", key)});
    }

    /// The given fields of every row.
    template <class Rows, class... Fields>
    void operator()(const char* file, const Rows& rows, Fields... fields) const {
        for (const auto& row : rows)
            (Key(file, std::invoke(fields, row)), ...);
    }
};

void CheckShop(const ShopResources& shop, const KeyCheck& check) {
    constexpr const char* kFile = "shop/Shop";
    check(kFile, shop.rewardDatas, &RewardData::title, &RewardData::description);
    check(kFile, shop.shopElementLists.shopElements, &ShopSection::SectionName);
    for (const ShopSection& section : shop.shopElementLists.shopElements)
        check(kFile, section.SectionItems, &SectionItem::itemName);
    check(kFile, shop.shopChestDatas, &ShopChestData::chestName, &ShopChestData::description);
    check(kFile, shop.offerPackResources.offerPackList.offer_packs, &OfferPack::pack_name, &OfferPack::subtitle);
    check(kFile, shop.miniMidiMaxiConfig.tiers, &MiniMidiMaxiTierConfig::displayName);
    check(kFile, shop.subscriptionData, &SubscriptionData::title);
}

} // namespace

void CheckTextKeys(const DesignData& design, DesignProblems& problems) {
    const KeyCheck check{problems};
    for (const DeckData& category : design.deckItemResources->DeckItemDatas()) {
        check("cards/DeckItems", category.items, &BaseItemData::itemName, &BaseItemData::inGameDescription);
    }
    check("cards/DeckItems", design.deckItemResources->turrets, &TurretItemData::description);
    check("cards/Abilities", design.abilityResources->abilityDatas, &AbilityData::abilityName,
          &AbilityData::description);
    check("cards/Ranks", design.rarityResources->rarityDatas, &RarityData::rarityName);
    check("cards/Classes", design.classDataResources->classDatas, &ClassData::className);
    check("cards/Stats", design.statResources->statIconDatas, &StatIconData::name);
    check("chapters/Campaign", design.gameLevelResources->chapterConfig, &ChapterConfig::levelName,
          &ChapterConfig::description);
    check("enemies/Enemies", design.enemyResources->enemiesData, &EnemyData::enemyName, &EnemyData::enemyDescription);
    check("enemies/Bosses", design.bossResources->bossDatas, &BossData::bossName, &BossData::bossDescription);
    check("battle/Boosters", design.boosterRecources->boosterDatas, &BoosterData::title, &BoosterData::description);
    check("battle/WaveBanners", design.waveIncomingBannerResources->waveIncomingUiData, &WaveIncomingUiDto::title);
    check("rewards/Chests", design.chestResources->chestDatas, &ChestData::chestName);
    check("menus/Features", design.featureDataResources->featureDatas, &FeatureData::title, &FeatureData::description);
    check("menus/Items", design.itemResources->itemDatas, &ItemData::itemName);
    CheckShop(*design.shopResources, check);

    const QuestLists& quests = QuestLists::Shipped();
    check("Quests", quests.DailyQuests, &QuestConfig::description);
    check("Quests", quests.WeeklyQuests, &QuestConfig::description);
    check("Quests", quests.LifeTimeQuests, &QuestConfig::description);
}

} // namespace data
