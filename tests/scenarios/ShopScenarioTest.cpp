#include "support/GameTest.h"

#include "app/time/TimeManager.h"
#include "battle/GameUI.h"
#include "battle/ui/screen/HeaderUI.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/shop/ShopResources.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "data/store/SubscriptionDates.h"
#include "data/store/SubscriptionManager.h"
#include "engine/input/Screen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/ShopBadgeResolver.h"
#include "menu/frame/bars/SubscribeButtonInfo.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/chests/ShopChest.h"
#include "menu/shop/currency/DailyCoins.h"
#include "menu/shop/daily/DailySectionItemView.h"
#include "menu/shop/elements/ElementViewPopup.h"
#include "menu/shop/elements/ShopElementsView.h"
#include "menu/shop/packs/ChapterSectionItemView.h"
#include "menu/shop/sections/ShopDetailView.h"
#include "menu/shop/sections/ShopSectionView.h"
#include "menu/shop/subscriptions/DailyDropCard.h"
#include "menu/shop/subscriptions/SubscriptionPopUp.h"
#include "sandbox/online/DeviceDate.h"
#include "sandbox/online/FileNotifications.h"
#include "sandbox/store/Till.h"
#include "support/BattleDriver.h"
#include "support/MenuPlayer.h"
#include "support/StoreChoice.h"

namespace menu {
namespace {

using support::Finger;

class ShopScenario : public support::GameTest {
protected:
    void OpenShop(int lastUnlockedChapter = 4) {
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = lastUnlockedChapter});
        Settle();
    }

    void Settle() { support::MenuPlayer(*this).Settle(); }

    static Ref<BaseSectionItemView> Card(SectionType section, size_t index) {
        return ShopTabUI::Instance->GetShopListView()->FindSection(section)->SectionItemViews().at(index);
    }

    static const DailyDeal& Deal(size_t slot) {
        return Card(SectionType::DailyDeals, slot).As<DailySectionItemView>()->Deal();
    }

    void Visit(SectionType section) {
        ShopTabUI::Instance->MoveToShopSection(section, false);
        Wait(1.5);
    }

    void Tap(Finger::Target target) {
        finger.Tap(target);
        Wait(1);
    }

    void Answer(std::string_view path) {
        finger.TapWhenReady(path);
        Wait(1);
    }

    /// Closes the menu's greetings until the list of goods comes up.
    bool AreLateGoodsShown() {
        return WaitUntil([] {
            const bool isOpen = Navigation().IsOpenPopup(app::UIScreenName::RewardPreviewPopup);
            if (!isOpen) Navigation().CloseAllPopups();
            return isOpen;
        });
    }

    static int64_t Gems() { return Hub().GetCurrencyBalance(CurrencyType::Gem); }
    static int64_t Coins() { return Hub().GetCurrencyBalance(CurrencyType::Coin); }
    static void Give(int amount, CurrencyType currency) {
        Hub().AddCurrency(amount, currency, false, SinkSourceReason::Quest);
    }
    static void Empty(CurrencyType currency) {
        Hub().DecreaseCurrency(int(Hub().GetCurrencyBalance(currency)), currency, SinkSourceReason::Booster);
    }
    static void PassHours(double hours) { app::TimeManager::EditUtcNow(int64_t(hours * 3'600'000)); }
    static size_t OwnedCards() {
        return CurrentInventory().GetAllPlayerTurrets().size() + CurrentInventory().GetAllPlayerAbilities().size();
    }
    static Ref<SceneObject> Overlay() { return Finger::Find("Navigation/menus"); }
};

TEST_F(ShopScenario, GemPacksAreGrantedOnlyWhenTheStoreConfirms) {
    OpenShop();
    Visit(SectionType::Gem);
    const int64_t before = Gems();
    Tap(Card(SectionType::Gem, 1));
    Answer("StoreSheet/cancel");
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::SystemMessagePopup));
    EXPECT_EQ(Gems(), before);

    Settle();
    Visit(SectionType::Gem);
    Tap(Card(SectionType::Gem, 1));
    Answer("StoreSheet/confirm");
    Relaunch();
    EXPECT_EQ(Gems(), before + 500);
}

