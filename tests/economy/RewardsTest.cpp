/*
 * Checks what a player really owns after battles, chests and bundles pay out, by comparing the
 * reported rewards with balances, print counts and cards in the current profile. The fixture puts
 * four turrets and one ability into the deck, which decides where random prints and cards may go,
 * and registers the tutorial grant service. Battles run without a scene: waves are begun, prints
 * assigned, deaths reported and coins collected by direct calls. Amounts add up within a test, as
 * its grants share one profile.
 */
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/rewards/ChestResources.h"
#include "economy/chests/ChapterChestBonusRewardPolicy.h"
#include "economy/chests/ChestRewardHelper.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "economy/rewards/TutorialRewardGrantService.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/services/ServiceCollection.h"
#include "support/PlayerFixture.h"

namespace economy {
namespace {

using namespace testing;

template <class Print>
int Total(const std::vector<Print>& prints) {
    int total = 0;
    for (const Print& print : prints)
        total += print.count;
    return total;
}

class RewardsTest : public support::PlayerFixture {
protected:
    RewardsTest() {
        for (const TurretType type : {TurretType::Cannon, TurretType::Mortar, TurretType::Vulcan, TurretType::Spike})
            AddToDeck(type);
        AddToDeck(AbilityType::RainBomb);
        // Chapter 0 is both the current and the last unlocked one, so winning it counts as a first
        // win; raising lastUnlockedChapter to 1 turns the same win into a replay.
        CurrentProgression().lastUnlockedChapter = 0;
        CurrentInventory().currentChapter = 0;

        ServiceCollection services("Initialization");
        services.AddSingleton<AppServiceLocator>();
        services.AddSingleton(App().tutorialRewardConfig);
        services.AddSingleton<IRewardGrantService, TutorialRewardGrantService>();
        Await(services.Build());
    }

    static RewardItems Give(RewardType kind, int amount, int typeLimit = 3) {
        return RewardSystem::HandleReward({kind, amount, 100, RarityType::Rare}, false, SinkSourceReason::Quest,
                                          typeLimit);
    }
    static int Blueprints() { return Total(CurrentInventory().playerTurretBlueprints->blueprints); }
    static int Greenprints() { return Total(CurrentInventory().playerGreenBlueprints->greenBlueprints); }
    // Leaves out the cards in the deck: the five that the constructor adds keep this at 0.
    static size_t CollectionSize() {
        return CurrentInventory().GetCollectionTurrets().size() + CurrentInventory().GetCollectionAbilities().size();
    }

    /// Ten waves of two enemies; a first win unlocks the laser.
    static ChapterConfig Chapter() {
        ChapterConfig chapter;
        chapter.waveConfig.waveEnemyDatas.assign(10, {.waveEnemyDatas = {{EnemyType::Infantry, 1, 1, 2}}});
        chapter.chapterRewards = {{},
                                  {{{RewardType::Coin},
                                    {RewardType::Blueprint},
                                    {RewardType::Greenprint},
                                    {RewardType::Turret, 8},
                                    {RewardType::Turret, 13}}}};
        return chapter;
    }

    // Plays the waves from first up to, but not including, end. The wave number doubles as the id
    // of the enemy that carries the prints, and coins are collected twice for the two enemies of a
    // wave.
    static void KillWaves(BattleRewards& battle, int first, int end) {
        for (int wave = first; wave < end; ++wave) {
            battle.BeginWave(0);
            battle.Prints().AssignWavePrintRewards(wave, {{wave, 10}});
            battle.Prints().ProcessEnemyDeathRewards(wave, {});
            battle.CollectKillCoins();
            battle.CollectKillCoins();
        }
    }

