/*
 * Exercises the AppData facade on a loaded player: chapters, progress records, names, cards,
 * stats, main hall, shop and offers. The tests write straight into the current profile, inventory,
 * progression or design resources and then read the result through App(). Where they add cards to
 * the deck, they call UpdatePlayerUpgradeData before asking for anything derived from it. What
 * must outlast the session is read again after RestartAndLoad.
 */
#include "app/time/TimeManager.h"
#include "data/cards/CardSuggestions.h"
#include "data/design/MainHallResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/UpgradeCardResources.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/OfferPackCategoryService.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using namespace testing;
using AppDataTest = support::PlayerFixture;

TEST_F(AppDataTest, ASecondFacadeRemovesItself) {
    const auto first = AppData::Instance();
    const auto second = SceneObject::Create("Again")->AddComponent<AppData>();
    // The component is gone within a frame, and a Ref to a destroyed component tests as false.
    Step();
    EXPECT_FALSE(second);
    EXPECT_TRUE(first);
}

TEST_F(AppDataTest, AnyStoredChapterGivesAChapterAndBossRows) {
    App().gameLevelResources->maxChapterCount = 1;
    // With one chapter available, stored values above it fall back to season 1 and a negative one
    // gives season 0. INT_MAX - 1 is the extreme that still leaves room to add one without
    // overflow.
    for (const auto& [stored, season] : {std::pair{-4, 0}, {1, 1}, {2, 1}, {INT_MAX - 1, 1}}) {
        CurrentInventory().currentChapter = stored;
        EXPECT_EQ(App().GetCurrentLevelConfig().season, season) << stored;
    }
    // The stored chapter is still INT_MAX - 1 from the last round of the loop.
    EXPECT_THAT(App().FindBossLevel(), SizeIs(1));
    ExpectError("[BossLevel]");
    CurrentInventory().currentChapter = 0;
    // Each alone would also pass on an empty list, so the list must be shown to hold rows.
    EXPECT_THAT(App().FindBossLevel(), AllOf(Not(IsEmpty()), Each(testing::Field(&BossLevelData::Chapter, 1))));
}

TEST_F(AppDataTest, ProgressRecordsSurviveARestart) {
    // With chapter 2 as the last unlocked, the waves of chapter 1 count as passed and those of
    // chapter 2 do not.
    CurrentProgression().lastUnlockedChapter = 2;
    App().ManuelPassPreviewsChapterWavesPass();
    App().IncrementChapterPlayCount(7, true, 2);
    // The second call has to update the entry of chapter 7; a second entry would break the
    // ElementsAre below.
    App().IncrementChapterPlayCount(7, false);
    App().ClaimMileStone(5);
    RestartAndLoad();
    EXPECT_TRUE(App().IsWavePassed(1, 100));
    EXPECT_FALSE(App().IsWavePassed(2, 1));
    EXPECT_TRUE(App().IsMileStoneClaimed(5));
    EXPECT_THAT(*CurrentProfile().ChapterPlayDatas, ElementsAre(FieldsAre(7, 1, 2)));
}

TEST_F(AppDataTest, Usernames) {
    // Three and twenty characters are the accepted limits, and spaces are allowed inside a name.
    for (const char* name : {"abc", "A b_c-9", "12345678901234567890"})
        EXPECT_TRUE(AppData::IsValidUsername(name)) << name;
    // Two and 21 characters lie just outside the limits. Spaces at either end, a dot, a letter
    // beyond ASCII and a trailing newline are refused too.
    for (const char* name : {"ab", "   ", " abc", "abc ", "a.bc", "äbc", "abc\n", "123456789012345678901"})
        EXPECT_FALSE(AppData::IsValidUsername(name)) << name;
}

TEST_F(AppDataTest, ACardWithoutADefinitionIsSkippedAndKept) {
    AddToDeck(TurretType::Cannon);
    // 13 and 77 are values without a definition, as a stored deck might hold them.
    AddToDeck(static_cast<TurretType>(13));
    AddToDeck(static_cast<AbilityType>(77));
    App().UpdatePlayerUpgradeData();
    // The list of cards keeps a null in the slot of the unknown turret, so callers must check the
    // entries. The list of types leaves it out instead.
    EXPECT_THAT(App().GetPlayerSelectedTurrets(), ElementsAre(NotNull(), IsNull()));
    EXPECT_THAT(App().GetPlayerSelectedTurretTypes(), ElementsAre(TurretType::Cannon));
    // An empty tag list filters nothing out.
    EXPECT_THAT(App().GetTurretsBasedOnTags({}), ElementsAre(TurretType::Cannon));
    EXPECT_THAT(App().GetTurretsBasedOnTags({TurretTagType::Ground, TurretTagType::Air}), IsEmpty());
    EXPECT_THAT(App().GetLockedTurrets(CurrentPlayerData().SelectedTurrets()), SizeIs(16));
    EXPECT_EQ(App().upgradeCard.size(), App().turrets.size());
}

