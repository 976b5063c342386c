/*
 * Tours the offers of a player with seven chapters unlocked, from the home screen through the
 * offer pack and triple deal to the shop's supply and roulette sections. It is one long session,
 * so each step starts from the screen the last one left, and popups are closed before moving on.
 */
#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopTabUI.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/Finger.h"
#include "support/MenuPlayer.h"

namespace playtest {

using namespace menu;

namespace {

void Offers(support::Harness& game) {
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 7});
    support::Finger finger(game);
    const auto picture = [&](const char* name) {
        game.Wait(1.5);
        TakePicture(game, name);
    };
    // Clears whatever the menu shows on arrival, so the home picture and the taps after it meet a
    // quiet screen.
    support::MenuPlayer(game).Settle();
    picture("offers-home");
    MainSceneHandler::Instance()->ShowOfferPack("starter_pack", "OffersButton");
    picture("offers-pack");
    finger.Tap("OfferPack/close");
    finger.TapWhenReady("TripleDealButton");
    picture("offers-triple");
    finger.Tap("TripleDeal/close");

    ShopTabUI::Instance->MoveToShopSection(SectionType::HighPowerSupply, false);
    picture("offers-supply");
    finger.Tap("SupplyCard/wishlist");
    game.Wait(0.5);
    for (const int card : {0, 2, 3})
        finger.Tap(support::Finger::Find("Wishlist/cards")->Child(card));
    picture("offers-wishlist");
    finger.Tap("Wishlist/close");
    ShopTabUI::Instance->MoveToShopSection(SectionType::Roulette, false);
    picture("offers-roulette");
    finger.Tap("RouletteCard/showOdds");
    picture("offers-odds");
}

const GalleryEntry kOffers({"offers", Offers});

} // namespace

} // namespace playtest
