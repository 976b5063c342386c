#pragma once

#include "economy/rewards/PrintDrops.h"

namespace data {
struct ChapterConfig;
}

namespace economy {

/// How a battle ended.
struct BattleOutcome {
    bool isWin = false;
    /// The wave being played, from 0.
    int waveIndex = 0;
};

/// What one battle pays: a pool of coins shared among its enemies, the prints that drop, and at its end the chapter's
/// unlocks, a chest and a few random cards.
class BattleRewards {
public:
    static constexpr float EqualizerPercent = 0.05f;
    static constexpr int BaseChapterCoin = 1500;
    static constexpr int CoinAddedPerChapter = 3000;
    static constexpr float UNCOMMON_CHANCE = 0.2f;

    BattleRewards(const ChapterConfig& chapter, bool isTutorial, const std::optional<SavedRunRewards>& savedRun);

    int FullCoin() const { return _fullCoin; }
    /// What one kill pays.
    float CoinToAddPerEnemy() const { return _coinToAddPerEnemy; }
    /// Those of all kills; the header shows them as their icons land.
    float CollectedCoins() const { return collectedCoins; }
    void CollectKillCoins() { collectedCoins += _coinToAddPerEnemy; }
    /// Due when a wave begins, with the number of earlier units still alive.
    void BeginWave(size_t stragglers);
    PrintDrops& Prints() { return prints; }
    /// For the unfinished-run save, which begins the wave again.
    SavedRunRewards Save() const;

    /// Pays, starts a profile save and reports all that was given, the random cards included.
    DataRewardResult ReceiveReward(const BattleOutcome& outcome);

    /// The chest for a roll from 0 to 99.
    static ChestType GetChestTypeChance(int roll);

private:
    int GetWinCoinCount() const;
    float CalculateKilledEnemyCoins(int enemyCount) const;
    void InitializeInGamePrintRewards(const std::optional<SavedRunRewards>& savedRun);
    int RollPrintTotal(RewardType kind, int least, int most) const;
    float GetRewardWaveRatio() const;

    void PayTutorial(const BattleOutcome& outcome, DataRewardResult& result);
    void PayChapterEntry(const Reward& entry, const BattleOutcome& outcome, DataRewardResult& result);
    ChestType GetChestReward(float ratio, int waveIndex) const;
    void CreateChest(ChestType type, float ratio, int waveIndex) const;

    std::vector<Reward> chapterRewards;
    int season;
    int waveCount;
    /// Counted from 1.
    int _chapterNumber;
    float _rewardMultiplier;
    /// Set in the tutorial battle only.
    std::optional<DataRewardResult> _tutorialRewardPreview;
    int _fullCoin = 0;
    float _coinToAddPerEnemy = 0.0f;
    float collectedCoins = 0.0f;
    float coinsBeforeWave = 0.0f;
    PrintDrops prints;
};

} // namespace economy
