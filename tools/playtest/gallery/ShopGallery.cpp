/*
 * Photographs the shop in three sessions: Shop visits its sections first fresh and then used up,
 * ShopExtras covers the status display, a single element card and the offline shop, and ShopEvent
 * runs with timed events and shows every offer splash. They move between sections through
 * ShopTabUI and edit the profile directly where playing to that state would take too long. Such
 * edits don't redraw an open view, so the view is updated or built again before its picture.
 */
#include "app/NavigationManager.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/daily/DailyGems.h"
#include "menu/shop/elements/ElementViewPopup.h"
#include "menu/shop/elements/ShopElementsView.h"
#include "menu/shop/sections/ShopDetailView.h"
#include "menu/shop/sections/ShopSectionView.h"
#include "menu/shop/subscriptions/SubscriptionPopUp.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "playtest/Playtest.h"
#include "sandbox/online/FileRemoteValues.h"
#include "support/Boot.h"
#include "support/Finger.h"
#include "support/MenuPlayer.h"

namespace playtest {

using namespace menu;

namespace {

void Shop(support::Harness& game) {
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 5});
    support::Finger finger(game);
    support::MenuPlayer(game).Settle();
    // Given before the first section is visited, so the keys are there by the time the chests are
    // shown.
    Hub().AddCurrency(2, CurrencyType::SilverKey, false, SinkSourceReason::Quest);
    const auto visit = [&](SectionType section) {
        ShopTabUI::Instance->MoveToShopSection(section, false);
        game.Wait(1.5);
    };
    visit(SectionType::DailyDeals);
    TakePicture(game, "shop-daily");
    // Reached by position, not by name: up from the section's scroll target to its parent, then
    // the second child. Adding or moving a sibling ahead of it would send the tap elsewhere.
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
    // Longer than the other waits, as the purchase has to go through and the popup has to show it.
    game.Wait(3);
    TakePicture(game, "shop-subscriptions");
    finger.Tap("Subscriptions/close");
    visit(SectionType::Coin);
    TakePicture(game, "shop-currencies");
    visit(SectionType::ChapterPacks);
    TakePicture(game, "shop-packs");
    finger.Tap("PackCard/contents");
    game.Wait(1);
    TakePicture(game, "shop-pack-contents");
    ShopTabUI::Instance->DetailView()->Hide();

    // From here on the same player's shop is turned into a used one: a chest cooling down for 20
    // hours, daily gems claimed, and deals changed.
    CurrentProfile().StandardChestCooldownEnd = app::TimeManager::UtcNow().AddHours(20);
    DailyGems::Claim(DailyGemState::Free, 1);
    DailyGems::Claim(DailyGemState::TwoAdLeft, 1);
    DailyGems::StartWaitBetweenAds();
    // A reference into the profile, so the changes below reach the saved deals themselves. It
    // needs the daily shop to have been filled already, with at least four items: the second gets
    // 15 percent off and the fourth counts as bought.
    auto& deals = *CurrentProfile().lastDailyShopUpdateTime->savedItems;
    deals.at(1).discountPercentage = 15;
    deals.at(3).alreadyBought = true;
    // The list was built before these edits and has to be refreshed, or the next pictures would
    // show the old state.
    ShopTabUI::Instance->GetShopListView()->UpdateView();
    visit(SectionType::DailyDeals);
    TakePicture(game, "shop-used-daily");
    visit(SectionType::Kits);
    TakePicture(game, "shop-used-chests");
}

void ShopExtras(support::Harness& game) {
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 5});
    support::Finger finger(game);
    support::MenuPlayer(game).Settle();
    const auto picture = [&](const char* name) {
        game.Wait(1.5);
        TakePicture(game, name);
    };
    ShopTabUI::Instance->MoveToShopSection(SectionType::Chests, false);
    picture("shop-kits");
    finger.Tap("HeaderUI-Canvas/status/status");
    picture("shop-status");
    finger.Tap("HeaderUI-Canvas/status/outside");

    // The card is built by hand, so it also needs by hand what a shop section would give it:
    // initialising, the popup its tap opens, and the element to display.
    const auto card =
        Prefab("shop/ElementCard").Instantiate<ShopElementsView>(support::Finger::Find("Navigation/menus"));
    card->InitView();
    card->SetElementPopupView(
        app::NavigationManager::Instance()->GetScreen<ElementViewPopup>(app::UIScreenName::ElementViewPopup));
    card->UpdateView({"ShopCoins2", "", 15000, Sprite("shop/coins_barrel"), "250", PriceType::Gem, SectionType::Coin});
    picture("shop-element-card");
    finger.Tap(card);
    picture("shop-element-popup");
    finger.Tap("ElementViewPopup/close");
    // Removes the extra card so that it does not appear in the offline picture.
    card->Owner()->Destroy();

    // The state changes before InitView so that the shop is built as offline. It comes last
    // because everything above needs the shop online.
    app::TimeManager::SetOnlineState(false);
    ShopTabUI::Instance->InitView();
    picture("shop-offline");
}

void ShopEvent(support::Harness& game) {
    // Written before the boot, so the game starts with these events in its remote values. Both
    // open together, and the first ends 13 hours and 12 minutes before the keyed one, so the two
    // show different time left.
    game.Device().files->Replace(sandbox::FileRemoteValues::kFileName, R"({"liveops_campaigns": [],
        "events": {"events": [
            {"StartTime": "2026-03-01T00:00:00Z", "EndTime": "2026-03-11T10:48:00Z", "EventType": 1},
            {"StartTime": "2026-03-01T00:00:00Z", "EndTime": "2026-03-12T00:00:00Z", "EventType": -1,
             "EventKey": "easter"}]}})");
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 5});
    support::MenuPlayer(game).Settle();
    game.Wait(1.5);
    TakePicture(game, "shop-event-home");
    support::Finger finger(game);
    finger.Tap("LeftSide/Offers");
    game.Wait(1);
    TakePicture(game, "shop-event-offers");
    finger.Tap("OfferPanel/dimmer");
    game.Wait(1);
    ShopTabUI::Instance->MoveToShopSection(SectionType::Events, false);
    game.Wait(1.5);
    TakePicture(game, "shop-event");

    for (const OfferPack& pack : ShopCatalogue::Design().offerPackResources.offerPackList.offer_packs) {
        // Packs without a splash image have nothing to show. The others each get a picture named
        // after their sku, so the set of files follows the catalogue.
        if (!pack.splashImage) continue;
        // ShowSplash is given no pack, so the one to display has to be in the profile before the
        // call.
        CurrentProfile().activeOfferPackSplash = {.sku = pack.sku};
        app::NavigationManager::Instance()->ShowSplash(true);
        game.Wait(0.5);
        TakePicture(game, "shop-splash-" + pack.sku);
        app::NavigationManager::Instance()->ShowSplash(false);
    }
}

const GalleryEntry kShopEvent({"shop-event", ShopEvent});
const GalleryEntry kShop({"shop", Shop});
const GalleryEntry kShopExtras({"shop-extras", ShopExtras});

} // namespace

} // namespace playtest
