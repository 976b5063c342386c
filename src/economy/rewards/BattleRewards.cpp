/*
 * Works out and pays what a battle earns. The constructor fixes the coin pool and the planned
 * prints, or takes them from a saved run; kills then add their share of the pool, and BeginWave
 * notes the sum that a save may keep. ReceiveReward comes at the end: it pays the tutorial's
 * scripted rewards or the chapter's entries with a chest and random cards, and saves the profile.
 * Coins follow the kills, while chest and cards depend on the share of waves survived.
 */
#include "economy/rewards/BattleRewards.h"

#include "analytics/AnalyticManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "economy/rewards/TutorialRewardGrantService.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/DrawOne.h"

namespace economy {

namespace {

constexpr float kEpicMultiplier = 1.15f;
// Both steps are floats so that the division keeps its fraction before it is rounded up.
constexpr float kChaptersPerBlueprint = 5;
constexpr float kChaptersPerGreenprint = 10;
constexpr int kChestRolls = 100;
constexpr int kFewestCards = 2;
constexpr int kMostCards = 4;
constexpr float kTurretCardChance = 0.65f;

/// Each kind takes the rolls below its bound that the kinds before it left.
constexpr std::pair<int, ChestType> kChestOdds[] = {
    {61, ChestType::Silver}, {86, ChestType::Gold}, {96, ChestType::Plat}, {101, ChestType::Great}};

// A chapter without this list yields no entries, and so no coins, prints or unlocks; the chest and
// the random cards do not depend on it.
std::vector<Reward> BattleRewardList(const ChapterConfig& chapter) {
    if (chapter.chapterRewards.size() <= ChapterConfig::kBattleRewardList) return {};
    return chapter.chapterRewards[ChapterConfig::kBattleRewardList].chapterRewards;
}

void PayCoins(int amount, DataRewardResult& result) {
    result.coinReward = amount;
    Hub().AddCurrency(amount, CurrencyType::Coin, false, SinkSourceReason::InGameReward);
}

// Unlocked cards are Common and are announced to RewardSystem. GiveRandomCards draws from types
// already owned and makes no such call.
void UnlockCard(const Reward& entry, DataRewardResult& result) {
    if (const auto turret = CardTypeOf<TurretType>(entry); turret && entry.rewardType == RewardType::Turret) {
        result.turretRewards.push_back({*turret, RarityType::Common});
        RewardSystem::OnTurretAddedToInventory(TurretRewards::AddCard(*turret, RarityType::Common));
    }
    if (const auto ability = CardTypeOf<AbilityType>(entry); ability && entry.rewardType == RewardType::Ability) {
        result.abilityTypes.push_back({*ability, RarityType::Common});
        RewardSystem::OnAbilityAddedToInventory(AbilityRewards::AddCard(*ability, RarityType::Common));
    }
}

template <class Family, class CardReward>
void GiveRandomCards(int count, float ratio, RarityType (*drawRank)(), std::vector<CardReward>& given) {
    const auto owned = Family::OwnedTypes();
    if (owned.empty()) return;
    // The ratio is applied to the whole count and rounded down: 3 cards at 0.5 make 1, and a
    // single card at anything below 1.0 makes none. Types are drawn independently, so one may come
    // up twice.
    for (int left = FloorToInt(static_cast<float>(count) * ratio); left > 0; --left) {
        const auto type = DrawOne(owned);
        const RarityType rank = drawRank();
        Family::AddCard(type, rank);
        given.push_back({type, rank});
    }
}

RarityType TurretRank() {
    return RarityType::Common;
}

RarityType DrawAbilityRank() {
    return Random::Value() < BattleRewards::UNCOMMON_CHANCE ? RarityType::Uncommon : RarityType::Common;
}

void CardReward(float ratio, DataRewardResult& result) {
    // Draws 2 to 4 cards. The first is a turret for certain and each further one with a chance of
    // 0.65; what is left over are abilities. With 4 cards that makes 1 to 4 turrets and 0 to 3
    // abilities, before the ratio cuts each group by itself.
    const int cards = Random::Range(kFewestCards, kMostCards + 1);
    int turrets = 1;
    for (int card = 1; card < cards; ++card) {
        if (Random::Value() <= kTurretCardChance) ++turrets;
    }
    GiveRandomCards<TurretRewards>(turrets, ratio, TurretRank, result.turretRewards);
    GiveRandomCards<AbilityRewards>(cards - turrets, ratio, DrawAbilityRank, result.abilityTypes);
}

void LogChestReceived(const ActiveChest& chest, bool isTutorial) {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ChestReceived,
                                         {{"ChestType", EnumName(chest.ChestType)},
                                          {"ratio", fmt::format("{}", chest.ratio)},
                                          {"Wave", std::to_string(chest.waveIndex)},
                                          {"Chapter", isTutorial ? "-1" : std::to_string(chest.chapterIndex)}});
}

} // namespace

