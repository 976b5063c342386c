/*
 * Plays the main menu with a simulated finger and checks what a player would see: the page that is
 * awake, the badge on a tab, the number on the coin counter, the window on top. A test boots the
 * game with a prepared save, lets MenuPlayer settle the menu, then mixes touches with direct
 * changes to the save, the clock or the online state. Turning a page or loading a scene takes
 * time, so such checks follow a wait, while a check right after a tap demands an immediate effect.
 * The scenarios at the end fight battles through BattleDriver, since a run must be saved before it
 * can be resumed or declined.
 */
#include "app/time/TimeManager.h"
#include "battle/GameManager.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/MainHallResources.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "data/progression/ProgressionSystem.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/Application.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/MainSceneHandler.h"
#include "menu/battletab/BattleLaunch.h"
#include "menu/battletab/chapters/ChapterButton.h"
#include "menu/chests/slots/ChestSlotsFullView.h"
#include "menu/entry/NewAnnounceDetector.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/ButtonAnimatorTween.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/pager/ChapterSky.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/frame/pager/TabManager.h"
#include "platform/DeviceInfo.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/BattleDriver.h"
#include "support/ChestStock.h"
#include "support/ConsoleAccess.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using app::UIScreenName;
using foundation::SceneType;

// The helpers that read pages, badges and labels go through the live menu, so a test has to boot
// before it calls them.
class MainMenu : public support::GameTest {
protected:
    // Passed as the edit of the save when booting. Without this turret the deck is short of a card
    // and BattleButton starts no battle, as ADeckWithAnEmptySlotIsRefused shows by taking it out
    // again.
    static void FillDeck() { AppData::EquipTurret(CurrentPlayerData().FindTurret(TurretType::Tesla)); }
    // Chapters count from 0: a value of 1 leaves chapters 0 and 1 open and chapter 2 locked.
    // Settle comes last so that a window opened at the start does not take the test's first touch.
    void BootAt(int lastUnlockedChapter) {
        BootTo(SceneType::MainMenu, {.lastUnlockedChapter = lastUnlockedChapter, .edit = FillDeck});
        support::MenuPlayer(*this).Settle();
    }
    // x is a fraction of the screen's width. The height stays at 0.55, so a swipe between two such
    // points is purely horizontal.
    static Vec2 At(float x) { return Screen::Size() * Vec2(x, 0.55f); }
    /// The page that is alone awake; -1 if there are several.
    static int AwakePage() {
        // Counting before finding makes an unfinished turn visible: two active pages give a count
        // of 2 and the result -1, and so does a menu with no active page. With a count of 1 the
        // find cannot run past the end of the array.
        const auto isAwake = [](int page) { return TabManager::Instance()->GetScreenForPage(page)->IsActive(); };
        const std::array pages = {kShopPage, kCollectionPage, kBattlePage, kSkillPage};
        return std::ranges::count_if(pages, isAwake) == 1 ? *std::ranges::find_if(pages, isAwake) : -1;
    }
    // The search includes inactive objects, because a hidden badge is still in the tree and is
    // told apart by IsActive. A hidden badge and one without an image both give "none". The tab
    // must exist and hold a BadgeView.
    std::string BadgeOf(const char* tab) {
        const auto badge = finger.Find(tab)->GetComponentInChildren<BadgeView>(true);
        const auto icon = badge->IsActive() ? badge->GetComponentInChildren<Image>() : nullptr;
        return icon ? std::string(icon->GetSprite().Name()) : "none";
    }
    // Puts the balance one coin below the price of the next upgrade, so 199 for a price of 200.
    // The smallest gain of coins then makes the upgrade affordable, which the Skill badge reports.
    // The refresh brings the menu in line with the new balance before a test reads it.
    static void LackOneCoinForTheHall() {
        const AppData& app = *AppData::Instance();
        const int cost = app.GetMainHallUpgradeCost(app.mainHallResourceData->StatLevels().levelupCount);
        Hub().OverrideCurrency(cost - 1, CurrencyType::Coin);
        MainSceneHandler::UpdateDetails();
    }
    // Reads the number on the screen, not the balance in the hub; the two differ while a gain is
    // still being presented.
    static std::string CoinLabel() {
        return HeaderUI::Find()->Owner()->FindDescendant("coins")->GetComponentInChildren<Text>()->GetText();
    }
};

