/*
 * Covers the windows and side buttons around the main menu: offers, daily drop, renaming,
 * announcements, chest panels, guide, chapter previews and the quest hub. Tests of the whole menu
 * boot it, settle it with MenuPlayer and touch it like a player, while those of single views start
 * from an empty scene and feed them data directly. Several call a view's method right after
 * tapping its button, to prove that a payment is guarded in the method and not just by the button.
 * What happens after a battle is staged by filling lastLevelData and loading the menu again,
 * without a fight.
 */
#include "app/NavigationManager.h"
#include "app/time/TimeManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/progression/PlayerXpService.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/input/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/InputField.h"
#include "menu/announcements/IntroduceItemUIData.h"
#include "menu/battletab/chapterinfo/ChapterPreviewPopUp.h"
#include "menu/battletab/chapterinfo/ChapterPreviewRewardInfoCard.h"
#include "menu/battletab/chapterinfo/ChapterStatPopUp.h"
#include "menu/battletab/chapters/ChapterButton.h"
#include "menu/battletab/sidebuttons/RightUI.h"
#include "menu/chests/rewards/RewardPanelCard.h"
#include "menu/chests/rewards/RewardSpriteMapping.h"
#include "menu/chests/rewards/RewardUI.h"
#include "menu/chests/slots/UnlockChestWithGem.h"
#include "menu/frame/MenuViewData.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/bars/ProfileTiles.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/guide/EnemyInfoCard.h"
#include "menu/guide/GuidePopup.h"
#include "menu/profile/ProfileStatTile.h"
#include "menu/shop/offers/OfferSlidingPanel.h"
#include "menu/shop/subscriptions/DailyDropCard.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using app::UIScreenName;
using foundation::SceneType;
using support::Finger;

// Unlike the fixture of MainMenuTest, this one leaves the deck as the boot provides it.
class MenuExtras : public support::GameTest {
protected:
    void BootAt(int lastUnlockedChapter) {
        BootTo(SceneType::MainMenu, {.lastUnlockedChapter = lastUnlockedChapter});
        support::MenuPlayer(*this).Settle();
    }
    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
    static bool Shows(UIScreenName popup) { return app::NavigationManager::Instance()->IsOpenPopup(popup); }
};

TEST_F(MenuExtras, ANewPlayerHasOnlyTheSettings) {
    BootAt(0);
    // CanPress asks whether a touch would reach the button, so one that is absent passes this
    // check just like one that is covered.
    for (const char* button : {"Offers", "SubscriptionButton", "LuckySpin", "Quests", "OfflineEarning", "QuestHub"})
        EXPECT_FALSE(Finger::CanPress(button)) << button;
    finger.Tap("Options");
    Wait(1);
    EXPECT_FALSE(Finger::CanPress("OptionsMenu/guide"));
    finger.Tap("OptionsMenu/settings");
    EXPECT_TRUE(Shows(UIScreenName::SettingPopup));
}

TEST_F(MenuExtras, TheDailyDropPaysOnceADay) {
    BootAt(2);
    finger.Tap("OfflineEarning");
    EXPECT_FALSE(Shows(UIScreenName::OfflineEarningPopup)) << "it is still locked";
    finger.Tap("SubscriptionButton");
    Wait(1);
    const int64_t before = Gems();
    // The card may lie outside the visible part of the list, where a tap would miss it.
    finger.ScrollTo(Finger::Find("DailyDrop/take"));
    finger.Tap("DailyDrop/take");
    const int64_t after = Gems();
    EXPECT_GT(after, before);
    // Goes past the button, so the claim itself has to refuse the second payment of the day.
    Scenes::Find<DailyDropCard>()->ClaimReward();
    EXPECT_EQ(Gems(), after);
    // Date() cuts off the time of day, so this is one second past the next midnight: 14:30 on one
    // day becomes 00:00:01 on the following one.
    app::TimeManager::SetServerTime(app::TimeManager::UtcNow().Date().AddDays(1).AddSeconds(1));
    EXPECT_TRUE(DailyDropCard::CanClaimDailyDrop());
    app::TimeManager::SetOnlineState(false);
    // Going offline removes the button at once, without a wait.
    EXPECT_FALSE(Finger::Find("SubscriptionButton"));
}