TEST_F(AppDataTest, CardKeysBecomeCards) {
    AddToDeck(AbilityType::RainBomb);
    App().UpdatePlayerUpgradeData();
    // Cannon gets two sprites. Next level 1 picks the second, icons/coin, while next level 2 gives
    // no card at all.
    App().turretIconResources->turretIcons[0] = {TurretType::Cannon, {Sprite("icons/gem"), Sprite("icons/coin")}};
    const auto cardFor = [](const char* key, std::optional<int> nextLevel = 1) {
        return FindSuggestedCard(App(), key, [nextLevel](TurretType) { return nextLevel; });
    };
    EXPECT_EQ(cardFor("UpgradeTurret Cannon")->sprite.Name(), "icons/coin");
    EXPECT_EQ(cardFor("UpgradeAbility RainBomb")->itemName, "UpgradeAbility RainBomb");
    EXPECT_FALSE(cardFor("UpgradeTurret Cannon", 2));
    EXPECT_FALSE(cardFor("UpgradeTurret Cannon", std::nullopt));
    // Names after the UpgradeTurret prefix are case-sensitive, unlike the plain key "cannon"
    // further down, which does find its card.
    EXPECT_FALSE(cardFor("UpgradeTurret cannon"));

    const auto isOnNoBoard = [](TurretType) { return std::optional<int>(); };
    // Eight keys give seven cards. The upgrade for Shield, an ability this test did not put in the
    // deck, is dropped, while the unknown key "what" still yields a Straight road.
    EXPECT_THAT(App().GetSuggestedCards(
                    {"cannon", "UpgradeAbility Shield", "U", "ExtraField", "Move", "Switch", "ExtraRange", "what"},
                    isOnNoBoard),
                ElementsAre(App().GetTurretItemDataByType(TurretType::Cannon), App().GetRoadItemDataByType(RoadType::U),
                            App().GetMiscItemDataByType(MiscType::ExtraField), App().move, App().swap, App().extraRange,
                            App().GetRoadItemDataByType(RoadType::Straight)));

    // The draw is random, so it is repeated. The first card must be a turret, and the set has
    // three members only if no card was drawn twice.
    for (int draw = 0; draw < 50; ++draw) {
        const auto cards = App().SuggestThreeRandomCards();
        EXPECT_TRUE(std::dynamic_pointer_cast<TurretItemData>(cards[0]));
        EXPECT_EQ(std::set(cards.begin(), cards.end()).size(), 3u);
    }
}

TEST_F(AppDataTest, UpgradesScaleTheBaseAndAMissingOneChangesNothing) {
    // The second change concerns Push, which the card does not have; the results must still hold
    // one stat, so an upgrade adds no missing stat.
    const StatList changes{{{}, {}, StatTypes::Damage, 1.5f, OperationType::MultiplyBaseStat},
                           {{}, {}, StatTypes::Push, 1, OperationType::Addition}};
    App().upgradeCardResources->upgradeCardModels = {{TurretType::Cannon, {{1, changes}}}};
    const StatList base{{{}, {}, StatTypes::Damage, 100}};
    const StatList current{{{}, {}, StatTypes::Damage, 400}};
    const auto damage = [](float value) { return ElementsAre(testing::Field(&StatData::statValue, value)); };

    // The factor applies to the base and the result replaces the current value: 100 * 1.5 = 150,
    // not 400 * 1.5.
    EXPECT_THAT(App().GetUpgradedStats(1, TurretType::Cannon, current, base), damage(150));
    // Without a base stat the current value is scaled instead: 400 * 1.5 = 600.
    EXPECT_THAT(App().GetUpgradedStats(1, TurretType::Cannon, current, {}), damage(600));
    // Levels 6 and 2 have no row and Mines has no entry, so the current 400 comes back unchanged.
    EXPECT_THAT(App().GetUpgradedStats(6, TurretType::Cannon, current, base), damage(400));
    EXPECT_THAT(App().GetUpgradedStats(2, TurretType::Cannon, current, base), damage(400));
    EXPECT_THAT(App().GetUpgradedStats(1, TurretType::Mines, current, base), damage(400));
    ExpectError("No upgrade to level");
}