TEST_F(ShopScenario, ShownPricesBecomeTheStoresWhenItAnswersLate) {
    support::SellThrough("RuStore");
    sandbox::Till& store = sandbox::Find<sandbox::Till>(Device());
    store.stalled = true;
    OpenShop();
    Visit(SectionType::ChapterPacks);
    const auto textOf = [](const char* path) { return Finger::Find(path)->GetComponentInChildren<Text>()->GetText(); };
    EXPECT_EQ(textOf("PackCard/buy"), "0.99");
    store.stalled = false;
    Wait(1);
    EXPECT_EQ(textOf("PackCard/buy"), "90 ₽");
    EXPECT_EQ(textOf("GemSection/CurrencyCard/price"), "90 ₽");
}

TEST_F(ShopScenario, TheMenuShowsWhatWasPaidForWhileTheGameWasClosed) {
    OpenShop();
    Visit(SectionType::Gem);
    const int64_t before = Gems();
    Tap(Card(SectionType::Gem, 1));
    sandbox::Find<sandbox::Till>(Device()).stalled = true;
    Answer("StoreSheet/confirm");
    EXPECT_EQ(Gems(), before);

    Relaunch();
    EXPECT_TRUE(AreLateGoodsShown());
    Settle();
    EXPECT_EQ(Gems(), before + 500);
}

TEST_F(ShopScenario, TheMenuShowsWhatArrivedWhileItsSellerWasGone) {
    OpenShop();
    Visit(SectionType::Gem);
    const int64_t before = Gems();
    Tap(Card(SectionType::Gem, 1));
    sandbox::Find<sandbox::Till>(Device()).stalled = true;
    Answer("StoreSheet/confirm");

    MyScene::LoadGame();
    WaitForScene(foundation::SceneType::Game);
    Wait(2);
    sandbox::Find<sandbox::Till>(Device()).stalled = false;
    Wait(1);
    EXPECT_EQ(Gems(), before + 500);
    const auto counter = battle::GameUI::Instance()->GetHeaderUI()->Owner()->FindDescendant("gems");
    EXPECT_EQ(counter->GetComponentInChildren<Text>(true)->GetText(), std::to_string(before + 500));

    MyScene::LoadMenu();
    WaitForScene(foundation::SceneType::MainMenu);
    EXPECT_TRUE(AreLateGoodsShown());
}

TEST_F(ShopScenario, APackIsNoLongerForSaleWhenItsPaymentArrivesLate) {
    OpenShop();
    Visit(SectionType::ChapterPacks);
    const auto firstPack = [] { return Finger::Find("PackCard/name")->GetComponent<Text>()->GetText(); };
    const std::string bought = firstPack();
    Answer("PackCard/buy");
    sandbox::Find<sandbox::Till>(Device()).stalled = true;
    Answer("StoreSheet/confirm");
    Wait(61);
    Settle();
    sandbox::Find<sandbox::Till>(Device()).stalled = false;
    Answer("RewardPreviewPopup/continue");
    Visit(SectionType::ChapterPacks);
    EXPECT_NE(firstPack(), bought);
}

TEST_F(ShopScenario, ASubscriptionShowsItsGoodsAlthoughItsPopupWasReopened) {
    OpenShop();
    SubscriptionPopUp::Open();
    Answer("SubscriptionCard/buy");
    sandbox::Find<sandbox::Till>(Device()).stalled = true;
    Answer("StoreSheet/confirm");
    Answer("Subscriptions/close");
    SubscriptionPopUp::Open();
    Wait(1);
    sandbox::Find<sandbox::Till>(Device()).stalled = false;
    Wait(1);
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::RewardPreviewPopup));
    Settle();
}

