/*
 * Checks card merging and the use of jokers against the fixture's profile. Each test fills the
 * deck and the collection, runs a merge or an upgrade, then compares the cards as text in the form
 * "deck | collection", with type, rank and level for each card. Single merges go through
 * MergeSystem and bulk ones through App(), and both change the current inventory's cards in place.
 * Joker cards differ: a merge takes them off in the inventory it returns, so a caller has to keep
 * that result.
 */
#include "data/cards/rules/JokerUpgradeService.h"
#include "data/cards/rules/MergeSystem.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/TowerDataResources.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using support::DescribeCards;
using enum RarityType;

constexpr TurretType kCannon = TurretType::Cannon;

class Merging : public support::PlayerFixture {
protected:
    static std::string Turrets() {
        return DescribeCards(CurrentPlayerData().SelectedTurrets()) + " | " +
               DescribeCards(CurrentPlayerData().AllPlayerTurrets());
    }
    static JokerInventory& Jokers() { return *CurrentInventory().jokerInventory; }
};

TEST(MergeComposition, DependsOnTheRank) {
    // The counts leave out the card being merged. Rare needs two more, one of which may be a
    // joker. The rows 0, 2 and 3, -1 also add up to two but must fail, so checking the sum is not
    // enough. Epic needs one real card, and Galactic and None do not merge.
    const std::tuple<RarityType, int, int, bool> cases[] = {
        {Rare, 2, 0, true}, {Rare, 1, 1, true},  {Rare, 2, 1, false},     {Rare, 0, 2, false},     {Rare, 3, -1, false},
        {Epic, 1, 0, true}, {Epic, 0, 1, false}, {Galactic, 0, 0, false}, {Galactic, 1, 0, false}, {None, 0, 0, false},
    };
    for (const auto& [rank, cards, jokers, valid] : cases) {
        EXPECT_EQ(CardProgressionRules::IsValidMergeComposition(rank, cards, jokers), valid)
            << EnumName(rank) << cards << jokers;
    }
}

TEST_F(Merging, ConsumesExactlyTheChosenCards) {
    AddToDeck(kCannon);
    const TurretItemPtr selected = AddToCollection(kCannon);
    // A Common merge uses three cards: the selected one and these two. The fourth cannon, in the
    // deck, must stay as it is.
    const Cards<TurretItem> chosen = {AddToCollection(kCannon), AddToCollection(kCannon)};
    EXPECT_TRUE(MergeSystem::MergeTurret(selected, CurrentInventory(), chosen));
    EXPECT_EQ(Turrets(), "Cannon Common 0 | Cannon Uncommon 0");
}

TEST_F(Merging, TakesTheSlotOfAnIngredientInEveryDeck) {
    const TurretItemPtr inDeck = AddToDeck(kCannon);
    const TurretItemPtr selected = AddToCollection(kCannon, Common, 6);
    AddToCollection(kCannon);
    AddToCollection(kCannon);
    const TurretItemPtr next = AddToDeck(TurretType::Tesla);
    auto& decks = CurrentProfile().PlayerDecks;
    // Each deck holds a different ingredient. With no chosen list the merge has to pick inDeck
    // itself, though two spares lie in the collection, and put the result into both slots.
    for (const auto& [deck, cannon] : {std::pair(1, selected), {2, inDeck}}) {
        decks[deck].PlayerTurrets->AddCardToDeck(*cannon);
        decks[deck].PlayerTurrets->AddCardToDeck(*next);
    }

    const auto merged = MergeSystem::MergeTurret(selected, CurrentInventory());
    // Three of the four cannons are used up, and the result keeps level 6 from the selected card.
    EXPECT_EQ(Turrets(), "Cannon Uncommon 6, Tesla Common 0 | Cannon Common 0");
    EXPECT_TRUE(CurrentInventory().HasTurret(merged.card));
    for (const int deck : {1, 2})
        EXPECT_EQ(DescribeCards(decks[deck].PlayerTurrets->Turrets()), "Cannon Uncommon 6, Tesla Common 0");
}

TEST_F(Merging, ARefusalChangesNothing) {
    const TurretItemPtr card = AddToDeck(kCannon);
    const TurretItemPtr spare = AddToCollection(kCannon);
    const TurretItemPtr stranger = CopyCard(TurretItem{kCannon, Common, ClassType::None, 5});
    // A dump of the whole profile also catches a half-done merge, such as an ingredient removed
    // before the refusal.
    const std::string before = ToJson(CurrentProfile()).Dump();

    EXPECT_FALSE(MergeSystem::MergeTurret(card, CurrentInventory())) << "too few cards";
    EXPECT_FALSE(MergeSystem::MergeTurret(card, CurrentInventory(), {}, 1)) << "no joker";
    EXPECT_FALSE(MergeSystem::MergeTurret(card, CurrentInventory(), Cards<TurretItem>{spare, spare}))
        << "one card twice";
    // A copy stands for the owned card it was made from, so this pair is again one card used
    // twice.
    EXPECT_FALSE(MergeSystem::MergeTurret(card, CurrentInventory(), Cards<TurretItem>{CopyCard(*spare), spare}));
    EXPECT_FALSE(MergeSystem::MergeTurret(stranger, CurrentInventory())) << "not owned";
    EXPECT_FALSE(MergeSystem::MergeTurret(nullptr, CurrentInventory()));
    EXPECT_EQ(ToJson(CurrentProfile()).Dump(), before);
}

