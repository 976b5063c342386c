#include "data/AppData.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/login/LoginCalendar.h"
#include "features/rewards/quests/QuestDataCollector.h"
#include "features/rewards/quests/questfile/QuestManager.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "platform/Files.h"
#include "sandbox/online/FileRemoteValues.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace features {
namespace {

using support::Finger;

class RecurringRewardsScenario : public support::GameTest {
protected:
    void Enter(std::function<void()> edit = {}) {
        BootTo(app::SceneType::MainMenu, {.lastUnlockedChapter = 4, .edit = std::move(edit)});
        Settle();
    }
    void ComeBack(TimeSpan away = {}) {
        Relaunch(away);
        Settle();
    }
    void Settle() { support::MenuPlayer(*this).Settle(); }
    static int64_t Balance(CurrencyType currency) { return Hub().GetCurrencyBalance(currency); }
    static DailyRewardStats& Stats() { return DailyRewardManager::StatsData(); }
    static int Logins(DataCollectionPeriod period) {
        return QuestDataCollector::GetTotalDataValueOfAllSources(QuestDataType::UserData, "Login", period);
    }
};

TEST_F(RecurringRewardsScenario, EachDayPaysOnceAndRenewsTheDailyQuests) {
    int64_t coins = 0;
    Enter([&] {
        CurrentProfile().dailyRewardStats.reset();
        coins = Balance(CurrencyType::Coin);
    });
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 1000) << "closing the calendar collects the day";
    EXPECT_EQ(Logins(DataCollectionPeriod::Weekly), 1);

    finger.Tap("RightSide/Quests");
    finger.TapWhenReady("DailyLogin/claim");
    EXPECT_EQ(CurrentProfile().QuestResources.DailyMedal, 10);
    EXPECT_FALSE(Finger::CanPress("DailyLogin/claim"));
    ComeBack();
    EXPECT_EQ(Stats().TotalLogins, 1);
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 1000);
    EXPECT_EQ(CurrentProfile().QuestsStats["DailyLogin"], 1);

    ComeBack(TimeSpan::FromDays(3));
    EXPECT_EQ(Stats().CurrentDayInCycle, 2);
    EXPECT_EQ(CurrentProfile().QuestResources.DailyMedal, 0);
    EXPECT_EQ(CurrentProfile().QuestsStats["DailyLogin"], 0);
    EXPECT_EQ(Logins(DataCollectionPeriod::Daily), 1);
    EXPECT_EQ(Logins(DataCollectionPeriod::Weekly), 2);
}

TEST_F(RecurringRewardsScenario, OneTapClaimsEveryReachedChest) {
    Enter([] {
        CurrentProfile().QuestResources.DailyMedal = 60;
        Stats().TotalLogins = Stats().CurrentChestInCycle = 5;
    });
    const int64_t gems = Balance(CurrencyType::Gem);
    finger.Tap("RightSide/Quests");
    finger.TapWhenReady("Goal2");
    EXPECT_EQ(Stats().LastClaimedChestIndex, 4);
    finger.TapWhenReady("DailyRewardResult/continue");
    finger.TapWhenReady("DailyTab");
    finger.TapWhenReady("Goal40");
    EXPECT_EQ(CurrentProfile().QuestResources.ClaimedDailyChests, (std::vector{20, 40, 60}));
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 5 + 10 + 10);
}

TEST_F(RecurringRewardsScenario, ALifetimeQuestRisesALevelWithEachClaim) {
    Enter([] { CurrentInventory().GetAllPlayerTurrets().front()->level = 30; });
    const int64_t gems = Balance(CurrencyType::Gem);
    finger.Tap("RightSide/Quests");
    finger.TapWhenReady("LifetimeCardLevel/claim");
    finger.TapWhenReady("LifetimeCardLevel/claim");
    EXPECT_EQ(CurrentProfile().QuestsStats["LifetimeCardLevel"], 3);
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 30);
}

TEST_F(RecurringRewardsScenario, AMilestoneTapClaimsItsChaptersPassedWaves) {
    BootTo(app::SceneType::MainMenu, {.edit = [] { CurrentProgression().passedWavesPerChapter[0] = 8; }});
    Settle();
    finger.Tap("Chapter");
    Wait(2);
    finger.Tap("Milestone 1-8/card");
    EXPECT_EQ(CurrentProgression().claimedWavesMilestonesIDs, (std::vector{10010004, 10010008}));
    finger.TapWhenReady("RewardPreviewPopup/continue");
    Wait(2);
    EXPECT_FALSE(Finger::CanPress("Milestone 1-8/card"));
}