TEST_F(ShopScenario, TheFreeCoinsGoFromFreeToAdToGemsAndBack) {
    OpenShop();
    Visit(SectionType::Coin);
    Give(100, CurrencyType::Gem);
    const int pack = ShopCatalogue::FindItem(SectionTypes::CoinSection, "coin_pack_1")->GetRewards().front().Amount;
    const int64_t coins = Coins();
    const int64_t gems = Gems();
    const auto card = Card(SectionType::Coin, 0);
    Tap(card);
    Tap(card);
    Answer("SandboxAd/continue");
    EXPECT_EQ(Coins(), coins + 2 * pack);

    Tap(card);
    const auto buy = Finger::Find("ShopConfirm/buy")->GetComponent<Button>();
    finger.Tap(buy);
    buy->onClick();
    Wait(1);
    EXPECT_EQ(Coins(), coins + 3 * pack) << "a second tap buys nothing";
    EXPECT_EQ(Gems(), gems - 15);

    PassHours(24);
    Wait(2);
    EXPECT_EQ(CurrentProfile().DailyCoinClaimCount, 2);
}

TEST_F(ShopScenario, TheDailyGemsKeepTheirWaitAndSurviveACancelledAd) {
    OpenShop();
    EXPECT_EQ(ShopBadgeResolver::GetMainMenuBadge(), BadgeType::Free);
    Visit(SectionType::DailyDeals);
    const int64_t gems = Gems();
    const auto card = Card(SectionType::DailyDeals, 0);
    Tap(card);
    Tap(card);
    Answer("SandboxAd/close");
    EXPECT_EQ(Gems(), gems + 10);
    Tap(card);
    Answer("SandboxAd/continue");
    Tap(card);
    EXPECT_FALSE(Finger::Find("SandboxAd/close")) << "the second ad waits three minutes";

    PassHours(0.1);
    Tap(card);
    Answer("SandboxAd/continue");
    EXPECT_EQ(Gems(), gems + 30);
    EXPECT_FALSE(DailyGems::Claim(DailyGemState::OneAdLeft, 10));
}

TEST_F(ShopScenario, FreeGoodsComeBackAfterANightAsleepButNotUnderAWrongDate) {
    OpenShop();
    for (const auto claim : {DailyGemState::Free, DailyGemState::TwoAdLeft, DailyGemState::OneAdLeft})
        ASSERT_TRUE(DailyGems::Claim(claim, 10));
    for (const auto claim : {DailyCoinState::Free, DailyCoinState::OneAdLeft})
        ASSERT_TRUE(DailyCoins::Claim(claim, {.rewardType = RewardType::Coin, .Amount = 10}));
    CurrentProfile().LastDailyDropGemClaimTime = app::TimeManager::UtcNow();
    Visit(SectionType::DailyDeals);
    Settle();

    auto& server = sandbox::As<sandbox::DeviceDate>(Device().date);
    server.delayFrames = 90;
    for (const bool isWrong : {true, false}) {
        Application::SetFocused(false);
        Step(3);
        Time::SetVirtualDate(Time::DeviceUtcNow().AddHours(26));
        server.offsetSeconds = isWrong ? -26 * 3600 : 0;
        Application::SetFocused(true);
        Step();
        EXPECT_FALSE(DailyDropCard::CanClaimDailyDrop()) << "the date is not known yet";
        Wait(4);
        EXPECT_EQ(DailyDropCard::CanClaimDailyDrop(), !isWrong);
        EXPECT_EQ(CurrentProfile().DailyGemClaimCount, isWrong ? 0 : 3);
        EXPECT_EQ(CurrentProfile().DailyCoinClaimCount, isWrong ? 0 : 2);
        EXPECT_EQ(ShopBadgeResolver::GetMainMenuBadge() == BadgeType::Free, !isWrong);
    }
}

