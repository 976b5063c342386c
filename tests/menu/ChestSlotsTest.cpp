#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
#include "data/files/DataSecurityManager.h"
#include "data/quests/QuestConfig.h"
#include "data/store/SubscriptionDates.h"
#include "economy/chests/ChestRewardHelper.h"
#include "engine/assets/Content.h"
#include "engine/core/Worker.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "menu/chests/slots/ChestManager.h"
#include "menu/chests/slots/ChestPanelPopup.h"
#include "menu/chests/slots/ChestRules.h"
#include "menu/chests/slots/ChestView.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/chests/ShopChest.h"
#include "monetization/ads/AdPlacements.h"
#include "online/notifications/LocalNotificationManager.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"
#include "sandbox/StandIn.h"
#include "sandbox/ads/AdPlayer.h"
#include "support/ChestStock.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using app::TimeManager;
using app::UIScreenName;
using support::LockedChest;
using support::ReadyChest;
using support::UnlockingChest;
using enum ChestViewState;

Task<> KeepAnswer(Task<bool> question, std::optional<bool>* answer) {
    *answer = co_await question;
}

class ChestSlots : public support::GameTest {
protected:
    void BootWith(const std::function<std::vector<ActiveChest>()>& chests, int gems = 500, int chapter = 2) {
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = chapter, .edit = [&] {
                                                     support::StockChests(chests());
                                                     Hub().AddCurrency(gems - int(Gems()), CurrencyType::Gem, false,
                                                                       SinkSourceReason::ChestReward);
                                                 }});
        Settle();
    }
    void Settle() { support::MenuPlayer(*this).Settle(); }
    void Press(int slot, const std::string& button) {
        finger.Tap(fmt::format("Chest{}", slot));
        finger.TapWhenReady("ChestPanelPopup/" + button);
    }
    static void PayForNoAdverts() {
        SubscriptionData& subscription = AppData::Instance()->shopResources->subscriptionData.at(0);
        subscription.includeNoAd = true;
        data::SubscriptionDates::Write(CurrentAccount().endSubscriptionsDate, subscription.sku,
                                       DateTime::Utc(2030, 1, 1));
    }
    bool IsNotifying() { return Device().preferences->GetString(kPending).find("chest_Gold") != std::string::npos; }

    static constexpr const char* kPending = online::LocalNotificationManager::ScheduledNotificationsPrefsKey;
    static menu::ChestManager& Manager() { return *menu::ChestManager::Instance(); }
    static menu::ChestViewState State(int slot) { return Manager().ChestViews()[slot]->CurrentState(); }
    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
    static int64_t Coins() { return Hub().GetCurrencyBalance(CurrencyType::Coin); }
};

TEST(ChestRules, TheRemainingTimeIsPricedByTheMinute) {
    const DateTime now = DateTime::Utc(2026, 3, 10);
    for (const auto& [seconds, gems] : {std::pair{0, 0}, {10, 1}, {150, 1}, {1800, 12}, {10800, 72}}) {
        ActiveChest chest;
        chest.SetChestSaveTime(now.AddSeconds(seconds));
        EXPECT_EQ(menu::ChestRules::CalculateGemCostForChest(chest, now), gems) << seconds;
    }
}

TEST_F(ChestSlots, ALockedChestCostsItsFullPriceAndOpensAlone) {
    BootWith([] { return std::vector{LockedChest(ChestType::Plat), LockedChest(ChestType::Plat)}; }, 100);
    Press(1, "openNow");
    Settle();
    EXPECT_EQ(Gems(), 4);
    EXPECT_EQ(State(1), None);

    Press(0, "openNow");
    Settle();
    EXPECT_EQ(Gems(), 4);
    EXPECT_EQ(State(0), Locked);
}

TEST_F(ChestSlots, OpeningBothPaysOnceAndPresentsEach) {
    BootWith([] { return std::vector{UnlockingChest(ChestType::Silver, 30), LockedChest(ChestType::Gold)}; });
    ASSERT_EQ(State(1), Queued);
    Press(1, "openBoth");
    for (int chest = 0; chest < 2; ++chest) {
        support::MenuPlayer(*this).SettleUntil("ShopChestRewardsPopup/continue");
        Wait(1);
        finger.Tap("ShopChestRewardsPopup/continue");
    }
    EXPECT_EQ(Gems(), 500 - 12 - 48);
    EXPECT_TRUE(Manager().ActiveChests().empty());
}

