#include "battle/core/board/LevelManager.h"
#include "battle/core/hall/MainHall.h"
#include "battle/enemies/damage/DamageDto.h"
#include "battle/ui/results/ReviveUI.h"
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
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

TEST_F(ReviveTest, TheMiniShopHoldsTheCountdownAndSellsTheMissingGems) {
    Start(0);
    FellTheHall();
    finger.Tap("Revive/gems");
    Wait(20);
    finger.Tap("MiniShop/buy");
    finger.TapWhenReady("StoreSheet/confirm");
    ASSERT_TRUE(WaitUntil([] { return Gems() == 500; }));
    finger.TapWhenReady("Revive/gems");
    EXPECT_TRUE(Revives());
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