TEST_F(ShopScenario, ADealIsBoughtOnceAndStaysBoughtUntilTheNextSet) {
    OpenShop();
    Visit(SectionType::DailyDeals);
    Give(500, CurrencyType::Gem);
    const int64_t left = Gems() - int(Deal(3).reward.price->cost);
    const size_t cards = OwnedCards();
    const auto drawn = Deal(1).card.Index;
    EXPECT_EQ(Deal(1).card.amount, 5);
    Tap(Card(SectionType::DailyDeals, 3));
    Answer("ShopConfirm/buy");
    for (const size_t boughtOrLocked : {3, 4}) {
        finger.Tap(Vec2(Card(SectionType::DailyDeals, boughtOrLocked)->GetTransform()->Position()));
        EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    }

    Relaunch();
    Settle();
    EXPECT_EQ(Gems(), left);
    EXPECT_EQ(OwnedCards(), cards + 1);
    EXPECT_TRUE(Deal(3).card.alreadyBought);
    EXPECT_EQ(Deal(1).card.Index, drawn);

    Visit(SectionType::DailyDeals);
    const DateTime end = CurrentProfile().lastDailyShopUpdateTime->RefreshTime;
    finger.Tap("DailySection/refresh");
    Answer("SandboxAd/continue");
    EXPECT_FALSE(Deal(3).card.alreadyBought);
    EXPECT_EQ(CurrentProfile().lastDailyShopUpdateTime->RefreshTime, end);
    EXPECT_FALSE(Finger::CanPress("DailySection/refresh"));
    PassHours(8);
    Wait(2);
    EXPECT_TRUE(Finger::CanPress("DailySection/refresh"));
}

TEST_F(ShopScenario, TheDealsCountNoTimeBelowZeroUntilTheDateIsSettled) {
    OpenShop();
    Visit(SectionType::DailyDeals);
    Application::SetFocused(false);
    Time::SetVirtualDate(Time::DeviceUtcNow().AddHours(30));
    Wait(2);
    EXPECT_THAT(Finger::Find("DailySection/timer")->GetComponent<Text>()->GetText(), testing::HasSubstr(" 0"));
    Application::SetFocused(true);
    Wait(3);
    EXPECT_GT(CurrentProfile().lastDailyShopUpdateTime->RefreshTime, app::TimeManager::UtcNow());
}

TEST_F(ShopScenario, MissingCoinsAndGemsLeadToTheGemPacks) {
    OpenShop();
    Visit(SectionType::DailyDeals);
    Give(1, CurrencyType::Coin);
    Give(1, CurrencyType::Gem);
    Empty(CurrencyType::Coin);
    Empty(CurrencyType::Gem);
    Tap(Card(SectionType::DailyDeals, 1));
    Answer("ShopConfirm/buy");
    Answer("ShopRedirector/pay");
    Wait(1);
    EXPECT_TRUE(Finger::CanPress(Card(SectionType::Gem, 0)));
    EXPECT_FALSE(Deal(1).card.alreadyBought);

    Give(100, CurrencyType::Gem);
    Visit(SectionType::DailyDeals);
    Tap(Card(SectionType::DailyDeals, 1));
    Answer("ShopConfirm/buy");
    Answer("ShopRedirector/pay");
    EXPECT_TRUE(Deal(1).card.alreadyBought);
    EXPECT_LT(Gems(), 100);
}

TEST_F(ShopScenario, AChestTakesAKeyBeforeGemsAndOneAdInItsCooldown) {
    OpenShop();
    Give(1, CurrencyType::SilverKey);
    Give(500, CurrencyType::Gem);
    const int64_t keys = Hub().GetCurrencyBalance(CurrencyType::SilverKey);
    const int64_t gems = Gems();
    const size_t cards = OwnedCards();
    Visit(SectionType::Kits);
    Answer("ChestCard/buy");
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::ShopChestRewardsPopup));
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::SilverKey), keys - 1);
    EXPECT_EQ(Gems(), gems);

    Settle();
    Visit(SectionType::Kits);
    ShopChest(*ShopCatalogue::FindItem(SectionTypes::Gacha, ShopChest::OPAL_CHEST)).OpenForAd();
    const auto reminders = [this] {
        return sandbox::As<sandbox::FileNotifications>(Device().notifications).All().size();
    };
    const size_t withOpalReminder = reminders();
    finger.Tap("ChestCard/ad");
    Answer("SandboxAd/continue");
    EXPECT_EQ(reminders(), withOpalReminder) << "the opal chest's reminder stays";
    EXPECT_EQ(OwnedCards(), cards + 3);
    EXPECT_FALSE(CurrentProfile().isAdForStandardChestInShopActive);
    SectionItem item = *ShopCatalogue::FindItem(SectionTypes::Gacha, ShopChest::STANDARD_CHEST);
    EXPECT_FALSE(ShopChest(item).OpenForAd());
    PassHours(24);
    Wait(1);
    EXPECT_TRUE(CurrentProfile().isAdForStandardChestInShopActive);

    item.Rewards.clear();
    EXPECT_FALSE(ShopChest(item).Buy());
    EXPECT_EQ(Gems(), gems) << "an empty draw costs nothing";
}

