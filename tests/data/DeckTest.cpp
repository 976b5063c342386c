/*
 * Exercises the player's decks and card collection: equipping, levelling, disassembling,
 * transferring between ranks, badges, the marks on new cards and random grants. The tests call
 * App() as a tap in the game would, then compare the cards as text and the coins and prints as
 * numbers. The fixture replaces the tower cost table with a simple one, so expected costs can be
 * worked out by hand. Several tests keep a matching card in the second deck, because a change to
 * one card must reach its equal copies there.
 */
#include "analytics/AnalyticData.h"
#include "data/cards/decks/CardTransfer.h"
#include "data/design/cards/TowerDataResources.h"
#include "platform/Preferences.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using support::DescribeCards;
using enum RarityType;

class Decks : public support::PlayerFixture {
protected:
    /// Level n costs n prints and 100 n coins, up to level 19.
    Decks() {
        // The cost of reaching level n is the sum of rows 1 to n. Level 9 takes 45 prints and 4500
        // coins in total; the single step from 8 to 9 takes row 9, that is 9 prints and 900 coins.
        auto& rows = App().towerLevelupCostResources->levelupCosts;
        rows.clear();
        for (int level = 1; level <= 19; ++level)
            rows.push_back({level, level, 100 * level, 0});
    }

    // Deck cards stand left of the bar and the collection right of it, so a card that was lost,
    // doubled or left on the wrong side shows in one comparison.
    static std::string Turrets() {
        return DescribeCards(CurrentPlayerData().SelectedTurrets()) + " | " +
               DescribeCards(CurrentPlayerData().AllPlayerTurrets());
    }
    static PlayerTurrets& OtherDeck() { return *CurrentProfile().PlayerDecks.at(1).PlayerTurrets; }
    static PlayerBlueprints& Prints() { return *CurrentInventory().playerTurretBlueprints; }
};

TEST_F(Decks, AFullDeckSwapsItsOwnTypesAndRefusesOthers) {
    AddToDeck(TurretType::Cannon);
    AddToDeck(TurretType::Tesla);
    // Two slots for two cards make the deck full, so a new card gets in only by replacing one of
    // its own type.
    CurrentDeck().PlayerTurrets->maxNumber = 2;

    App().EquipTurret(AddToCollection(TurretType::Laser));
    // A refused card must leave the preference untouched; it becomes 1 only after the real swap
    // below.
    EXPECT_EQ(Device().preferences->GetInt("NewDeck"), 0);
    App().EquipTurret(AddToCollection(TurretType::Cannon, Rare));
    EXPECT_EQ(Turrets(), "Tesla Common 0, Cannon Rare 0 | Laser Common 0, Cannon Common 0");
    EXPECT_EQ(Device().preferences->GetInt("NewDeck"), 1);
}

TEST_F(Decks, ASecondTapDuplicatesNothing) {
    const TurretItemPtr cannon = AddToDeck(TurretType::Cannon);
    const TurretItemPtr tesla = AddToCollection(TurretType::Tesla);
    // The second round passes in cards that have already moved: tesla is in the deck and cannon is
    // out of it. Neither call may add another entry.
    for (int tap = 0; tap < 2; ++tap) {
        App().EquipTurret(tesla);
        App().UnEquipTurret(cannon);
    }
    EXPECT_EQ(Turrets(), "Tesla Common 0 | Cannon Common 0");
}

TEST_F(Decks, ALevelUpIsPaidAndFollowedByEqualCopies) {
    const TurretItemPtr card = AddToDeck(TurretType::Cannon, Common, 8);
    OtherDeck().AddCardToDeck(*card);
    Prints().AddTurretBlueprint({TurretType::Cannon, 50});
    // One coin short of the 900 that row 9 asks for, so the level stays at 8 although 50 prints
    // are there.
    Grant(CurrencyType::Coin, 899);
    App().UpgradeTurretItem(card, false);
    EXPECT_EQ(card->level, 8);

    // The purse now holds 899 + 5001 = 5900. One step takes 900 coins and 9 of the 50 prints,
    // leaving 5000 and 41; the next call finds the card at its top level.
    Grant(CurrencyType::Coin, 5001);
    App().UpgradeTurretItem(card, false);
    App().UpgradeTurretItem(card, true);
    EXPECT_EQ(DescribeCards(OtherDeck().Turrets()), "Cannon Common 9");
    EXPECT_EQ(Balance(CurrencyType::Coin), 5000) << "nothing is charged at the top level";
    EXPECT_EQ(Prints().CountOf(TurretType::Cannon), 41);
}

