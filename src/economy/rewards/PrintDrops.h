#pragma once

#include "data/rewards/DataRewardResult.h"
#include "data/save/run/SavedRunRewards.h"
#include <map>

namespace economy {

/// A living enemy or boss of a wave.
struct InGameRewardCandidate {
    int InstanceId = 0;
    float MaxHealth = 0.0f;
};

/// One kind of print in one battle.
template <class Print>
struct PrintProgress {
    int total = 0;
    /// In the tutorial, the types in the order in which they drop.
    std::vector<Print> script;
    std::vector<Print> earned;
    std::vector<int> earnedPerWave;
    bool committed = false;
};

/// The prints of one battle. They are spread over the waves, ride on each wave's strongest enemies, are earned when
/// those are killed, and reach the player's stocks at the battle's end.
class PrintDrops {
public:
    struct AssignedPrintReward {
        int WaveIndex = 0;
        int BlueprintCount = 0;
        int GreenprintCount = 0;
    };

    explicit PrintDrops(int waveCount);

    /// The share of `total` that falls on one wave.
    static int GetPrintCountForWave(int total, int waveIndex, int waveCount);

    void Plan(int blueprintTotal, int greenprintTotal);
    /// Plans exactly these prints, in this order.
    void Script(const DataRewardResult& prints);
    void Restore(const SavedRunRewards& run);
    void SaveTo(SavedRunRewards& run) const;

    int FullBlueprintReward() const { return blueprints.total; }
    int FullGreenprintReward() const { return greenprints.total; }

    /// Due when a wave has finished spawning. What an earlier wave could not give, because it was cleared before that
    /// or was cut short by an interruption, comes with this one.
    void AssignWavePrintRewards(int waveIndex, std::vector<InGameRewardCandidate> candidates);
    /// Earns and announces the prints that a killed enemy carried.
    void ProcessEnemyDeathRewards(int instanceId, Vec3 worldPosition);
    /// A won battle owes them all. Those that no wave had an enemy left to carry drop where the last one died.
    void EarnTheRest();
    /// An enemy left without being killed.
    void DiscardEnemyPrintRewards(int instanceId);
    /// For a unit that leaves and comes back as another. Giving adds to what the unit carries.
    AssignedPrintReward TakePrintRewards(int instanceId);
    void GivePrintRewards(int instanceId, const AssignedPrintReward& prints);

    /// The earned prints. Only the first call adds them to the stock.
    std::vector<BlueprintItem> CommitEarnedBlueprintRewards();
    std::vector<GreenBlueprintItem> CommitEarnedGreenprintRewards();

private:
    int CountCarried(int AssignedPrintReward::* kind) const;
    void AssignToHighestHealthCandidates(const std::vector<InGameRewardCandidate>& ordered, int count,
                                         int AssignedPrintReward::* kind, int waveIndex);

    int waveCount;
    PrintProgress<BlueprintItem> blueprints;
    PrintProgress<GreenBlueprintItem> greenprints;
    std::map<int, AssignedPrintReward> _assignedPrintRewards;
    Vec3 lastDeath{0};
};

} // namespace economy
