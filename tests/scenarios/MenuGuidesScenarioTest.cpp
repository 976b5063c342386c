#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/input/Screen.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/offline/OfflineEarningManager.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "foundation/scene/MyScene.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/frame/pager/TabScreen.h"
#include "sandbox/analytics/Journal.h"
#include "support/CardStock.h"
#include "support/GameTest.h"
#include "support/GuidedPlayers.h"
#include "support/MenuPlayer.h"
#include "support/TutorialPlayer.h"
#include "tutorial/menu/MenuTutorialManager.h"

namespace {

using namespace data;
using namespace engine;
using app::UIScreenName;
using foundation::SceneType;
using support::Finger;
using support::MenuPlayer;
using tutorial::MenuTutorialManager;

/// Four taps open the chest, and four more level the card up and equip it.
constexpr int kNewcomerSteps = 8;

class MenuGuidesScenario : public support::GameTest {
protected:
    static bool IsDone(const char* key) { return CurrentProfile().IsTutorialCompleted(key); }

    void WaitForStep() {
        player.AnswerUntil([] { return Finger::CanPress(MenuPlayer::GuidedTarget()); });
    }

    void TakeSteps(int count) {
        for (int step = 0; step < count; ++step) {
            WaitForStep();
            finger.Tap(MenuPlayer::GuidedTarget());
        }
    }

    void ExpectLedIntoBattle() {
        player.Settle();
        EXPECT_TRUE(IsDone(TutorialKeys::Chest));
        EXPECT_EQ(CurrentPlayerData().FindTurret(TurretType::Tesla)->level, 1);
        ASSERT_TRUE(CurrentPlayerData().HasEnoughCards());
        finger.Tap("BattleButton");
        WaitForScene(SceneType::Game);
    }

    bool WaitUntilPointedAt(const char* path) {
        return WaitUntil([path] {
            const Ref<Button> target = MenuTutorialManager::Instance()->PointedAt();
            return target && target->Owner() == Finger::Find(path);
        });
    }

    MenuPlayer player{*this};
};

TEST_F(MenuGuidesScenario, ANewInstallIsLedToTheFirstChapter) {
    support::TutorialPlayer(*this).PlayFromInstall();
    TakeSteps(kNewcomerSteps);
    ASSERT_TRUE(WaitUntil([] { return IsDone(TutorialKeys::UpgradeCard); }));
    for (const char* path : {"Tabs/Battle/button", "BattleButton"}) {
        ASSERT_TRUE(WaitUntilPointedAt(path)) << path;
        finger.Tap(path);
    }
    WaitForScene(SceneType::Game);
    EXPECT_TRUE(IsDone(TutorialKeys::Battle));
}

TEST_F(MenuGuidesScenario, BattleCanBeTappedBeforeTheHandPointsAtIt) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::Battle}));
    player.Settle();
    finger.Tap("Collection/button");
    Wait(1.5);
    finger.Tap("Tabs/Battle/button");
    ASSERT_TRUE(WaitUntil([] { return !menu::MainMenuUIMenu::Instance()->IsPageSnapping(); }));
    Wait(0.05);
    finger.Tap("BattleButton");
    WaitForScene(SceneType::Game);
}

class ClosedGuideScenario : public MenuGuidesScenario, public testing::WithParamInterface<int> {};

TEST_P(ClosedGuideScenario, ItGoesOnAfterARestart) {
    BootTo(SceneType::MainMenu, support::NewcomerToTheMenu());
    TakeSteps(GetParam());
    Wait(0.1);
    Relaunch();
    ExpectLedIntoBattle();
}

INSTANTIATE_TEST_SUITE_P(AfterStep, ClosedGuideScenario, testing::Values(1, 2, 4, 7, 8));

TEST_F(MenuGuidesScenario, StrayTouchesAndPopupsAtEveryStepDoNoHarm) {
    BootTo(SceneType::MainMenu, support::NewcomerToTheMenu());
    for (int step = 0; step < kNewcomerSteps; ++step) {
        WaitForStep();
        EXPECT_EQ(Finger::Pressable().size(), 1u) << step;
        const int page = menu::BottomMenuUI::GetCurrentTab();
        finger.Swipe(Screen::Size() * Vec2(0.8f, 0.85f), Screen::Size() * Vec2(0.2f, 0.85f));
        EXPECT_EQ(menu::BottomMenuUI::GetCurrentTab(), page);
        Wait(1);

        Navigation().ShowError("interruption");
        Wait(step == 0 ? 15 : 1);
        EXPECT_FALSE(MenuTutorialManager::Instance()->PointedAt());
        TakeSteps(1);
    }
    ExpectLedIntoBattle();
}

TEST_F(MenuGuidesScenario, ANewcomerNeedsNoConnection) {
    BootTo(SceneType::MainMenu, support::NewcomerToTheMenu());
    app::TimeManager::SetOnlineState(false);
    Wait(5);
    ASSERT_FALSE(app::TimeManager::IsOnline().Value());
    ExpectLedIntoBattle();
}