TEST_F(MenuExtras, ATapOnTheOffersButtonClosesItsPanelForGood) {
    BootAt(2);
    // The point is kept, so the second tap lands on the same spot whatever lies over the button by
    // then.
    const Vec2 button = Finger::PointOn(Finger::Find("Offers"));
    finger.Tap(button);
    Wait(1);
    EXPECT_TRUE(Finger::CanPress("OfferPanel/offer0"));
    EXPECT_FALSE(MainMenuUIMenu::Instance()->CanScroll());
    // Hides the panel and its dimmer by direct calls. The tap that follows must leave the panel
    // closed and give scrolling back to the pages, not open it anew.
    OfferSlidingPanel::Instance()->SlideOut();
    OfferSlidingPanel::Instance()->FadeOut();
    Wait(1);
    EXPECT_FALSE(Finger::CanPress("OfferPanel/offer0"));
    EXPECT_EQ(Finger::Find("OfferPanel/dimmer")->GetComponent<Image>()->GetColor().a, 0);
    finger.Tap(button);
    Wait(1);
    EXPECT_FALSE(OfferSlidingPanel::Instance()->IsOpen());
    EXPECT_TRUE(MainMenuUIMenu::Instance()->CanScroll());
}

TEST_F(MenuExtras, OnlyTheFirstAcceptedRenameIsFree) {
    BootAt(1);
    // One gem below the price. The purchase fails with 99 gems, succeeds with 100 and leaves 0.
    Hub().OverrideCurrency(99, CurrencyType::Gem);
    // Returns the name stored in the profile, so a refusal shows up as the old name.
    const auto rename = [&](const char* name, const char* button) {
        // A refused name can leave the popup open; the button that opens it is tapped just when
        // the popup is gone.
        if (!Shows(UIScreenName::ChangeNamePopup)) finger.TapWhenReady("rename");
        Wait(1);
        Finger::Find("ChangeNamePopup/input")->GetComponent<InputField>()->SetText(name);
        finger.Tap(button);
        Wait(1);
        return CurrentProfile().username;
    };
    finger.Tap("Profile");
    // Two letters are too few, and a name that differs from the present one in case alone is no
    // change. Neither refusal uses up the free rename, which then goes to " Sir Bob ", stored
    // without its outer spaces.
    EXPECT_EQ(rename("ab", "free"), "General");
    EXPECT_EQ(rename("GENERAL", "free"), "General");
    EXPECT_EQ(rename(" Sir Bob ", "free"), "Sir Bob");
    EXPECT_EQ(rename("Lady Ann", "buy"), "Sir Bob");
    Hub().OverrideCurrency(100, CurrencyType::Gem);
    EXPECT_EQ(rename("Lady Ann", "buy"), "Lady Ann");
    EXPECT_EQ(Gems(), 0);

    // The tile names a chapter one higher than its stored index, 2 becoming "Chapter 3". The entry
    // for index 4, whose last value is 0, does not count although it is further on.
    CurrentProfile().ChapterPlayDatas = {{{2, 5, 5}, {4, 5, 0}}};
    EXPECT_EQ(CampaignTiles()[0].FirstStat, "Chapter 3");
}

TEST_F(MenuExtras, AfterABattleEveryWindowComesBeforeTheMenuTakesTouches) {
    // Each entry writes what a finished battle would leave behind. They run after the boot, just
    // before the menu is loaded again.
    const std::pair<const char*, std::function<void()>> battles[] = {
        {"won", [] { AppData::Instance()->lastLevelData = {.hasPlayedChapter = true}; }},
        {"lost", [] { AppData::Instance()->lastLevelData = {.hasPlayerLost = true, .hasPlayedChapter = true}; }},
        {"won, with a new level and a new season", [] {
             AppData::Instance()->lastLevelData = {.hasPlayedChapter = true};
             CurrentProgression().playerLevel.currentLevel += 3;
             CurrentProfile().seasonPassState.seasonStartPopupSeen = false;
         }}};
    BootAt(4);
    for (const auto& [battle, finish] : battles) {
        SCOPED_TRACE(battle);
        finish();
        // Copied before the menu loads, because the menu clears the flag once it has dealt with
        // the loss.
        const bool isLost = AppData::Instance()->lastLevelData.hasPlayerLost;
        MyScene::LoadMenu();
        Wait(1);
        std::set<UIScreenName> windows;
        // The condition notes the open windows each time it is asked, so one that is answered and
        // closed later is still on record. It ends as soon as a touch would reach BattleButton.
        support::MenuPlayer(*this).AnswerUntil([&] {
            for (const Ref<app::UIPopup>& popup : Navigation().PopupList())
                windows.insert(popup->Name());
            return Finger::CanPress("BattleButton");
        });
        EXPECT_EQ(windows.contains(UIScreenName::OfferPackPopup), !isLost);
        // From here on the player could be touching the menu, so a window that still turns up is
        // reported by name as late.
        Wait(5);
        for (const Ref<app::UIPopup>& popup : Navigation().PopupList())
            ADD_FAILURE() << "late: " << EnumName(popup->Name());
    }
}