TEST_F(Merging, AJokerIsSpentInTheReturnedInventory) {
    const AbilityItemPtr card = AddToDeck(AbilityType::Shield, Rare);
    AddToCollection(AbilityType::Shield, Rare);
    Jokers().Add(JokerKind::AbilityCard, 1, Rare);

    const auto merged = MergeSystem::MergeAbility(CopyCard(*card), CurrentInventory(), {}, 1);
    // The merge was given a copy but upgrades and returns the owned card.
    EXPECT_EQ(merged.card, card);
    EXPECT_EQ(DescribeCards(CurrentInventory().GetAllPlayerAbilities()), "Shield Epic 0");
    EXPECT_TRUE(Jokers().HasAny(JokerKind::AbilityCard));
    EXPECT_FALSE(merged.inventory->jokerInventory->HasAny(JokerKind::AbilityCard));
}

TEST_F(Merging, MergeAllClimbsOneRankAPass) {
    AddToDeck(kCannon);
    for (int card = 0; card < 9; ++card)
        AddToCollection(kCannon);
    for (int card = 0; card < 2; ++card)
        AddToCollection(TurretType::Tesla, Galactic);
    // Ten cannons become three Uncommon and one spare in the first pass, then one Rare in the
    // second. The other passes must change nothing.
    for (int pass = 0; pass < 9; ++pass)
        App().MergeAllMergeableTurrets();

    EXPECT_EQ(Turrets(), "Cannon Rare 0 | Cannon Common 0, Tesla Galactic 0, Tesla Galactic 0");
    // The result list adds up over the passes: three merges from the first and one from the
    // second.
    EXPECT_EQ(DescribeCards(App().turretMergeResult),
              "Cannon Uncommon 0, Cannon Uncommon 0, Cannon Uncommon 0, Cannon Rare 0");
}

TEST_F(Merging, MergeAllKeepsAsManyLevelsAsItCan) {
    // Pairing each 5 with two zeros saves both levels; merging 5, 5 and 0 would lose one.
    for (const int level : {5, 5, 0, 0, 0, 0})
        AddToCollection(kCannon)->level = level;
    App().MergeAllMergeableTurrets();
    EXPECT_EQ(Turrets(), " | Cannon Uncommon 5, Cannon Uncommon 5");

    // The 9 takes both zeros. Merging 9, 8 and 7 would also be allowed but would waste 15 levels.
    for (const int level : {9, 8, 7, 0, 0})
        AddToCollection(TurretType::Tesla)->level = level;
    App().MergeAllMergeableTurrets();
    EXPECT_EQ(Turrets(), " | Cannon Uncommon 5, Cannon Uncommon 5, Tesla Uncommon 9, Tesla Common 8, Tesla Common 7");
}

TEST_F(Merging, JokerPrintsMakeUpOnlyForMissingPrints) {
    const TurretItemPtr card = AddToDeck(kCannon);
    PlayerInventory& inventory = CurrentInventory();
    inventory.playerTurretBlueprints->AddTurretBlueprint({kCannon, 12});
    Jokers().Add(JokerKind::Blueprint, 25);
    // The second number is the print cost, with 12 prints owned. 12 leaves nothing for jokers to
    // fill, 38 lacks 26 with 25 jokers at hand, and 30 lacks 18, which fits. A nonzero last number
    // refuses the joker route as well.
    const LevelupCost cheap{1, 12, 0, 0}, withTokens{1, 30, 0, 1}, dear{1, 38, 0, 0}, fitting{1, 30, 0, 0};

    for (const LevelupCost* row : {&cheap, &withTokens, &dear})
        EXPECT_FALSE(JokerUpgradeService::TryCommitTurret(inventory, row, card));
    // Unlike a merge, this upgrade does not accept a copy in place of the owned card.
    EXPECT_FALSE(JokerUpgradeService::TryCommitTurret(inventory, &fitting, CopyCard(*card)));
    EXPECT_TRUE(JokerUpgradeService::TryCommitTurret(inventory, &fitting, card));
    EXPECT_EQ(card->level, 1);
    // 25 jokers less the 18 missing prints leaves 7, and the 12 real prints are spent too.
    EXPECT_EQ(Jokers().jokerBlueprints, 7);
    EXPECT_TRUE(inventory.playerTurretBlueprints->blueprints.empty());
}

} // namespace
} // namespace data
