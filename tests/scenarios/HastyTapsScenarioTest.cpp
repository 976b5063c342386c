#include "support/GameTest.h"

#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/ui/RectTransform.h"
#include "menu/announcements/AnnouncementPopup.h"
#include "menu/announcements/IntroduceItemUIData.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/ShopTabUI.h"
#include "support/BattleDriver.h"
#include "support/CardCollector.h"
#include "support/CardStock.h"
#include "support/ChestStock.h"
#include "support/MenuPlayer.h"

namespace menu {
namespace {

using foundation::SceneType;
using support::Finger;

/// Somebody taps on at one place, as impatient people do.
class HastyTaps : public support::GameTest {
protected:
    static constexpr double kRhythm = 0.35;

    void OpenShop(SectionType section) {
        support::BootAsCardCollector(*this, kShopPage);
        support::SetBalance(CurrencyType::Gem, 9000);
        support::SetBalance(CurrencyType::SilverKey, 5);
        ShopTabUI::Instance->MoveToShopSection(section, false);
        Wait(1.5);
    }

    /// Also of what is covered.
    static Vec2 MiddleOf(const char* name) { return RectTransform::Of(Finger::Find(name))->ScreenRect().Center(); }

    void TapOn(Finger::Point point, double seconds, double hold = 0) {
        for (double passed = 0; passed < seconds; passed += hold + kRhythm) {
            finger.Hold(point, hold);
            Wait(kRhythm);
        }
    }
};

struct Goods {
    SectionType section;
    const char* button;
    int price;
    CurrencyType currency = CurrencyType::Gem;
};

class HastyPurchase : public HastyTaps, public testing::WithParamInterface<Goods> {};

TEST_P(HastyPurchase, IsPaidOnceByWhoTapsOnThroughItsRewards) {
    const Goods& goods = GetParam();
    OpenShop(goods.section);
    const auto button = Finger::Find(goods.button);
    finger.ScrollTo(button);
    const int64_t before = Hub().GetCurrencyBalance(goods.currency);
    TapOn(Finger::PointOn(button), 7);
    EXPECT_EQ(before - Hub().GetCurrencyBalance(goods.currency), goods.price);
}

INSTANTIATE_TEST_SUITE_P(Shop, HastyPurchase,
                         testing::Values(Goods{SectionType::HighPowerSupply, "SupplyCard/ten", 2880},
                                         Goods{SectionType::Chests, "KitCard/once", 60},
                                         Goods{SectionType::Roulette, "RouletteCard/spin", 30},
                                         Goods{SectionType::Kits, "ChestCard/buy", 1, CurrencyType::SilverKey}));

TEST_F(HastyTaps, AfterTheLastKeyBuyNoChestBeforeItsPriceCouldBeRead) {
    OpenShop(SectionType::Kits);
    support::SetBalance(CurrencyType::SilverKey, 1);
    const Vec2 buy = Finger::PointOn(Finger::Find("ChestCard/buy"));
    finger.Tap(buy);
    Wait(2.5);
    finger.Tap("ShopChestRewardsPopup/skip");
    Wait(1.5);
    for (const bool pays : {false, false, true}) {
        while (Navigation().IsOpenAnyPopup()) {
            finger.Tap(buy);
            Wait(0.5);
        }
        Wait(pays ? 2 : 1);
        finger.Tap(buy);
        EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem) < 9000, pays);
    }
}

TEST_F(HastyTaps, BuyNoDealUnread) {
    OpenShop(SectionType::DailyDeals);
    bool isGift = true; // the first one
    for (const auto& card : Finger::Pressable()) {
        if (card->Name() != "DailyCard" || std::exchange(isGift, false)) continue;
        const int64_t gems = Hub().GetCurrencyBalance(CurrencyType::Gem);
        for (const double hold : {0.0, 0.2}) {
            TapOn(Finger::PointOn(card), 1.4, hold);
            EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem), gems) << "held for " << hold;
            Navigation().CloseAllPopups();
            Wait(1);
        }
    }
    EXPECT_FALSE(isGift);
}