    Object listener;
};

TEST_F(RewardsTest, EveryKindGrantsWhatItShowsOrNothing) {
    using enum RewardType;
    // These kinds neither change the profile nor return an item. SpinnerTicket is the case in
    // between: it changes the profile but shows nothing.
    const std::set kSilent{None, Chest, CoinToken, TryAgain, CoinHours, DailyMedal, WeeklyMedal};
    int announced = 0;
    RewardSystem::OnRewardGranted.Subscribe(
        &listener, [&](const RewardItemDTO& item, SinkSourceReason, Vec3) { announced += item.amount; });
    for (const RewardType kind : EnumValues<RewardType>()) {
        SCOPED_TRACE(EnumName(kind));
        const Json before = ToJson(CurrentProfile());
        announced = 0;
        const RewardItems items = Give(kind, 2);
        EXPECT_EQ(ToJson(CurrentProfile()) == before, kSilent.contains(kind));
        EXPECT_EQ(items.empty(), kSilent.contains(kind) || kind == SpinnerTicket);
        // Offline hours are left out since they are paid as coins, so the announced amount is not
        // the 2 that was asked for.
        if (!items.empty() && kind != OfflineCoinHours) EXPECT_EQ(announced, 2);
    }
    EXPECT_EQ(Balance(CurrencyType::Coin), 2 + RewardSystem::CoinsForHours(2));
    EXPECT_EQ(Blueprints() + Greenprints(), 12);
    EXPECT_EQ(CollectionSize(), 30u);
    EXPECT_EQ(CurrentInventory().jokerInventory->GetCount(JokerKind::AbilityCard, RarityType::Rare), 2);
}

TEST_F(RewardsTest, PrintsAndCardsGoToOwnedTypes) {
    EXPECT_THAT(Give(RewardType::Blueprint, 5, 0), IsEmpty());
    // Four turrets are owned, but the limit of three types holds for the shown items and for the
    // stored prints.
    EXPECT_THAT(Give(RewardType::Blueprint, 200), SizeIs(3));
    EXPECT_THAT(CurrentInventory().playerTurretBlueprints->blueprints, SizeIs(3));

    const RewardItems cards = Give(RewardType::EpicSkill, 2);
    ASSERT_THAT(cards, SizeIs(1));
    EXPECT_EQ(cards[0].rewardType, RewardType::None);
    // RainBomb is the only ability owned, so both cards become that one, and a single item stands
    // for the pair.
    EXPECT_EQ(support::DescribeCards(CurrentInventory().GetCollectionAbilities()), "RainBomb Epic 0, RainBomb Epic 0");
    // A named turret needs no ownership, unlike the random kinds above. Its index 8 is the number
    // in the first Turret entry of Chapter().
    EXPECT_EQ(
        RewardSystem::GrantTurretCard(TurretType::Laser, RarityType::Rare, 1, SinkSourceReason::Quest).at(0).Index, 8);

    CurrentDeck().PlayerAbilities->Clear();
    CurrentInventory().playerAbilities->Clear();
    EXPECT_THAT(Give(RewardType::Ability, 1), IsEmpty());
}

TEST_F(RewardsTest, PrintsAreSpreadOverWavesAndRideOnTheStrongest) {
    std::vector<int> shares;
    for (int wave = 0; wave < 10; ++wave)
        shares.push_back(PrintDrops::GetPrintCountForWave(5, wave, 10));
    // Waves 1, 3, 4, 6 and 8 get one print each, which adds up to the five planned, with the final
    // wave left empty.
    EXPECT_THAT(shares, ElementsAre(0, 1, 0, 1, 1, 0, 1, 0, 1, 0));

    std::vector<float> droppedBy;
    RewardSystem::OnRewardGranted.Subscribe(
        &listener, [&](const RewardItemDTO&, SinkSourceReason, Vec3 at) { droppedBy.push_back(at.x); });
    PrintDrops drops(1);
    drops.Plan(3, 1);
    // The second number ranks the enemies. 3 and 4 tie at 50 and the lower id goes first, so 3
    // carries two prints and 4 one, while 1 with its 10 gets none. Enemy 2 loses its claim before
    // it dies, and the second death of enemy 3 below must not drop its prints again.
    drops.AssignWavePrintRewards(0, {{1, 10}, {4, 50}, {3, 50}, {2, 20}});
    drops.DiscardEnemyPrintRewards(2);
    for (const int id : {1, 2, 3, 4, 3})
        drops.ProcessEnemyDeathRewards(id, Vec3(id, 0, 0));
    EXPECT_THAT(droppedBy, ElementsAre(3, 3, 4));

    EXPECT_EQ(Blueprints(), 0);
    // Drops count as earned but are not owned until the commit. The second commit still lists two
    // items and adds nothing, so a repeated call cannot pay twice.
    drops.CommitEarnedBlueprintRewards();
    EXPECT_THAT(drops.CommitEarnedBlueprintRewards(), SizeIs(2));
    EXPECT_EQ(Blueprints(), 2);
}

TEST_F(RewardsTest, AResumedWinPaysEverythingOnce) {
    BattleRewards interrupted(Chapter(), false, std::nullopt);
    EXPECT_THAT(interrupted.FullCoin(), AllOf(Ge(4275), Le(4725)));
    EXPECT_FLOAT_EQ(interrupted.CoinToAddPerEnemy() * 20, interrupted.FullCoin());
    KillWaves(interrupted, 0, 5);
    // Wave 6 begins while an enemy of wave 5 still walks, with that wave's prints.
    interrupted.BeginWave(0);
    interrupted.CollectKillCoins();
    // Coins are due once per enemy: ten kills came from waves 0 to 4, two come here, and waves 6
    // to 9 add eight after the restore, which makes twenty. Wave 5's prints were never assigned to
    // an enemy, yet the win has to pay the full count.
    interrupted.BeginWave(1);
    interrupted.CollectKillCoins();

    const auto system = SceneObject::Create("Rewards")->AddComponent<RewardSystem>();
    system->Init(Chapter(), false, interrupted.Save());
    EXPECT_EQ(system->Battle().FullCoin(), interrupted.FullCoin());
    KillWaves(system->Battle(), 6, 10);
    std::vector<TurretType> unlocked;
    RewardSystem::OnTurretAddedToInventory.Subscribe(&listener,
                                                     [&](TurretItemPtr card) { unlocked.push_back(card->turretType); });
    const DataRewardResult result = system->ReceiveRewardWin(9);

    RestartAndLoad();
    // Read after a restart, so these are the saved amounts. One coin of difference is left for
    // rounding the share per enemy.
    EXPECT_NEAR(Balance(CurrencyType::Coin), interrupted.FullCoin(), 1);
    EXPECT_EQ(Blueprints(), interrupted.Prints().FullBlueprintReward());
    EXPECT_EQ(Greenprints(), interrupted.Prints().FullGreenprintReward());
    EXPECT_THAT(unlocked, ElementsAre(TurretType::Laser));
    EXPECT_THAT(CollectionSize(), AllOf(Ge(3u), Le(5u), Eq(result.turretRewards.size() + result.abilityTypes.size())));
    EXPECT_THAT(CurrentProfile().chestData->Chests,
                ElementsAre(Pointee(testing::Field(&ActiveChest::ChestType, result.chestTypes.at(0)))));
}

TEST_F(RewardsTest, LossesAndReplaysUnlockNothingAndAFifthChestIsDropped) {
    for (int battle = 0; battle < 5; ++battle) {
        // A loss still reports a chest even when the four places are full; the fifth is reported
        // but not stored.
        EXPECT_THAT(BattleRewards(Chapter(), false, std::nullopt).ReceiveReward({false, 0}).chestTypes, SizeIs(1));
    }
    EXPECT_THAT(CurrentProfile().chestData->Chests,
                AllOf(SizeIs(4), Each(Pointee(testing::Field(&ActiveChest::ratio, 0)))));
    EXPECT_EQ(CollectionSize(), 0u);

    CurrentProgression().lastUnlockedChapter = 1;
    BattleRewards(Chapter(), false, std::nullopt).ReceiveReward({true, 9});
    EXPECT_FALSE(CurrentPlayerData().FindTurret(TurretType::Laser));

    std::map<ChestType, int> odds;
    // Covers each roll from 0 to 99 once, so the counts are the percentages: 61 + 25 + 10 + 4 =
    // 100.
    for (int roll = 0; roll < 100; ++roll)
        ++odds[BattleRewards::GetChestTypeChance(roll)];
    EXPECT_THAT(odds, ElementsAre(Pair(ChestType::Silver, 61), Pair(ChestType::Gold, 25), Pair(ChestType::Plat, 10),
                                  Pair(ChestType::Great, 4)));
}

TEST_F(RewardsTest, TheTutorialPaysItsBundles) {
    BattleRewards battle(Chapter(), true, std::nullopt);
    KillWaves(battle, 0, 10);
    const DataRewardResult result = battle.ReceiveReward({true, 9});
    EXPECT_THAT(result.blueprintItems, ElementsAre(FieldsAre(TurretType::Tesla, 1)));
    // All twenty kills were collected, yet the tutorial pays no kill coins: its bundle replaces
    // the chapter's rewards, and the coins come from the chest opened below.
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
    EXPECT_EQ(CollectionSize(), 0u);

    Await(ChestRewardHelper::ReceiveChestReward(*CurrentProfile().chestData->Chests.at(0)));
    EXPECT_EQ(Balance(CurrencyType::Coin), 2000);
    EXPECT_EQ(CurrentInventory().playerTurretBlueprints->CountOf(TurretType::Vulcan), 1);
    EXPECT_EQ(Greenprints(), 1);
}

TEST_F(RewardsTest, ARemoteBundleReplacesTheBuiltInOneWithoutItsBadEntries) {
    // Type and item names match in any case, as "coin" and "laser" show. The unknown item and the
    // negative amount are dropped one by one without spoiling the rest, and the completion bundle,
    // not sent here, keeps its built-in content.
    App().tutorialRewardConfig->SetData(FromJsonText<TutorialRewardsDto>(R"({"chest": {"rewards": [
        {"type": "coin", "amount": 5}, {"type": "Blueprint", "itemId": "laser", "amount": 2},
        {"type": "Blueprint", "itemId": "Nope", "amount": 1}, {"type": "Greenprint", "itemId": "Shield", "amount": -3}]}})"));
    const DataRewardResult chest = TutorialRewardService().PreviewChest();
    EXPECT_EQ(chest.coinReward, 5);
    EXPECT_THAT(chest.blueprintItems, ElementsAre(FieldsAre(TurretType::Laser, 2)));
    EXPECT_THAT(chest.greenBlueprintItems, IsEmpty());
    EXPECT_THAT(TutorialRewardService().PreviewCompletion().blueprintItems,
                ElementsAre(FieldsAre(TurretType::Tesla, 1)));
}