TEST_F(RecurringRewardsScenario, OfflineEarningsCoolDownAndQuickOnesRunOut) {
    Enter([] { Hub().AddCurrency(500, CurrencyType::Gem, false, SinkSourceReason::Unknown); });
    const int64_t coins = Balance(CurrencyType::Coin);
    const int twoHours = 2 * 4 * 360;
    finger.Tap("RightSide/OfflineEarning");
    finger.TapWhenReady("OfflineEarningPopup/claim");
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + twoHours);
    EXPECT_FALSE(Finger::CanPress("OfflineEarningPopup/claim"));

    finger.TapWhenReady("OfflineEarningPopup/quick");
    for (int use = 0; use < 3; ++use)
        finger.TapWhenReady("quickView/buy");
    EXPECT_FALSE(Finger::CanPress("quickView/buy"));
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 4 * twoHours);
}

TEST_F(RecurringRewardsScenario, ASpinCostsOneTicketAndEndsEvenWhenClosed) {
    Device().files->Replace(sandbox::FileRemoteValues::kFileName,
                            R"({"liveops_campaigns": [{"featureKeys": ["lucky_spin"]}]})");
    Enter([] { Hub().AddCurrency(2, CurrencyType::SpinnerTicket, false, SinkSourceReason::Unknown); });
    finger.Tap("LuckySpin");
    finger.TapWhenReady("LuckySpinnerPopup/spin");
    EXPECT_FALSE(Finger::CanPress("LuckySpinnerPopup/spin"));
    Navigation().CloseTopPopup();
    Settle();
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), 1);
    finger.Tap("LuckySpin");
    finger.TapWhenReady("LuckySpinnerPopup/spin");
    Settle();
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), 0);

    finger.Tap("LuckySpin");
    finger.TapWhenReady("shopTab");
    finger.TapWhenReady("spin_daily_ad/watch");
    finger.TapWhenReady("SandboxAd/continue");
    finger.TapWhenReady("RewardPreviewPopup/continue");
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), 1);
    EXPECT_FALSE(LuckySpinRules::FetchDailyAdDateTime());
    ComeBack(TimeSpan::FromHours(25));
    EXPECT_TRUE(LuckySpinRules::FetchDailyAdDateTime());
}

TEST_F(RecurringRewardsScenario, TheQuestFileIsSeededOnceAndKeepsItsProgress) {
    const QuestResources seed{{{"daily", {{"kill", 2, 10, ""}}}}};
    QuestRelated::QuestManager(seed).CheckQuest("kill");
    QuestRelated::QuestManager reloaded{QuestResources{}};
    reloaded.CheckQuest("kill");
    reloaded.CheckQuest("kill");
    const QuestRelated::QuestItem& item = reloaded.Quests().questDatas.at(0).questItems.at(0);
    EXPECT_TRUE(item.Completed);
    EXPECT_EQ(item.Count, 2);
}

TEST(LuckySpinRules, DrawsByWeight) {
    const std::vector<LuckySpinItemData> items = {{RewardType::Coin, 50}, {RewardType::Gem, 30}, {RewardType::Xp, 20}};
    EXPECT_EQ(LuckySpinRules::GetLuckySpinItemType(items, 0.5f), RewardType::Gem);
    EXPECT_EQ(LuckySpinRules::GetLuckySpinItemType(items, 0.9f), RewardType::Xp);
    EXPECT_EQ(LuckySpinRules::GetLuckySpinItemType(items, 1), RewardType::Coin);
}

TEST(LoginCalendar, DaysAndChestsComeRound) {
    const LoginCalendar calendar{.DailyCycleSize = 7, .ChestCycleSize = 6};
    DailyRewardStats stats{.TotalLogins = 7};
    calendar.CountLogin(stats, DateTime::Utc(2030, 1, 1));
    EXPECT_EQ(stats.CurrentDayInCycle, 1);
    for (int chest = 0; chest < 3; ++chest)
        calendar.CountClaimedChest(stats);
    EXPECT_EQ(stats.LastClaimedChestIndex, 0);
    EXPECT_EQ(stats.CurrentChestInCycle, 2);
}

} // namespace
} // namespace features