TEST_F(ShopScenario, ChapterPacksFollowProgressAndLeaveWhenBought) {
    OpenShop(1);
    EXPECT_TRUE(Card(SectionType::ChapterPacks, 3)->Root()->IsActiveSelf());
    EXPECT_FALSE(Card(SectionType::ChapterPacks, 4)->Root()->IsActiveSelf());
    Visit(SectionType::ChapterPacks);
    CurrentAccount().boughtChapterPacks = {"chapter_2_pack", "chapter_3_pack", "chapter_4_pack", "chapter_5_pack"};
    ShopTabUI::Instance->GetShopListView()->UpdateView();
    EXPECT_FALSE(Finger::Find("PackSection/PackCard"));
    EXPECT_TRUE(Finger::Find("PackSection/nothingLeft"));
}

TEST_F(ShopScenario, ASpinLocksTheMenuAndGivesItBack) {
    OpenShop();
    Visit(SectionType::Gem);
    ShopTabUI::Instance->SetSpinNavigationLocked(true);
    ShopTabUI::Instance->SetSpinNavigationLocked(true);
    EXPECT_THAT(Finger::Pressable(), testing::IsEmpty());
    EXPECT_FALSE(MainMenuUIMenu::Instance()->CanScroll());
    ShopTabUI::Instance->SetSpinNavigationLocked(false);
    EXPECT_TRUE(MainMenuUIMenu::Instance()->CanScroll());
    EXPECT_TRUE(BottomMenuUI::Instance()->TabsInteractable());
    EXPECT_TRUE(Finger::CanPress(Card(SectionType::Gem, 0)));
}

TEST_F(ShopScenario, ASubscriptionIsBoughtAndClaimedFromTheStatusButton) {
    OpenShop();
    Visit(SectionType::Kits);
    const int64_t gems = Gems();
    const auto status = Prefab("shop/subscriptions/StatusButton").Instantiate<SubscribeButtonInfo>(Overlay());
    status->Open();
    Answer("SubscriptionStatus/activate");
    EXPECT_FALSE(status->TryClosePopup());
    EXPECT_FALSE(Finger::CanPress("Subscriptions/claimAll"));
    Answer("SubscriptionCard/buy");
    Answer("StoreSheet/confirm");
    Answer("Subscriptions/claimAll");
    EXPECT_THAT(SubscriptionManager::ClaimedSubscriptionsType(), testing::ElementsAre(SubscriptionType::Silver));
    EXPECT_GE(Gems(), gems + 300 + 30);
    EXPECT_TRUE(Card(SectionType::Kits, 0)->Owner()->FindDescendant("noAds")->IsActiveSelf());
    EXPECT_FALSE(Finger::CanPress("Subscriptions/claimAll"));

    Settle();
    status->Open();
    EXPECT_TRUE(Finger::Find("SubscriptionStatus/adFree"));
}

TEST_F(ShopScenario, ANewSubscriptionPaysBeforeTheDateIsSure) {
    OpenShop(8);
    // It is not the player's first one.
    const std::string sku = AppData::Instance()->shopResources->subscriptionData.at(0).sku;
    SubscriptionDates::Write(CurrentAccount().lastClaimDailySubscriptionsDate, sku,
                             app::TimeManager::UtcNow().AddDays(-9));
    CurrentAccount().subscriptionClaimCount[sku] = 30;
    sandbox::As<sandbox::DeviceDate>(Device().date).delayFrames = 180;
    Answer("SubscriptionButton");
    Answer("SubscriptionCard/buy");
    Application::SetFocused(false); // to the store, so the date is asked for again
    Wait(3);
    finger.TapWhenReady("StoreSheet/confirm");
    Application::SetFocused(true);
    Wait(1);
    EXPECT_EQ(Finger::Find("DailyDrop/take")->GetComponentInChildren<Text>()->GetText(), "Claim");
    const int64_t gems = Gems();
    finger.Tap("SubscriptionCard/buy");
    EXPECT_GT(Gems(), gems);
}