TEST_F(AppDataTest, MainHallUpgradesRotateUpToTheLastRow) {
    // The costs are text. The row whose level is "x" is no number and must not keep the others
    // from being found.
    App().mainHallUpgradeCostResources->upgradeCosts = {{"2", "900"}, {"x", "1"}, {"5", "2000"}};
    EXPECT_EQ(App().GetMainHallUpgradeCost(2), 900);
    EXPECT_EQ(App().GetMainHallUpgradeCost(7), 10500);
    for (int i = 0; i < 6; ++i)
        App().UpgradeMainHall(SkillType::MaxHealth);
    // Six calls, but the three stats sum to 2 + 2 + 1 = 5: the last call finds the hall at 6,
    // beyond the last row, and adds nothing. The points go round the stats although each call
    // names MaxHealth.
    EXPECT_THAT(*CurrentProfile().mainHallStatLevels, FieldsAre(6, 2, 2, 1));
    EXPECT_FALSE(App().IsMainHallUpgradeAvailable(6));
}

TEST_F(AppDataTest, FreeShopClaimsNeedAnOpenShopAndAnEndedCooldown) {
    const auto available = [] {
        // The order matters, because the expectation at the end names the values by position.
        return std::array{App().IsFreeGemAvailable(), App().IsFreeCoinAvailable(), App().IsGemAvailable(),
                          App().IsRouletteAdAvailable()};
    };
    // -1 lies below the chapter that opens the shop tab, so everything is closed, whatever the
    // cooldowns say.
    CurrentProgression().lastUnlockedChapter = -1;
    EXPECT_THAT(available(), Each(false));
    CurrentProgression().lastUnlockedChapter = App().GetFeatureRequiredChapterByType(FeatureType::ShopTab);
    EXPECT_THAT(available(), Each(true));

    // The running gem cooldown blocks both gem checks, and one claim uses up the free coins. Coins
    // for watching an ad and the roulette ad stay available.
    CurrentProfile().DailyGemCooldownEnd = app::TimeManager::UtcNow() + TimeSpan::FromHours(1);
    CurrentProfile().DailyCoinClaimCount = 1;
    EXPECT_THAT(available(), ElementsAre(false, false, false, true));
    EXPECT_TRUE(App().IsCoinWithAdAvailable());
}

TEST_F(AppDataTest, CoinPacksGrowAndOffersFollowProgress) {
    const SectionItem coins{.skuType = SkuEnumType::coin_pack_2, .Rewards = {{RewardType::Coin, 1000}}};
    // The listed 1000 coins are only a starting amount: they become 7500 for 2 and 3000 for -1, so
    // a negative argument still gives a filled pack.
    EXPECT_EQ(coins.GetRewards(2)[0].Amount, 7500);
    EXPECT_EQ(coins.GetRewards(-1)[0].Amount, 3000);

    App().shopResources->offerPackCategoryConfig.categories.push_back(
        {OfferPackCategoryType::ChainOffers, {}, {"champion_pack"}});
    const auto offers = [](int lastUnlockedChapter, std::vector<std::string> bought) {
        // Sets the progress anew on each call, so the two expectations do not depend on each
        // other.
        CurrentProgression().lastUnlockedChapter = lastUnlockedChapter;
        std::vector<std::string> skus;
        for (const auto& offer :
             OfferPackCategoryService(App().shopResources).GetCategories(CurrentProgression(), bought))
            skus.push_back(offer.Sku());
        return skus;
    };
    EXPECT_THAT(offers(0, {}), ElementsAre("starter_pack", "champion_pack"));
    // The starter pack and the pack of chapter 3 are already bought, so the pack of chapter 2 is
    // offered. The added category contributes champion_pack in both cases.
    EXPECT_THAT(offers(2, {"chapter_3_pack", "starter_pack"}), ElementsAre("chapter_2_pack", "champion_pack"));
}

} // namespace
} // namespace data
