/*
 * Pictures the info popups and the two merge menus, working on an inventory filled beforehand.
 * InfoPopups goes through Open, which closes what is on show before the next popup, and prepares
 * each card before the popup that shows it. MergeScreens has GiveCardsToMerge run as part of the
 * boot, then works the menus by tapping pieces by name, so those names and the cards given have to
 * match.
 */
#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/TowerDataResources.h"
#include "engine/ui/RectTransform.h"
#include "menu/cards/cardinfo/AbilityInfoPopUp.h"
#include "menu/cards/cardinfo/TurretInfoPopUp.h"
#include "menu/guide/BossInfoPopup.h"
#include "menu/guide/EnemyInfoPopup.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/CardStock.h"
#include "support/Finger.h"

namespace playtest {

using namespace app;
using support::Finger;
using support::GiveCards;
using support::Harness;

namespace {

constexpr double kSettleSeconds = 1;

void Picture(Harness& game, const std::string& name) {
    game.Wait(kSettleSeconds);
    TakePicture(game, name);
}

// Popup must be the view that sits under this name, as the caller goes on to call its own
// UpdateView. Waiting for the close keeps popups from piling up.
template <class Popup>
Ref<Popup> Open(Harness& game, UIScreenName name) {
    game.Await(NavigationManager::Instance()->CloseAllPopupsAsync());
    return NavigationManager::Instance()->ShowPopup<Popup>(name);
}

void InfoPopups(Harness& game) {
    support::BootToEmptyScene(game, {.lastUnlockedChapter = 9});
    support::SetBalance(CurrencyType::Coin, 90000);
    support::SetBalance(CurrencyType::LegendaryToken, 40);
    CardFamily<TurretItem>::AddPrints(CurrentInventory(), TurretType::FlameThrower, 40);
    CurrentInventory().jokerInventory->Add(JokerKind::Greenprint, 900);

    const auto turret = GiveCards(TurretItem{TurretType::FlameThrower, RarityType::Epic, ClassType::Elemental, 11});
    Open<menu::TurretInfoPopUp>(game, UIScreenName::TurretInfoPopUp)->UpdateView(turret, false);
    Picture(game, "cardinfo-turret");
    const Ref<RectTransform> pages = RectTransform::Of(Finger::Find("pages"));
    const Rect shown = pages->ScreenRect();
    // With a width of 1000 the finger goes from 400 right of the centre to 400 left of it; a
    // mirrored layout turns this round, so that the drag still leads to the next page.
    const Vec2 reach(shown.width * (pages->IsMirrored() ? -0.4f : 0.4f), 0);
    Finger(game).Drag(shown.Center() + reach, shown.Center() - reach);
    Picture(game, "cardinfo-clip");

    const auto ability = GiveCards(AbilityItem{AbilityType::RainBomb, RarityType::Mythic, ClassType::Vanguard, 69});
    Open<menu::AbilityInfoPopUp>(game, UIScreenName::AbilityInfoPopUp)->UpdateView(ability, false);
    Picture(game, "cardinfo-ability");
    // Works on the ability popup, which is still open.
    Finger(game).Tap("joker");
    Picture(game, "cardinfo-joker");

    // The deck's own card, changed in place, so the deck must not be empty. The spare below is of
    // the same tower, with another rank and level 69 against 79.
    const TurretItemPtr inDeck = CurrentDeckList<TurretItem>().Items().front();
    inDeck->rarityType = RarityType::Galactic;
    inDeck->level = 79;
    const auto spare = GiveCards(TurretItem{inDeck->turretType, RarityType::Mythic, inDeck->classType, 69});
    Open<menu::TurretInfoPopUp>(game, UIScreenName::TurretInfoPopUp)->UpdateView(spare, false);
    Picture(game, "cardinfo-spare");

    // Made by CopyCard and not GiveCards, and shown with true where the cards above have false.
    const auto unowned = CopyCard(TurretItem{TurretType::Support, RarityType::Common, ClassType::Utility});
    Open<menu::TurretInfoPopUp>(game, UIScreenName::TurretInfoPopUp)->UpdateView(unowned, true);
    Picture(game, "cardinfo-locked");
    Open<menu::EnemyInfoPopup>(game, UIScreenName::EnemyInfoPopup)->UpdateView(EnemyType::HeavyBomber);
    Picture(game, "cardinfo-enemy");
    // The second boss of the enum; at() throws if there are fewer than two.
    Open<menu::BossInfoPopup>(game, UIScreenName::BossInfoPopup)->UpdateView(EnumValues<BossType>().at(1));
    Picture(game, "cardinfo-boss");
}

void GiveCardsToMerge() {
    GiveCards(TurretItem{TurretType::Tesla, RarityType::Rare, ClassType::Elemental, 4}, 3);
    GiveCards(TurretItem{TurretType::Laser, RarityType::Uncommon, ClassType::Swift, 2}, 4);
    GiveCards(AbilityItem{AbilityType::RainBomb, RarityType::Epic, ClassType::Vanguard, 7}, 2);
    GiveCards(AbilityItem{AbilityType::FrostFall, RarityType::Common, ClassType::Elemental}, 21);
    for (const AbilityItemPtr& card : AppData::Instance()->GetLockedAbilities({}))
        GiveCards(AbilityItem{card->abilityType, RarityType::Uncommon, card->classType}, 3);
    // The rank matches the Teslas, for MergeScreens puts one of these jokers between two of them.
    CurrentInventory().jokerInventory->Add(JokerKind::TurretCard, 2, RarityType::Rare);
}

void MergeScreens(Harness& game) {
    support::BootTo(game, SceneType::MainMenu, {.edit = GiveCardsToMerge});
    game.Wait(kSettleSeconds);
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    Finger finger(game);
    // Whatever opened with the menu must be gone, or it could take the taps meant for the merge
    // menu.
    game.Await(navigation->CloseAllPopupsAsync());
    navigation->ShowMenu(UIScreenName::TurretMergeTabMenu, support::OwnedCardsData());
    Picture(game, "merge-empty");
    finger.Tap("guide");
    Picture(game, "merge-guide");
    finger.Tap("close");
    for (const char* piece : {"grid/Unlocked-Tower-Tesla", "grid/JokerTurretCard", "grid/Unlocked-Tower-Tesla"}) {
        finger.TapWhenReady(piece);
        game.Wait(kSettleSeconds); // The next one comes up in its place.
    }
    Picture(game, "merge-ready");
    finger.Tap("merge");
    // With the wait in Picture this makes two seconds for the merge to show its result.
    game.Wait(kSettleSeconds);
    Picture(game, "merge-result");

    game.Await(navigation->CloseAllPopupsAsync());
    // The result of the first merge gets three seconds to go before the second menu is opened.
    game.Wait(3 * kSettleSeconds);
    navigation->ShowMenu(UIScreenName::SkillMergeTabMenu, support::OwnedCardsData());
    finger.TapWhenReady("grid/Unlocked-Ability-RainBomb");
    Picture(game, "merge-ability");
    finger.Tap("mergeAll");
    game.Wait(3 * kSettleSeconds);
    Picture(game, "merge-all");
}

const GalleryEntry kInfoPopups({"cardinfo", InfoPopups});
const GalleryEntry kMergeScreens({"merge", MergeScreens});

} // namespace
} // namespace playtest
