#include "app/AppUI.h"
#include "app/rewards/JokerRewardInfoResolver.h"
#include "app/rewards/RewardInfoPopupView.h"
#include "app/rewards/RewardView.h"
#include "battle/ui/shop/MiniShopUI.h"
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "menu/shop/minishop/ShopRedirectorPopUp.h"
#include "support/GameTest.h"

namespace app {

namespace {

using support::Finger;

class RewardViewsTest : public support::GameTest {
protected:
    RewardViewsTest() { support::BootToEmptyScene(*this); }

    static Ref<Text> Label(Ref<SceneNode> view, std::string_view name) {
        return view->Owner()->FindDescendant(name)->GetComponent<Text>();
    }
    void Offer(ShopRedirectorData offer) {
        Navigation()
            .ShowPopup<menu::ShopRedirectorPopUp>(app::UIScreenName::ShopRedirector)
            ->InitView(std::move(offer));
        finger.TapWhenReady("ShopRedirector/pay");
        Wait(1);
    }
    static int64_t Balance(CurrencyType type) { return Hub().GetCurrencyBalance(type); }
};

TEST_F(RewardViewsTest, ATileOpensItsBubbleAndTheNextPressClosesIt) {
    const auto tile = Prefab("rewards/RewardView").Instantiate<app::RewardView>(Finger::Find("Navigation/scene"));
    tile->UpdateView(Reward{RewardType::Coin, 1500});
    EXPECT_EQ(Label(tile, "amount")->GetText(), "X1,500");
    tile->UpdateView(Reward{RewardType::OfflineCoinHours, 2});
    Step();
    finger.Tap("Reward/info");
    Wait(1);

    const Ref<Text> description = Label(Scenes::Find<app::RewardInfoPopupView>(), "description");
    EXPECT_TRUE(description->IsActive());
    EXPECT_EQ(description->GetText(), "2 h of offline earnings: 720 coins, paid at once.");
    finger.Tap(Vec2(10));
    Wait(1);
    EXPECT_FALSE(description->IsActive());

    const Reward joker{RewardType::JokerTurretCard, 1, Reward::kCertain, RarityType::Rare};
    for (const bool isGranted : {false, true}) {
        isGranted ? tile->UpdateView(economy::RewardSystem::CreateRewardPreview(joker).at(0)) : tile->UpdateView(joker);
        finger.Tap("Reward/info");
        Wait(1);
        EXPECT_EQ(description->GetText(), "Stands in for any card of the rank Rare in a merge.");
        finger.Tap(Vec2(10));
        Wait(1);
    }
}

TEST_F(RewardViewsTest, AChestBubbleWidensUpToThreeRewardsAndRefusesUnknownOnes) {
    const auto bubble = Scenes::Find<app::RewardInfoPopupView>();
    RewardItemDTO item;
    app::AppUI::Instance()->ShowChestRewardPopup({item}, Vec2(0));
    ExpectError("reward type 'None' is not configured");
    EXPECT_FALSE(Label(bubble, "title")->IsActive());

    item.rewardType = RewardType::Gem;
    for (const auto& [count, width] : {std::pair(1, 200), {2, 300}, {3, 400}, {5, 400}}) {
        app::AppUI::Instance()->ShowChestRewardPopup(RewardItems(count, item), Vec2(0));
        EXPECT_EQ(RectTransform::Of(bubble)->Size().x, width);
        EXPECT_GE(RectTransform::Of(bubble)->ScreenRect().Center().x, 0);
    }
    EXPECT_EQ(app::JokerRewardInfoResolver::TryResolve(JokerKind::TurretCard, RarityType::Rare)->Title,
              "JOKER TOWER (RARE)");
    EXPECT_FALSE(app::JokerRewardInfoResolver::TryResolve(JokerKind::None, RarityType::Rare));
}

TEST_F(RewardViewsTest, AMiniShopWithNothingToSellStillLetsTheBattleGoOn) {
    const auto shop = Prefab("battle/ui/MiniShop").Instantiate<battle::MiniShopUI>(Finger::Find("Navigation/scene"));
    for (ShopConfig& list : AppData::Instance()->shopResources->shopConfigs)
        list.shopElements.clear();
    shop->InitView();
    bool isResumed = false;
    shop->Show([&] { isResumed = true; });
    EXPECT_TRUE(isResumed);
    EXPECT_FALSE(Finger::Find("MiniShop/buy"));
}

TEST_F(RewardViewsTest, MissingCoinsArePaidWithGemsOnlyWhenAffordableAndCommitted) {
    Hub().OverrideCurrency(300, CurrencyType::Coin);
    Hub().OverrideCurrency(7, CurrencyType::Gem);
    std::string calls;
    ShopRedirectorData offer{RewardType::Coin, SectionType::Gem, 1000, 8};
    offer.OnGoToShop = [&] { calls += "shop "; };
    offer.OnPurchaseSuccess = [&] { calls += fmt::format("success:{} ", Balance(CurrencyType::Gem)); };
    offer.OnPaymentFinished = [&] { calls += fmt::format("finished:{}", Balance(CurrencyType::Gem)); };
    Offer(offer);

    offer.GemCostAmount = 7;
    offer.OnTryCommit = [] { return false; };
    Offer(offer);
    EXPECT_EQ(Balance(CurrencyType::Coin), 300);

    offer.OnTryCommit = nullptr;
    Offer(offer);
    EXPECT_EQ(calls, "shop success:7 finished:0");
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
}

} // namespace

} // namespace app