TEST_F(MainMenu, SwipesAndTapsTurnThePages) {
    BootAt(2);
    EXPECT_EQ(AwakePage(), kBattlePage);
    // The finger moves to the right and pulls the strip along, which uncovers the page on the left
    // of the battle page.
    finger.Swipe(At(0.3f), At(0.7f));
    Wait(1);
    EXPECT_EQ(AwakePage(), kCollectionPage);
    finger.Tap("Tabs/Skill/button");
    Wait(1);
    EXPECT_EQ(AwakePage(), kSkillPage);
    finger.Tap("HeaderUI-Canvas/gems");
    Wait(1);
    EXPECT_EQ(AwakePage(), kShopPage);
}

TEST_F(MainMenu, NoPageLiesBehindTheBarsOfAPhoneWithANotchAndABarOfItsOwn) {
    // Set before the boot, so that the menu starts out with these insets.
    platform::HeadlessWindow::Of(Device()).SetSafeArea({.top = 60, .bottom = 40});
    BootAt(2);
    const auto placeOf = [](const char* path) { return RectTransform::Of(support::Finger::Find(path))->ScreenRect(); };
    for (const auto& [tab, list] :
         {std::pair("Shop", "ShopList"), std::pair("Collection", "CollectionTabUI-Canvas/scroll"),
          std::pair("Skill", "SkillTabUI-Canvas/scroll")}) {
        finger.Tap(fmt::format("Tabs/{}/button", tab));
        Wait(1);
        // Screen y grows upwards. The lower edge of the list must be at or above the upper edge of
        // the tabs, and its upper edge at or below the lower edge of the coin counter.
        EXPECT_GE(placeOf(list).Min().y, placeOf("Tabs").Max().y) << tab;
        EXPECT_LE(placeOf(list).Max().y, placeOf("HeaderUI-Canvas/coins").Min().y) << tab;
    }
}

TEST_F(MainMenu, InPersianThePagesFollowEachOtherFromTheRight) {
    Device().device->language = "fa";
    BootAt(2);
    EXPECT_GT(finger.PointOn(finger.Find("Tabs/Shop/button")).x, finger.PointOn(finger.Find("Tabs/Skill/button")).x);
    EXPECT_NEAR(Scenes::FindObject("cardsTab")->GetTransform()->Position().x,
                finger.PointOn(finger.Find("Tabs/Collection/button")).x, 20)
        << "where collected cards and prints fly to";
    // The strip is mirrored, so the collection is reached by a swipe from 0.7 to 0.3, where
    // SwipesAndTapsTurnThePages goes from 0.3 to 0.7.
    finger.Swipe(At(0.7f), At(0.3f));
    Wait(1);
    EXPECT_EQ(AwakePage(), kCollectionPage);
}

TEST_F(MainMenu, LockedTabsRefuseTapsAndBounceSwipes) {
    BootAt(0);
    for (const char* tab : {"Tabs/Shop/button", "Tabs/Guild/button", "Tabs/Skill/button"})
        finger.Tap(tab);
    // This direction leads away from the collection, towards the other neighbour of the battle
    // page; the strip has to come back.
    finger.Swipe(At(0.7f), At(0.3f));
    Wait(1);
    EXPECT_EQ(AwakePage(), kBattlePage);
    // The refused taps must not have moved the highlight either.
    EXPECT_TRUE(BottomMenuUI::Instance()->BattleButtonRect()->GetComponent<ButtonAnimatorTween>()->IsExpanded());
}