TEST_F(ChestSlots, EverySaveHoldsAnOpenedChestsPriceAndItsEmptySlotOrNeither) {
    BootWith([] { return std::vector{UnlockingChest(ChestType::Silver, 30), LockedChest(ChestType::Gold)}; });
    const int64_t spentBefore = CurrentProfile().spentGem;
    StartDetached(Manager().OpenChestWithGem(Manager().ActiveChests()[1]));
    std::set<std::pair<size_t, int64_t>> saved;
    for (int frame = 0; frame < 5; ++frame) {
        Worker::Drain();
        const std::string text = Device().files->Read(DataHub::kProfileFileName).value();
        const auto profile = FromJsonText<UserProfile>(DataSecurityManager::EnsureChecksum(text).value());
        saved.emplace(profile.chestData->Chests.size(), profile.spentGem - spentBefore);
        Step();
    }
    EXPECT_THAT(saved, testing::ElementsAre(std::pair(0, 60), std::pair(1, 48), std::pair(2, 0)));
}

TEST_F(ChestSlots, AnOpenPanelAsksForTheGemsOfTheMomentAndTakesATapAtOnce) {
    BootWith([] { return std::vector{UnlockingChest(ChestType::Great, 350), LockedChest(ChestType::Plat)}; });
    const auto shownPrice = [](const char* button) {
        return support::Finger::Find(button)->FindDescendant("price")->GetComponent<Text>()->GetText();
    };
    finger.Tap("Chest1");
    Wait(1);
    EXPECT_EQ(shownPrice("openBoth"), "236");
    TimeManager::EditUtcNow(3 * 3'600'000);
    EXPECT_TRUE(WaitUntil([&] { return shownPrice("openBoth") == "164"; }));
    finger.Tap("ChestPanelPopup/close");
    Wait(1);
    finger.Tap("Chest0");
    Wait(1);
    EXPECT_EQ(shownPrice("openNow"), "68");
    TimeManager::EditUtcNow(3'600'000);
    ASSERT_TRUE(WaitUntil([&] { return shownPrice("openNow") == "44"; }));
    finger.Tap("openNow");
    Wait(1);
    EXPECT_EQ(Gems(), 500 - 44);
}

TEST_F(ChestSlots, WhoTapsOnAtTheNextChestPaysNoPriceUnread) {
    BootWith([] { return std::vector{LockedChest(ChestType::Gold), LockedChest(ChestType::Gold)}; });
    finger.Tap("Chest0");
    Wait(1);
    const Vec2 start = support::Finger::PointOn(support::Finger::Find("ChestPanelPopup/start"));
    finger.Tap(start);
    Wait(1);
    finger.Tap("Chest1");
    Wait(1);
    finger.Tap(start);
    Wait(1);
    EXPECT_EQ(Gems(), 500);
}

TEST_F(ChestSlots, TheQuestForBattleChestsCountsNoOthers) {
    BootWith([] { return std::vector{ReadyChest(ChestType::Silver)}; });
    finger.Tap("Chest0");
    Settle();
    ASSERT_TRUE(ShopChest(*ShopCatalogue::FindItem(SectionTypes::Gacha, ShopChest::STANDARD_CHEST)).OpenForAd());
    const auto& quests = data::QuestLists::Shipped().DailyQuests;
    EXPECT_EQ(std::ranges::find(quests, "DailyChest", &data::QuestConfig::QuestName)->GetCurrentProgress(), 1);
}

TEST_F(ChestSlots, WithoutGemsALockedShopSaysSoOverThePanel) {
    BootWith([] { return std::vector{LockedChest(ChestType::Gold)}; }, 0, 0);
    Hub().OverrideCurrency(0, CurrencyType::Gem);
    Press(0, "openNow");
    EXPECT_TRUE(WaitUntil([] { return bool(support::Finger::Find("toastBanner")); }));
    EXPECT_TRUE(Navigation().IsOpenPopup(UIScreenName::ChestPanelPopup));
}

TEST_F(ChestSlots, AChestOpensOnceEvenIfTheGameEndsDuringItsShow) {
    BootWith([] { return std::vector{ReadyChest(ChestType::Silver)}; });
    const int64_t before = Coins();
    Manager().ChestViews()[0]->OnChestClicked(Manager().ChestViews()[0]);
    Manager().ChestViews()[0]->OnChestClicked(Manager().ChestViews()[0]);
    Wait(0.5);
    Relaunch();
    EXPECT_EQ(Coins() - before, economy::ChestRewardHelper::CalculateCoinCount(
                                    *menu::ChestRules::GetChestDataByType(ChestType::Silver), 1, 1));
    EXPECT_TRUE(Manager().ActiveChests().empty());
}