TEST_F(ShopScenario, AnElementIsSoldForCurrencyFreeThreeTimesAndNeverWithoutItsGoods) {
    OpenShop();
    const auto card = Prefab("shop/ElementCard").Instantiate<ShopElementsView>(Overlay());
    const auto popup = Navigation().GetScreen<ElementViewPopup>(app::UIScreenName::ElementViewPopup);
    card->InitView();
    card->SetElementPopupView(popup);
    Give(20, CurrencyType::Gem);
    const int64_t gems = Gems();
    const int64_t coins = Coins();
    ShopElement element{"ShopCoins1", "", 100, Sprite("icons/coin"), "20", PriceType::Gem, SectionType::Coin};
    card->UpdateView(element);
    Tap(card);
    Answer("ElementViewPopup/buy");
    EXPECT_EQ(Gems(), gems - 20);

    element.Price = "Free";
    card->UpdateView(element);
    for (int use = 0; use < 4; ++use) {
        Tap(card);
        Answer("ElementViewPopup/buy");
        if (use == 1 || use == 2) Answer("SandboxAd/continue");
    }
    EXPECT_EQ(Coins(), coins + 4 * 100);
    EXPECT_NEAR(popup->GetRemainingCoinCooldownTime().TotalHours(), 3, 0.1);
    EXPECT_EQ(popup->GetRemainingCooldownTime(), TimeSpan{});
    popup->ResetUses();
    Tap(card);
    Answer("ElementViewPopup/buy");
    EXPECT_EQ(Coins(), coins + 5 * 100);

    card->UpdateView({"ShopGems1", "deck_slot_1", 1, Sprite("icons/gem"), "$1", PriceType::USD, SectionType::Gem});
    Tap(card);
    EXPECT_FALSE(Finger::Find("StoreSheet/confirm"));
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::SystemMessagePopup));

    Settle();
    element.Price = "twenty";
    popup->UpdateView(element, card);
    Wait(1);
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::SystemMessagePopup));
    EXPECT_FALSE(Navigation().IsOpenPopup(app::UIScreenName::ElementViewPopup));
}

TEST_F(ShopScenario, TheOddsPanelListsAPackAndClosesOnATapOrWhenItsTargetMoves) {
    OpenShop();
    Visit(SectionType::ChapterPacks);
    Answer("PackCard/contents");
    EXPECT_EQ(Finger::Find("OddsRow/name")->GetComponent<Text>()->GetText(), "Gems");
    EXPECT_FALSE(Finger::Find("OddsRow/chance")) << "what is certain has no odds";
    finger.Tap(Vec2(Screen::Size()) / 2.0f);
    Wait(0.5);
    EXPECT_FALSE(Finger::Find("OddsRow"));

    const auto target = SceneObject::Create("Target")->GetTransform();
    ShopTabUI::Instance->DetailView()->UpdateView({{RewardType::Gem, 5, 12.5f}}, target);
    Wait(0.5);
    EXPECT_EQ(Finger::Find("OddsRow/chance")->GetComponent<Text>()->GetText(), "12.5");
    EXPECT_GT(Finger::Find("OddsRow")->GetTransform()->Position().y, 0) << "it stays on the screen";
    target->SetPosition({0, 1, 0});
    Wait(0.5);
    EXPECT_FALSE(Finger::Find("OddsRow"));
}

TEST_F(ShopScenario, ACurrencyCardWithoutARewardTakesNothing) {
    OpenShop();
    Visit(SectionType::Coin);
    for (const size_t slot : {0, 1}) {
        SectionItem item = *ShopCatalogue::FindItem(SectionTypes::CoinSection, fmt::format("coin_pack_{}", slot + 1));
        item.Rewards.clear();
        Card(SectionType::Coin, slot)->UpdateView(item);
        Tap(Card(SectionType::Coin, slot));
    }
    EXPECT_EQ(CurrentProfile().DailyCoinClaimCount, 2);
    EXPECT_FALSE(Navigation().IsOpenPopup(app::UIScreenName::ShopConfirmPanelPopup));
}

