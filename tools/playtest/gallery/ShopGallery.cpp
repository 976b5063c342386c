#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "menu/shop/daily/DailyGems.h"
#include "menu/shop/page/ShopListView.h"
#include "menu/shop/page/ShopTabUI.h"
#include "menu/shop/sections/ShopSectionView.h"
#include "menu/shop/subscriptions/SubscriptionPopUp.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/Finger.h"
#include "support/MenuPlayer.h"

namespace playtest {

using namespace menu;

namespace {

void Shop(support::Harness& game) {
    support::BootTo(game, app::SceneType::MainMenu, {.lastUnlockedChapter = 5});
    support::Finger finger(game);
    support::MenuPlayer(game).Settle();
    Hub().AddCurrency(2, CurrencyType::SilverKey, false, SinkSourceReason::Quest);
    const auto visit = [&](SectionType section) {
        ShopTabUI::Instance->MoveToShopSection(section, false);
        game.Wait(1.5);
    };
    visit(SectionType::DailyDeals);
    TakePicture(game, "shop-daily");
    finger.Tap(ShopTabUI::Instance->GetShopListView()
                   ->FindSection(SectionType::DailyDeals)
                   ->ScrollTarget()
                   ->Owner()
                   ->Parent()
                   ->Child(1));
    game.Wait(1);
    TakePicture(game, "shop-confirm");
    finger.Tap("ShopConfirm/close");
    visit(SectionType::Kits);
    finger.Tap("ChestCard/info");
    game.Wait(1);
    TakePicture(game, "shop-chests");

    SubscriptionPopUp::Open();
    game.Wait(1);
    finger.Tap("SubscriptionCard/buy");
    finger.TapWhenReady("StoreSheet/confirm");
    game.Wait(3);
    TakePicture(game, "shop-subscriptions");
    finger.Tap("Subscriptions/close");
    visit(SectionType::Coin);
    TakePicture(game, "shop-currencies");
    visit(SectionType::ChapterPacks);
    TakePicture(game, "shop-packs");

    CurrentProfile().StandardChestCooldownEnd = app::TimeManager::UtcNow().AddHours(20);
    DailyGems::Claim(DailyGemState::Free, 1);
    DailyGems::Claim(DailyGemState::TwoAdLeft, 1);
    DailyGems::StartWaitBetweenAds();
    auto& deals = *CurrentProfile().lastDailyShopUpdateTime->savedItems;
    deals.at(1).discountPercentage = 15;
    deals.at(3).alreadyBought = true;
    ShopTabUI::Instance->GetShopListView()->UpdateView();
    visit(SectionType::DailyDeals);
    TakePicture(game, "shop-used-daily");
    visit(SectionType::Kits);
    TakePicture(game, "shop-used-chests");
}

const GalleryEntry kShop({"shop", Shop});

} // namespace

} // namespace playtest
