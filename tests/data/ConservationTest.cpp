/*
 * Plays random card actions and compares, after each one, what the player holds with books that
 * the test keeps on its own. CountWealth turns cards, levels, jokers, prints and coins into three
 * sums, so moving value from one form into another leaves them unchanged. The books therefore
 * change only where value enters or leaves: on grants, on plain spending, and for the levels that
 * merged ingredients lose. A new action in Act that creates or destroys value has to enter it in
 * the books too.
 */
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/cards/decks/CardTransfer.h"
#include "data/cards/rules/JokerUpgradeService.h"
#include "data/cards/rules/MergeSystem.h"
#include "data/design/cards/CardProgressionRules.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

// With just three types, random grants soon pile up enough equal cards for merges.
constexpr TurretType kTypes[] = {TurretType::Cannon, TurretType::Tesla, TurretType::Laser};

/// Cards count as the Common cards that they are made of, levels as the coins and prints that they cost.
struct Wealth {
    int64_t commons = 0;
    int64_t coins = 0;
    int64_t prints = 0;
};

// Multiplies the cards needed at each rank below the given one. The lowest rank, value 1, skips
// the loop and counts as 1; if the first two ranks needed 3 cards each, a card of rank 3 would
// count as 9.
int CommonsIn(RarityType rank) {
    int commons = 1;
    for (int below = 1; below < static_cast<int>(rank); ++below)
        commons *= CardProgressionRules::GetRequiredCardCount(RarityType(below));
    return commons;
}

Wealth InvestedInLevels() {
    Wealth invested;
    for (const TurretItemPtr& card : OwnedCards<TurretItem>()) {
        // A card at level 3 has cost the rows 1, 2 and 3; a new card at level 0 adds nothing.
        for (int level = 1; level <= card->level; ++level) {
            invested.coins += LevelResources::Of(FindLevelupCost(level)).coins;
            invested.prints += LevelResources::Of(FindLevelupCost(level)).prints;
        }
    }
    return invested;
}

Wealth CountWealth() {
    const PlayerInventory& inventory = CurrentInventory();
    Wealth wealth = InvestedInLevels();
    wealth.coins += Hub().GetCurrencyBalance(CurrencyType::Coin);
    wealth.prints += inventory.jokerInventory->jokerBlueprints;
    // A joker card can take the place of a real one in a merge, so it counts as a card. Looking at
    // Common jokers is enough because GrantResources adds no others.
    wealth.commons += inventory.jokerInventory->GetCount(JokerKind::TurretCard, RarityType::Common);
    for (const BlueprintItem& stack : inventory.playerTurretBlueprints->blueprints)
        wealth.prints += stack.count;
    for (const TurretItemPtr& card : OwnedCards<TurretItem>())
        wealth.commons += CommonsIn(card->rarityType);
    return wealth;
}

/// Plays the collection at random, and keeps its own books of what came in and went out.
class Conservation : public support::PlayerFixture, public testing::WithParamInterface<int> {
protected:
    void Act() {
        const TurretType type = kTypes[random.Range(0, std::size(kTypes))];
        const Cards<TurretItem> owned = OwnedCards<TurretItem>();
        // There is nothing to draw from an empty collection, so the first action is always a
        // grant.
        if (owned.empty()) return GrantCard(type);
        const TurretItemPtr card = owned[random.Range(0, std::ssize(owned))];
        // Range leaves out its upper bound, so the draw is 0 to 15. Grants of a card take 3 of 16
        // draws, and the plain upgrade takes the remaining 5, from 11 to 15.
        switch (random.Range(0, 16)) {
        case 0:
        case 1:
        case 2:
            return GrantCard(type);
        case 3:
            return GrantResources(type);
        case 4:
            return Spend(random.Range(1, 3000));
        case 5:
            return App().EquipTurret(card);
        case 6:
            return App().UnEquipTurret(card);
        case 7:
            return LevelUpWithJokers(card);
        case 8:
            return Merge(card, random.Range(0, 2));
        case 9:
            // Merging everything comes up in 1 of 8 of these draws, or 1 of 128 actions; the other
            // seven try a transfer.
            return random.Range(0, 8) == 0 ? MergeAll() : Transfer(card);
        case 10:
            return random.Range(0, 3) == 0 ? Disassemble(card) : Transfer(card);
        default:
            return App().UpgradeTurretItem(card, false);
        }
    }

    void GrantCard(TurretType type) {
        CurrentPlayerData().AddTurretToInventory({type, RarityType::Common});
        ++books.commons;
    }

