#include "data/AppData.h"
#include "data/design/rewards/RecurringRewards.h"
#include "data/quests/QuestConfig.h"
#include "data/quests/QuestDataCollector.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/login/LoginCalendar.h"
#include "features/rewards/quests/CardUpgradeChecker.h"
#include "features/rewards/quests/QuestManager.h"
#include "features/rewards/quests/questfile/QuestManager.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "features/rewards/tabs/RewardTabController.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "platform/headless/HeadlessWindow.h"
#include "platform/headless/SilentAudio.h"
#include "sandbox/store/Till.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace features {
namespace {

using support::Finger;

class RecurringRewardsScenario : public support::GameTest {
protected:
    void Enter(std::function<void()> edit = {}) {
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = 4, .edit = std::move(edit)});
        Settle();
    }
    void ComeBack(TimeSpan away = {}) {
        Relaunch(away);
        Settle();
    }
    void Settle() { support::MenuPlayer(*this).Settle(); }
    bool IsHeard(const std::string& sound) {
        return std::ranges::any_of(platform::SilentAudio::Of(Device()).Voices(),
                                   [&](const auto& entry) { return entry.second.name == sound; });
    }
    bool FadesOut(const std::string& sound) {
        return std::ranges::any_of(platform::SilentAudio::Of(Device()).Voices(), [&](const auto& entry) {
            return entry.second.name == sound && entry.second.volume < 1;
        });
    }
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
    const size_t unclaimed = QuestManager::Instance()->GetUnclaimedQuests().size();
    finger.TapWhenReady("DailyLogin/claim");
    EXPECT_EQ(QuestManager::Instance()->GetUnclaimedQuests().size(), unclaimed - 1);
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

    CurrentProfile().QuestsStats["WeeklyWin"] = 1;
    CurrentProfile().QuestResources.WeeklyMedal = 100;
    Hub().SaveProfile();
    ComeBack(TimeSpan::FromDays(4));
    EXPECT_EQ(CurrentProfile().QuestsStats["WeeklyWin"], 0);
    EXPECT_EQ(CurrentProfile().QuestResources.WeeklyMedal, 0);
    EXPECT_EQ(Logins(DataCollectionPeriod::Weekly), 1) << "the new week keeps the login of its first day";
}

TEST_F(RecurringRewardsScenario, ATapOnTodaysTilePaysAtOnceAndEndsTheGreeting) {
    BootTo(foundation::SceneType::MainMenu,
           {.lastUnlockedChapter = 4, .edit = [] { CurrentProfile().dailyRewardStats.reset(); }});
    const int64_t coins = Balance(CurrencyType::Coin);
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("Day1"); }));
    Wait(1);
    finger.Tap(RectTransform::Of(Finger::Find("Day1/rewards/icon"))->ScreenRect().Center());
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + RecurringRewards::Shipped().days[0].Rewards[0].Amount);
    finger.TapWhenReady("DailyRewardResult/continue");
    EXPECT_TRUE(WaitUntil([] { return !Navigation().IsOpenPopup(app::UIScreenName::DailyRewardPopup); }));
}

TEST_F(RecurringRewardsScenario, MidnightUnderTheOpenPopupPaysTheOldDayAndStartsTheNext) {
    Enter([] {
        Stats().IsLastDayClaimed = false;
        Stats().CurrentDayInCycle = Stats().TotalLogins = 1;
    });
    const int64_t coins = Balance(CurrencyType::Coin);
    Stats().NextDailyRewardTime = Time::DeviceUtcNow().AddSeconds(3);
    finger.Tap("RightSide/Quests");
    ASSERT_TRUE(WaitUntil([] { return Navigation().IsOpenPopup(app::UIScreenName::DailyRewardResult); }));
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + RecurringRewards::Shipped().days[0].Rewards[0].Amount);
    EXPECT_FALSE(Stats().IsLastDayClaimed);
    finger.TapWhenReady("Day2");
    EXPECT_TRUE(Stats().IsLastDayClaimed);
    EXPECT_EQ(Stats().TotalLogins, 2);
}