TEST_F(ShopScenario, ALockedShopIsBuiltUnderItsLockAndAnOfflineOneOnceThePlayerIsOnline) {
    OpenShop(0);
    const auto lock = ShopTabUI::Instance->Owner()->FindDescendant("ShopLock");
    const auto list = ShopTabUI::Instance->GetShopListView();
    EXPECT_TRUE(lock->IsActiveSelf());
    EXPECT_EQ(ShopBadgeResolver::GetMainMenuBadge(), BadgeType::None);
    const auto gems = list->FindSection(SectionType::Gem);
    ASSERT_TRUE(gems);

    CurrentProgression().lastUnlockedChapter = 2;
    app::TimeManager::SetOnlineState(false);
    ShopTabUI::Instance->InitView();
    Wait(11);
    EXPECT_TRUE(lock->IsActiveSelf());
    EXPECT_TRUE(gems) << "the list was not built again";
    app::TimeManager::SetOnlineState(true);
    Wait(1);
    EXPECT_FALSE(lock->IsActiveSelf());
    EXPECT_TRUE(list->FindSection(SectionType::Gem));
}

TEST_F(ShopScenario, ANewerMoveTakesOverFromAnOlderOne) {
    OpenShop();
    ShopTabUI::Instance->MoveToShop();
    Wait(0.2);
    Visit(SectionType::Kits);
    EXPECT_TRUE(Finger::CanPress("ChestCard/buy"));
}

TEST_F(ShopScenario, OnlyTheCardsOfTheNamedSectionArePunched) {
    OpenShop();
    Visit(SectionType::Gem);
    ShopTabUI::Instance->GetShopListView()->PlayPunchScaleAnimationOnSections(SectionType::Gem);
    const auto isPunched = [](SectionType section) {
        return Card(section, 0)->GetTransform()->LocalScale() != Vec3(1);
    };
    EXPECT_TRUE(WaitUntil([&] { return isPunched(SectionType::Gem); }));
    EXPECT_FALSE(isPunched(SectionType::Coin));
    Wait(3);
    EXPECT_FALSE(isPunched(SectionType::Gem));
}

TEST_F(ShopScenario, TheSpeedOfferPausesTheBattleAndPaysAtOnce) {
    support::BattleDriver driver(*this);
    driver.Start({.chapter = 9});
    const auto isGrey = [] { return Finger::Find("SpeedOffer")->GetComponent<CanvasGroup>()->Grey() == 1; };
    EXPECT_TRUE(isGrey()) << "it opens once a tower stands";
    driver.PlaceTower(TurretType::Cannon);
    Step();
    EXPECT_FALSE(isGrey());
    const int64_t gems = Gems();
    Answer("SpeedOffer");
    EXPECT_EQ(Time::Scale(), 0);
    Answer("SubscriptionCard/buy");
    Answer("StoreSheet/confirm");
    EXPECT_EQ(Gems(), gems + 300);
    Answer("Subscriptions/close");
    EXPECT_GT(Time::Scale(), 0);
}

TEST(ShopRules, DrawsAndValueBadges) {
    const std::vector<Reward> rewards{{RewardType::Coin, 1, 50}, {RewardType::Gem, 2, 30}, {RewardType::Xp, 3, 20}};
    EXPECT_EQ(PickByChance(rewards, 0)->Amount, 1);
    EXPECT_EQ(PickByChance(rewards, 79.9)->Amount, 2);
    EXPECT_EQ(PickByChance(rewards, 80)->Amount, 3);
    EXPECT_FALSE(PickByChance({{RewardType::Coin, 1, 0}}, 0));
    EXPECT_EQ(ChapterSectionItemView::ValuePercent(49.95f, 4.99f), 1001);
    EXPECT_EQ(ChapterSectionItemView::ValuePercent(49.99f, 4.99f), 1000);
}

} // namespace

} // namespace menu
