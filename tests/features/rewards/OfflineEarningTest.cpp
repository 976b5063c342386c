#include "features/rewards/offline/OfflineEarningManager.h"
#include "support/PlayerFixture.h"

namespace features {
namespace {

using OfflineEarning = support::PlayerFixture;

TEST_F(OfflineEarning, TheWindowStartsWithTwoHoursOpensAfterOneAndFillsAtEight) {
    EXPECT_EQ(OfflineEarningManager::TimePassed(), TimeSpan::FromHours(2));
    OfflineEarningManager::SetLastEarnedTimeSaved(Time::DeviceUtcNow().AddHours(-1));
    EXPECT_FALSE(OfflineEarningManager::HaveAnyToEarn());
    Step();
    EXPECT_TRUE(OfflineEarningManager::HaveAnyToEarn());
    RestartAndLoad(TimeSpan::FromHours(30));
    EXPECT_EQ(OfflineEarningManager::TimePassedClamped(), TimeSpan::FromHours(8));
    CurrentProfile().LastOfflineEarningTime = DateTime::Utc(2019, 6, 1);
    EXPECT_EQ(OfflineEarningManager::TimePassed(), TimeSpan::FromHours(2)) << "left by a device without a date";
}

TEST_F(OfflineEarning, AmountsFollowTheChapterAndPrintsAreCapped) {
    using enum economy::EOfflineEarningReward;
    const std::tuple<int, economy::EOfflineEarningReward, int, int> cases[] = {
        {-1, Coin, 60, 360}, {5, Coin, 480, 14'400}, {5, DarkEssence, 480, 240}, {5, Xp, 90, 30},
        {5, Blue, 59, 0},    {5, Blue, 60, 1},       {5, Green, 480, 3},
    };
    for (const auto& [chapter, type, minutes, amount] : cases) {
        CurrentProgression().lastUnlockedChapter = chapter;
        EXPECT_EQ(economy::OfflineEarningModel(type).GetTotalEarnedAmount(minutes), amount)
            << EnumName(type) << minutes;
    }
}

TEST_F(OfflineEarning, QuickEarningResetsAfterARollingDay) {
    OfflineEarningManager::Initialize();
    CurrentProfile().QuickEarningClaimedCount = 2;
    Hub().SaveProfile();
    for (const int claims : {2, 0}) {
        RestartAndLoad(TimeSpan::FromHours(13));
        OfflineEarningManager::FetchQuickEarning();
        EXPECT_EQ(CurrentProfile().QuickEarningClaimedCount, claims);
    }
}

} // namespace
} // namespace features