TEST_F(MainMenu, APopupDuringADragSnapsTheStripBack) {
    BootAt(2);
    // The button's place on the screen stands for the position of the strip. The comparison at the
    // end is exact, so a strip that stops slightly off its resting place fails.
    const Vec2 rest = finger.PointOn(finger.Find("BattleButton"));
    finger.Down(At(0.2f));
    finger.MoveTo(At(0.6f), 0.3);
    Navigation().ShowError("_OK");
    // The finger stays down for these two frames, so the popup arrives in the middle of the drag
    // and the release follows when it is already open.
    Step(2);
    finger.Up();
    support::MenuPlayer(*this).Settle();
    EXPECT_EQ(finger.PointOn(finger.Find("BattleButton")), rest);
}

TEST_F(MainMenu, AReleaseExactlyBetweenTwoPagesStillSettles) {
    BootAt(2);
    const Ref<RectTransform> strip = RectTransform::Of(finger.Find("Pager/strip"));
    // An edge is a strip position about midway between two resting places. The tie goes to the
    // lower one: 1080 ends at 539, 0 at -541 and -1080 at -1619.
    for (const auto& [edge, restingX] : {std::pair(1080.0f, 539.0f), {0, -541}, {-1080, -1619}}) {
        finger.Down(At(0.4f));
        finger.MoveTo(At(0.5f), 0.3);
        Step(3);
        // Placed by hand while the finger is down, since a drag would hardly stop at the exact
        // value. The release then has to decide from this position.
        strip->SetAnchoredPosition({edge, 0});
        finger.Up();
        Wait(1);
        EXPECT_EQ(strip->AnchoredPosition().x, restingX) << edge;
    }
}

TEST_F(MainMenu, ARefusedShopShortcutDoesNotScrollALaterVisit) {
    BootAt(2);
    // Fetched while the shop is asleep, hence the search through inactive objects.
    const auto list = TabManager::Instance()->GetScreenForPage(kShopPage)->GetComponentInChildren<ScrollView>(true);
    app::TimeManager::SetOnlineState(false);
    // Offline, the shortcut brings up a window to cancel instead of the shop.
    finger.Tap("HeaderUI-Canvas/gems");
    finger.TapWhenReady("cancel");
    EXPECT_EQ(AwakePage(), kBattlePage);
    app::TimeManager::SetOnlineState(true);
    finger.TapWhenReady("Tabs/Shop/button");
    Wait(2);
    // 1 is the top of the list and 0 its end. The cancelled shortcut was heading for the end; if
    // that wish had been kept, this visit would land there.
    EXPECT_GT(list->VerticalNormalizedPosition(), 0.5f);
    // With the shop already open, the same shortcut scrolls the list down to its end.
    finger.Tap("HeaderUI-Canvas/gems");
    Wait(2);
    EXPECT_NEAR(list->VerticalNormalizedPosition(), 0, 0.001f);
    finger.Tap("Tabs/Battle/button");
    Wait(1);
    finger.Tap("Tabs/Shop/button");
    Wait(1);
    EXPECT_NEAR(list->VerticalNormalizedPosition(), 1, 0.001f) << "its tab opens the shop at the top";
}

TEST_F(MainMenu, AMessageStandsOverTheRaisedBalances) {
    BootAt(2);
    EXPECT_GT(finger.Find("Navigation/toast")->GetComponent<Canvas>()->SortingOrder(), HeaderUI::FrontSortingOrder);
}

TEST_F(MainMenu, AHeldCounterWaitsForItsLastHolder) {
    BootAt(2);
    Hub().OverrideCurrency(500, CurrencyType::Coin);
    const Ref<HeaderUI> header = HeaderUI::Find();
    // Brings the label to 500 before anyone holds it.
    header->InitView();
    header->BeginDeferredCurrencyPresentation(CurrencyType::Coin);
    // There are two holders now, and the balance of 777 stays off the label as long as one of them
    // remains.
    header->BeginDeferredCurrencyPresentation(CurrencyType::Coin);
    Hub().OverrideCurrency(777, CurrencyType::Coin);
    Wait(3);
    EXPECT_EQ(CoinLabel(), "500");
    // The first holder finishes with a total of its own. The label shows that 555 and not the 777
    // of the balance, because the second holder is still there. Once that one cancels, the label
    // catches up with the balance.
    Await(header->CompleteDeferredCurrencyPresentation(CurrencyType::Coin, 555, true));
    EXPECT_EQ(CoinLabel(), "555");
    header->CancelDeferredCurrencyPresentation(CurrencyType::Coin);
    Wait(2);
    EXPECT_EQ(CoinLabel(), "777");
}