TEST_F(RecurringRewardsScenario, WhatABattleReportsAfterMidnightCountsForTheNewDay) {
    const auto fight = [] { QuestDataCollector::Report(QuestDataType::UserData, "Play Count", 1, true); };
    const auto battlesToday = [] {
        return QuestDataCollector::GetTotalDataValueOfAllSources(QuestDataType::UserData, "Play Count",
                                                                 DataCollectionPeriod::Daily);
    };
    Enter();
    fight();
    Time::SetVirtualDate(Time::DeviceUtcNow().AddDays(1));
    fight();
    fight();
    EXPECT_EQ(battlesToday(), 2);
    ComeBack();
    EXPECT_EQ(Logins(DataCollectionPeriod::Daily), 1);
    EXPECT_EQ(battlesToday(), 2);
    ComeBack(TimeSpan::FromDays(1));
    EXPECT_EQ(battlesToday(), 0);

    Time::SetVirtualDate(Time::DeviceUtcNow().AddDays(1));
    fight();
    ComeBack(TimeSpan::FromDays(3));
    EXPECT_EQ(battlesToday(), 0) << "the new day of that battle is over as well";
}

TEST_F(RecurringRewardsScenario, TheGoButtonLeadsToTheQuestsPageOrSaysWhenItOpens) {
    Enter([] { CurrentProgression().lastUnlockedChapter = 2; });
    finger.Tap("RightSide/Quests");
    finger.TapWhenReady("LifetimeTab");
    Wait(1);
    for (const char* button : {"LifetimeOffline/go", "LifetimeWinEpic/go"}) {
        finger.ScrollTo(Finger::Find(button));
        finger.Tap(button);
        Wait(1);
        EXPECT_TRUE(Navigation().IsOpenAnyPopup()) << button << " is not open yet";
    }
    finger.ScrollTo(Finger::Find("LifetimeCardLevel/go"));
    finger.TapWhenReady("LifetimeCardLevel/go");
    Wait(1);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    EXPECT_EQ(menu::BottomMenuUI::GetCurrentTab(), menu::kCollectionPage);
}

TEST_F(RecurringRewardsScenario, ACardLevelNoticedOnTheShopPageCountsOnce) {
    Enter();
    menu::BottomMenuUI::MoveToShopTab();
    Wait(1);
    CurrentInventory().GetAllPlayerTurrets().front()->level = 6;
    CardUpgradeChecker::CheckMaxLevel();
    Settle();
    CardUpgradeChecker::CheckMaxLevel();
    const auto& quests = QuestLists::Shipped().LifeTimeQuests;
    EXPECT_EQ(std::ranges::find(quests, "LifetimeCardLevel", &QuestConfig::QuestName)->GetCurrentProgress(), 7);
}

TEST_F(RecurringRewardsScenario, OneTapClaimsEveryReachedChest) {
    Enter([] {
        CurrentProfile().QuestResources.DailyMedal = 60;
        Stats().TotalLogins = Stats().CurrentChestInCycle = 5;
    });
    const int64_t gems = Balance(CurrencyType::Gem);
    finger.Tap("RightSide/Quests");
    const auto tabs = Finger::Find("DailyRewardPopup")->GetComponent<RewardTabController>();
    EXPECT_TRUE(tabs->IsAnyChestRewardAvailable());
    finger.TapWhenReady("Goal2");
    EXPECT_EQ(Stats().LastClaimedChestIndex, 4);
    finger.TapWhenReady("DailyRewardResult/continue");
    finger.TapWhenReady("DailyTab");
    finger.TapWhenReady("Goal40");
    EXPECT_EQ(CurrentProfile().QuestResources.ClaimedDailyChests, (std::vector{20, 40, 60}));
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 5 + 10 + 10);
    EXPECT_FALSE(tabs->IsAnyChestRewardAvailable());
}