// Members are set in the order of their declaration, so waveCount is ready when `prints` takes it.
// In the body the preview must come before the prints are set up, and the full pool before the
// share of one enemy.
BattleRewards::BattleRewards(const ChapterConfig& chapter, bool isTutorial,
                             const std::optional<SavedRunRewards>& savedRun)
    : chapterRewards(BattleRewardList(chapter)),
      season(chapter.season),
      waveCount(chapter.waveConfig.WaveCount()),
      _chapterNumber(CurrentInventory().currentChapter + 1),
      _rewardMultiplier(AppData::Instance()->isEpic ? kEpicMultiplier : 1.0f),
      prints(waveCount) {
    if (isTutorial) _tutorialRewardPreview = TutorialRewardService().PreviewCompletion();
    // A resumed run keeps its pool, as a new roll would change what each kill is worth halfway
    // through.
    _fullCoin = savedRun ? savedRun->chapterFullCoinReward : GetWinCoinCount();
    _coinToAddPerEnemy = CalculateKilledEnemyCoins(chapter.waveConfig.GetTotalEnemy());
    if (savedRun) collectedCoins = coinsBeforeWave = savedRun->currentCoinReward;
    InitializeInGamePrintRewards(savedRun);
}

/// A resumed run meets no stragglers again, so they count as killed there.
void BattleRewards::BeginWave(size_t stragglers) {
    // Only the sum for the save includes the stragglers. At 50 coins a kill, 500 collected and 3
    // stragglers alive, a save holds 650 while the running battle still counts 500.
    coinsBeforeWave = collectedCoins + static_cast<float>(stragglers) * _coinToAddPerEnemy;
}

// Chapter 1 has a base of 1 * 3000 + 1500 = 4500, which the spread of 5 percent turns into about
// 4275 to 4725. The epic multiplier raises the base to 5175 first. The product is formed in 64
// bits, so a high chapter number cannot overflow an int.
int BattleRewards::GetWinCoinCount() const {
    const float spread = Random::Range(-EqualizerPercent, EqualizerPercent);
    const auto base = static_cast<float>(int64_t{_chapterNumber} * CoinAddedPerChapter + BaseChapterCoin);
    return FloorToInt((1.0f + spread) * (_rewardMultiplier * base));
}

float BattleRewards::CalculateKilledEnemyCoins(int enemyCount) const {
    // The share stays a fraction and is rounded only when the coins are paid, so small shares are
    // not lost kill by kill.
    if (enemyCount >= 1) return 1.0f / static_cast<float>(enemyCount) * static_cast<float>(_fullCoin);
    BetterDebug::LogWarning(
        "[RewardSystem] Current chapter has no configured enemies or bosses; in-game rewards are disabled.");
    return 0.0f;
}

void BattleRewards::InitializeInGamePrintRewards(const std::optional<SavedRunRewards>& savedRun) {
    if (_tutorialRewardPreview) {
        prints.Script(*_tutorialRewardPreview);
    } else if (!savedRun || !savedRun->inGamePrintRewardsInitialized) {
        // Chapter 6 gives a blueprint step of 2 and a greenprint step of 1, so 4 to 7 blueprints
        // and 1 to 3 greenprints before the multiplier.
        const int blueprintStep = CeilToInt(static_cast<float>(_chapterNumber) / kChaptersPerBlueprint);
        const int greenprintStep = CeilToInt(static_cast<float>(_chapterNumber) / kChaptersPerGreenprint);
        const int blueprints = RollPrintTotal(RewardType::Blueprint, blueprintStep + 2, blueprintStep + 5);
        const int greenprints = RollPrintTotal(RewardType::Greenprint, greenprintStep, greenprintStep + 2);
        prints.Plan(blueprints, greenprints);
    }
    if (savedRun) prints.Restore(*savedRun);
}

int BattleRewards::RollPrintTotal(RewardType kind, int least, int most) const {
    // Prints are planned only if the chapter lists that kind, since PayChapterEntry pays them out
    // through such an entry. Both bounds can be rolled, and an epic 5 becomes 5.75 and so 6.
    if (std::ranges::count(chapterRewards, kind, &Reward::rewardType) == 0) return 0;
    return RoundToInt(_rewardMultiplier * static_cast<float>(Random::Range(least, most + 1)));
}

