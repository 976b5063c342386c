#include "support/GameTest.h"

#include "app/rewards/RewardView.h"
#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/shop/ShopResources.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "economy/grants/MiniMidiMaxiStateMachine.h"
#include "engine/Application.h"
#include "engine/input/Screen.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/offers/OfferPackPopupManager.h"
#include "menu/shop/roulette/RouletteStrip.h"
#include "menu/shop/roulette/RouletteWheel.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"
#include "sandbox/online/FileRemoteValues.h"
#include "sandbox/store/Till.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using app::UIScreenName;
using support::Finger;

class OffersScenario : public support::GameTest {
protected:
    void Settle() { support::MenuPlayer(*this).Settle(); }

    void OpenMenu() {
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = 7});
        Settle();
        Hub().AddCurrency(5000, CurrencyType::Gem, false, SinkSourceReason::Quest);
        startGems = Hub().GetCurrencyBalance(CurrencyType::Gem);
    }

    void Visit(SectionType section) {
        ShopTabUI::Instance->MoveToShopSection(section, false);
        Wait(1.5);
    }

    void Press(std::string_view path) {
        finger.TapWhenReady(path);
        Wait(1);
    }

    /// Its price rests for a moment, and the robot would close it meanwhile.
    void MeetOffer() {
        support::MenuPlayer(*this).AnswerUntil([] {
            const auto popups = Navigation().PopupList();
            return !popups.empty() && popups.back()->Name() == UIScreenName::OfferPackPopup;
        });
    }

    int64_t GemChange() const { return Hub().GetCurrencyBalance(CurrencyType::Gem) - startGems; }
    static size_t OwnedCards() {
        return CurrentInventory().GetAllPlayerTurrets().size() + CurrentInventory().GetAllPlayerAbilities().size();
    }

    int64_t startGems = 0;
};

TEST_F(OffersScenario, TheTimesOfTheTrioHoldUntilALateRemoteConfigurationIsThere) {
    namespace Trio = economy::MiniMidiMaxiStateMachine;
    Device().files->Replace(sandbox::FileRemoteValues::kFileName,
                            R"({"mini_midi_maxi_config": {"isEnabled": true, "unlockAfterCompletedChapter": 7,
                                "activeDurationDays": 10, "cooldownDays": 20}})");
    OpenMenu();
    const MiniMidiMaxiConfig& config = AppData::Instance()->shopResources->miniMidiMaxiConfig;
    MiniMidiMaxiSaveData& before = CurrentProfile().miniMidiMaxi;
    Trio::MakeReady(before);
    Trio::Activate(before, config, app::TimeManager::UtcNow());
    const DateTime end = before.expiresAtUtc;
    before.cooldownUntilUtc = end.AddDays(config.cooldownDays);
    Await(Hub().SaveAllFiles());

    Restart();
    sandbox::As<sandbox::FileRemoteValues>(Device().remoteValues).delayFrames = 20;
    support::Launch(*this);
    Wait(5);
    EXPECT_EQ(CurrentProfile().miniMidiMaxi.expiresAtUtc, end);
    EXPECT_EQ(CurrentProfile().miniMidiMaxi.cooldownUntilUtc, end.AddDays(20));
}

TEST_F(OffersScenario, TheStartPackGreetsThePlayerAndIsSoldOnce) {
    BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = 1});
    MeetOffer();
    startGems = Hub().GetCurrencyBalance(CurrencyType::Gem);
    Press("OfferPack/buy");
    Press("StoreSheet/cancel");
    EXPECT_EQ(GemChange(), 0);
    MeetOffer();
    Press("OfferPack/buy");
    Press("StoreSheet/confirm");
    EXPECT_FALSE(Navigation().IsOpenPopup(UIScreenName::OfferPackPopup));
    EXPECT_TRUE(Navigation().IsOpenPopup(UIScreenName::ShopChestRewardsPopup));

    Relaunch();
    EXPECT_EQ(GemChange(), 300);
    EXPECT_EQ(Device().preferences->GetInt("starter_pack"), 1);
    MeetOffer();
    Press("OfferPack/buy");
    Press("StoreSheet/confirm");
    EXPECT_THAT(CurrentAccount().boughtChapterPacks, testing::ElementsAre("starter_pack", "champion_pack"));
}

