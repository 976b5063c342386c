/*
 * Works out what a chest holds, either as a preview or as a grant into the profile. Both go
 * through `RollContents`, where the `Roll` value decides whether a recorded reward is also
 * granted, so the count formulas cannot drift apart. Prints are spread over a few picked card
 * types, which are drawn once before the chest's entries are walked. Tutorial chests bypass this
 * and take their contents from the tutorial service. Authored contents use the same print and card
 * helpers, always in `Open` mode.
 */
#include "economy/chests/ChestRewardHelper.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/ChestResources.h"
#include "economy/chests/ChapterChestBonusRewardPolicy.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "economy/rewards/TutorialRewardGrantService.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/math/DrawOne.h"
#include "foundation/math/Saturating.h"

namespace economy {

namespace {

constexpr int kPickCount = 3;
constexpr SinkSourceReason kReason = SinkSourceReason::ChestReward;

// `Preview` only fills the result; `Open` also credits the profile for each thing it records.
enum class Roll { Preview, Open };

const ChestResources& Chests() {
    return *AppData::Instance()->chestResources;
}

template <class Family>
std::vector<typename Family::Type> DrawPicks() {
    const auto owned = Family::OwnedTypes();
    std::vector<typename Family::Type> picks;
    // Every draw is made from the full list, so with two owned types at least one is picked twice.
    // The check for an empty list ends the loop at once for a player who owns nothing, and no
    // prints are rolled then.
    while (!owned.empty() && picks.size() < kPickCount)
        picks.push_back(DrawOne(owned));
    return picks;
}

template <class Family>
void RollPrints(int count, const std::vector<typename Family::Type>& picks, Roll roll,
                std::vector<typename Family::Print>& prints) {
    if (picks.empty()) return;
    // The cap bounds both the loop and the size of the result; a count of 0 or less adds nothing.
    // Each print becomes an entry of its own with count 1, so the number of entries is the number
    // of prints.
    for (int i = 0; i < std::min(count, kMostPrintsAtOnce); ++i) {
        prints.push_back({DrawOne(picks), 1});
        if (roll == Roll::Open) Family::AddPrint(prints.back());
    }
}

template <class Family, class CardReward>
void RollCard(std::optional<typename Family::Type> type, Roll roll, std::vector<CardReward>& cards) {
    // An entry that yields no card type is skipped, neither recorded nor granted.
    if (!type) return;
    cards.push_back({*type, RarityType::Common});
    if (roll == Roll::Open) Family::AddCard(*type, RarityType::Common);
}

// Adds to `reported` only what was credited. It accumulates instead of assigning, so two sources
// of one currency can share a total, as the coins and the coin hours do in
// `RecievePredefinedRewards`.
void Credit(int amount, CurrencyType currency, int& reported) {
    if (amount <= 0) return;
    Hub().AddCurrency(amount, currency, false, kReason);
    reported = SaturatingAdd(reported, amount);
}

void RollCoins(const ActiveChest& chest, const ChestData& chestData, Roll roll, DataRewardResult& result) {
    const int coins = ChestRewardHelper::CalculateCoinCount(chestData, chest.chapterIndex, chest.ratio);
    // A preview leaves before the balance and the log are touched.
    if (roll == Roll::Preview) {
        result.coinReward += coins;
        return;
    }
    OrvCrashDebug::Log(fmt::format("Add coin reward START amount={}, reason={}, chestType={}, chapter={}, wave={}",
                                   coins, kReason, chest.ChestType, chest.chapterIndex, chest.waveIndex));
    Credit(coins, CurrencyType::Coin, result.coinReward);
    OrvCrashDebug::Log(fmt::format("Add coin reward END amount={}, currentBalance={}, reason={}", coins,
                                   Hub().GetCurrencyBalance(CurrencyType::Coin), kReason));
}

DataRewardResult RollContents(const ActiveChest& chest, const ChestData& chestData, Roll roll) {
    // The picks are fixed before the loop grants anything, so a card won from this chest does not
    // change which cards get its prints. All print entries of one kind share the same picks.
    const auto abilityPicks = ChestRewardHelper::DetermineGreenBlueprints();
    const auto turretPicks = ChestRewardHelper::DetermineBlueprints();
    const int blueprints = ChestRewardHelper::CalculateBlueprintCount(chestData, chest.chapterIndex, chest.ratio);
    const int greenprints = ChestRewardHelper::CalculateGreenprintCount(chestData, chest.chapterIndex, chest.ratio);

    DataRewardResult result;
    // For coins and prints the entry only says that the kind is present; the amounts come from the
    // chest data, the chapter and the ratio. For cards the entry supplies the type.
    for (const Reward& entry : chestData.chestRewards) {
        switch (entry.rewardType) {
        case RewardType::Coin:
            RollCoins(chest, chestData, roll, result);
            break;
        case RewardType::Blueprint:
            RollPrints<TurretRewards>(blueprints, turretPicks, roll, result.blueprintItems);
            break;
        case RewardType::Greenprint:
            RollPrints<AbilityRewards>(greenprints, abilityPicks, roll, result.greenBlueprintItems);
            break;
        case RewardType::Turret:
            RollCard<TurretRewards>(CardTypeOf<TurretType>(entry), roll, result.turretRewards);
            break;
        case RewardType::Ability:
            RollCard<AbilityRewards>(CardTypeOf<AbilityType>(entry), roll, result.abilityTypes);
            break;
        default:
            break;
        }
    }
    return result;
}

std::vector<Reward> GrantChapterBonus(const ActiveChest& chest) {
    std::vector<Reward> granted;
    for (const Reward& bonus : ChapterChestBonusRewardPolicy::RollRewards(Chests().chapterChestBonusConfig,
                                                                          chest.ChestType, chest.chapterIndex)) {
        // An empty answer is taken as a failed grant. That bonus is logged and left out of the
        // result, so the player is not shown it, and the remaining bonuses are still tried.
        if (!RewardSystem::HandleReward(bonus, false, kReason).empty()) {
            granted.push_back(bonus);
            continue;
        }
        OrvCrashDebug::LogError(
            fmt::format("Chapter chest bonus grant failed: chestType={}, rewardType={}, amount={}, rarity={}",
                        chest.ChestType, bonus.rewardType, bonus.Amount, bonus.rarityType));
    }
    return granted;
}

void LogOpened(const ActiveChest& chest, const DataRewardResult& result) {
    std::string line =
        fmt::format("ReceiveChestReward END chestType={}, coin={}, blueprints={}, greenprints={}", chest.ChestType,
                    result.coinReward, result.blueprintItems.size(), result.greenBlueprintItems.size());
    if (chest.ChestType != ChestType::Tutorial)
        line += fmt::format(", turrets={}, abilities={}", result.turretRewards.size(), result.abilityTypes.size());
    OrvCrashDebug::Log(line);
}

void LogPredefinedBlueprints(const std::vector<BlueprintItem>& prints, int typeLimit, size_t pickCount) {
    if (typeLimit >= 1 && !prints.empty()) BetterDebug::Log("Selected Range Count for Chest Bluprint:{}", typeLimit);
    for (const BlueprintItem& print : prints) {
        if (typeLimit < 1) BetterDebug::Log("None Limmited Range for Chest Bluprint:{}", pickCount);
        BetterDebug::Log("Selected Bluprint Type:{}", print.turretType);
    }
}

/// The first `typeLimit` picks; all of them when there is no limit.
template <class Type>
std::vector<Type> LimitPicks(std::vector<Type> picks, int typeLimit) {
    // The minimum lets `resize` only shrink the list. Without it, a limit of 5 would extend three
    // picks with two value-initialized types.
    if (typeLimit >= 1) picks.resize(std::min(picks.size(), static_cast<size_t>(typeLimit)));
    return picks;
}

} // namespace

int ChestRewardHelper::CalculateCoinCount(const ChestData& chestData, int chapterIndex, float ratio) {
    // The index counts from 0, hence the added 1. Index 2 with multiplier 100, additional value 50
    // and ratio 0.5 gives 3 * 100 + 50 = 350, then 175 coins. The index is widened first, so
    // adding 1 cannot overflow an `int`.
    const int64_t coins = (int64_t{chapterIndex} + 1) * chestData.multiplier + chestData.additionalValue;
    return FloorToInt(static_cast<float>(coins) * ratio);
}

int ChestRewardHelper::CalculateBlueprintCount(const ChestData& chestData, int chapterIndex, float ratio) {
    // Index 2 with a blueprint count of 4 and ratio 0.5 gives 7 * 0.5 = 3.5, floored to 3.
    return FloorToInt(static_cast<float>(int64_t{chapterIndex} + chestData.blueprintCount + 1) * ratio);
}

int ChestRewardHelper::CalculateGreenprintCount(const ChestData& chestData, int chapterIndex, float ratio) {
    // Takes half of the blueprint sum before that is floored, and rounds instead: the same 7 at
    // ratio 0.5 gives 1.75, so 2 greenprints, not half of 3.
    return RoundToInt(static_cast<float>(int64_t{chapterIndex} + chestData.blueprintCount + 1) * 0.5f * ratio);
}

std::vector<TurretType> ChestRewardHelper::DetermineBlueprints() {
    return DrawPicks<TurretRewards>();
}

std::vector<AbilityType> ChestRewardHelper::DetermineGreenBlueprints() {
    return DrawPicks<AbilityRewards>();
}

// The chest is taken by value because the coroutine suspends before it reads it; a reference could
// outlive the caller's object.
Task<std::optional<DataRewardResult>> ChestRewardHelper::GetChestRewardResult(ActiveChest chest) {
    co_await NextFrame();
    const ChestData* chestData = Chests().Get(chest.ChestType);
    if (!chestData) {
        BetterDebug::LogError(
            fmt::format("[ChestReward] No chest data is configured for chest type '{}'.", chest.ChestType));
        co_return std::nullopt;
    }
    // The definition is looked up first, so even a tutorial chest needs one, though its contents
    // come from elsewhere.
    if (chest.ChestType == ChestType::Tutorial) co_return TutorialRewardService().PreviewChest();

    DataRewardResult result = RollContents(chest, *chestData, Roll::Preview);
    // Only certain bonuses can be promised in advance; the others are decided by the rolls at
    // opening.
    result.chapterChestBonusRewards = ChapterChestBonusRewardPolicy::GetGuaranteedRewards(
        Chests().chapterChestBonusConfig, chest.ChestType, chest.chapterIndex);
    co_return result;
}

Task<std::optional<DataRewardResult>> ChestRewardHelper::ReceiveChestReward(ActiveChest chest) {
    // Index -1 is written as "Tutorial" in this log line only. What is granted depends on the
    // chest type.
    const std::string chapter = chest.chapterIndex == -1 ? "Tutorial" : std::to_string(chest.chapterIndex);
    OrvCrashDebug::Log(fmt::format("ReceiveChestReward START chestType={}, wave={}, chapter={}, ratio={}",
                                   chest.ChestType, chest.waveIndex, chapter, chest.ratio));
    co_await NextFrame();
    const ChestData* chestData = Chests().Get(chest.ChestType);
    if (!chestData) {
        OrvCrashDebug::LogError(fmt::format("No chest data found for chestType={}", chest.ChestType));
        co_return std::nullopt;
    }

    DataRewardResult result;
    // The tutorial grant replaces the whole roll, so no chapter bonus is added to it.
    if (chest.ChestType == ChestType::Tutorial) {
        result = TutorialRewardService().GrantChest();
    } else {
        result = RollContents(chest, *chestData, Roll::Open);
        result.chapterChestBonusRewards = GrantChapterBonus(chest);
    }
    LogOpened(chest, result);
    co_return result;
}

DataRewardResult ChestRewardHelper::RecievePredefinedRewards(const DataRewardResult& contents) {
    // The limits cut the number of types, not of prints: with a limit of 1, all prints of that
    // family go to the first pick.
    const auto abilityPicks = LimitPicks(DetermineGreenBlueprints(), contents.MaxGreenPrintTypes);
    const auto turretPicks = LimitPicks(DetermineBlueprints(), contents.MaxBluePrintTypes);

    DataRewardResult result;
    Credit(contents.coinReward, CurrencyType::Coin, result.coinReward);
    Credit(contents.GemReward, CurrencyType::Gem, result.GemReward);
    Credit(contents.SilverKeyReward, CurrencyType::SilverKey, result.SilverKeyReward);
    Credit(contents.GoldenKeyReward, CurrencyType::GoldenKey, result.GoldenKeyReward);
    Credit(contents.RevievCointReward, CurrencyType::ReviveCoin, result.RevievCointReward);
    // Coin hours are turned into coins now and join the coin total. `CoinHourReward` is not filled
    // in the result, so the same coins are not reported twice.
    Credit(RewardSystem::CoinsForHours(contents.CoinHourReward), CurrencyType::Coin, result.coinReward);
    // Only the authored count is used; the receiving types come from the picks. The cap in
    // `RollPrints` applies to each authored entry separately.
    for (const auto& prints : contents.blueprintItems)
        RollPrints<TurretRewards>(prints.count, turretPicks, Roll::Open, result.blueprintItems);
    LogPredefinedBlueprints(result.blueprintItems, contents.MaxBluePrintTypes, turretPicks.size());
    for (const auto& prints : contents.greenBlueprintItems)
        RollPrints<AbilityRewards>(prints.count, abilityPicks, Roll::Open, result.greenBlueprintItems);
    for (const auto& card : contents.turretRewards)
        RollCard<TurretRewards>(card.turretType, Roll::Open, result.turretRewards);
    for (const auto& card : contents.abilityTypes)
        RollCard<AbilityRewards>(card.abilityType, Roll::Open, result.abilityTypes);
    return result;
}

std::vector<int> ChestRewardHelper::SelectRandomIndexesFromRange(int rangeSize, int requestedSize,
                                                                 bool allowRepeatedIndex) {
    // Without the second condition, asking for 5 distinct indexes out of 3 would loop forever. A
    // request equal to the range may repeat as well.
    const bool mayRepeat = allowRepeatedIndex || requestedSize >= rangeSize;
    std::vector<int> indexes;
    // `std::ssize` keeps the comparison signed, so a negative request gives an empty list. A
    // repeat that is not allowed is dropped and drawn again: a request for 2 that draws 3, 3, 1
    // returns 3 and 1.
    while (std::ssize(indexes) < requestedSize) {
        const int index = Random::Range(0, rangeSize);
        if (mayRepeat || std::ranges::count(indexes, index) == 0) indexes.push_back(index);
    }
    return indexes;
}

} // namespace economy