TEST_F(RewardsTest, AChestReportsAllThatItGrants) {
    using enum RewardType;
    ChestResources& chests = *App().chestResources;
    chests.chestDatas = {
        {.chestType = ChestType::Gold,
         .additionalValue = 50,
         .multiplier = 100,
         .blueprintCount = 2,
         .chestRewards = {{Coin}, {Blueprint}, {Greenprint}, {Coin}, {Blueprint}, {Turret, 7}, {Turret, 13}}}};
    // A chance above 100 percent leaves nothing to luck, so the three joker prints can be expected
    // exactly.
    chests.chapterChestBonusConfig.rankConfigs = {{ChestType::Gold, ScaledChanceRewardConfig{2, 3, 150}}};
    const ActiveChest chest{.ChestType = ChestType::Gold, .chapterIndex = 2};

    const DataRewardResult preview = Await(ChestRewardHelper::GetChestRewardResult(chest)).value();
    EXPECT_EQ(preview.coinReward, 700);
    // A cancelled opening grants none of its coins, blueprints or cards. The zero also shows that
    // the preview paid nothing.
    listener.Start(Discard(ChestRewardHelper::ReceiveChestReward(chest))).Cancel();
    Step(2);
    EXPECT_EQ(Balance(CurrencyType::Coin) + Blueprints() + CollectionSize(), 0u);

    const DataRewardResult opened = Await(ChestRewardHelper::ReceiveChestReward(chest)).value();
    EXPECT_THAT((std::array<int64_t, 2>{opened.coinReward, Balance(CurrencyType::Coin)}), Each(700));
    EXPECT_THAT((std::array{Total(preview.blueprintItems), Total(opened.blueprintItems), Blueprints()}), Each(10));
    EXPECT_EQ(Greenprints(), 2);
    EXPECT_EQ(support::DescribeCards(CurrentInventory().GetCollectionTurrets()), "FrostGun Common 0");
    EXPECT_EQ(CurrentInventory().jokerInventory->jokerBlueprints, 3);

    // Prints may come as several items, one per type, so amounts are summed per kind. The map is
    // ordered by enum value, which sets the order expected below.
    std::map<RewardType, int> shown;
    for (const RewardItemDTO& item : ChestRewardHelper::GetChestRewardData(opened).rewards)
        shown[item.rewardType] += item.amount;
    EXPECT_THAT(shown, ElementsAre(Pair(Coin, 700), Pair(Blueprint, 10), Pair(Turret, 1), Pair(Greenprint, 2),
                                   Pair(JokerBlueprint, 3)));

    EXPECT_FALSE(Await(ChestRewardHelper::ReceiveChestReward({.ChestType = ChestType::Plat})));
    ExpectError("No chest data found");
}