TEST_F(MenuGuidesScenario, ANewcomerWhoCannotPayTheLevelUpStillFillsTheDeck) {
    BootTo(SceneType::MainMenu, support::NewcomerToTheMenu());
    TakeSteps(4);
    ASSERT_TRUE(WaitUntil([] { return IsDone(TutorialKeys::Chest); }));
    support::SetBalance(CurrencyType::Coin, 0);
    support::SetBalance(CurrencyType::Gem, 0);
    TakeSteps(3);
    // Without the gems either, this only closes the card.
    finger.TapWhenReady("ShopRedirector/pay");
    player.Settle();
    EXPECT_TRUE(IsDone(TutorialKeys::UpgradeCard));
    EXPECT_TRUE(CurrentPlayerData().HasEnoughCards());
}

TEST_F(MenuGuidesScenario, AChestOpenedWithoutItsGuideLeadsOnToTheNext) {
    BootTo(SceneType::MainMenu, support::NewcomerToTheMenu());
    WaitForStep();
    const Ref<Button> chest = MenuPlayer::GuidedTarget();
    chest->SetActive(false);
    Wait(14);
    ExpectError("[MenuTutorial] 'Chest' aborted: Tutorial target button never resolved.");
    chest->SetActive(true);
    for (const char* path : {"start", "openFree"}) {
        ASSERT_TRUE(WaitUntil([chest] { return Finger::CanPress(chest); }));
        finger.Tap(chest);
        finger.TapWhenReady(path);
    }
    ExpectLedIntoBattle();
}

TEST_F(MenuGuidesScenario, TheShopGuideWaitsForAPlayerWhoHasToReconnect) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::FreeGem}));
    WaitForStep();
    app::TimeManager::SetOnlineState(false);
    TakeSteps(1);
    finger.TapWhenReady("choice/confirm");
    player.Settle();
    EXPECT_TRUE(IsDone(TutorialKeys::FreeGem));
}

TEST_F(MenuGuidesScenario, ATargetThatNeverComesAbortsAndFreesTheMenu) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::Merge}));
    TakeSteps(1);
    Wait(1.5);
    Finger::Find("Lists/Merge")->SetActive(false);
    Wait(13);
    ExpectError("[MenuTutorial] 'Merge' aborted: Tutorial target button never resolved.");
    player.Settle();
    EXPECT_FALSE(IsDone(TutorialKeys::Merge));
}

TEST_F(MenuGuidesScenario, TheShopSkillAndMergeGuidesFollowOneAnother) {
    BootTo(SceneType::MainMenu,
           support::PlayerDueFor({TutorialKeys::FreeGem, TutorialKeys::UpgradeSkill, TutorialKeys::Merge}, 2));
    const size_t cards = CurrentInventory().GetAllPlayerTurrets().size();
    player.Settle();

    for (const char* key : {TutorialKeys::FreeGem, TutorialKeys::UpgradeSkill, TutorialKeys::Merge})
        EXPECT_TRUE(IsDone(key)) << key;
    EXPECT_EQ(CurrentProfile().DailyCoinClaimCount, 1);
    EXPECT_EQ(CurrentProfile().DailyGemClaimCount, 2);
    EXPECT_EQ(CurrentProfile().mainHallStatLevels->levelupCount, 3);
    EXPECT_EQ(CurrentInventory().GetAllPlayerTurrets().size(), cards - 2);

    std::set<std::string> events;
    for (const Json& line : sandbox::Journal::Read(*Device().files))
        events.insert(line["name"].AsString());
    for (const char* name : {"FreeGemTutorial_FreeGemClaimed", "MergeTutorial_MergeThirdCardClicked"})
        EXPECT_TRUE(events.contains(name)) << name;
}

TEST_F(MenuGuidesScenario, TheLaterGuidesOutlastAPopupAtEveryStep) {
    const std::vector<std::string> keys = {TutorialKeys::MilestoneReward, TutorialKeys::FreeGem,
                                           TutorialKeys::UpgradeSkill, TutorialKeys::Merge};
    constexpr int kSteps = 14, kMilestoneSteps = 4;
    BootTo(SceneType::MainMenu, support::PlayerDueFor(keys));
    for (int step = 0; step < kSteps; ++step) {
        // The milestones' guide is due only after the first chapter, and the hall's after the second.
        if (step == kMilestoneSteps) CurrentProgression().lastUnlockedChapter = 2;
        WaitForStep();
        Navigation().ShowError("interruption");
        Wait(1);
        TakeSteps(1);
    }
    player.Settle();
    for (const std::string& key : keys)
        EXPECT_TRUE(IsDone(key.c_str())) << key;
}