TEST_F(OffersScenario, AnOfferThatGreetsThePlayerTakesNoPaymentUnread) {
    const std::pair<int, const char*> prices[] = {{1, "OfferPack/buy"}, {7, "Midi/buy"}, {7, "TripleDeal/buyAll"}};
    for (const auto& [lastChapter, price] : prices) {
        Reinstall();
        BootTo(foundation::SceneType::MainMenu, {.lastUnlockedChapter = lastChapter});
        support::MenuPlayer(*this).AnswerUntil([price] { return bool(Finger::Find(price)); });
        Wait(0.5);
        const Vec2 place = RectTransform::Of(Finger::Find(price))->ScreenRect().Center();
        for (int tap = 0; tap < 3; ++tap) {
            finger.Tap(place);
            Wait(0.3);
        }
        EXPECT_FALSE(Finger::Find("StoreSheet/confirm")) << price;
        Wait(0.5);
        finger.Tap(price);
        Wait(0.5);
        EXPECT_TRUE(Finger::Find("StoreSheet/confirm")) << price;
    }
}

TEST_F(OffersScenario, AChapterPackIsBoughtInTheShop) {
    OpenMenu();
    Visit(SectionType::ChapterPacks);
    Press("PackCard/buy");
    Press("StoreSheet/confirm");
    Settle();
    EXPECT_GT(GemChange(), 0);
    EXPECT_EQ(CurrentAccount().boughtChapterPacks.size(), 1u);
}

TEST_F(OffersScenario, APaidPackIsNotSoldAgainWhileItsPopupCloses) {
    OpenMenu();
    OfferPackPopupManager::Instance()->ShowOfferPack("chapter_25_pack", "test");
    Wait(1);
    const auto buy = Finger::Find("OfferPack/buy")->GetComponent<Button>();
    Press("OfferPack/buy");
    Press("StoreSheet/confirm");
    EXPECT_THAT(CurrentAccount().boughtChapterPacks, testing::ElementsAre("chapter_25_pack"));
    buy->onClick();
    Wait(1);
    EXPECT_FALSE(Finger::Find("StoreSheet/confirm"));
}

TEST_F(OffersScenario, QuittingDuringASpinKeepsItsPrize) {
    OpenMenu();
    ShopSection& wheel = *FindBy(AppData::Instance()->shopResources->shopElementLists.shopElements,
                                 &ShopSection::SectionType, SectionTypes::Roulette);
    wheel.SectionItems.front().Rewards = {{RewardType::Gem, 777}};
    ShopTabUI::Instance->GetShopListView()->InitView();
    Visit(SectionType::Roulette);
    Press("RouletteCard/spin");
    const int price = RouletteWheel::Load()->GemPrice();
    Relaunch();
    EXPECT_EQ(GemChange(), 777 - price);
}

TEST_F(OffersScenario, ACampaignHeadsTheShopAndIsRememberedForTheSplash) {
    OpenMenu();
    Device().files->Replace(sandbox::FileRemoteValues::kFileName, R"({"liveops_campaigns": [
        {"campaignId": "spring", "displayNameKey": "_NEWER_THAN_THE_GAME", "offerSkus": ["master_pack"],
         "placements": ["shop_section", "splash"]}]})");
    Relaunch();
    Settle();
    EXPECT_EQ(CurrentProfile().activeOfferPackSplash.campaignId, "spring");
    Visit(SectionType::Events);
    EXPECT_EQ(Finger::Find("EventSection")->GetComponentInChildren<Text>()->GetText(), "Event Offers");
    Press("EventSection/PackCard/buy");
    Press("StoreSheet/confirm");
    Settle();
    Visit(SectionType::Events);
    EXPECT_TRUE(Finger::Find("EventSection/nothingLeft"));

    Relaunch();
    Settle();
    EXPECT_FALSE(CurrentProfile().activeOfferPackSplash.HasData());
}

TEST_F(OffersScenario, ATierEndsTheTripleDeal) {
    OpenMenu();
    Press("TripleDealButton");
    Press("Midi/buy");
    Press("StoreSheet/confirm");
    EXPECT_TRUE(Navigation().IsOpenPopup(UIScreenName::ShopChestRewardsPopup));
    Settle();
    EXPECT_EQ(GemChange(), 800);
    EXPECT_EQ(CurrentProfile().miniMidiMaxi.purchasedSku, "trio_midi");
    EXPECT_FALSE(Finger::Find("TripleDealButton"));
}

TEST_F(OffersScenario, ATierWhosePaymentArrivesLateEndsTheTripleDeal) {
    OpenMenu();
    Press("TripleDealButton");
    Press("Midi/buy");
    sandbox::Find<sandbox::Till>(Device()).stalled = true;
    Press("StoreSheet/confirm");
    Wait(61);
    Settle();
    sandbox::Find<sandbox::Till>(Device()).stalled = false;
    Press("RewardPreviewPopup/continue");
    EXPECT_FALSE(Finger::Find("TripleDealButton"));
}