TEST_F(RecurringRewardsScenario, OneTapClaimsEveryLevelThatALifetimeQuestHasReached) {
    Enter([] { CurrentInventory().GetAllPlayerTurrets().front()->level = 30; });
    const int64_t gems = Balance(CurrencyType::Gem);
    finger.Tap("RightSide/Quests");
    const auto shown = [] {
        return Finger::Find("LifetimeCardLevel/reward")->GetComponentInChildren<Text>(true)->GetText();
    };
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("LifetimeCardLevel/claim"); }));
    EXPECT_EQ(shown(), "90");
    const Vec2 place = Finger::PointOn(Finger::Find("LifetimeCardLevel/claim"));
    for (int tap = 0; tap < 3; ++tap) {
        finger.Tap(place);
        Wait(0.4);
    }
    EXPECT_EQ(shown(), "15") << "the next level pays that";
    EXPECT_FALSE(Finger::CanPress("LifetimeCardLevel/claim"));
    EXPECT_TRUE(Navigation().IsOpenAnyPopup()) << "the row that moves up leads elsewhere";
    ComeBack();
    EXPECT_EQ(CurrentProfile().QuestsStats["LifetimeCardLevel"], 7);
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 6 * 15);
}

TEST_F(RecurringRewardsScenario, WhoeverGoesFromClaimToClaimStaysWithTheQuests) {
    Enter();
    for (const QuestConfig& quest : QuestLists::Shipped().LifeTimeQuests)
        QuestDataCollector::Report(quest.Quest.BaseDataType, quest.Quest.TargetKey, 5, false);
    finger.Tap("RightSide/Quests");
    Wait(1);
    std::vector<Vec2> claims;
    for (const auto& control : Finger::Pressable()) {
        if (control->Name() == "claim") claims.push_back(Finger::PointOn(control));
    }
    ASSERT_GT(claims.size(), 1u);
    for (const Vec2& claim : claims) {
        finger.Tap(claim);
        Wait(0.6);
    }
    EXPECT_TRUE(Navigation().IsOpenAnyPopup());
}

TEST_F(RecurringRewardsScenario, AfterAClaimGoWaitsUntilTheTapsHaveStopped) {
    Enter();
    QuestDataCollector::Report(QuestDataType::UserData, QuestDataKeyConstants::Login, 1, false);
    finger.Tap("RightSide/Quests");
    Wait(1);
    const Vec2 claim = Finger::PointOn(Finger::Find("DailyLogin/claim"));
    for (int tap = 0; tap < 8; ++tap) {
        finger.Tap(claim);
        Wait(0.4);
    }
    EXPECT_TRUE(Navigation().IsOpenAnyPopup());
    Wait(1.5);
    finger.Tap(claim);
    Wait(1);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(RecurringRewardsScenario, AMilestoneTapClaimsItsChaptersPassedWaves) {
    BootTo(foundation::SceneType::MainMenu, {.edit = [] { CurrentProgression().passedWavesPerChapter[0] = 8; }});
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
    for (int use = 0; use < 3; ++use) {
        finger.TapWhenReady("quickView/buy");
        Wait(1);
    }
    EXPECT_FALSE(Finger::CanPress("quickView/buy"));
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 4 * twoHours);

    finger.TapWhenReady("quickView/watch");
    finger.TapWhenReady("SandboxAd/continue");
    finger.TapWhenReady("quickView/close");
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 5 * twoHours);
    finger.TapWhenReady("OfflineEarningPopup/quick");
    EXPECT_FALSE(Finger::Find("quickView"));
}

TEST_F(RecurringRewardsScenario, ASpinCostsOneTicketAndEndsEvenWhenClosed) {
    Enter([] { Hub().AddCurrency(2, CurrencyType::SpinnerTicket, false, SinkSourceReason::Unknown); });
    finger.Tap("LuckySpin");
    finger.TapWhenReady("LuckySpinnerPopup/spin");
    EXPECT_FALSE(Finger::CanPress("LuckySpinnerPopup/spin"));
    Navigation().CloseTopPopup();
    EXPECT_TRUE(WaitUntil([&] { return FadesOut("SpinnerRoll"); }, 1));
    Settle();
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), 1);
    finger.Tap("LuckySpin");
    finger.TapWhenReady("LuckySpinnerPopup/spin");
    platform::HeadlessWindow& window = platform::HeadlessWindow::Of(Device());
    window.Inject({platform::InputType::FocusLost});
    ASSERT_TRUE(WaitUntil([] { return bool(Finger::Find("RewardPreviewPopup")); }));
    Wait(1);
    window.Inject({platform::InputType::FocusGained});
    Step(2);
    EXPECT_FALSE(IsHeard("SpinnerRoll")) << "the wheel had turned in the background";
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

