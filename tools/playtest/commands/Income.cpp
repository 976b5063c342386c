#include "playtest/Playtest.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/CardFamily.h"
#include "data/decks/CardQueries.h"
#include "data/design/cards/TowerDataResources.h"
#include "economy/cards/CardProgressionRules.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "playtest/Measuring.h"
#include "support/Boot.h"
#include "support/PlayerStrength.h"

namespace playtest {
namespace {

using namespace economy;

constexpr int kSampleWins = 40;

/// What the player holds, or has gained. Prints and cards are those of towers.
struct Holdings {
    double coins = 0, prints = 0, cards = 0;
};

Holdings CountHoldings() {
    Holdings held{.coins = static_cast<double>(Hub().GetCurrencyBalance(CurrencyType::Coin)),
                  .cards = static_cast<double>(OwnedCards<TurretItem>(CurrentInventory()).size())};
    for (const TurretType type : EnumValues<TurretType>())
        held.prints += CardFamily<TurretItem>::CountPrints(CurrentInventory(), type);
    return held;
}

void DescribePlayer(Json& report) {
    Cards<TurretItem> deck = CurrentDeckList<TurretItem>().Items();
    std::ranges::stable_sort(deck, {}, [](const auto& card) { return std::pair(card->rarityType, card->level); });
    const TurretItem& card = *deck.at(deck.size() / 2);
    report.Set("rank", EnumName(card.rarityType));
    report.Set("level", card.level + 1);
    report.Set("level_coins", FindLevelupCost(card.level + 1)->CoinCost);
    report.Set("level_prints", FindLevelupCost(card.level + 1)->BlueprintCost);

    // A merge consumes copies of the card's own rank, each of which was merged from common ones.
    int commonsInOne = 1;
    for (int rank = int(RarityType::Common); rank < int(card.rarityType); ++rank)
        commonsInOne *= CardProgressionRules::GetRequiredCardCount(RarityType(rank));
    report.Set("merge_cards", commonsInOne * CardProgressionRules::GetRequiredIngredientCount(card.rarityType));
    report.Set("tower_kinds", static_cast<int>(std::ranges::count_if(EnumValues<TurretType>(), [](TurretType type) {
                   return FindCardOfType(OwnedCards<TurretItem>(CurrentInventory()), type) != nullptr;
               })));
    report.Set("hall_upgrades", CurrentProfile().mainHallStatLevels->levelupCount - 1);
    report.Set("unspent_coins", Hub().GetCurrencyBalance(CurrencyType::Coin));
    report.Set("offline_coins_an_hour", RewardSystem::CoinsForHours(1));
}

Json Income(support::Harness& game, const Arguments& arguments) {
    const int chapter = arguments.Integer("chapter", 1) - 1;
    Json report;
    const auto measure = [&] {
        support::GiveStrength(game, {.chapter = chapter, .strength = support::Strength::fair});
        DescribePlayer(report);
        const Holdings before = CountHoldings();
        for (int win = 0; win < kSampleWins; ++win)
            support::WinChapter(game, chapter);
        const Holdings after = CountHoldings();
        report.Set("win_coins", Rounded((after.coins - before.coins) / kSampleWins, 0));
        report.Set("win_prints", Rounded((after.prints - before.prints) / kSampleWins, 1));
        report.Set("win_cards", Rounded((after.cards - before.cards) / kSampleWins, 2));
    };
    support::InstallPlayer(game, {.lastUnlockedChapter = chapter, .edit = measure});
    return report;
}

const Command kIncome({"income",
                       "What the fair player has on reaching a chapter, and what a win there pays with its chest",
                       {"chapter"},
                       {},
                       Income});

} // namespace
} // namespace playtest