TEST_F(ChestSlots, AFinishedUnlockClosesItsPanelAndNoOtherPopup) {
    BootWith([] { return std::vector{LockedChest(ChestType::Gold)}; });
    Press(0, "start");
    Settle();
    finger.Tap("Chest0");
    Wait(1);
    Navigation().ShowError("_OK");
    TimeManager::EditUtcNow(3 * 3'600'000);
    Wait(3);
    EXPECT_EQ(State(0), Ready);
    finger.Tap("ErrorViewPopup/ok");
    Wait(2);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(ChestSlots, AnUnlockGoesOnWhenTheDateWasAheadForAMoment) {
    constexpr int kDay = 24 * 3'600'000;
    BootWith([] { return std::vector{UnlockingChest(ChestType::Gold, 30)}; });
    TimeManager::EditUtcNow(kDay);
    Wait(2);
    EXPECT_EQ(State(0), Ready);
    TimeManager::EditUtcNow(-kDay);
    Wait(2);
    EXPECT_EQ(State(0), Unlocking);
}

TEST_F(ChestSlots, AChestOpenedEarlyLeavesNoTimerToCloseAnothersPanel) {
    BootWith([] { return std::vector{LockedChest(ChestType::Gold), LockedChest(ChestType::Gold)}; });
    Press(0, "start");
    Await(Manager().OpenChestWithGem(Manager().ActiveChests()[0]));
    Settle();
    finger.Tap("Chest1");
    TimeManager::EditUtcNow(4 * 3'600'000);
    Wait(3);
    EXPECT_TRUE(Navigation().IsOpenPopup(UIScreenName::ChestPanelPopup));

    // The hop ends where it began.
    const auto panel = Scenes::FindAll<menu::ChestPanelPopup>().at(0);
    const Ref<Transform> picture = panel->Owner()->FindDescendant("chest")->GetTransform();
    const Vec3 rest = picture->LocalPosition();
    panel->PlayShowAnimation();
    Step(3);
    EXPECT_GT(picture->LocalPosition().y, rest.y);
    Wait(1);
    EXPECT_NEAR(picture->LocalPosition().y, rest.y, 0.01);
}

TEST_F(ChestSlots, AChestWhoseShowFailsIsStillPaidAndGone) {
    BootWith([] { return std::vector{ReadyChest(ChestType::Gold)}; });
    Content::Provide("templates/screens/ShopChestRewardsPopup.xml", "<Rect/>");
    const int64_t before = Coins();
    finger.Tap("Chest0");
    Wait(1);
    ExpectError("No UI screen prefab");
    ExpectError("could not be shown");
    EXPECT_GT(Coins(), before);
    EXPECT_THAT(CurrentProfile().chestData->Chests, testing::IsEmpty());
}

TEST_F(ChestSlots, RemovalAfterARestartCancelsTheNotification) {
    BootWith([] { return std::vector{LockedChest(ChestType::Gold)}; });
    Press(0, "start");
    EXPECT_TRUE(IsNotifying());
    Relaunch();
    Settle();
    Press(0, "remove");
    finger.TapWhenReady("RemoveChestConfirmationPopup/confirm");
    finger.TapWhenReady("SandboxAd/continue");
    Wait(2);
    EXPECT_EQ(State(0), None);
    EXPECT_EQ(Manager().CurrentDeleteCount(), 2);
    EXPECT_FALSE(IsNotifying());
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(ChestSlots, SpeedUpsRunOutAndReturnAtMidnight) {
    BootWith([] { return std::vector{UnlockingChest(ChestType::Great, 24 * 60)}; });
    const DateTime end = Manager().ActiveChests()[0]->ChestSaveTime();
    finger.Tap("Chest0");
    for (int ad = 0; ad < 3; ++ad) {
        finger.TapWhenReady("ChestPanelPopup/speedUp");
        finger.TapWhenReady("SandboxAd/continue");
        Wait(1);
    }
    EXPECT_EQ(Manager().ActiveChests()[0]->ChestSaveTime(), end.AddHours(-3));
    EXPECT_FALSE(finger.CanPress("ChestPanelPopup/speedUp"));
    TimeManager::EditUtcNow(13 * 3'600'000);
    Wait(2);
    EXPECT_EQ(Manager().CurrentSpeedUpCount(), 3);
}

TEST_F(ChestSlots, WithoutAdvertsThreeQuickTapsTakeThreeHours) {
    BootWith([] {
        PayForNoAdverts();
        return std::vector{UnlockingChest(ChestType::Great, 350)};
    });
    const DateTime end = Manager().ActiveChests()[0]->ChestSaveTime();
    const Rect chest = RectTransform::Of(support::Finger::Find("Chest0"))->ScreenRect();
    for (int tap = 0; tap < 2; ++tap) {
        finger.Tap(chest.Min() + chest.Size() * Vec2(0.6f, 0.85f));
        Wait(0.5);
    }
    EXPECT_EQ(Manager().CurrentSpeedUpCount(), 3) << "the second tap was meant for the chest";
    Wait(0.5);
    for (int hour = 0; hour < 3; ++hour) {
        finger.Tap("ChestPanelPopup/speedUp");
        Wait(0.5);
    }
    EXPECT_EQ(Manager().ActiveChests()[0]->ChestSaveTime(), end.AddHours(-3));
}

TEST_F(ChestSlots, AnAdThatEndsAfterItsChestIsGoneUsesNothing) {
    BootWith([] { return std::vector{UnlockingChest(ChestType::Gold, 120)}; });
    const menu::ChestPtr chest = Manager().ActiveChests()[0];
    Manager().SpeedUpChest(chest);
    Await(Manager().OpenChestWithGem(chest));
    finger.TapWhenReady("SandboxAd/continue");
    Wait(1);
    EXPECT_EQ(Manager().CurrentSpeedUpCount(), 3);
}

TEST_F(ChestSlots, TheAdWaitTellsWhetherTheAdPaidOnceThePlayerIsBack) {
    BootWith([] { return std::vector<ActiveChest>(); });
    std::optional<bool> paid;
    const auto showAd = [&] {
        paid.reset();
        StartDetached(KeepAnswer(Manager().ShowAdForChestAction(monetization::AdPlacements::BoostChest), &paid));
    };

    showAd();
    finger.TapWhenReady("SandboxAd/close");
    Wait(2);
    EXPECT_EQ(paid, false);

    showAd();
    ASSERT_TRUE(WaitUntil([&] { return finger.CanPress("SandboxAd/continue"); }, 40));
    Application::SetFocused(false);
    sandbox::Find<sandbox::AdPlayer>(Device()).Close();
    Wait(2);
    EXPECT_EQ(paid, std::nullopt);
    Application::SetFocused(true);
    Wait(2);
    EXPECT_EQ(paid, true);

    TimeManager::SetOnlineState(false);
    EXPECT_FALSE(Await(Manager().ShowAdForChestAction(monetization::AdPlacements::BoostChest)));

    PayForNoAdverts();
    EXPECT_TRUE(Await(Manager().ShowAdForChestAction(monetization::AdPlacements::BoostChest)));
}

TEST_F(ChestSlots, TheOfflineCoverLiftsFromAReadyChestAndAnUnknownKindIsHarmless) {
    BootWith([] { return std::vector{UnlockingChest(ChestType::Gold, 1), LockedChest(ChestType::None)}; });
    TimeManager::SetOnlineState(false);
    Wait(1);
    EXPECT_TRUE(finger.CanPress("Chest0/offline"));
    ChestView& emptied = *Manager().ChestViews()[2];
    emptied.SetState(Locked);
    emptied.UpdateView({Locked, ChestType::Tutorial});
    EXPECT_FALSE(finger.CanPress("Chest2/offline"));
    emptied.SetState(None);
    EXPECT_TRUE(finger.CanPress("Chest2/offline"));
    TimeManager::EditUtcNow(60'000);
    Wait(2);
    EXPECT_TRUE(finger.CanPress("Chest0"));
    EXPECT_FALSE(finger.CanPress("Chest0/offline"));
}

TEST_F(ChestSlots, ThePreviewSumsPrintsAndEqualCards) {
    BootWith([] { return std::vector<ActiveChest>(); });
    const auto item = [](RewardType type, const char* text, int amount) {
        return RewardItemDTO{.text = text, .amount = amount, .rewardType = type};
    };
    const RewardItems merged = menu::ChestPanelPopup::MergeForPreview(
        {item(RewardType::Blueprint, "A", 3), item(RewardType::Blueprint, "B", 2), item(RewardType::Turret, "A", 1),
         item(RewardType::Turret, "B", 1), item(RewardType::Turret, "A", 1)});
    ASSERT_EQ(merged.size(), 3u);
    EXPECT_EQ(merged[0].rewardType, RewardType::RandomBlueprint);
    EXPECT_EQ(merged[0].amount, 5);
    EXPECT_EQ(merged[1].amount, 2);
}

} // namespace
} // namespace menu
