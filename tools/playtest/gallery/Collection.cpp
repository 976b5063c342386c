/*
 * Takes pictures of the card collection, its deck popups and the skill page, open as well as
 * locked. The first two entries boot as a card collector, whose stock of cards supplies the
 * turrets used here, while the locked skills start from a plain main menu. Most screens are
 * reached by finger taps, but some popups and states are set directly on the navigation manager,
 * the page or the profile. The pictures of one entry share a session, so their order decides what
 * each of them shows.
 */
#include "app/NavigationManager.h"
#include "data/cards/CardFamily.h"
#include "data/cards/views/OwnedCardViewData.h"
#include "engine/input/Screen.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/cards/collection/popups/DisassembleAbilityPopUp.h"
#include "menu/cards/collection/popups/DisassembleTurretPopUp.h"
#include "menu/cards/collection/popups/TransferView.h"
#include "menu/hall/SkillTabUI.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/CardCollector.h"
#include "support/CardStock.h"
#include "support/Finger.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"

namespace playtest {

using namespace menu;
using app::UIScreenName;
using support::Finger;
using support::Harness;

namespace {

void Picture(Harness& game, const std::string& name) {
    game.Wait(0.8);
    TakePicture(game, "collection-" + name);
}

void Popups(Harness& game) {
    const auto navigation = app::NavigationManager::Instance();
    // Waits for the popups to close after the picture, so that the next one opens over a clear
    // page.
    const auto popupPicture = [&](const std::string& name) {
        Picture(game, name);
        game.Await(navigation->CloseAllPopupsAsync());
    };
    // The first turret of the collection serves both the disassemble and the transfer popup.
    // Calling front() needs a collection that is not empty, which the boot as a card collector has
    // to provide.
    const TurretItemPtr laser = CurrentInventory().GetCollectionTurrets().front();
    Finger(game).Tap("Deck2");
    popupPicture("slot");
    // Changed between the two taps, because the slot popup for Deck2 is to be pictured with the
    // count from the boot and the one for Deck4 with a count of 2.
    CurrentProfile().unlockedDeckSlotCount = 2;
    Finger(game).TapWhenReady("Deck4");
    popupPicture("slot-store");
    navigation->ShowPopup<DisassembleAbilityPopUp>(UIScreenName::DisassembleAbilityPopUp)
        ->Initialize(CopyCard(AbilityItem{AbilityType::RainBomb, RarityType::Mythic, {}, 74}));
    popupPicture("disassemble-ability");
    navigation->ShowPopup<DisassembleTurretPopUp>(UIScreenName::DisassembleTurretPopUp)->Initialize(laser);
    popupPicture("disassemble");
    const TransferTurretAndSkillData cards{
        MakeViewData(CopyCard(TurretItem{TurretType::Laser, RarityType::Rare, {}, 9})), MakeViewData(laser)};
    navigation->ShowPopup<menu::TransferView>(UIScreenName::TransferPopup)
        ->UpdateView("_MSG_TRANSFER_RESOURCES", cards, {});
    popupPicture("transfer");
}

void Collection(Harness& game) {
    support::BootAsCardCollector(game, kCollectionPage);
    Finger finger(game);
    const auto page = CollectionTabUI::Instance();
    Picture(game, "towers");
    page->ScrollRect()->SetVerticalNormalizedPosition(0.2f);
    Picture(game, "towers-below");
    // Undoes the scroll made for the last picture before the section buttons are tapped.
    page->SnapScrollToTop();
    game.Wait(0.1);
    finger.Tap("SkillsSection");
    finger.Tap("ClassInfo");
    Picture(game, "abilities");
    finger.Tap("ClassInfo");
    finger.TapWhenReady("ItemsSection");
    Picture(game, "items");
    finger.Tap("EditDeck");
    Picture(game, "edit");
    finger.Tap("CopyDeck");
    game.Wait(4);
    page->DeckManager()->SelectTurretToPlace(CurrentInventory().GetCollectionTurrets().front());
    Picture(game, "swap");
    // Ends the pending swap, so that Popups starts its deck taps with no card selected.
    page->DeckManager()->CancelSelectionSwap();
    Popups(game);
}

void Skills(Harness& game) {
    support::BootAsCardCollector(game, kSkillPage);
    Picture(game, "skills");
    // Set after the first picture, which therefore still shows the balance from the boot. The
    // panel and the purchase that follow work with 100 coins.
    support::SetBalance(CurrencyType::Coin, 100);
    Finger(game).Tap("Upgrade2/button");
    Picture(game, "skills-panel");
    Finger(game).Tap("Upgrade1/button");
    Picture(game, "skills-bought");
    // Invokes the last upgrade by its number, which needs no tap and so no scrolling to its
    // button.
    Scenes::Find<SkillTabUI>()->InvokeUpgradeButton(Scenes::Find<SkillTabUI>()->LastUpgradeNumber());
    Picture(game, "skills-top");
}

void LockedSkills(Harness& game) {
    support::BootTo(game, foundation::SceneType::MainMenu);
    support::MenuPlayer(game).Settle();
    // The pager will not rest on a locked page, so it is seen only during a swipe.
    Finger finger(game);
    // The finger goes down near the right edge and is not lifted before the picture, which keeps
    // the page in mid-swipe. On a screen 1000 wide it moves from 970 to 30 in half a second, at an
    // unchanged height.
    finger.Down(Vec2(0.97f, 0.45f) * Screen::Size());
    finger.MoveTo(Vec2(0.03f, 0.45f) * Screen::Size(), 0.5);
    Picture(game, "skills-locked");
}

const GalleryEntry kCollection({"collection", Collection});
const GalleryEntry kSkills({"collection-skills", Skills});
const GalleryEntry kLockedSkills({"collection-skills-locked", LockedSkills});

} // namespace

} // namespace playtest
