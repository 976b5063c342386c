#include "battle/board/LevelManager.h"
#include "battle/damage/DamageDto.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/hall/MainHall.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/results/ReviveUI.h"
#include "battle/ui/screen/SideUI.h"
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/controls/Button.h"
#include "platform/headless/HeadlessWindow.h"
#include "sandbox/store/Till.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

using support::Finger;

class ReviveTest : public support::BattleTest {
protected:
    void Start(int gems, int tokens = 0) {
        driver.Start({.chapter = 1});
        Hub().OverrideCurrency(gems, CurrencyType::Gem);
        Hub().OverrideCurrency(tokens, CurrencyType::ReviveCoin);
    }

    void FellTheHall() {
        ASSERT_TRUE(WaitUntil([] {
            LevelManager::Instance()->MainHall()->TakeDamage({1e7f, ClassType::None, false, {}});
            return Finger::CanPress("Revive/close") || State() == GameState::Lose;
        }));
    }

    bool Revives() {
        return WaitUntil([] { return State() == GameState::Play && Manager().IsMainhallAlive(); });
    }
    static GameState State() { return Manager().GameState(); }
    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
};

TEST_F(ReviveTest, GemsCostFiftyThenAHundredAndThereIsNoThirdChance) {
    Start(500);
    for (const int gemsLeft : {450, 350}) {
        FellTheHall();
        finger.Tap("Revive/gems");
        EXPECT_EQ(Gems(), gemsLeft);
        ASSERT_TRUE(Revives());
    }
    FellTheHall();
    EXPECT_EQ(State(), GameState::Lose);
}

TEST_F(ReviveTest, TheAdWorksOnceAndATokenStandsInForGems) {
    Start(500, 1);
    FellTheHall();
    finger.Tap("Revive/ad");
    finger.TapWhenReady("SandboxAd/continue", 40);
    ASSERT_TRUE(Revives());

    FellTheHall();
    EXPECT_FALSE(Finger::CanPress("Revive/ad"));
    EXPECT_FALSE(Finger::CanPress("Revive/gems"));
    finger.Tap("Revive/token");
    EXPECT_TRUE(Revives());
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::ReviveCoin), 0);
}

TEST_F(ReviveTest, AFallenHallTakesTheBattleOutOfThePlayersHands) {
    Start(500);
    finger.TapWhenReady("Ability1/button");
    LevelManager::Instance()->MainHall()->TakeDamage({1e7f, ClassType::None, false, {}});
    Step(2);
    const double fallen = Time::Now();
    for (const char* control : {"Pause", "SpeedButton", "Ability1/button"})
        EXPECT_FALSE(Finger::CanPress(control)) << control;
    finger.TapWhenReady("Revive/gems");
    EXPECT_EQ(Time::Now(), fallen);
    ASSERT_TRUE(Revives());
    Wait(1);
    EXPECT_TRUE(Finger::CanPress("Ability1/button")) << "the aim was dropped, and the tap on the revive fired nothing";
    EXPECT_EQ(SideUI::Instance()->GetAbilityUI()->AbilityButtons()[0]->TotalSecondsLeft(), 0);
}

TEST_F(ReviveTest, NobodyWaitsAtTheGateOfARevivedHall) {
    Start(0, 1);
    const Ref<BaseEnemy> near = driver.SpawnEnemy(EnemyType::HeavyInfantry);
    const Ref<BaseEnemy> far = driver.SpawnEnemy(EnemyType::HeavyInfantry);
    for (const Ref<BaseEnemy>& enemy : {near, far})
        enemy->GetHurtBox()->Health()->Init(1e7f); // the blow at the revive kills neither
    near->GetTransform()->SetPosition(driver.RoadPoint(1));
    FellTheHall();
    finger.Tap("Revive/token");
    EXPECT_TRUE(near->IsDead());
    EXPECT_FALSE(far->IsDead());
}

TEST_F(ReviveTest, AnAdThatEndsAfterThePopupClosedRevivesNobody) {
    Start(0);
    FellTheHall();
    finger.Tap("Revive/ad");
    Scenes::Find<ReviveUI>()->OnTimerEnd();
    finger.TapWhenReady("SandboxAd/continue", 40);
    Wait(1);
    EXPECT_EQ(State(), GameState::Lose);
    EXPECT_EQ(Manager().ReviveCounter, 0);
}

TEST_F(ReviveTest, TheCountdownHoldsForTheMiniShopTheStoreAndASleepingGame) {
    Start(0);
    FellTheHall();
    const auto setFocus = [this](platform::InputType type) {
        platform::HeadlessWindow::Of(Device()).Inject({.type = type});
        Step();
    };
    setFocus(platform::InputType::FocusLost);
    Wait(20);
    setFocus(platform::InputType::FocusGained);
    GetEngine().Step(60);

    finger.Tap("Revive/gems");
    Wait(20);
    finger.Tap("MiniShop/buy");
    Wait(20);
    finger.TapWhenReady("StoreSheet/confirm");
    ASSERT_TRUE(WaitUntil([] { return Gems() == 500; }));
    finger.TapWhenReady("Revive/gems");
    EXPECT_TRUE(Revives());
}

TEST_F(ReviveTest, AStoreThatAnswersInTheMiddleOfTheBattleSellsGems) {
    sandbox::Till& store = sandbox::Find<sandbox::Till>(Device());
    store.stalled = true;
    Start(0);
    store.stalled = false;
    FellTheHall();
    finger.Tap("Revive/gems");
    EXPECT_TRUE(WaitUntil([] { return Finger::CanPress("MiniShop/buy"); }));
}

TEST_F(ReviveTest, ADoubleTapNeitherBuysGemsNorGivesTheBattleUp) {
    Start(0);
    FellTheHall();
    for (const char* button : {"Revive/gems", "MiniShop/close"}) {
        const Vec2 point = Finger::PointOn(Finger::Find(button));
        finger.Tap(point);
        Wait(0.2);
        finger.Tap(point);
        Wait(1);
        EXPECT_FALSE(Finger::Find("StoreSheet/confirm"));
    }
    EXPECT_EQ(State(), GameState::ReviveConfirmation);
}

TEST_F(ReviveTest, TapsThatBeganOnSomethingElsePayNeitherGemsNorAToken) {
    Start(50, 1);
    for (const char* button : {"Revive/token", "Revive/gems"}) {
        SCOPED_TRACE(button);
        FellTheHall();
        const Vec2 point = Finger::PointOn(Finger::Find(button));
        const auto cover = Build("<Canvas sortingOrder='2000'><Button size='4000'/></Canvas>");
        cover->GetComponentInChildren<Button>()->onClick.Subscribe(cover.Get(), [cover] { cover->Destroy(); });
        for (int tap = 0; tap < 4; ++tap) {
            finger.Tap(point);
            Wait(0.3);
        }
        EXPECT_EQ(State(), GameState::ReviveConfirmation);
        Wait(0.9);
        finger.Tap(point);
        EXPECT_TRUE(Revives());
    }
}

TEST_F(ReviveTest, AShopThatCannotCreditItsProductStaysShutAndTheTenSecondsRunOut) {
    Start(0);
    AppData::Instance()->shopResources->shopConfigs.clear();
    FellTheHall();
    finger.Tap("Revive/gems");
    Wait(10.5);
    EXPECT_FALSE(Finger::CanPress("MiniShop/buy"));
    EXPECT_EQ(State(), GameState::ReviveConfirmation);
    Wait(1);
    EXPECT_EQ(State(), GameState::Lose);
}

} // namespace

} // namespace battle