    void GrantResources(TurretType type) {
        // Whether the coins count as bought is random, and the books make no difference between
        // the two.
        Hub().AddCurrency(20'000, CurrencyType::Coin, random.Range(0, 2) == 0, SinkSourceReason::CheatConsole);
        CardFamily<TurretItem>::AddPrints(CurrentInventory(), type, 20);
        CurrentInventory().jokerInventory->Add(JokerKind::Blueprint, 5);
        CurrentInventory().jokerInventory->Add(JokerKind::TurretCard, 1, RarityType::Common);
        // 20 prints of the type and 5 joker prints make 25, and the Common joker counts as one
        // more card.
        books = {books.commons + 1, books.coins + 20'000, books.prints + 25};
    }

    void Spend(int coins) {
        // The books change in the success callback, so a spend that the balance cannot cover
        // leaves both sides alone. The callback refers to the parameter coins and must run before
        // this method returns.
        Hub().SpendCoin(coins, [&] { books.coins -= coins; }, {}, SinkSourceReason::Booster, false);
    }

    static void LevelUpWithJokers(const TurretItemPtr& card) {
        const LevelupCost* row = FindLevelupCost(card->level + 1);
        // Handed to the spend instead of being called first, which ties the coins to the prints
        // and jokers. The books stay as they are, because the price moves from the purse into the
        // level.
        const auto commit = [&] { return JokerUpgradeService::TryCommitTurret(CurrentInventory(), row, card); };
        Hub().SpendCoinAfterCommit(LevelResources::Of(row).coins, commit, {}, {}, SinkSourceReason::UpgradeTurret,
                                   false);
    }

    static void Transfer(const TurretItemPtr& card) {
        // Without an offered target the action does nothing. A transfer moves levels between
        // cards, so the sums must not change.
        if (const TurretItemPtr target = CardTransfer<TurretItem>::FindOfferedTarget(*card))
            App().ConfirmTurretTransfer(target, card);
    }

    /// With a full refund, so that nothing is lost.
    static void Disassemble(const TurretItemPtr& card) {
        PlayerInventory& inventory = CurrentInventory();
        // Works on a copy, whose level each call lowers while the refund adds up in the inventory.
        // The real card must keep its level for the loop below.
        for (TurretItem preview = *card; preview.level > 0;)
            App().CalculateDisassembleTurretResources(preview);
        const LevelResources refund = inventory.GetSumOfTurretCostAndBluePrint();
        // The number of steps is fixed before the first one, because the card's own level falls as
        // it is taken apart.
        for (int level = card->level; level > 0; --level)
            App().DisassembleTurret(card);
        // Without the reset the next disassembly would add to this refund and pay it out again.
        inventory.ResetSumOfTurretCostAndBluePrint();
        Grant(CurrencyType::Coin, refund.coins);
        CardFamily<TurretItem>::AddPrints(inventory, card->turretType, refund.prints);
    }

    void Merge(const TurretItemPtr& card, int jokers) {
        const Wealth invested = InvestedInLevels();
        if (const auto merged = MergeSystem::MergeTurret(card, CurrentInventory(), {}, jokers))
            CurrentPlayerData().inventory = merged.inventory;
        WriteOffLevelsOfIngredients(invested);
    }

    void MergeAll() {
        const Wealth invested = InvestedInLevels();
        App().MergeAllMergeableTurrets();
        WriteOffLevelsOfIngredients(invested);
    }

    // Compares the levels before and after a merge: if 500 coins were invested and 420 remain, the
    // books drop by 80. When nothing merged, the difference is zero.
    void WriteOffLevelsOfIngredients(const Wealth& investedBefore) {
        books.coins -= investedBefore.coins - InvestedInLevels().coins;
        books.prints -= investedBefore.prints - InvestedInLevels().prints;
    }

    // Seeded with the test parameter, so a failing run can be repeated action by action.
    Rng random{static_cast<uint64_t>(GetParam())};
    Wealth books;
};

TEST_P(Conservation, NothingAppearsOrVanishes) {
    for (int action = 1; action <= 1500; ++action) {
        Act();
        // After actions 500, 1000 and 1500 the player is saved and loaded again, so the comparison
        // below also covers storage.
        if (action % 500 == 0) {
            Hub().SaveProfile();
            RestartAndLoad();
        }
        const Wealth wealth = CountWealth();
        ASSERT_EQ(std::tie(wealth.commons, wealth.coins, wealth.prints),
                  std::tie(books.commons, books.coins, books.prints))
            << action;
        ASSERT_GE(Balance(CurrencyType::Coin), 0);
        for (const TurretType type : kTypes) {
            // However cards are equipped, merged or transferred, the deck may hold a type at most
            // once.
            ASSERT_LE(std::ranges::count(CurrentPlayerData().SelectedTurrets(), type, &TurretItem::turretType), 1);
        }
    }
    // Guards against a run in which nothing happened, which would keep the books balanced too.
    // Some levels must have been bought, and with 400 Commons in the books fewer than 200 cards
    // may be left.
    EXPECT_GT(InvestedInLevels().coins, 0);
    EXPECT_LT(std::ssize(OwnedCards<TurretItem>()), books.commons / 2) << "the run should have merged";
}

INSTANTIATE_TEST_SUITE_P(Seeds, Conservation, testing::Values(1, 2, 3));

} // namespace
} // namespace data
