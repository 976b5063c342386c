/*
 * Checks how granted rewards are shown: chest pop-ups, flying icons, the preview and the coin
 * counter in the header. The balance and the counter are read separately, because coins may
 * already be owned while the header holds back the new number until the show is over. Rewards are
 * either granted before the pop-up is requested or by a factory that the presentation calls later,
 * and closing callbacks are counted in actions.
 */
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/CurrentSave.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Text.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "menu/shop/rewards/ShopRewardPresentationHelper.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using menu::RewardPresentationCoordinator;

class RewardPresentation : public support::GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = 2});
        support::MenuPlayer(*this).Settle();
        // The tests compare the label and the balance with whole amounts, so the player has to
        // start without coins.
        ASSERT_EQ(Coins(), 0);
    }
    // The coins enter the balance during this call; the returned items describe them for the
    // presentation.
    static RewardItems GrantCoins(int amount) {
        Reward reward;
        reward.rewardType = RewardType::Coin;
        reward.Amount = amount;
        return economy::RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopChest);
    }
    void ShowDeferred(int coins) {
        // The factory grants the coins when it is called, so queuing a chest leaves the balance
        // alone. It captures the amount by value because it runs after this method has returned.
        MainSceneHandler::ShowChestRewardView(
            {.rewardFactory = [coins] { return GrantCoins(coins); }, .action = [this] { ++actions; }});
    }
    static int64_t Coins() { return Hub().GetCurrencyBalance(CurrencyType::Coin); }
    std::string CoinLabel() { return finger.Find("HeaderUI-Canvas/coins/label")->GetComponent<Text>()->GetText(); }

    int actions = 0;
};

TEST_F(RewardPresentation, TheHeaderWaitsThroughACoveringPopupUntilTheRewardsAreCollected) {
    MainSceneHandler::ShowChestRewardView({.rewards = GrantCoins(300), .action = [this] { ++actions; }});
    Wait(0.6);
    Navigation().ShowError("_OK");
    Wait(3);
    finger.Tap("ErrorViewPopup/ok");
    finger.TapWhenReady("ShopChestRewardsPopup/tap");
    Wait(1);
    // The 300 coins are already in the balance, but the label may not rise before the rewards are
    // collected with continue.
    EXPECT_EQ(CoinLabel(), "0");
    finger.Tap("ShopChestRewardsPopup/continue");
    Wait(5);
    EXPECT_EQ(CoinLabel(), "300");
    EXPECT_EQ(actions, 1);
}

TEST_F(RewardPresentation, TapsWaitForTheChestAndSkipShowsWhatWasNotRevealed) {
    const RewardItemDTO coins = GrantCoins(1).at(0);
    MainSceneHandler::ShowChestRewardView({.rewards = {coins, coins, coins}});
    Wait(0.8);
    // This tap comes while the chest is still busy and must reveal nothing; the same tap works
    // after the longer wait.
    finger.Tap("ShopChestRewardsPopup/tap");
    EXPECT_FALSE(finger.Find("ShopChestRewardsPopup/reveal"));
    Wait(3);
    finger.Tap("ShopChestRewardsPopup/tap");
    Wait(1);
    EXPECT_TRUE(finger.Find("ShopChestRewardsPopup/reveal"));
    EXPECT_FALSE(finger.CanPress("reveal/Reward")) << "a tap on the prize goes on as well";
    finger.Tap("ShopChestRewardsPopup/skip");
    Wait(1);
    EXPECT_TRUE(finger.Find("summary/tile2"));
    EXPECT_FALSE(finger.Find("summary/tile3"));
}

TEST_F(RewardPresentation, ThePriceDecidesHowManyIconsFly) {
    const auto icons = battle::UIParticleCollectableManager::Instance()
                           ->Owner()
                           ->FindDescendant("coins")
                           ->GetComponent<ParticleSystem>();
    const std::tuple<CurrencyType, float, int> cases[] = {
        {CurrencyType::Coin, 200, 10}, {CurrencyType::Coin, 0, 15}, {CurrencyType::GoldenKey, 200, 0}};
    for (const auto& [currency, price, expected] : cases) {
        ShopRewardPresentationHelper::TryPlayCurrencyRewardFeedback(Vec3(0), currency, 300, price);
        int most = 0;
        // Icons come and go over time, so the highest count is what matters. The frames also let
        // them all leave before the next case, or the 0 for GoldenKey would fail.
        for (int frame = 0; frame < 240; ++frame) {
            Step();
            most = std::max(most, icons->ParticleCount());
        }
        EXPECT_EQ(most, expected);
    }
}

TEST_F(RewardPresentation, ClosingEarlyStillGrantsEveryQueuedChestOnce) {
    ShowDeferred(100);
    ShowDeferred(20);
    EXPECT_EQ(Coins(), 0);
    // Neither chest has been collected, yet both factories must still run, each once: 100 + 20 =
    // 120, with one callback per chest.
    Navigation().CloseAllPopups();
    Wait(3);
    EXPECT_EQ(Coins(), 120);
    EXPECT_EQ(CoinLabel(), "120");
    EXPECT_EQ(actions, 2);
}

TEST_F(RewardPresentation, AFailedGrantGivesTheCountersBack) {
    ChestRewardDTO opening;
    const auto fail = []() -> RewardItems { throw std::runtime_error("no"); };
    EXPECT_THROW(RewardPresentationCoordinator::Instance().GrantAndAttach(opening, fail), std::runtime_error);
    // The failed grant must not keep the header held back, or this later grant would never reach
    // the label.
    GrantCoins(50);
    MainSceneHandler::UpdateDetails();
    Wait(2);
    EXPECT_EQ(CoinLabel(), "50");
}

TEST_F(RewardPresentation, AnEmptyPreviewShowsNothingOldAndStillReportsItsClose) {
    // The filled preview comes first, so that anything it left behind would show up in the empty
    // one.
    for (const RewardItems& rewards : {GrantCoins(10), RewardItems()}) {
        menu::RewardsPreviewPopup::Open(rewards, [this] { ++actions; });
        Wait(1);
        EXPECT_EQ(finger.CanPress("RewardPreviewPopup/info"), !rewards.empty());
        finger.Tap("RewardPreviewPopup/continue");
        Wait(1);
    }
    EXPECT_EQ(actions, 2);
}

} // namespace
} // namespace menu