TEST_F(MenuExtras, AfterABattleTheNextWindowDoesNotWaitForTheRewards) {
    BootAt(4);
    AppData::Instance()->lastLevelData = {.hasPlayerLost = true, .hasPlayedChapter = true};
    // Three levels gained give the menu rewards to present, which must not hold up the next
    // window.
    CurrentProgression().playerLevel.currentLevel += 3;
    MyScene::LoadMenu();
    // The splash has to be seen first; otherwise the wait for its end could succeed before it has
    // appeared. The half second below counts from that end.
    ASSERT_TRUE(WaitUntil([] { return Navigation().IsSplashActive(); }));
    ASSERT_TRUE(WaitUntil([] { return !Navigation().IsSplashActive(); }));
    EXPECT_TRUE(WaitUntil([] { return Navigation().IsOpenAnyPopup(); }, 0.5));
}

TEST_F(MenuExtras, AMenuOpenedAnewForAnotherLanguageOffersNothing) {
    BootAt(4);
    // The single second lets the old menu go before the wait of up to ten looks for the offer in
    // the new one.
    const auto makesOffer = [this] {
        MyScene::LoadMenu();
        Wait(1);
        return WaitUntil([] { return Shows(UIScreenName::OfferPackPopup); }, 10);
    };
    EXPECT_TRUE(makesOffer());
    // The change of language silences one opening of the menu. The one after it makes its offer
    // again.
    CurrentProfile().localizationId = "fr";
    EXPECT_FALSE(makesOffer());
    EXPECT_TRUE(makesOffer());
}

TEST_F(MenuExtras, ALevelUpIsPaidOnceEvenIfTheGameEndsWithItsPopupOpen) {
    const auto levelUp = [] { CurrentProgression().playerLevel.currentLevel = 3; };
    BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 2, .edit = levelUp, .hasSeenAllNews = false});
    finger.TapWhenReady("OfferPack/close");
    ASSERT_TRUE(WaitUntil([] { return Shows(UIScreenName::AnnouncementPopup); }, 10));
    // Counted while the popup is open and the reward still unpaid. The profile is then saved, and
    // the relaunch takes the place of closing the popup.
    const int64_t gems = Gems();
    Hub().SaveProfile();
    // The first launch pays 3 * 20 = 60 gems for the three levels. The second has to find the same
    // balance, which shows that the payment was remembered.
    for (int launch = 0; launch < 2; ++launch) {
        Relaunch();
        support::MenuPlayer(*this).Settle();
        EXPECT_EQ(Gems(), gems + 3 * 20) << "for each level";
    }
    EXPECT_THAT(CurrentProfile().seenAnnouncements, testing::SizeIs(3)) << "level, chapter and quests";
}

TEST_F(MenuExtras, ANewBossPausesTheBattleAndPaysOnce) {
    BootTo(SceneType::Game, {.hasSeenAllNews = false});
    const int64_t gems = Gems();
    // An ordinary enemy comes first, to show that not just any spawn is announced here.
    battle::WaveManager::OnEnemySpawned({.enemyType = EnemyType::Infantry});
    EXPECT_FALSE(Shows(UIScreenName::AnnouncementPopup));
    const WaveBossData boss{.bossType = AppData::Instance()->bossResources->bossDatas[0].bossType};
    battle::WaveManager::OnBossSpawned(boss);
    // The same boss spawns twice before the popup is answered. One popup and one payment of 20
    // gems have to come of it.
    battle::WaveManager::OnBossSpawned(boss);
    // The battle stands still while the announcement is open.
    EXPECT_EQ(Time::Scale(), 0);
    finger.TapWhenReady("AnnouncementPopup/ok");
    Wait(1);
    EXPECT_FALSE(Shows(UIScreenName::AnnouncementPopup));
    EXPECT_EQ(Gems(), gems + 20);
}