TEST_F(HastyTaps, OnACardBuyNoneOfItsLevels) {
    support::BootAsCardCollector(*this, kCollectionPage);
    support::SetBalance(CurrencyType::Coin, 900000);
    CardFamily<TurretItem>::AddPrints(CurrentInventory(), TurretType::Bowling, 9000);
    const auto card = Finger::Find("owned/Unlocked-Tower-Bowling");
    finger.ScrollTo(card);
    finger.Tap(card);
    Wait(1);
    const Vec2 upgrade = Finger::PointOn(Finger::Find("TurretInfoPopUp/maxUpgrade"));
    Navigation().CloseAllPopups();
    Wait(1);
    finger.Drag(Finger::PointOn(card), {Finger::PointOn(card).x, upgrade.y}, 0.8);
    Wait(1);
    const Rect area = engine::RectTransform::Of(card)->ScreenRect();
    TapOn({area.x + area.width - 5, upgrade.y}, 3 * kRhythm - 0.01);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Coin), 900000);
}

TEST_F(HastyTaps, OnAFreeHandBuyNoOthers) {
    support::BattleDriver(*this).Start({.chapter = 6, .waves = true});
    support::SetBalance(CurrencyType::Gem, 900);
    Wait(1);
    TapOn(Finger::PointOn(Finger::Find("RefreshCards")), 2);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem), 900);
}

TEST_F(HastyTaps, WhileTheGameStartsGiveNoBattleUp) {
    support::BattleDriver(*this).Start();
    battle::SaveChapterController::Save(battle::TryCreateSaveData().value());
    Relaunch();
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("YesNoPopup/no"); }));
    const Vec2 no = MiddleOf("YesNoPopup/no");
    Restart();
    foundation::MyScene::LoadInit();
    TapOn(no, 8);
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::YesNoPopup));
    EXPECT_TRUE(battle::SaveChapterController::HaveSave());
}

TEST_F(HastyTaps, ThroughAWindowBeginNoBattle) {
    const auto prepare = [] {
        AppData::EquipTurret(CurrentPlayerData().FindTurret(TurretType::Tesla));
        support::StockChests(std::vector(4, support::ReadyChest(ChestType::Gold)));
    };
    BootTo(SceneType::MainMenu, {.lastUnlockedChapter = 2, .edit = prepare});
    support::MenuPlayer(*this).Settle();
    const auto tapTwice = [this](Vec2 point, const char* window) {
        for (int tap = 0; tap < 2; ++tap) {
            finger.Tap(point);
            Wait(0.6);
        }
        Wait(1);
        ASSERT_EQ(foundation::MyScene::GetCurrentScene(), SceneType::MainMenu) << window;
        Navigation().CloseAllPopups();
        Wait(1);
    };
    const Vec2 battle = MiddleOf("BattleButton");
    tapTwice(battle, "the warning of full slots");

    finger.Tap("chests/Chest0");
    Wait(3);
    finger.Tap("ShopChestRewardsPopup/skip");
    Wait(1.5);
    tapTwice(battle, "a chest's prizes");

    const auto news = [] { return Navigation().ShowPopup<AnnouncementPopup>(app::UIScreenName::AnnouncementPopup); };
    news()->ShowLand(Introduce(*AppData::Instance()->GetChapters()[6]), {});
    Wait(2);
    tapTwice(MiddleOf("AnnouncementPopup/ok"), "a new chapter");

    const auto gems = economy::RewardSystem::CreateConfiguredRewardItems({RewardType::Gem, 30}).at(0);
    news()->ShowLevelUp(IntroduceLevel(7), gems);
    Wait(3);
    tapTwice(MiddleOf("levelUp/gems"), "a new level");
}

TEST_F(HastyTaps, AfterAnAdvertOrderNoPack) {
    const auto prepare = [] {
        CurrentProfile().TotalPlayTimeInSeconds = 90000;
        CurrentProfile().TotalPlaySessions = 9;
    };
    BootTo(SceneType::Game, {.lastUnlockedChapter = 2, .edit = prepare});
    ASSERT_TRUE(WaitUntil([] { return battle::GameManager::Instance()->IsBooted(); }));
    battle::GameManager::Instance()->SetState(battle::GameState::Win);
    finger.TapWhenReady("Finish/continue", 20);
    ASSERT_TRUE(WaitUntil([] { return Finger::CanPress("SandboxAd/continue"); }, 30));
    Wait(4); // The menu opens behind it.
    finger.Tap("SandboxAd/continue");
    ASSERT_TRUE(WaitUntil([] { return Navigation().IsOpenPopup(app::UIScreenName::OfferPackPopup); }));
    Wait(0.6);
    finger.Tap(MiddleOf("OfferPack/buy"));
    Wait(0.6);
    EXPECT_FALSE(Finger::Find("StoreSheet/confirm"));
}

} // namespace
} // namespace menu
