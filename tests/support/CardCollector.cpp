/*
 * Boots a player whose cards, blueprints, jokers and balances are set by hand, then opens one page
 * of the menu. DealCards runs as the edit of the player's setup, so everything is in the save
 * before the game starts. It clears the decks and collections of towers and abilities before it
 * fills them, so they hold just the cards dealt here.
 */
#include "support/CardCollector.h"

#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"

namespace support {

using namespace data;

namespace {

constexpr int kChapter = 12;

// Each call adds one card without a class; unless told otherwise, it is Common and of level 0.
template <class Card>
void Add(CardList<Card>& list, typename Card::Type type, RarityType rank = RarityType::Common, int level = 0) {
    list.AddCardToDeck({type, rank, ClassType::None, level});
}

void DealCards() {
    using enum TurretType;
    PlayerInventory& inventory = CurrentInventory();
    CardList<TurretItem>& deck = CurrentDeckList<TurretItem>();
    deck.Clear();
    int level = 0;
    for (const TurretType type : {Cannon, Spike, Tesla, Mortar, Vulcan, FrostGun}) {
        // The rarity runs through the values 1 to 4 while the level keeps rising: Cannon gets 1 at
        // level 0, Mortar 4 at level 3, and Vulcan 1 again at level 4.
        Add(deck, type, static_cast<RarityType>(1 + level % 4), level);
        ++level;
    }
    inventory.playerTurrets->Clear();
    Add(*inventory.playerTurrets, Laser, RarityType::Legendary, 3);
    Add(*inventory.playerTurrets, Cannon, RarityType::Rare);
    for (int i = 0; i < 3; ++i)
        Add(*inventory.playerTurrets, Bowling);

    CurrentDeckList<AbilityItem>().Clear();
    Add(CurrentDeckList<AbilityItem>(), AbilityType::RainBomb, RarityType::Rare, 2);
    inventory.playerAbilities->Clear();
    Add(*inventory.playerAbilities, AbilityType::Shield, RarityType::Epic);

    inventory.playerTurretBlueprints->blueprints = {{Cannon, 120}, {Laser, 1500}};
    inventory.playerGreenBlueprints->greenBlueprints = {{AbilityType::RainBomb, 90}};
    inventory.jokerInventory->Add(JokerKind::TurretCard, 2, RarityType::Rare);
    inventory.jokerInventory->Add(JokerKind::Blueprint, 7);
    Hub().OverrideCurrency(20000, CurrencyType::Coin);
    Hub().OverrideCurrency(150, CurrencyType::Gem);
    Hub().OverrideCurrency(3, CurrencyType::GoldenKey);
}

} // namespace

void BootAsCardCollector(Harness& game, int page) {
    BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = kChapter, .edit = DealCards});
    // Comes before the page is turned, so that nothing the menu does on arrival follows the change
    // of page.
    MenuPlayer(game).Settle();
    menu::MainMenuUIMenu::Instance()->ChangePage(page);
    game.Wait(1);
}

} // namespace support