TEST_F(MainMenu, ACounterRisesWhenTheIconsLandAndNeverFallsBack) {
    BootAt(2);
    Hub().OverrideCurrency(500, CurrencyType::Coin);
    HeaderUI::Find()->InitView();
    int last = 500;
    const auto watch = [&](double seconds) {
        // Samples the label frame by frame, so a drop that lasts a single frame is caught. last
        // survives from one call to the next, so a fall between two watched spans counts as well.
        for (const double end = Time::RealNow() + seconds; Time::RealNow() < end; Step()) {
            const int shown = std::stoi(CoinLabel());
            EXPECT_GE(shown, last);
            last = shown;
        }
    };
    const auto grant = [](CurrencyType currency) { Hub().AddCurrency(50, currency, false, SinkSourceReason::Quest); };
    grant(CurrencyType::Coin);
    MainSceneHandler::UpdateDetails();
    // The icons are still on their way after half a second, and the refresh just requested must
    // not push the label ahead of them.
    watch(0.5);
    EXPECT_EQ(last, 500);
    grant(CurrencyType::Gem);
    watch(0.4);
    // A second gain of coins follows closely on the first, with gems in between. The label has to
    // reach 500 + 50 + 50 = 600 without a step back.
    grant(CurrencyType::Coin);
    watch(3);
    EXPECT_EQ(last, 600);
    // Spending has no icons to wait for: the label reads 600 - 100 = 500 at once, without a frame
    // in between.
    Hub().DecreaseCurrency(100, CurrencyType::Coin, SinkSourceReason::Quest);
    EXPECT_EQ(CoinLabel(), "500");
}

TEST_F(MainMenu, OnlyAnUnlockedChapterCanBeChosenAndPlayed) {
    BootAt(1);
    finger.Tap("Chapter");
    Wait(2);
    finger.ScrollTo(finger.Find("Chapter 2/choose"));
    finger.Tap("Chapter 2/choose");
    EXPECT_TRUE(Navigation().IsOpen(UIScreenName::ChapterSelectMenu));
    finger.ScrollTo(finger.Find("Chapter 1/choose"));
    finger.Tap("Chapter 1/choose");
    EXPECT_EQ(CurrentInventory().currentChapter, 1);
    finger.TapWhenReady("BattleButton");
    WaitForScene(SceneType::Game);
}

TEST_F(MainMenu, TheSkyIsThatOfTheChosenChapter) {
    BootAt(1);
    const auto horizon = [] { return TabManager::Instance()->ChapterSky()->GetComponent<Image>()->GetColor(); };
    // Looks up the current chapter at each call, so it gives the new chapter's colour after the
    // choice, while before keeps the old one.
    const auto wanted = [] { return AppData::Instance()->GetCurrentLevelConfig().chapterThemeConfig->horizonColor; };
    const Color before = horizon();
    EXPECT_EQ(before, wanted());
    finger.Tap("Chapter");
    Wait(2);
    finger.ScrollTo(finger.Find("Chapter 0/choose"));
    finger.Tap("Chapter 0/choose");
    // Makes sure that the two chapters differ in colour; otherwise the next check would also pass
    // for a sky that never changed.
    EXPECT_NE(wanted(), before);
    EXPECT_EQ(horizon(), wanted());
}