TEST_F(OffersScenario, ATierPaidAfterTheWindowEndedIsStillGranted) {
    OpenMenu();
    Press("TripleDealButton");
    Press("TripleDeal/buyAll");
    CurrentProfile().miniMidiMaxi.expiresAtUtc = app::TimeManager::UtcNow();
    Wait(2);
    Press("StoreSheet/confirm");
    Settle();
    EXPECT_EQ(GemChange(), 250 + 800 + 1600);
}

TEST_F(OffersScenario, TheSupplyAndTheKitAreSavedBeforeTheyAreShown) {
    OpenMenu();
    const size_t cards = OwnedCards();
    Visit(SectionType::HighPowerSupply);
    Press("SupplyCard/ten");
    Settle();
    Visit(SectionType::HighPowerSupply);
    Press("SupplyCard/ten");
    Wait(1);
    EXPECT_TRUE(Finger::CanPress("GemSection/CurrencyCard"));
    Visit(SectionType::Chests);
    Press("KitCard/once");
    Relaunch();
    EXPECT_EQ(GemChange(), -2880 - 60);
    EXPECT_EQ(OwnedCards(), cards + 10);
    EXPECT_EQ(CurrentProfile().highPowerSupply.totalOpenings, 10);
}

TEST_F(OffersScenario, TheWishlistIsSavedOnlyWhenConfirmed) {
    OpenMenu();
    Visit(SectionType::HighPowerSupply);
    for (const char* wayOut : {"Wishlist/close", "Wishlist/confirm"}) {
        EXPECT_EQ(CurrentProfile().highPowerSupply.wishlistSaveCount, 0);
        Press("SupplyCard/wishlist");
        finger.Tap(Finger::Find("Wishlist/cards")->Child(0));
        finger.Tap(Finger::Find("Wishlist/cards")->Child(1));
        Press("Wishlist/slot0");
        Press(wayOut);
    }
    EXPECT_EQ(CurrentProfile().highPowerSupply.wishlistTurrets.size(), 1u);
    EXPECT_TRUE(Finger::CanPress("SupplyCard/wishlist")) << "the player is back in the shop";
    Settle();
}

TEST_F(OffersScenario, AKeyWonOnTheRouletteShowsOnTheChestThatItOpens) {
    OpenMenu();
    FindBy(AppData::Instance()->shopResources->shopElementLists.shopElements, &ShopSection::SectionType,
           SectionTypes::Roulette)
        ->SectionItems.front()
        .Rewards = {{RewardType::SilverKey, 1}};
    ShopTabUI::Instance->GetShopListView()->InitView();
    Visit(SectionType::Roulette);
    Press("RouletteCard/spin");
    finger.TapWhenReady("RewardPreviewPopup/continue", 20);
    EXPECT_EQ(Finger::Find("ChestCard/buy")->GetComponentInChildren<Text>()->GetText(), "1/1");
}

TEST_F(OffersScenario, TheRouletteStopsOnWhatItPaysAndFreesTheMenu) {
    OpenMenu();
    Visit(SectionType::Roulette);
    const auto strip = Finger::Find("RouletteCard/strip")->GetComponent<RouletteStrip>();
    const Vec2 middle(Finger::Find("strip/viewport")->GetTransform()->Position());
    const Ref<app::RewardView> before = strip->CenteredTile();
    finger.Drag(middle, middle - Vec2(Screen::Size().x * 0.4f, 0));
    EXPECT_NE(strip->CenteredTile(), before);
    EXPECT_EQ(MainMenuUIMenu::Instance()->GetCurrentPage(), kShopPage);

    const int64_t coins = Hub().GetCurrencyBalance(CurrencyType::Coin);
    Press("RouletteCard/spin");
    EXPECT_THAT(Finger::Pressable(), testing::IsEmpty());
    Wait(12);
    const Reward won = strip->CenteredTile()->GetReward();
    EXPECT_NEAR(strip->CenteredTile()->GetTransform()->Position().x, middle.x, 0.5f);
    EXPECT_EQ(GemChange(), (won.rewardType == RewardType::Gem ? won.Amount : 0) - 30);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Coin) > coins, won.rewardType == RewardType::Coin);
    Press("RewardPreviewPopup/continue");
    EXPECT_TRUE(MainMenuUIMenu::Instance()->CanScroll());

    Press("RouletteCard/ad");
    finger.TapWhenReady("SandboxAd/continue", 40);
    finger.TapWhenReady("RewardPreviewPopup/continue", 20);
    Wait(1);
    EXPECT_FALSE(Finger::CanPress("RouletteCard/ad"));

    finger.Drag(middle, middle + Vec2(0, Screen::Size().y * 0.2f));
    EXPECT_GT(strip->CenteredTile()->GetTransform()->Position().y, middle.y + Screen::Size().y * 0.1f);
}

} // namespace
} // namespace menu