TEST_F(Decks, TheGemPathTakesEveryCoin) {
    const AbilityItemPtr card = AddToCollection(AbilityType::Shield, Common, 4);
    Grant(CurrencyType::Coin, 120);
    // A copy with equal values is not the player's card. The refusal must come before any charge,
    // since the call after it still needs the 120 coins.
    App().UpgradeAbilityItem(CopyCard(*card), true);
    ExpectError("Ability does not exist");
    App().UpgradeAbilityItem(card, true);
    EXPECT_EQ(card->level, 5);
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
}

TEST_F(Decks, ACardAtTheTopOfTheTableCanBeDisassembled) {
    const TurretItemPtr card = AddToDeck(TurretType::Cannon, Uncommon, 19);
    OtherDeck().AddCardToDeck(*card);
    TurretItem preview = *card;
    // One step more than the card has levels, on a copy. The sum stays at rows 1 to 19, 190 prints
    // and 19000 coins, and the owned card keeps its level.
    for (int step = 0; step < 20; ++step)
        App().CalculateDisassembleTurretResources(preview);
    EXPECT_EQ(CurrentInventory().GetSumOfTurretCostAndBluePrint(), (LevelResources{19'000, 190, 0}));
    EXPECT_EQ(card->level, 19);

    for (int step = 0; step < 19; ++step)
        App().DisassembleTurret(card);
    EXPECT_EQ(card->level, 0);
    EXPECT_EQ(DescribeCards(OtherDeck().Turrets()), "Cannon Uncommon 0");
}

TEST_F(Decks, ATransferIsOfferedOnlyForAHigherRankAtALowerLevel) {
    AddToDeck(TurretType::Cannon, Uncommon, 7);
    // Measured against the Uncommon level 7 card in the deck. Rare 2 qualifies, Rare 7 fails
    // because an equal level is not lower, and Uncommon 2 fails on rank.
    const std::tuple<RarityType, int, bool> cases[] = {
        {Rare, 2, true}, {Rare, 7, false}, {Rare, 8, false}, {Uncommon, 2, false}, {Uncommon, 8, false}};
    for (const auto& [rank, level, offered] : cases) {
        const TurretItem card{TurretType::Cannon, rank, ClassType::None, level};
        EXPECT_EQ(CardTransfer<TurretItem>::FindOfferedTarget(card) != nullptr, offered) << level;
    }
}

TEST_F(Decks, ATransferExchangesRanksReinvestsAndRefundsOnce) {
    const TurretItemPtr veteran = AddToDeck(TurretType::Cannon, Common, 9);
    const TurretItemPtr recruit = AddToCollection(TurretType::Cannon, Rare, 5);
    OtherDeck().AddCardToDeck(*veteran);
    // The cards hold 45 + 15 = 60 prints and 4500 + 1500 = 6000 coins. Level 10 takes 55 and 5500,
    // so 5 prints and 500 coins come back. A second confirmation must not refund them again.
    for (int tap = 0; tap < 2; ++tap)
        App().ConfirmTurretTransfer(veteran, recruit);

    EXPECT_EQ(Turrets(), "Cannon Rare 10 | Cannon Common 0");
    EXPECT_EQ(DescribeCards(OtherDeck().Turrets()), "Cannon Rare 10");
    EXPECT_EQ(Balance(CurrencyType::Coin), 500);
    EXPECT_EQ(Prints().CountOf(TurretType::Cannon), 5);
}

TEST_F(Decks, BadgesPreferTheDecksCardAndCountOnlyTheBest) {
    const TurretItemPtr inDeck = AddToDeck(TurretType::Cannon);
    const TurretItemPtr spare = AddToCollection(TurretType::Cannon);
    // One print and 100 coins pay exactly for row 1, so the deck's level 0 card can be upgraded.
    // The spare is its equal, and ties go to the card in the deck.
    Prints().AddTurretBlueprint({TurretType::Cannon, 1});
    Grant(CurrencyType::Coin, 100);
    EXPECT_FALSE(App().IsBestTurretItem(spare) || App().IsAnyTurretReplaceable() || App().IsAnyTurretMergeable());
    EXPECT_TRUE(App().IsTurretMergeableAfterClaim(*spare));
    EXPECT_TRUE(App().IsAnyTurretUpgradeable(CardScope::Selected));
    EXPECT_EQ(App().GetTurretWithTheLowestLevel(), inDeck);

    // The third Cannon completes a merge, so a further claim no longer makes the difference. It is
    // also the best one now, and its next step costs 2 prints and 200 coins, which the player
    // lacks.
    AddToCollection(TurretType::Cannon, Common, 1);
    EXPECT_TRUE(App().IsAnyTurretReplaceable() && App().IsTurretMergeable(*spare));
    EXPECT_FALSE(App().IsTurretMergeableAfterClaim(*spare));
    EXPECT_FALSE(App().IsAnyTurretUpgradeable(CardScope::All));
}

TEST_F(Decks, OnlyTheFirstCardOfATypeIsNewUntilSeen) {
    int seen = 0;
    AppData::TurretMarkedAsSeen.Subscribe(&App(), [&] { ++seen; });
    for (int copy = 0; copy < 2; ++copy)
        CurrentPlayerData().AddTurretToInventory({TurretType::Laser, Common});
    EXPECT_EQ(CurrentProfile().newClaims.size(), 1u);
    EXPECT_TRUE(App().IsTurretNew(TurretType::Laser));
    EXPECT_FALSE(App().IsAnyAbilityNew());

    // None stands for no card; marking it must not clear the Laser's mark or raise the turret
    // event.
    App().MarkAbilityAsSeen(AbilityType::None);
    for (int tap = 0; tap < 2; ++tap)
        App().MarkTurretAsSeen(TurretType::Laser);
    EXPECT_FALSE(App().IsAnyTurretNew());
    EXPECT_EQ(seen, 1);
}

TEST_F(Decks, AnAttributionMilestoneIsSentOnce) {
    CurrentPlayerData().playerReachedEventProgression->eventProgressions = {{.eventName = "chapter_1_start"}};
    int saves = 0;
    DataHub::BeforeProfileSave.Subscribe(&App(), [&] { ++saves; });
    // Only the first call changes the stored progress. The repeat and the name missing from the
    // list must not cause another profile save.
    for (const char* name : {"chapter_1_start", "chapter_1_start", "unlisted"})
        App().SendAttributionEvent(name, {});
    EXPECT_EQ(saves, 1);
    EXPECT_EQ(CurrentPlayerData().playerReachedEventProgression->eventProgressions[0].hasReached, "1");
}

TEST_F(Decks, RandomGrantsDrawFromWhatThePlayerHas) {
    PlayerData& player = CurrentPlayerData();
    // With no cards there is nothing to draw from, and both grants must end quietly without
    // inventing a type.
    player.GrantBlueprints(5);
    player.GrantRandomTurret(RarityType::Rare);
    EXPECT_TRUE(CurrentInventory().playerTurretBlueprints->blueprints.empty());
    EXPECT_TRUE(player.AllPlayerTurrets().empty());

    AddToDeck(TurretType::Laser);
    AddToDeck(AbilityType::Shield);
    player.GrantRandomTurret(RarityType::Rare);
    EXPECT_EQ(support::DescribeCards(player.AllPlayerTurrets()), "Laser Rare 0");
    // The Cannon lies outside the deck. The 50 prints still go to Laser alone, so the print draw
    // looks at deck cards and not at the collection.
    AddToCollection(TurretType::Cannon);
    player.GrantBlueprints(50);
    player.GrantGreenprints(4);
    EXPECT_EQ(CurrentInventory().playerTurretBlueprints->CountOf(TurretType::Laser), 50);
    EXPECT_EQ(CurrentInventory().playerGreenBlueprints->CountOf(AbilityType::Shield), 4);
}

} // namespace
} // namespace data