TEST_F(MenuExtras, TheChestPanelsPayOnceAndSumPrints) {
    BootAt(1);
    const ChestData& chest = *AppData::Instance()->chestResources->Get(ChestType::Gold);
    int payments = 0;
    Scenes::Find<UnlockChestWithGem>()->UpdateView(chest, [&] { ++payments; }, "12");
    Wait(1);
    finger.Tap("ChestPanels/pay");
    // Called directly after the tap, when the button has done its part, so that the panel itself
    // must refuse to pay again.
    Scenes::Find<UnlockChestWithGem>()->PayGem();
    EXPECT_EQ(payments, 1);

    DataRewardResult result;
    // Two prints for the same turret have to share one card, so there is a card0 but no card1.
    result.blueprintItems.resize(2);
    for (BlueprintItem& prints : result.blueprintItems)
        prints.turretType = TurretType::Cannon;
    const auto panel = Scenes::Find<RewardUI>();
    panel->Show();
    Await(panel->UpdateData(result, chest));
    EXPECT_TRUE(Finger::Find("ChestPanels/card0"));
    EXPECT_FALSE(Finger::Find("ChestPanels/card1"));
}

TEST_F(MenuExtras, TroopsAreGroupedBehindTheirMostNumerousKind) {
    using enum EnemyType;
    BootAt(1);
    std::vector<EnemyType> order;
    // Infantry with 30 leads and draws its heavy kind along, so HeavyInfantry with 10 stands
    // before Ranger with 20. Sorting by count alone would give Infantry, Ranger, HeavyInfantry.
    for (const auto& troop : GetSortedEnemyList({{HeavyInfantry, 10}, {Ranger, 20}, {Infantry, 30}}))
        order.push_back(troop.EnemyType);
    EXPECT_THAT(order, testing::ElementsAre(Infantry, HeavyInfantry, Ranger));
}

TEST_F(MenuExtras, TheHeaderHoldsTheOldLevelUntilTheGainIsPlayed) {
    BootAt(1);
    const auto shownLevel = [] { return Finger::Find("Profile/level")->GetComponent<Text>()->GetText(); };
    // One point more than the first level costs, so the gain crosses exactly one level.
    const XpGainResult gain = PlayerXpService::GrantXp(PlayerXpService::CalculateLevelCost(0) + 1, "test");
    // Marks the menu as entered from a battle, so the header keeps the old level until the
    // animation has played.
    AppData::Instance()->lastLevelData.hasPlayedChapter = true;
    HeaderUI::Find()->UpdateProfileHud();
    EXPECT_EQ(shownLevel(), std::to_string(gain.OldLevel));
    Await(HeaderUI::Find()->PlayProfileXpAnimation());
    EXPECT_EQ(shownLevel(), std::to_string(gain.OldLevel + 1));
    // Playing the gain uses it up, so a later visit has nothing to play again.
    EXPECT_FALSE(PlayerXpService::TryGetLastXpGainResult());
}

TEST_F(MenuExtras, TheLossHintCanBeSwitchedOffForGood) {
    BootAt(1);
    AppData::Instance()->lastLevelData.hasPlayerLost = true;
    Scenes::Load("MainMenu");
    // The offer comes before the hint and has to be closed to reach it.
    finger.TapWhenReady("OfferPack/close");
    finger.TapWhenReady("HintPopup/never");
    finger.Tap("HintPopup/close");
    EXPECT_TRUE(CurrentProfile().hintPanelDismissed);
    EXPECT_FALSE(AppData::Instance()->lastLevelData.hasPlayerLost);
}

TEST_F(MenuExtras, TheGuideKeepsItsPageAndItsCards) {
    BootAt(9);
    const auto guide = Navigation().ShowPopup<GuidePopup>(UIScreenName::GuidePopup);
    // Includes inactive cards, so the number does not depend on the tab that is open.
    const size_t cards = guide->GetComponentsInChildren<EnemyInfoCard>(true).size();
    // Leaves the guide on a tab to be recognised after closing and reopening. The reference guide
    // is used again below, as the popup comes back as the same object.
    guide->SelectTab(GuidePanelType::Booster);
    Await(Navigation().CloseTopPopupAsync());
    Navigation().ShowPopup(UIScreenName::GuidePopup);
    std::string boosters;
    // Inactive texts are left out here, so the boosters' wording is found only if their page is
    // the one on show.
    for (const Ref<Text>& text : guide->GetComponentsInChildren<Text>())
        boosters += text->GetText() + "\n";
    EXPECT_THAT(boosters, testing::HasSubstr("a chicken for 6 seconds."));
    // Opening the guide a second time must not build its cards twice.
    EXPECT_EQ(guide->GetComponentsInChildren<EnemyInfoCard>(true).size(), cards);
    finger.TapWhenReady("bossTab");
    finger.TapWhenReady("GuidePopup/Opponent");
    EXPECT_TRUE(Shows(UIScreenName::BossInfoPopup));
}