TEST_F(MainMenu, ADeckWithAnEmptySlotIsRefused) {
    BootAt(0);
    EXPECT_FALSE(BattleLaunch::FindDeckProblem());
    // Progress alone raises the demands: the deck that was good enough at chapter 0 now lacks
    // abilities.
    CurrentProgression().lastUnlockedChapter = 10;
    EXPECT_EQ(BattleLaunch::FindDeckProblem(), "_MSG_NOT_ENOUGH_ABILITY_IN_DECK");
    // Now a card is missing as well as the abilities, and the card is reported first.
    AppData::UnEquipTurret(CurrentPlayerData().FindTurret(TurretType::Tesla));
    EXPECT_EQ(BattleLaunch::FindDeckProblem(), "_MSG_NOT_ENOUGH_CARD_IN_DECK");
    finger.Tap("BattleButton");
    Wait(1);
    EXPECT_EQ(MyScene::GetCurrentScene(), SceneType::MainMenu);
}

TEST_F(MainMenu, FullChestSlotsWarnUnlessHiddenForADay) {
    // The four chests fill the slots and so provoke the warning. This edit takes the place of the
    // one in BootAt, so it has to fill the deck itself.
    const auto edit = [] {
        FillDeck();
        support::StockChests(std::vector(4, support::LockedChest(ChestType::Silver)));
    };
    BootTo(SceneType::MainMenu, {.edit = edit});
    support::MenuPlayer(*this).Settle();
    finger.Tap("BattleButton");
    finger.TapWhenReady("hideForDay");
    finger.Tap("SystemMessagePopup/close");
    Wait(1);
    EXPECT_EQ(MyScene::GetCurrentScene(), SceneType::MainMenu);
    // Closing the warning started no battle. Now that it is hidden, the same button leads straight
    // into one.
    finger.Tap("BattleButton");
    WaitForScene(SceneType::Game);
    app::TimeManager::SetServerTime(app::TimeManager::UtcNow().AddDays(1));
    EXPECT_FALSE(ChestSlotsFullView::IsHiddenForDay());
}

TEST_F(MainMenu, TheMessageOfADamagedSaveClosesOnlyByItsButton) {
    BootAt(0);
    bool isConfirmed = false;
    Navigation().ShowSystemMessagePopup(SystemMessagePopupType::DataHasBeenCorrupted, [&] { isConfirmed = true; });
    Wait(1);
    // The corner of the screen lies beside the window.
    finger.Tap(Vec2(5, 5));
    Wait(1);
    ASSERT_TRUE(Navigation().IsOpenPopup(UIScreenName::SystemMessagePopup));
    finger.Tap("plainOk");
    EXPECT_TRUE(isConfirmed);
}

TEST_F(MainMenu, TheTabsBadgesFollowWhatIsDoneOnThePages) {
    BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 4, .edit = [] {
                                     // A copy of an equipped turret with another rarity is enough
                                     // for the collection to announce a better card. The season
                                     // score of 70 makes the free reward of the first level
                                     // available further down.
                                     const TurretItemPtr better =
                                         CopyCard(*CurrentPlayerData().SelectedTurrets().front());
                                     better->rarityType = RarityType::Uncommon;
                                     CurrentInventory().GetCollectionTurrets().push_back(better);
                                     CurrentProfile().seasonPassState.totalScore = 70;
                                 }});
    support::MenuPlayer(*this).Settle();
    ASSERT_EQ(BadgeOf("Tabs/Collection"), "badges/better_card");
    finger.Tap("Tabs/Collection/button");
    Wait(1);
    const auto card = finger.Find("owned/Unlocked-Tower-Vulcan");
    finger.ScrollTo(card);
    finger.Tap(card);
    finger.TapWhenReady("TurretInfoPopUp/equip");
    // Not compared with "none", since the tab may have another reason to wear a badge.
    EXPECT_NE(BadgeOf("Tabs/Collection"), "badges/better_card");

    // One coin short, the Skill tab has no badge. The reward taken from the season pass below then
    // pays for the upgrade, and the badge must be there after the way back.
    LackOneCoinForTheHall();
    ASSERT_EQ(BadgeOf("Tabs/Skill"), "none");
    finger.TapWhenReady("Tabs/Battle/button");
    for (const char* control : {"SeasonPass/open", "Level 01/Free/card", "RewardPreviewPopup/continue"})
        finger.TapWhenReady(control);
    finger.TapWhenReady("SeasonPassMenu/back");
    Wait(1);
    EXPECT_NE(BadgeOf("Tabs/Skill"), "none");
}