SavedRunRewards BattleRewards::Save() const {
    // Saves the coins from the start of the wave, not the current ones: the wave is played again,
    // and its kills would otherwise pay twice.
    SavedRunRewards run{.chapterFullCoinReward = _fullCoin, .currentCoinReward = coinsBeforeWave};
    prints.SaveTo(run);
    return run;
}

float BattleRewards::GetRewardWaveRatio() const {
    return waveCount < 1 ? 0.0f : 1.0f / static_cast<float>(waveCount);
}

DataRewardResult BattleRewards::ReceiveReward(const BattleOutcome& outcome) {
    BetterDebug::Log("Recieving Chapter Reward", Color::Rgb(0xffeb04));
    DataRewardResult result;
    // Must come before the payout, which commits only prints that have been earned.
    if (outcome.isWin) prints.EarnTheRest();
    if (_tutorialRewardPreview) {
        PayTutorial(outcome, result);
    } else {
        // A defeat counts the waves before the current one: falling in wave index 4 of 10 gives
        // 0.4, and in the first wave 0, which leaves no random cards.
        const float ratio = outcome.isWin ? 1.0f : static_cast<float>(outcome.waveIndex) * GetRewardWaveRatio();
        for (const Reward& entry : chapterRewards)
            PayChapterEntry(entry, outcome, result);
        result.chestTypes.push_back(GetChestReward(ratio, outcome.waveIndex));
        CardReward(ratio, result);
    }
    Hub().SaveProfile();
    return result;
}

void BattleRewards::PayTutorial(const BattleOutcome& outcome, DataRewardResult& result) {
    if (outcome.isWin && _tutorialRewardPreview->coinReward > 0) PayCoins(_tutorialRewardPreview->coinReward, result);
    // Prints earned so far are kept after a defeat too; coins and the chest need a win.
    result.blueprintItems = prints.CommitEarnedBlueprintRewards();
    result.greenBlueprintItems = prints.CommitEarnedGreenprintRewards();
    if (!outcome.isWin) return;
    CreateChest(ChestType::Tutorial, 1.0f, outcome.waveIndex);
    result.chestTypes.push_back(ChestType::Tutorial);
}

void BattleRewards::PayChapterEntry(const Reward& entry, const BattleOutcome& outcome, DataRewardResult& result) {
    if (entry.rewardType == RewardType::Coin) PayCoins(RoundToInt(collectedCoins), result);
    if (entry.rewardType == RewardType::Blueprint) result.blueprintItems = prints.CommitEarnedBlueprintRewards();
    if (entry.rewardType == RewardType::Greenprint) result.greenBlueprintItems = prints.CommitEarnedGreenprintRewards();
    // Cards are unlocked only by winning the furthest chapter reached, so replaying an earlier one
    // does not give them again.
    const bool isFirstWin =
        outcome.isWin && CurrentInventory().currentChapter >= CurrentProgression().lastUnlockedChapter;
    if (isFirstWin) UnlockCard(entry, result);
}

// Of the rolls 0 to 99, 61 give Silver, 25 Gold, 10 Plat and 4 Great: 60 is still Silver, 61 is
// Gold and 96 is Great. The bounds must rise, as the first one above the roll decides.
ChestType BattleRewards::GetChestTypeChance(int roll) {
    for (const auto& [bound, type] : kChestOdds) {
        if (roll < bound) return type;
    }
    return ChestType::Silver;
}

ChestType BattleRewards::GetChestReward(float ratio, int waveIndex) const {
    const ChestType type = GetChestTypeChance(Random::Range(0, kChestRolls));
    CreateChest(type, ratio, waveIndex);
    return type;
}

void BattleRewards::CreateChest(ChestType type, float ratio, int waveIndex) const {
    const auto& slots = CurrentProfile().chestData;
    // Without a chest list or a free slot, nothing is stored or logged.
    if (!slots || slots->Chests.size() >= ChestListWrapper::kSlotCount) return;
    // chapterIndex receives the chapter's season value, which the log then reports as "Chapter",
    // or as -1 in the tutorial.
    const ActiveChest chest{.ChestType = type, .ratio = ratio, .chapterIndex = season, .waveIndex = waveIndex};
    slots->Chests.push_back(std::make_shared<ActiveChest>(chest));
    LogChestReceived(chest, _tutorialRewardPreview.has_value());
    Hub().SaveProfile();
}

} // namespace economy