TEST_F(MenuExtras, AChaptersTallyCountsBossEntriesAndItsRewardsMerge) {
    support::BootToEmptyScene(*this);
    ChapterConfig chapter;
    WaveData wave;
    wave.waveEnemyDatas = AppData::Instance()->GetChapters()[0]->waveConfig.waveEnemyDatas[0].waveEnemyDatas;
    // Cut down to one kind of enemy with a count of 5. The wave is used twice, which makes 5 + 5 =
    // 10 troops.
    wave.waveEnemyDatas.resize(1);
    wave.waveEnemyDatas[0].count = 5;
    wave.waveBossDatas = {{.bossType = AppData::Instance()->bossResources->bossDatas[0].bossType, .count = 3}};
    chapter.waveConfig.waveEnemyDatas = {wave, wave};
    const ChapterTally tally = ChapterTally::Of(chapter);
    ASSERT_EQ(tally.troops.size(), 1u);
    EXPECT_EQ(tally.troops[0].GroundEnemyCount, 10);
    // Each boss entry counts once per wave whatever its own count says: two waves with one entry
    // of 3 give 2 names, not 6.
    EXPECT_EQ(tally.bossNames.size(), 2u);

    chapter.chapterRewards.resize(2);
    chapter.chapterRewards[0].chapterRewards = {{RewardType::Coin, 100}, {RewardType::Turret, 2}};
    chapter.chapterRewards[1].chapterRewards = {{RewardType::Turret, 3}, {RewardType::Coin, 50}};
    // The coins add up to 100 + 50 = 150, but the turret keeps the 2 of its first entry and does
    // not become 5. The kinds stay in the order of their first appearance.
    EXPECT_THAT(ChapterButton::MergeRewards(chapter),
                testing::ElementsAre(testing::Field(&Reward::Amount, 150), testing::Field(&Reward::Amount, 2)));
}

TEST_F(MenuExtras, EveryChaptersPreviewFitsTheScreenWithItsChests) {
    support::BootToEmptyScene(*this);
    const auto popup = Navigation().ShowPopup<ChapterPreviewPopUp>(UIScreenName::ChapterPreviewPopUp);
    Wait(1);
    // Indexed by the chapter's season. Seasons above 4 use the last entry, so a season of 7
    // expects 4 chests.
    constexpr size_t kChestsOfChapter[] = {1, 2, 2, 3, 4};
    for (const auto& chapter : AppData::Instance()->GetChapters()) {
        SCOPED_TRACE(chapter->season);
        // The same popup is filled again for each chapter, so cards left over from the one before
        // would spoil the count.
        popup->InitView(*chapter);
        Step(2);
        EXPECT_EQ(popup->GetComponentsInChildren<ChapterPreviewRewardInfoCard>().size(),
                  kChestsOfChapter[std::min(chapter->season, 4)]);
        EXPECT_LT(RectTransform::Of(Finger::Find("ChapterPreviewPopUp/frame"))->ScreenRect().Size().y,
                  Screen::Size().y);
    }
    finger.Tap("ChapterPreviewPopUp/great");
    Wait(1);
    EXPECT_TRUE(Finger::Find("great/maybe"));
    // A tap in the corner closes the list of contents but leaves the popup beneath it open.
    finger.Tap(Vec2(5, 5));
    EXPECT_FALSE(Finger::Find("great/maybe"));
    EXPECT_TRUE(Shows(UIScreenName::ChapterPreviewPopUp));
}

TEST_F(MenuExtras, ATapOnTheListOfAChestsContentsDoesNotOpenItAnew) {
    BootAt(2);
    Navigation()
        .ShowPopup<ChapterPreviewPopUp>(UIScreenName::ChapterPreviewPopUp)
        ->InitView(*AppData::Instance()->GetChapters()[0]);
    finger.TapWhenReady("ChapterPreviewPopUp/silver");
    Wait(1);
    const Ref<RectTransform> list = RectTransform::Of(Finger::Find("silver/details"));
    finger.Tap(list->ScreenRect().Center());
    Step(2);
    // A scale other than 1 two frames after the tap would mean that the opening animation is
    // running again.
    EXPECT_EQ(list->LocalScale().x, 1);
}