TEST_F(MainMenu, TheTabsBadgesFollowWhatComesByItself) {
    BootTo(SceneType::MainMenu,
           {.lastUnlockedChapter = 6, .edit = [] { CurrentProfile().seasonPassState.totalScore = 600; }});
    support::MenuPlayer(*this).Settle();
    // The dates ascend, so the clock moves forward from one round to the next.
    for (const auto& [gift, wakeUp] : {std::pair("a login's coins", DateTime::Utc(2026, 3, 11, 8)),
                                       {"the rewards of a season that ends", DateTime::Utc(2026, 4, 1, 8)}}) {
        CurrentProfile().dailyRewardStats->TotalLogins = 3; // The next one brings coins.
        LackOneCoinForTheHall();
        // Losing the focus, moving the date and regaining the focus imitates a phone that is put
        // aside and picked up later.
        Application::SetFocused(false);
        Time::SetVirtualDate(wakeUp);
        Application::SetFocused(true);
        Wait(2);
        support::MenuPlayer(*this).Settle();
        Wait(5);
        // The badges are noted before the forced refresh and compared with those after it. If they
        // agree, the menu had already refreshed by itself; no particular badge is demanded.
        const std::pair shown(BadgeOf("Tabs/Skill"), BadgeOf("Tabs/Collection"));
        MainSceneHandler::UpdateDetails();
        EXPECT_EQ(shown, std::pair(BadgeOf("Tabs/Skill"), BadgeOf("Tabs/Collection"))) << gift;
    }
}

TEST_F(MainMenu, TheEpicModeHasNoTrophyAndNoNewChapterThatWasWonBefore) {
    BootAt(9);
    EXPECT_TRUE(finger.Find("Chapter/milestone"));
    finger.Tap("ModeSwitch");
    Wait(1);
    EXPECT_FALSE(finger.Find("Chapter/milestone"));
    // With the marks of seen news gone, the detector must still keep quiet in epic mode about
    // chapters the normal mode has already opened.
    CurrentProfile().seenAnnouncements.clear();
    NewAnnounceDetector::Instance()->DetectNewChapter({});
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    finger.Tap("ModeSwitch");
    EXPECT_TRUE(finger.Find("Chapter/milestone"));
}

TEST_F(MainMenu, TheEndOfTheCampaignIsCelebratedOnceInEachModeAheadOfAnyOffer) {
    BootAt(3);
    support::MenuPlayer(*this).Settle();
    const auto firstWindow = [this] {
        // Gives the menu a rating to ask for at each load, so that the first window tells what
        // takes precedence over it.
        ProgressionSystem::Instance()->mustShowRateUS = true;
        Scenes::Load("MainMenu");
        // Also guards the next line, where back() needs at least one popup in the list.
        if (!WaitUntil([] { return Navigation().IsOpenAnyPopup(); }, 5)) return std::string("nothing");
        const std::string first = EnumName(Navigation().PopupList().back()->Name());
        support::MenuPlayer(*this).Settle();
        return first;
    };
    const int last = AppData::Instance()->MaxChapterCount();
    for (const bool isEpic : {false, true}) {
        SCOPED_TRACE(isEpic);
        AppData::Instance()->isEpic = isEpic;
        // A reference into the save, so the assignment below changes the counter of the mode in
        // turn.
        int& unlocked =
            isEpic ? CurrentProgression().lastUnlockedEpicChapter : CurrentProgression().lastUnlockedChapter;
        // Setting the counter by hand earns no celebration, so the rating comes first. Levelup
        // does earn it, and the load after that shows the rating again.
        unlocked = last;
        EXPECT_EQ(firstWindow(), "RatePopup");
        ProgressionSystem::Instance()->Levelup(last);
        AppData::Instance()->SetGameMode(GameMode::Normal); // As after a restart.
        EXPECT_EQ(firstWindow(), "AnnouncementPopup");
        EXPECT_EQ(firstWindow(), "RatePopup");
    }
}