TEST_F(RewardsTest, AbsurdAmountsFromOutsideAreCutShort) {
    constexpr int kAbsurd = std::numeric_limits<int>::max();
    Give(RewardType::Turret, kAbsurd);
    EXPECT_EQ(CollectionSize(), size_t{kMostCardsAtOnce});
    Give(RewardType::Greenprint, kAbsurd, kAbsurd);
    EXPECT_EQ(Greenprints(), kMostPrintsAtOnce);

    App().chestResources->chestDatas = {{.chestType = ChestType::Gold, .chestRewards = {{RewardType::Blueprint}}}};
    // The reward grows with the chapter index, so the largest index must end at the same cap
    // instead of overflowing.
    Await(ChestRewardHelper::ReceiveChestReward({.ChestType = ChestType::Gold, .chapterIndex = kAbsurd}));
    EXPECT_EQ(Blueprints(), kMostPrintsAtOnce);

    PrintDrops drops(1);
    drops.Restore({.chapterFullBlueprintReward = kAbsurd, .inGamePrintRewardsInitialized = true});
    EXPECT_LT(drops.FullBlueprintReward(), 1000);
}

TEST_F(RewardsTest, PredefinedContentsSumTheirCoinsAndKeepToTheirTypeLimit) {
    const int64_t gems = Balance(CurrencyType::Gem);
    const DataRewardResult granted =
        ChestRewardHelper::RecievePredefinedRewards({.coinReward = 100,
                                                     .GemReward = 3,
                                                     .CoinHourReward = 2,
                                                     .MaxBluePrintTypes = 1,
                                                     .blueprintItems = {{TurretType::Laser, 30}},
                                                     .abilityTypes = {{AbilityType::Shield, RarityType::Epic}}});
    // The two coin hours are turned into coins and added to the 100, and the report carries the
    // sum.
    EXPECT_GT(granted.coinReward, 100);
    EXPECT_EQ(granted.coinReward, Balance(CurrencyType::Coin));
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 3);
    // Laser is not owned, so its 30 prints all go to one owned turret, as a single type is
    // allowed.
    EXPECT_THAT(CurrentInventory().playerTurretBlueprints->blueprints,
                ElementsAre(FieldsAre(Ne(TurretType::Laser), 30)));
    EXPECT_EQ(support::DescribeCards(CurrentInventory().GetCollectionAbilities()), "Shield Common 0");
}