TEST_F(MenuGuidesScenario, TheSeasonIsAnnouncedOnlyAfterTheGuide) {
    support::PlayerSetup setup = support::PlayerDueFor({TutorialKeys::UpgradeSkill}, 4);
    setup.edit = [edit = setup.edit] {
        edit();
        CurrentProfile().seasonPassState.seasonStartPopupSeen = false;
    };
    BootTo(SceneType::MainMenu, setup);
    WaitForStep();
    ASSERT_TRUE(features::SeasonPassService::Current()->GetSnapshot().ShouldShowSeasonStartPopup);
    Wait(5);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    player.AnswerUntil([] { return Navigation().IsOpenPopup(UIScreenName::SeasonPassStartPopup); });
    EXPECT_TRUE(IsDone(TutorialKeys::UpgradeSkill));
}

TEST_F(MenuGuidesScenario, AGuideThatIsCalledOffStopsAndIsNotMarked) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::UpgradeSkill}, 2));
    TakeSteps(1);
    CurrentProfile().mainHallStatLevels->levelupCount = 3; // no longer due
    MenuTutorialManager::Instance()->AbortCurrent();
    Wait(3);
    EXPECT_FALSE(MenuTutorialManager::Instance()->PointedAt());
    EXPECT_TRUE(Finger::CanPress("Tabs/Battle/button"));
    EXPECT_FALSE(IsDone(TutorialKeys::UpgradeSkill));
}

TEST_F(MenuGuidesScenario, AGuideThatStartsOnItsOwnPageSkipsTheTab) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({}));
    player.Settle();
    finger.Tap(menu::BottomMenuUI::Instance()->CollectionButtonRect());
    Wait(1);
    MenuTutorialManager::Instance()->EnterTargetTutorial(tutorial::ETutorialType::Merge);
    WaitForStep();
    EXPECT_EQ(MenuPlayer::GuidedTarget()->Owner(), Finger::Find("Lists/Merge"));
}

TEST_F(MenuGuidesScenario, TheMergeGuideIsDoneWithItsLastTapAndHandsTheScreenBack) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::Merge}));
    TakeSteps(6);
    Wait(0.5);
    EXPECT_TRUE(IsDone(TutorialKeys::Merge)) << "closing the game during the merge must not repeat it";
    EXPECT_TRUE(WaitUntil([] { return !Finger::Pressable().empty(); }, 6));
}

TEST_F(MenuGuidesScenario, AfterAGuideTheAdviceForADefeatWaitsForTheNextVisit) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::Merge}));
    bool& hasLost = AppData::Instance()->lastLevelData.hasPlayerLost;
    hasLost = true;
    player.Settle();
    EXPECT_TRUE(IsDone(TutorialKeys::Merge));
    EXPECT_TRUE(hasLost) << "the advice was given, which closes the matter";
    MyScene::LoadMenu();
    player.AnswerUntil([] { return Navigation().IsOpenPopup(UIScreenName::HintPopup); });
}

TEST_F(MenuGuidesScenario, TheBattleGuideFollowsPagesAndPopups) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::Battle}));
    player.Settle();
    ASSERT_TRUE(WaitUntilPointedAt("BattleButton"));
    finger.Tap(menu::BottomMenuUI::Instance()->CollectionButtonRect());
    ASSERT_TRUE(WaitUntilPointedAt("Tabs/Battle/button"));
    finger.Swipe(Screen::Size() * Vec2(0.8f, 0.85f), Screen::Size() * Vec2(0.2f, 0.85f));
    ASSERT_TRUE(WaitUntilPointedAt("BattleButton")) << "the tab of the open page takes no taps";
    finger.Tap(menu::BottomMenuUI::Instance()->CollectionButtonRect());
    ASSERT_TRUE(WaitUntilPointedAt("Tabs/Battle/button"));

    Navigation().ShowError("interruption");
    Wait(1);
    EXPECT_FALSE(MenuTutorialManager::Instance()->PointedAt());
    Navigation().CloseTopPopup();
    EXPECT_TRUE(WaitUntilPointedAt("Tabs/Battle/button"));
    EXPECT_FALSE(IsDone(TutorialKeys::Battle));
}

TEST_F(MenuGuidesScenario, TheFirstMilestoneIsClaimed) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::MilestoneReward}));
    player.Settle();
    EXPECT_TRUE(IsDone(TutorialKeys::MilestoneReward));
    EXPECT_FALSE(CurrentProgression().claimedWavesMilestonesIDs.empty());
}

TEST_F(MenuGuidesScenario, OfflineEarningsAreTaughtOnlyWhenThereAreSome) {
    BootTo(SceneType::MainMenu, support::PlayerDueFor({TutorialKeys::OfflineEarning}, 3));
    features::OfflineEarningManager::SetLastEarnedTimeSaved(app::TimeManager::UtcNow());
    Relaunch();
    player.Settle();
    EXPECT_FALSE(IsDone(TutorialKeys::OfflineEarning));

    Relaunch(TimeSpan::FromHours(2));
    const int64_t coins = Hub().GetCurrencyBalance(CurrencyType::Coin);
    player.Settle();
    EXPECT_TRUE(IsDone(TutorialKeys::OfflineEarning));
    EXPECT_FALSE(features::OfflineEarningManager::HaveAnyToEarn());
    EXPECT_GT(Hub().GetCurrencyBalance(CurrencyType::Coin), coins);
}

} // namespace
