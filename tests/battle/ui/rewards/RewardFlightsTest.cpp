#include "battle/GameUI.h"
#include "battle/enemies/spawning/ItemScoreView.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

using economy::RewardSystem;
using RewardFlightsTest = support::BattleTest;

TEST_F(RewardFlightsTest, OnlyDroppedPrintsAreSuckedAwayOneAfterAnotherEvenWhilePaused) {
    driver.Start();
    Time::SetScale(0);
    const auto isFlying = [] { return static_cast<bool>(Scenes::FindObject("SuctionReward-Blueprint")); };
    const RewardItems print = RewardSystem::AddBlueprints(1, 1, TurretType::Cannon, true);
    RewardSystem::PublishRewardGranted(print, SinkSourceReason::MiniShop, {});
    EXPECT_FALSE(isFlying());

    RewardSystem::PublishRewardGranted(print, SinkSourceReason::InGameReward, {});
    RewardSystem::PublishRewardGranted(print, SinkSourceReason::InGameReward, {});
    Wait(3.5);
    EXPECT_TRUE(isFlying());
    Wait(1.2);
    EXPECT_FALSE(isFlying());

    for (int kill = 0; kill < 3; ++kill)
        RewardSystem::PublishRewardGranted(print, SinkSourceReason::InGameReward, {});
    GameUI::Instance()->ShowFinishScreen(true, {}, false);
    Wait(3);
    EXPECT_FALSE(isFlying()) << "behind the last page";
}

TEST_F(RewardFlightsTest, AScoreIconLandsWhilePausedAndKeepsItsSizeWhenReused) {
    driver.Start();
    Time::SetScale(0);
    int landed = 0;
    for (int kill = 0; kill < 30; ++kill) {
        SpawnManager::Instance()->SpawnCoinScore({}, [&] { ++landed; });
        Wait(0.8);
        EXPECT_EQ(landed, kill);
        const float size = Scenes::Find<ItemScoreView>()->GetTransform()->WorldScale().x / Canvas::ScreenScale();
        EXPECT_NEAR(size, 1.0f / 12, 0.005f);
        Wait(0.25);
    }
    EXPECT_EQ(landed, 30);
}

TEST_F(RewardFlightsTest, ABurstIsClampedAndReleasesItsWaiterWhenReplaced) {
    support::BootToEmptyScene(*this);
    const auto manager = UIParticleCollectableManager::Instance();
    int arrivals = 0;
    manager->Owner()->Find("coins")->GetComponent<ParticleSystem>()->OnParticleEnded.Subscribe(manager.Get(),
                                                                                               [&] { ++arrivals; });
    Await(manager->SpawnParticleAsync({}, UIParticleType::Coin, 1));
    EXPECT_EQ(arrivals, 5);
    Await(WhenAll(manager->SpawnParticleAsync({}, UIParticleType::Coin, 1),
                  manager->SpawnParticleAsync({}, UIParticleType::Coin, 500)));
    EXPECT_EQ(arrivals, 5 + 20);
}

TEST(RewardParticleType, FollowsTheTypeAndTheName) {
    const auto typeOf = [](RewardType type, std::string text) {
        RewardItemDTO item;
        item.rewardType = type;
        item.text = std::move(text);
        return UIParticleCollectableManager::ParticleTypeOf(item);
    };
    EXPECT_EQ(typeOf(RewardType::Gem, ""), UIParticleType::Gem);
    EXPECT_EQ(typeOf(RewardType::Gem, "GemKey"), UIParticleType::None);
    EXPECT_EQ(typeOf(RewardType::ReviveCoin, "RewardCoin"), UIParticleType::None);
    EXPECT_EQ(typeOf(RewardType::DailyMedal, ""), UIParticleType::Xp);
}

} // namespace

} // namespace battle
