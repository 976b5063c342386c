/*
 * Plays the boosters bought during a battle, above all the one that turns the field into chickens
 * for a few seconds. A chicken stands in for the unit it replaced, so the tests give that unit
 * unusual numbers, cast, and compare what comes back, or who is paid if the chicken dies first.
 * The other half buys through the panel with gems and checks prices, refusals, the extra card and
 * the mini shop. SetUp has already started a battle when a test begins. Waits are set around the
 * chickens' duration, a little before or after its end.
 */
#include "battle/GameUI.h"
#include "battle/damage/Hitbox.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/GameTimer.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/screen/SideUI.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"
#include "sandbox/store/Till.h"
#include "support/GameTest.h"
#include "support/PowersDriver.h"

namespace battle {
namespace {

using support::BattleDriver;

// The time a unit stays a chicken. Tests add or take off a margin, because frames do not end
// exactly on it.
constexpr double kChickenSeconds = 6;

class BoosterTest : public support::GameTest {
protected:
    using GameTest::GameTest;
    void SetUp() override { powers.Start({AbilityType::RainBomb}, true); }

    static void CastChickens() { BattleDriver::Manager().SelectBooster(BoosterType::Chicken); }
    static EnemyManager& Field() { return *EnemyManager::Instance(); }
    static economy::PrintDrops& Prints() { return economy::RewardSystem::Instance()->Battle().Prints(); }
    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
    // Far more damage than any unit here has health, sent the ordinary way, so the normal handling
    // of a death runs.
    static void Kill(Ref<IKillable> unit) { unit->TakeDamage({1e9f, ClassType::None, false, {}}); }
    // Returns right after the tap. The caller has to check whether the purchase went through.
    void Buy(const std::string& booster) {
        finger.TapWhenReady("BoosterOpener");
        finger.TapWhenReady(booster + "/buy");
    }
    /// By way of a booster that the player cannot pay.
    void OpenMiniShop() {
        // Spends the whole balance, so even the cheapest booster cannot be paid and the tap on it
        // leads to the shop.
        Hub().DecreaseCurrency(static_cast<int>(Gems()), CurrencyType::Gem, SinkSourceReason::Booster);
        Buy("ExtraCard");
    }

