#include "app/navigation/NavigationManager.h"
#include "app/popups/TransferView.h"
#include "data/cards/CardFamily.h"
#include "data/cards/CardViewData.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/cards/collection/popups/DisassembleTurretPopUp.h"
#include "playtest/Playtest.h"
#include "support/CardCollector.h"
#include "support/Finger.h"
#include "support/Harness.h"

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
    const auto popupPicture = [&](const std::string& name) {
        Picture(game, name);
        game.Await(navigation->CloseAllPopupsAsync());
    };
    const TurretItemPtr laser = CurrentInventory().GetCollectionTurrets().front();
    Finger(game).Tap("Deck2");
    popupPicture("slot");
    navigation->ShowPopup<DisassembleTurretPopUp>(UIScreenName::DisassembleTurretPopUp)->Initialize(laser);
    popupPicture("disassemble");
    const TransferTurretAndSkillData cards{
        MakeViewData(CopyCard(TurretItem{TurretType::Laser, RarityType::Rare, {}, 9})), MakeViewData(laser)};
    navigation->ShowPopup<app::TransferView>(UIScreenName::TransferPopup)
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
    page->SnapScrollToTop();
    game.Wait(0.1);
    finger.Tap("SkillsSection");
    finger.Tap("ClassInfo");
    Picture(game, "abilities");
    finger.Tap("ClassInfo");
    finger.TapWhenReady("ItemsSection");
    finger.Tap("EditDeck");
    Picture(game, "items");
    finger.Tap("CopyDeck");
    game.Wait(4);
    page->DeckManager()->SelectTurretToPlace(CurrentInventory().GetCollectionTurrets().front());
    Picture(game, "swap");
    page->DeckManager()->CancelSelectionSwap();
    Popups(game);
}

void Skills(Harness& game) {
    support::BootAsCardCollector(game, kSkillPage);
    Picture(game, "skills");
    Finger(game).Tap("Upgrade2/button");
    Picture(game, "skills-panel");
}

const GalleryEntry kCollection({"collection", Collection});
const GalleryEntry kSkills({"collection-skills", Skills});

} // namespace

} // namespace playtest