TEST_F(RewardsTest, ChestBonusesScaleAndRemoteNonsenseIsNotOffered) {
    ChapterChestBonusConfig config;
    // Chest type 1 is Silver and 2 is Gold. The token given as null and the card with the unknown
    // rarity 77 are not offered, so two rewards remain for Silver.
    config.SetData(FromJsonText<ChapterChestBonusConfigDto>(R"({"rankConfigs": [
        {"chestType": 1, "jokerBlueprints": {"baseAmount": 2, "scalingInputDivisor": 3, "chancePercent": 100},
         "jokerGreenprints": {"scalingInputDivisor": 2, "chancePercent": 50}, "legendaryToken": null,
         "jokerTurretCard": {"chancePercent": 100, "rarityType": 77}},
        {"chestType": 2, "jokerBlueprints": {"baseAmount": 2147483647, "scalingInputDivisor": 0, "chancePercent": 1}}]})"));
    using Policy = ChapterChestBonusRewardPolicy;
    EXPECT_THAT(Policy::GetPotentialRewards(config, ChestType::Silver, 4),
                ElementsAre(FieldsAre(RewardType::JokerBlueprint, 3, 100, _),
                            FieldsAre(RewardType::JokerGreenprint, 1, 50, _)));
    EXPECT_THAT(Policy::GetGuaranteedRewards(config, ChestType::Silver, 4), SizeIs(1));
    // A divisor of 0 must not be divided by, and the amount stays at the int maximum instead of
    // wrapping round.
    EXPECT_EQ(Policy::GetPotentialRewards(config, ChestType::Gold, 4).at(0).Amount, INT_MAX);
}

} // namespace
} // namespace economy