    support::PowersDriver powers{*this};
};

class BoostersIn : public BoosterTest, public testing::WithParamInterface<const char*> {
protected:
    BoostersIn() : BoosterTest({.language = GetParam()}) {}
};

TEST_F(BoosterTest, AnEnemyComesBackAsItWas) {
    // Epic and of level 3, so that an ordinary enemy put back in its place would be noticed.
    const Ref<BaseEnemy> enemy = SpawnManager::Instance()->SpawnEnemy({}, EnemyType::HeavyInfantry, 3, 1, true);
    Wait(1.5);
    const float maxHealth = enemy->MaxHealth();
    const Vec3 position = enemy->GetTransform()->Position();
    enemy->SetCurrentHealth(maxHealth - 10);
    enemy->AssignXp(7);
    // Print rewards are kept by owner id, not in the unit. They must be found again under the id
    // of the restored enemy.
    Prints().GivePrintRewards(enemy->Owner()->Id(), {.BlueprintCount = 2});

    CastChickens();
    ASSERT_EQ(Field().ActiveEnemies().size(), 1u);
    const Ref<BaseEnemy> chicken = Field().ActiveEnemies()[0];
    EXPECT_EQ(chicken->EnemyType(), EnemyType::Chicken);
    EXPECT_NEAR(chicken->CurrentHealth(), maxHealth - 10, 1);
    EXPECT_LT(Length(WithY(chicken->GetTransform()->Position() - position, 0)), 0.01f);
    chicken->Mover()->SetSpeed(0);
    Wait(1);
    // A second cast must leave the chicken as it is and must not start its time again.
    CastChickens();
    EXPECT_EQ(Field().ActiveEnemies(), std::vector{chicken});

    // A second has passed since the first cast, so this allows 1 + 5.1 = 6.1 seconds in all. Had
    // the second cast restarted the clock, the change would come at 7 and fail.
    ASSERT_TRUE(WaitUntil([] { return Field().ActiveEnemies().at(0)->EnemyType() != EnemyType::Chicken; },
                          kChickenSeconds - 0.9));
    const Ref<BaseEnemy> restored = Field().ActiveEnemies()[0];
    EXPECT_TRUE(restored->IsEpic());
    EXPECT_EQ(restored->Level(), 3);
    EXPECT_EQ(restored->MaxHealth(), maxHealth);
    // Not compared for equality, since the chicken's health may differ slightly. What matters is
    // that the change back does not heal.
    EXPECT_LE(restored->CurrentHealth(), maxHealth - 10);
    EXPECT_EQ(restored->XP(), 7);
    EXPECT_EQ(Prints().TakePrintRewards(restored->Owner()->Id()).BlueprintCount, 2);
    // Neither of the two changes may count as a kill.
    EXPECT_EQ(Field().TotalKill(), 0);
}

TEST_F(BoosterTest, AFlierStaysInTheAirAndOnItsWay) {
    const Vec3 start = BattleDriver::SpawnEnemy(EnemyType::LaserDrone)->GetTransform()->Position();
    CastChickens();
    const Ref<BaseEnemy> chicken = Field().ActiveEnemies().at(0);
    // The chicken of a flier must still be a target in the air, for the weapons that could hit the
    // drone before.
    EXPECT_EQ(chicken->GetTargetType(), TargetType::Air);
    ASSERT_TRUE(WaitUntil([] { return Field().ActiveEnemies().at(0)->EnemyType() != EnemyType::Chicken; },
                          kChickenSeconds + 1));
    const Ref<BaseEnemy> restored = Field().ActiveEnemies()[0];
    EXPECT_EQ(restored->GetTargetType(), TargetType::Air);
    EXPECT_NEAR(restored->GetTransform()->Position().y, start.y, 0.01f);
    // Still moving forward as a chicken, the flier comes back farther along and not at the point
    // of the cast.
    EXPECT_GT(Distance(restored->GetTransform()->Position(), start), 0.3f);
}

TEST_F(BoosterTest, AChickenKilledAtTheLastMomentStaysDead) {
    // The second round repeats it all after a chicken has died, and the kill count must rise by
    // exactly one each time.
    for (int round = 1; round <= 2; ++round) {
        const float maxHealth = BattleDriver::SpawnEnemy(EnemyType::HeavyInfantry)->MaxHealth();
        CastChickens();
        const Ref<BaseEnemy> chicken = Field().ActiveEnemies().at(0);
        EXPECT_NEAR(chicken->MaxHealth(), maxHealth, 1);
        chicken->Mover()->SetSpeed(0);
        // The end is worked out once, when the lambda is made: 5.9 seconds of game time from now.
        // The kill falls 0.1 before the change back, and the second waited after it covers the
        // moment when the unit must not return.
        WaitUntil([end = Time::Now() + kChickenSeconds - 0.1] { return Time::Now() >= end; });
        Kill(chicken);
        Wait(1);
        EXPECT_TRUE(Field().ActiveEnemies().empty());
        EXPECT_EQ(Field().TotalKill(), round);
    }
}

TEST_F(BoosterTest, ABossKeepsItsNumbersAndPaysOnce) {
    int bossKills = 0;
    int emptyFields = 0;
    Field().OnBossRemoved.Subscribe(&Field(), [&] { ++bossKills; });
    Field().OnEnemyRemovedAction.Subscribe(&Field(), [&] { ++emptyFields; });
    const Ref<BaseBoss> boss = BattleDriver::SpawnBoss(BossType(1));
    const float maxHealth = boss->MaxHealth();
    // Values no boss would have by default, so one merely spawned afresh would not pass.
    boss->SetDamage(777);
    boss->Mover()->SetSpeed(0.123f);
    boss->AssignXp(40);

    CastChickens();
    EXPECT_TRUE(Field().ActiveBosses().empty());
    ASSERT_TRUE(WaitUntil([] { return !Field().ActiveBosses().empty(); }, kChickenSeconds + 1));
    const Ref<BaseBoss> restored = Field().ActiveBosses()[0];
    EXPECT_NEAR(restored->MaxHealth(), maxHealth, 1);
    EXPECT_EQ(restored->GetComponentInChildren<Hitbox>()->DamageAmount(), 777);
    EXPECT_EQ(restored->Mover()->BaseSpeed(), 0.123f);
    EXPECT_EQ(restored->XP(), 40);
    // Neither the change into a chicken nor the one back may be reported as the boss being
    // removed. Only the death below is.
    EXPECT_EQ(bossKills, 0);

    restored->InstantDie();
    Wait(1);
    EXPECT_EQ(bossKills, 1);
    EXPECT_EQ(emptyFields, 1);
}

TEST_F(BoosterTest, WhoeverFallsAsAChickenPaysAsHimself) {
    // Adds up over both halves: 8 for the boss, then 3 for the infantryman, 11 in the end.
    float experience = 0;
    std::vector<std::string> bosses;
    Field().OnGainXp.Subscribe(&Field(), [&](float gained) { experience += gained; });
    Field().OnBossRemoved.Subscribe(&Field(), [&](const std::string& name) { bosses.push_back(name); });
    BattleDriver::SpawnBoss(BossType::Khepri)->AssignXp(8);
    CastChickens();
    EXPECT_TRUE(Field().HasBoss()) << "so that the run is not saved without him";
    BattleDriver::KillAllEnemies();
    Wait(3);
    EXPECT_EQ(experience, 8);
    // The fallen boss pays his experience but does not raise the kill count, as the infantryman
    // does further down.
    EXPECT_EQ(Field().TotalKill(), 0);

    // The same chicken, from its pool.
    BattleDriver::SpawnEnemy(EnemyType::Infantry)->AssignXp(3);
    CastChickens();
    // A reused chicken must have forgotten the boss it stood for. Otherwise the field would seem
    // to hold one, and his name would be reported twice.
    EXPECT_FALSE(Field().HasBoss());
    BattleDriver::KillAllEnemies();
    Wait(3);
    EXPECT_EQ(experience, 11);
    EXPECT_EQ(Field().TotalKill(), 1);
    EXPECT_THAT(bosses, testing::ElementsAre("Khepri"));
}

TEST_F(BoosterTest, PricesRiseAndEachPurchaseBlocksTheOpener) {
    // Exactly the sum of the four prices: 50 + 100 + 200 + 200. The price doubles twice and then
    // stays.
    Hub().AddCurrency(550, CurrencyType::Gem, false, SinkSourceReason::InGameReward);
    for (const int price : {50, 100, 200, 200}) {
        // Chickens are not sold for an empty field, so each round needs an enemy.
        support::PowersDriver::EnemyOnRoad(EnemyType::Infantry);
        const int64_t before = Gems();
        Buy("Chicken");
        EXPECT_EQ(before - Gems(), price);
        EXPECT_EQ(GameUI::Instance()->CurrentUiState(), GameUIState::GamePlayState);
        EXPECT_FALSE(finger.CanPress("BoosterOpener"));
        // Moves the battle clock on by a minute, which must use up the block so that the next
        // round can open the panel again.
        GameTimer::Instance()->AddSeconds(60);
        EXPECT_EQ(SideUI::Instance()->GetAbilityUI()->TimeLeft(), 0);
        Wait(1);
    }
}

TEST_P(BoostersIn, AnOpenerTappedAgainBuysNothing) {
    // Enough for one booster, so an unwanted purchase would go through and show in the balance.
    Hub().AddCurrency(50, CurrencyType::Gem, false, SinkSourceReason::InGameReward);
    support::PowersDriver::EnemyOnRoad(EnemyType::Infantry);
    const int64_t before = Gems();
    // The place is taken once, before the panel opens. The second tap hits the same spot on the
    // screen, whatever the open panel has put there in either language.
    const support::Finger::Point opener = support::Finger::PointOn(support::Finger::Find("BoosterOpener"));
    for (int tap = 0; tap < 2; ++tap) {
        finger.Tap(opener);
        Wait(1);
    }
    EXPECT_EQ(Gems(), before);
}

INSTANTIATE_TEST_SUITE_P(Languages, BoostersIn, testing::Values("en", "fa"));

TEST_F(BoosterTest, NobodyWalksFasterAsAChicken) {
    const Ref<BaseBoss> boss = BattleDriver::SpawnBoss(BossType::Juggernaut);
    Wait(1);
    // Taken before the cast as the limit: the chicken must move at the slow boss's pace, not at
    // its own.
    const float speed = boss->Mover()->Speed();
    CastChickens();
    EXPECT_EQ(Field().ActiveEnemies().at(0)->Mover()->Speed(), speed);
}

TEST_F(BoosterTest, ChickensAreNotSoldForAnEmptyField) {
    Hub().AddCurrency(50, CurrencyType::Gem, false, SinkSourceReason::InGameReward);
    const int64_t before = Gems();
    Buy("Chicken");
    EXPECT_EQ(Gems(), before);
    // The gems would have paid for it, so the empty field is the reason for the refusal. The panel
    // stays open for other purchases.
    EXPECT_TRUE(finger.CanPress("ExtraCard/buy"));
}

TEST_F(BoosterTest, NothingIsSoldWhenTheHallIsDownOrTheBattleDecided) {
    for (const GameState state : {GameState::ReviveConfirmation, GameState::Win}) {
        SCOPED_TRACE(EnumName(state));
        finger.TapWhenReady("BoosterOpener");
        // The panel is open and ready to sell before the state changes, so the change itself must
        // take the buttons away.
        ASSERT_TRUE(WaitUntil([this] { return finger.CanPress("Chicken/buy"); }));
        BattleDriver::Manager().SetState(state);
        Step();
        EXPECT_FALSE(finger.CanPress("Chicken/buy"));
        EXPECT_FALSE(finger.CanPress("BoosterOpener"));
        // Sets the battle going again, since the next round has to open the panel once more.
        BattleDriver::Manager().SetState(GameState::PlayAfterRevive);
    }
}

TEST_F(BoosterTest, ALateAnswerOfTheStoreLeavesTheTowerInThePlayersHand) {
    auto& till = sandbox::Find<sandbox::Till>(Device());
    // The store holds back its answer until the flag is cleared, which leaves time to go back to
    // the battle and pick up a tower.
    till.stalled = true;
    OpenMiniShop();
    for (const char* button : {"MiniShop/buy", "StoreSheet/confirm", "Pause", "settings/continue"})
        finger.TapWhenReady(button);
    Wait(1);
    BattleDriver(*this).Hold("Cannon");
    ASSERT_EQ(BattleDriver::Manager().GameState(), GameState::Edit);

    till.stalled = false;
    // The balance was emptied on the way to the shop, so any gems now are those just bought. Their
    // arrival must not take the battle out of its edit state.
    ASSERT_TRUE(WaitUntil([] { return Gems() > 0; }));
    EXPECT_EQ(BattleDriver::Manager().GameState(), GameState::Edit);
}

TEST_F(BoosterTest, TheExtraCardOpensAnOffer) {
    Hub().AddCurrency(50, CurrencyType::Gem, false, SinkSourceReason::InGameReward);
    Buy("ExtraCard");
    EXPECT_TRUE(WaitUntil([this] { return finger.CanPress("Card0/Play"); }, 3));
}

TEST_F(BoosterTest, AnExtraCardBoughtBeforeTheFirstOfferDoesNotTakeItsPlace) {
    Hub().AddCurrency(50, CurrencyType::Gem, false, SinkSourceReason::InGameReward);
    // Loads the battle again without the driver, to stop before its first offer. The wait below is
    // for the new battle, which is not booted until a card is taken.
    MyScene::LoadGame();
    ASSERT_TRUE(WaitUntil([] { return !BattleDriver::Manager().IsBooted(); }));
    Wait(0.5);
    // Putting an ability away again shows the boosters' opener early.
    for (const char* button : {"Ability1/button", "Ability1/button", "BoosterOpener", "ExtraCard/buy"}) {
        ASSERT_TRUE(WaitUntil([&] { return finger.CanPress(button); }));
        finger.Tap(button);
    }
    ASSERT_TRUE(WaitUntil([this] { return finger.CanPress("Card0/Play"); }, 3));
    // The bought card's offer is open although the battle has not booted. Taking from it must not
    // use up the opening offer, so a second one has to follow and the count ends at 2.
    ASSERT_FALSE(BattleDriver::Manager().IsBooted());

    BattleDriver(*this).TakeAnyCard();
    ASSERT_TRUE(WaitUntil([] { return BattleDriver::Manager().IsBooted(); }));
    EXPECT_TRUE(WaitUntil([this] { return finger.CanPress("Card0/Play"); }, 3));
    EXPECT_EQ(BattleDriver::Manager().totalCardSuggestCount, 2);
}

TEST_F(BoosterTest, LeavingThePanelDuringAnOfferBringsTheCardsBack) {
    // The offer is open when the panel is entered, and must be there again, ready to be played,
    // after leaving it.
    BattleDriver::Manager().SuggestCards();
    finger.TapWhenReady("BoosterOpener");
    Wait(1);
    finger.TapWhenReady("BoosterPanel/back");
    Wait(1);
    EXPECT_TRUE(finger.CanPress("Card0/Play"));
}

TEST_F(BoosterTest, WithoutGemsTheBattleWaitsForTheMiniShop) {
    OpenMiniShop();
    EXPECT_EQ(BattleDriver::Manager().GameState(), GameState::Pause);
    // A booster that could not be paid must not be counted as used.
    EXPECT_EQ(BattleDriver::Manager().BoosterUsageCount[BoosterType::ExtraCard], 0);
    finger.TapWhenReady("MiniShop/close");
    EXPECT_TRUE(WaitUntil([] { return BattleDriver::Manager().GameState() == GameState::Play; }, 2));
}

} // namespace
} // namespace battle
