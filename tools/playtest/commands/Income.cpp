/*
 * Estimates what a fair player owns on reaching a chapter, and what wins and the other sources of
 * income pay there. Rewards are really granted to an installed player, and Gain takes the
 * difference in holdings, divided by the wins or days that the grants stand for. The grants pile
 * up in the same save, so the player has to be described before the first of them. All the
 * measuring happens in a callback handed to InstallPlayer.
 */
#include "playtest/Playtest.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/TowerDataResources.h"
#include "data/design/rewards/RecurringRewards.h"
#include "economy/chests/ChestRewardHelper.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "features/rewards/login/LoginCalendar.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "features/seasonpass/service/SeasonPassRewardGranter.h"
#include "playtest/Measuring.h"
#include "support/Boot.h"
#include "support/PlayerStrength.h"

namespace playtest {
namespace {

using namespace economy;

// More samples even out the chance in single rewards, at the price of a longer run.
constexpr int kSampleWins = 40;
constexpr int kSampleSpins = 500;
constexpr double kDaysInAWeek = 7, kDaysInAMonth = 30;

/// What the player holds, or has gained. Prints and cards are those of towers.
struct Holdings {
    double coins = 0, prints = 0, cards = 0, gems = 0;
};

Holdings CountHoldings() {
    Holdings held{.coins = static_cast<double>(Hub().GetCurrencyBalance(CurrencyType::Coin)),
                  .cards = static_cast<double>(OwnedCards<TurretItem>(CurrentInventory()).size()),
                  .gems = static_cast<double>(Hub().GetCurrencyBalance(CurrencyType::Gem))};
    // Prints are counted for each type of tower, so those of types without a card are included.
    for (const TurretType type : EnumValues<TurretType>())
        held.prints += CardFamily<TurretItem>::CountPrints(CurrentInventory(), type);
    return held;
}

/// What `grant` pays, over `parts`.
Json Gain(double parts, const std::function<void()>& grant) {
    // If 40 wins raise the coins by 6000, `parts` of 40 gives 150 a win. Whatever `grant` spends
    // is subtracted, so it should do nothing but pay out.
    const Holdings before = CountHoldings();
    grant();
    const Holdings after = CountHoldings();
    Json gain;
    gain.Set("coins", Rounded((after.coins - before.coins) / parts, 0));
    gain.Set("prints", Rounded((after.prints - before.prints) / parts, 2));
    gain.Set("cards", Rounded((after.cards - before.cards) / parts, 2));
    gain.Set("gems", Rounded((after.gems - before.gems) / parts, 1));
    return gain;
}

void Open(const std::vector<DataRewardResult>& chests) {
    std::ranges::for_each(chests, ChestRewardHelper::RecievePredefinedRewards);
}

void GrantFreeTrack(support::Harness& game) {
    const SeasonPassConfigSO& pass = *AppData::Instance()->seasonPassConfig;
    features::SeasonPassRewardGranter granter;
    // Each grant is awaited, so that all rewards have arrived before Gain counts again. Levels run
    // from 1 up to and including the maximum.
    for (int level = 1; level <= pass.maximumLevel; ++level)
        game.Await(granter.GrantAsync(*pass.GetReward(level, SeasonPassTrack::Free), pass.rewardCatalog));
}

void SpinWheel() {
    namespace Rules = features::LuckySpinRules;
    // The wheel is not left to chance: the spins are spread evenly from 0.5 / 500 = 0.001 to 499.5
    // / 500 = 0.999, so each prize comes up about as often as its share of the wheel.
    for (int spin = 0; spin < kSampleSpins; ++spin)
        Rules::GrantPrize(Rules::GetLuckySpinItemType(LuckySpinConfig::Shipped().items, (spin + 0.5f) / kSampleSpins));
}

/// Until the days and the chests have come round together.
void GrantLogins(int days) {
    const RecurringRewards& design = RecurringRewards::Shipped();
    for (int day = 0; day < days; ++day) {
        // The days start over when the list is at its end.
        for (const data::DailyRewardData& reward : design.days[day % design.days.size()].Rewards)
            RewardSystem::HandleReward({reward.Type, reward.Amount}, false, SinkSourceReason::DailyReward);
        // Day 0 opens chests as well: with a cycle of 5 they come on days 0, 5, 10 and so on.
        if (day % features::LoginCalendar::Shipped().ChestCycleSize == 0) Open(design.loginChests);
    }
}

/// What each pays in a day, for a player who comes every day and pays nothing. Keys and revives are not counted.
Json DescribeExtras(support::Harness& game) {
    const RecurringRewards& design = RecurringRewards::Shipped();
    const auto calendar = features::LoginCalendar::Shipped();
    // The product makes both cycles end together. With 7 days and a chest cycle of 5 that is 35
    // days, in which chests are opened 7 times; a shorter stretch could favour one of the two.
    const int loginDays = calendar.DailyCycleSize * calendar.ChestCycleSize;
    // A double, so that the division into days below keeps its fraction.
    const double freeSpins = LuckySpinConfig::Shipped().luckySpinShopData.at(0).chances;
    Json extras;
    extras.Set("daily quests", Gain(1, [&] { Open(design.dailyChests); }));
    extras.Set("weekly quests", Gain(kDaysInAWeek, [&] { Open(design.weeklyChests); }));
    extras.Set("login calendar", Gain(loginDays, [&] { GrantLogins(loginDays); }));
    extras.Set("season pass", Gain(kDaysInAMonth, [&] { GrantFreeTrack(game); }));
    // The sample is worth as many days as it takes to get that many free spins: at 2 a day, 500
    // spins are 250 days.
    extras.Set("lucky wheel", Gain(kSampleSpins / freeSpins, SpinWheel));
    return extras;
}

void DescribePlayer(Json& report) {
    Cards<TurretItem> deck = CurrentDeckList<TurretItem>().Items();
    // Sorted by rank and then by level, the middle card stands for the deck. Of 8 cards it is the
    // one at index 4, the upper of the two in the middle. An empty deck makes `at` throw.
    std::ranges::stable_sort(deck, {}, [](const auto& card) { return std::pair(card->rarityType, card->level); });
    const TurretItem& card = *deck.at(deck.size() / 2);
    report.Set("rank", EnumName(card.rarityType));
    report.Set("level", card.level + 1);
    report.Set("level_coins", FindLevelupCost(card.level + 1)->CoinCost);
    report.Set("level_prints", FindLevelupCost(card.level + 1)->BlueprintCost);

    // A merge consumes copies of the card's own rank, each of which was merged from common ones.
    int commonsInOne = 1;
    // Multiplies the cards needed at each rank below the card's own. If two ranks need 3 each, one
    // card is worth 9 common ones, and a merge with 2 ingredients is reported as 18. For a common
    // card the loop does not run and the factor stays 1.
    for (int rank = int(RarityType::Common); rank < int(card.rarityType); ++rank)
        commonsInOne *= CardProgressionRules::GetRequiredCardCount(RarityType(rank));
    report.Set("merge_cards", commonsInOne * CardProgressionRules::GetRequiredIngredientCount(card.rarityType));
    // Counts types of which at least one card is owned, however many copies there are.
    report.Set("tower_kinds", static_cast<int>(std::ranges::count_if(EnumValues<TurretType>(), [](TurretType type) {
                   return FindCardOfType(OwnedCards<TurretItem>(CurrentInventory()), type) != nullptr;
               })));
    // A count of 1 is reported as no upgrades.
    report.Set("hall_upgrades", CurrentProfile().mainHallStatLevels->levelupCount - 1);
    report.Set("unspent_coins", Hub().GetCurrencyBalance(CurrencyType::Coin));
    report.Set("offline_coins_an_hour", RewardSystem::CoinsForHours(1));
}

Json Income(support::Harness& game, const Arguments& arguments) {
    const int chapter = arguments.Integer("chapter", 1) - 1;
    Json report;
    const auto measure = [&] {
        support::GiveStrength(game, {.chapter = chapter, .strength = support::Strength::fair});
        // Has to come before the wins and extras, whose rewards would otherwise show up in the
        // unspent coins and the cards.
        DescribePlayer(report);
        report.Set("win", Gain(kSampleWins, [&] {
                       for (int win = 0; win < kSampleWins; ++win)
                           support::WinChapter(game, chapter);
                   }));
        // Measured after the wins, on the same save, which by then holds their rewards.
        report.Set("extras", DescribeExtras(game));
        const SeasonPassConfigSO& pass = *AppData::Instance()->seasonPassConfig;
        report.Set("season_score", pass.GetCumulativeScoreRequired(pass.maximumLevel));
    };
    // `measure` refers to the local report and chapter, so it must not be called after this
    // function returns.
    support::InstallPlayer(game, {.lastUnlockedChapter = chapter, .edit = measure});
    return report;
}

const Command kIncome({"income",
                       "What the fair player has on reaching a chapter, and what wins and the extras pay there",
                       {{"chapter", "From 1"}},
                       {},
                       Income});

} // namespace
} // namespace playtest