TEST_F(MenuExtras, TheQuestHubUnfoldsItsButtonWhichOpensThePanel) {
    BootAt(2);
    Finger::Find("QuestHub")->GetComponent<RightUI>()->InitView(); // A second time must not stack the handlers.
    finger.Tap("QuestHub");
    // The button stays unfolded after the panel closes, so the second visit does not touch
    // QuestHub again.
    for (int visit = 0; visit < 2; ++visit) {
        finger.TapWhenReady("QuestArea/questHelp");
        EXPECT_FALSE(Finger::CanPress("BattleButton"));
        // This swipe would turn to the collection if the panel let it through to the pages.
        finger.Swipe(Screen::Size() * Vec2(0.3f, 0.55f), Screen::Size() * Vec2(0.8f, 0.55f));
        EXPECT_EQ(MainMenuUIMenu::Instance()->GetCurrentPage(), kBattlePage);
        finger.TapWhenReady("QuestPanel/close");
    }
    finger.Tap("QuestHub");
    EXPECT_FALSE(Finger::Find("QuestArea"));

    finger.Tap("QuestHub");
    // One touch does two things: it folds the quest area and opens the options.
    finger.Tap("Options");
    EXPECT_FALSE(Finger::Find("QuestArea")) << "a touch beside it closes it";
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("OptionsMenu/settings"); }));
    Wait(1);
    finger.Tap("Chapter");
    EXPECT_TRUE(WaitUntil([] { return !Finger::Find("OptionsMenu"); }));
}

TEST_F(MenuExtras, TheViewsThatNoScreenOpensShowTheirData) {
    support::BootToEmptyScene(*this);
    const Ref<SceneObject> canvas = Build("<Canvas/>");
    const auto pictureOf = [](const char* path) { return Finger::Find(path)->GetComponent<Image>()->GetSprite(); };
    const auto card = std::make_shared<CardToUnlockViewData>();
    // A view shows the very sprite it was given, which the comparison of the two sprites confirms.
    card->card = Sprite("icons/gem");
    Prefab("menu/CardToUnlock").Instantiate<app::UIMenu>(canvas)->Show(card);
    EXPECT_TRUE(pictureOf("CardToUnlock/card") == card->card);

    const auto missionView = Prefab("menu/ChapterMission").Instantiate<app::UIMenu>(canvas);
    const auto mission = std::make_shared<ChapterMissionViewData>();
    mission->chapterSprite = Sprite("icons/coin");
    missionView->Show(mission);
    // Data of the wrong type is refused: the view keeps its earlier picture and logs one error.
    // The exchange takes that error out of the list as it counts it.
    missionView->Show(card);
    EXPECT_TRUE(pictureOf("ChapterMission/island") == mission->chapterSprite);
    EXPECT_THAT(std::exchange(errors, {}), testing::SizeIs(1));

    Prefab("share/StatPopup").Instantiate<app::UIPopup>(canvas)->Show({});
    EXPECT_EQ(Finger::Find("ShareGameStatPopup/title")->GetComponent<Text>()->GetText(), "Battle stats");

    // The attribute refers to the other element by its id. After InitView that element can no
    // longer be found.
    const auto group = Build(R"(<Rect><RewardPanelCard rewarsCards="#prize"/><Rect id="prize"/></Rect>)", canvas);
    group->GetComponent<RewardPanelCard>()->InitView();
    EXPECT_FALSE(Finger::Find("prize"));

    Build(R"(<Use template="menu/profile/_Tile" name="Tile"/>)", canvas)
        ->GetComponent<ProfileStatTile>()
        ->UpdateView(LevelTile());
    // A tile built from this data has an icon and no picture, so the place for the picture must be
    // gone.
    EXPECT_TRUE(pictureOf("Tile/icon"));
    EXPECT_FALSE(Finger::Find("Tile/picture"));
}

TEST_F(MenuExtras, TheLastCompleteSpriteMappingHolds) {
    // Three entries share a name. The last has no sprite and is passed over, so the second wins
    // over the first. Names are compared with their case, so "coin" finds nothing.
    const RewardSpriteMapping table{{{"Coin", Sprite("icons/gem")}, {"Coin", Sprite("icons/coin")}, {"Coin", {}}}};
    EXPECT_TRUE(table.GetSpriteForReward("Coin") == Sprite("icons/coin"));
    EXPECT_FALSE(table.GetSpriteForReward("coin"));
}

} // namespace
} // namespace menu