TEST_F(MainMenu, TheRobotGetsPastAnOpenConsole) {
    BootAt(2);
    support::OpenCheatConsole(*this);
    // Leaves the console on a tab other than the one it opened with, so the robot finds it in an
    // unusual state.
    finger.Tap("CheatConsole/otherTab");
    Scenes::Load("MainMenu");
    Step(2);
    support::MenuPlayer(*this).Settle();
    EXPECT_TRUE(finger.CanPress("BattleButton"));
    EXPECT_FALSE(finger.CanPress("CheatConsole/exit"));
}

class MainMenuScenario : public MainMenu {
protected:
    // A battle offers cards along the way, and any card is taken until isThere holds. The
    // condition is asked again after the wait because an offer may have ended it too. When the
    // wait runs out, the loop ends without a failure, so the caller has to check the outcome.
    void PlayUntil(const std::function<bool()>& isThere) {
        support::BattleDriver driver(*this);
        const auto hasOffer = [&] { return driver.Manager().GameState() == battle::GameState::SuggestCard; };
        while (WaitUntil([&] { return isThere() || hasOffer(); }, 300) && !isThere())
            driver.TakeAnyCard();
    }
};

TEST_F(MainMenuScenario, AnInterruptedBattleIsResumedAndWonAndLeadsToTheNextChapter) {
    BootAt(0);
    finger.Tap("BattleButton");
    WaitForScene(SceneType::Game);
    PlayUntil(battle::SaveChapterController::HaveSave);
    Relaunch();
    finger.TapWhenReady("YesNoPopup/yes");
    WaitForScene(SceneType::Game);
    Wait(2);
    // This condition also acts: whenever it is asked it kills the enemies, which hurries the
    // battle to its victory.
    PlayUntil([this] {
        support::BattleDriver(*this).KillAllEnemies();
        return finger.CanPress("Finish/continue");
    });
    EXPECT_FALSE(Navigation().IsOpenPopup(UIScreenName::RatePopup)) << "it lies over the victory";
    finger.Tap("Finish/continue");
    WaitForScene(SceneType::MainMenu);
    // The rating that stayed away from the victory screen is due in the menu.
    EXPECT_TRUE(WaitUntil([] { return Navigation().IsOpenPopup(UIScreenName::RatePopup); }));
    support::MenuPlayer(*this).Settle();
    EXPECT_EQ(CurrentInventory().currentChapter, 1);
    EXPECT_TRUE(finger.CanPress("BattleButton"));
}

TEST_F(MainMenuScenario, DecliningAnEpicRunLeavesAnUnlockedEpicChapter) {
    BootAt(1);
    finger.Tap("BattleButton");
    WaitForScene(SceneType::Game);
    PlayUntil(battle::SaveChapterController::HaveSave);
    // Turns the saved run into an epic one without having to fight in that mode.
    SaveChapterModel run = battle::SaveChapterController::Load().value();
    run.gameMode = GameMode::Epic;
    ++run.bill.battle; // As if a profile that had fought more battles has given way to this one.
    battle::SaveChapterController::Save(run);
    // Chapter 1 is open in the normal mode. Choosing it makes the 0 expected after the refusal a
    // visible change.
    AppData::Instance()->SetCurrentChapter(1);
    Relaunch();
    ASSERT_TRUE(WaitUntil([this] { return finger.CanPress("YesNoPopup/no"); }));
    finger.Tap(Vec2(10, 10));
    Wait(1);
    EXPECT_TRUE(battle::SaveChapterController::HaveSave()) << "a tap beside the question is no answer";
    finger.Tap("YesNoPopup/no");
    // The mode of the declined run stays on, so the chosen chapter has to be one that is open in
    // epic mode.
    EXPECT_TRUE(AppData::Instance()->isEpic);
    EXPECT_EQ(CurrentInventory().currentChapter, 0);
    EXPECT_FALSE(battle::SaveChapterController::HaveSave());
}

} // namespace
} // namespace menu