TEST_F(RecurringRewardsScenario, WhoeverSkipsTheTurningTapsOnThroughThePrizes) {
    Enter([] { Hub().AddCurrency(4, CurrencyType::SpinnerTicket, false, SinkSourceReason::Unknown); });
    finger.Tap("LuckySpin");
    finger.TapWhenReady("LuckySpinnerPopup/instant");
    Wait(1);
    const Vec2 spin = Finger::PointOn(Finger::Find("LuckySpinnerPopup/spin"));
    for (int tap = 0; tap < 20; ++tap) {
        finger.Tap(spin);
        Wait(0.35);
    }
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), 0);
}

TEST_F(RecurringRewardsScenario, APrizeSurvivesQuittingWhileTheWheelTurns) {
    Enter([] { Hub().AddCurrency(1, CurrencyType::SpinnerTicket, false, SinkSourceReason::Unknown); });
    Asset<LuckySpinConfig>("design/rewards/LuckySpin")->items = {{RewardType::Coin, 1}};
    const int64_t coins = Balance(CurrencyType::Coin);
    finger.Tap("LuckySpin");
    finger.TapWhenReady("LuckySpinnerPopup/spin");
    ComeBack();
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), 0);
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 480);
}

TEST_F(RecurringRewardsScenario, ATicketPackPaysOnlyWhenBought) {
    Enter();
    const LuckySpinShopData pack = LuckySpinConfig::Shipped().luckySpinShopData.at(1);
    const auto buy = [&](sandbox::Till::Outcome outcome) {
        finger.Tap("LuckySpin");
        finger.TapWhenReady("shopTab");
        finger.TapWhenReady(pack.sku + "/buy");
        sandbox::Find<sandbox::Till>(Device()).Decide(outcome);
        Settle();
    };
    buy(sandbox::Till::Outcome::Confirmed);
    ComeBack();
    buy(sandbox::Till::Outcome::Cancelled);
    EXPECT_EQ(Balance(CurrencyType::SpinnerTicket), pack.rewards.at(0).Amount);
    EXPECT_EQ(LuckySpinRules::ChancesLeft(pack), pack.chances - 1);
}

TEST_F(RecurringRewardsScenario, AnEmptyPreviewShowsNoOldRewardsAndStillReportsItsClose) {
    Enter();
    menu::RewardsPreviewPopup::Open(LuckySpinRules::GrantPrize(RewardType::Gem));
    EXPECT_TRUE(Finger::Find("RewardPreviewPopup/tile0"));
    Settle();
    int closes = 0;
    menu::RewardsPreviewPopup::Open({}, [&closes] { ++closes; });
    EXPECT_FALSE(Finger::Find("RewardPreviewPopup/tile0"));
    Settle();
    EXPECT_EQ(closes, 1);
}

TEST_F(RecurringRewardsScenario, TheQuestFileIsSeededOnceAndKeepsItsProgress) {
    Enter();
    QuestRelated::QuestManager::Instance()->CheckQuest("open_chest");
    ComeBack();
    const auto keeper = QuestRelated::QuestManager::Instance();
    infos.clear();
    keeper->CheckQuest("open_chest");
    EXPECT_THAT(infos, testing::ElementsAre("Rewarded 100 coins for completing open_chest!"));
    keeper->CheckQuest("open_chest");
    EXPECT_EQ(keeper->Quests().questDatas.at(1).questItems.at(0).Count, 2);
    EXPECT_THAT(infos, testing::SizeIs(1));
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
