/*
 * Plans, hands out and books the prints that drop during one battle. Plan, Script or Restore sets
 * the totals, AssignWavePrintRewards loads each wave's due prints onto its enemies, and a death
 * turns a load into earned prints through Earn. What is due is recomputed from the totals and
 * earnedPerWave, so prints that were not earned come up again with a later wave or in EarnTheRest.
 * Earned prints stay out of the player's stock until the Commit functions add them.
 */
#include "economy/rewards/PrintDrops.h"

#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"

#include <algorithm>

namespace economy {

namespace {

/// Far above any chapter's; each drop is animated.
constexpr int kMostDrops = 500;

template <class Print>
std::vector<Print> WithoutEmpty(std::vector<Print> prints) {
    // NextScriptedType walks the script by these counts, so entries below 1 must be gone before it
    // runs.
    std::erase_if(prints, [](const Print& print) { return print.count < 1; });
    return prints;
}

template <class Print>
void TakeScript(PrintProgress<Print>& progress, const std::vector<Print>& prints) {
    progress.script = WithoutEmpty(prints);
    // Summed as a double, because adding large counts as ints could overflow before the cap
    // applies.
    double total = 0;
    for (const Print& print : progress.script)
        total += print.count;
    progress.total = std::min(TruncateToInt(total), kMostDrops);
}

// Copies the waves that both lists have and keeps the destination's size, which the constructor
// set to the wave count. Indexing by a valid wave therefore stays in range even if the save holds
// fewer or more waves.
void CopyWaveProgress(const std::vector<int>& source, std::vector<int>& destination) {
    for (size_t wave = 0; wave < std::min(source.size(), destination.size()); ++wave)
        destination[wave] = std::clamp(source[wave], 0, kMostDrops);
}

/// With what earlier waves have left over.
template <class Print>
int StillToEarn(const PrintProgress<Print>& progress, int waveIndex, int waveCount) {
    // With 3 prints over 3 waves each wave owes one. If wave 0 earned none, wave 1 comes to 1 - 0
    // + 1 - 0 = 2. The result can fall below zero when more was earned than planned; the loops
    // that use it then do nothing.
    int due = 0;
    for (int wave = 0; wave <= waveIndex; ++wave) {
        due += PrintDrops::GetPrintCountForWave(progress.total, wave, waveCount);
        due -= progress.earnedPerWave[static_cast<size_t>(wave)];
    }
    return due;
}

/// `None` past the end of the script, which leaves the type to a draw.
template <class Print>
auto NextScriptedType(const PrintProgress<Print>& progress) {
    // Each earned entry stands for one print, so their number is the position in the script. For a
    // script of two A and one B with two earned, position 2 passes A, becomes 0 and selects B.
    int position = static_cast<int>(progress.earned.size());
    for (const Print& print : progress.script) {
        if (position < print.count) return print.CardType();
        position -= print.count;
    }
    return Print().CardType();
}

// Grants the prints one at a time, since each one moves the script position and is announced by
// itself. They are booked under the wave that the load belongs to, which may not be the current
// one.
template <class Print, class Type>
void Earn(PrintProgress<Print>& progress, RewardItems (*addPrints)(int, int, Type, bool), int count, int waveIndex,
          Vec3 position) {
    for (int i = 0; i < count; ++i) {
        // The last argument keeps the print out of the stock; Commit adds it later.
        const RewardItems items = addPrints(1, RewardSystem::kDefaultTypeLimit, NextScriptedType(progress), false);
        // No type could be drawn. Nothing is booked, so the remaining prints still count as due.
        if (items.empty() || !items.front().Index) return;
        progress.earned.push_back({static_cast<Type>(*items.front().Index), 1});
        ++progress.earnedPerWave[static_cast<size_t>(waveIndex)];
        RewardSystem::PublishRewardGranted(items, SinkSourceReason::InGameReward, position);
    }
}

template <class Family>
auto Commit(PrintProgress<typename Family::Print>& progress) {
    // The flag is set by the first call, so later calls return the list without adding to the
    // stock again. Prints earned after that first call are not stocked, so commit once earning is
    // over.
    if (!std::exchange(progress.committed, true)) {
        for (const auto& print : progress.earned)
            Family::AddPrint(print);
    }
    return progress.earned;
}

} // namespace

PrintDrops::PrintDrops(int waveCount) : waveCount(waveCount) {
    blueprints.earnedPerWave.resize(static_cast<size_t>(waveCount));
    greenprints.earnedPerWave.resize(static_cast<size_t>(waveCount));
}

// Places the prints at even distances along the battle and counts those that fall on this wave.
// Two prints over 10 waves lie at 3.33 and 6.67, which round up to 4 and 7, so the waves with
// index 3 and 6 get one each. Each print lands on exactly one wave, so the shares add up to the
// total.
int PrintDrops::GetPrintCountForWave(int total, int waveIndex, int waveCount) {
    if (waveIndex < 0 || waveIndex >= waveCount) return 0;
    int share = 0;
    for (int print = 0; print < total; ++print) {
        const float place =
            static_cast<float>(print + 1) * static_cast<float>(waveCount) / (static_cast<float>(total) + 1.0f);
        if (std::clamp(CeilToInt(place) - 1, 0, waveCount - 1) == waveIndex) ++share;
    }
    return share;
}

void PrintDrops::Plan(int blueprintTotal, int greenprintTotal) {
    blueprints.total = std::clamp(blueprintTotal, 0, kMostDrops);
    greenprints.total = std::clamp(greenprintTotal, 0, kMostDrops);
}

void PrintDrops::Script(const DataRewardResult& prints) {
    TakeScript(blueprints, prints.blueprintItems);
    TakeScript(greenprints, prints.greenBlueprintItems);
}

void PrintDrops::Restore(const SavedRunRewards& run) {
    CopyWaveProgress(run.earnedBlueprintRewardsPerWave, blueprints.earnedPerWave);
    CopyWaveProgress(run.earnedGreenprintRewardsPerWave, greenprints.earnedPerWave);
    // Without this mark the totals planned earlier stay in force.
    if (!run.inGamePrintRewardsInitialized) return;
    Plan(run.chapterFullBlueprintReward, run.chapterFullGreenprintReward);
    blueprints.earned = WithoutEmpty(run.earnedBlueprintRewards);
    greenprints.earned = WithoutEmpty(run.earnedGreenprintRewards);
}

// Loads still carried by enemies are not stored. They do not count as earned, so StillToEarn
// includes them again after a restore.
void PrintDrops::SaveTo(SavedRunRewards& run) const {
    run.inGamePrintRewardsInitialized = true;
    run.chapterFullBlueprintReward = blueprints.total;
    run.chapterFullGreenprintReward = greenprints.total;
    run.earnedBlueprintRewards = blueprints.earned;
    run.earnedGreenprintRewards = greenprints.earned;
    run.earnedBlueprintRewardsPerWave = blueprints.earnedPerWave;
    run.earnedGreenprintRewardsPerWave = greenprints.earnedPerWave;
}

void PrintDrops::AssignWavePrintRewards(int waveIndex, std::vector<InGameRewardCandidate> candidates) {
    if (waveIndex < 0 || waveIndex >= waveCount) return;
    // Clears what an earlier call assigned for the same wave, so that repeating the call does not
    // double its prints.
    std::erase_if(_assignedPrintRewards,
                  [waveIndex](const auto& entry) { return entry.second.WaveIndex == waveIndex; });
    std::ranges::stable_sort(candidates, {}, [](const InGameRewardCandidate& enemy) {
        // Negated health puts the strongest first; equal health is settled by the lower id, so the
        // order does not depend on how the candidates arrive.
        return std::pair(-enemy.MaxHealth, enemy.InstanceId);
    });
    using Load = AssignedPrintReward;
    // Enemies of other waves may still carry prints that are due but not earned. Subtracting them
    // keeps the same print from being handed out twice.
    const int dueBlueprints = StillToEarn(blueprints, waveIndex, waveCount) - CountCarried(&Load::BlueprintCount);
    const int dueGreenprints = StillToEarn(greenprints, waveIndex, waveCount) - CountCarried(&Load::GreenprintCount);
    AssignToHighestHealthCandidates(candidates, dueBlueprints, &Load::BlueprintCount, waveIndex);
    AssignToHighestHealthCandidates(candidates, dueGreenprints, &Load::GreenprintCount, waveIndex);
}

int PrintDrops::CountCarried(int AssignedPrintReward::* kind) const {
    int count = 0;
    for (const auto& [carrier, load] : _assignedPrintRewards)
        count += load.*kind;
    return count;
}

void PrintDrops::AssignToHighestHealthCandidates(const std::vector<InGameRewardCandidate>& ordered, int count,
                                                 int AssignedPrintReward::* kind, int waveIndex) {
    // With no enemy to carry them the prints stay due, and the modulo below needs a size above
    // zero.
    if (ordered.empty()) return;
    for (int print = 0; print < count; ++print) {
        // Goes round the enemies from the strongest down: 5 prints on 2 enemies become 3 and 2.
        const int carrier = ordered[static_cast<size_t>(print) % ordered.size()].InstanceId;
        // An enemy that already has a load keeps it along with its wave, which lets one enemy
        // carry both kinds.
        AssignedPrintReward& load =
            _assignedPrintRewards.try_emplace(carrier, AssignedPrintReward{waveIndex}).first->second;
        ++(load.*kind);
    }
}

// Books everything outstanding under the last wave. Prints still carried by enemies count as
// outstanding too, so call this after the last death has been processed.
void PrintDrops::EarnTheRest() {
    const int last = waveCount - 1;
    Earn(blueprints, RewardSystem::AddBlueprints, StillToEarn(blueprints, last, waveCount), last, lastDeath);
    Earn(greenprints, RewardSystem::AddGreenprints, StillToEarn(greenprints, last, waveCount), last, lastDeath);
}

void PrintDrops::ProcessEnemyDeathRewards(int instanceId, Vec3 worldPosition) {
    // Stored even for an enemy that carries nothing, because EarnTheRest drops its prints here.
    lastDeath = worldPosition;
    // Taking the entry out first means that a second report of the same death earns nothing. The
    // load lives on in the extracted node while subscribers are being told.
    const auto entry = _assignedPrintRewards.extract(instanceId);
    if (!entry) return;
    const AssignedPrintReward& load = entry.mapped();
    Earn(blueprints, RewardSystem::AddBlueprints, load.BlueprintCount, load.WaveIndex, worldPosition);
    Earn(greenprints, RewardSystem::AddGreenprints, load.GreenprintCount, load.WaveIndex, worldPosition);
}

void PrintDrops::DiscardEnemyPrintRewards(int instanceId) {
    _assignedPrintRewards.erase(instanceId);
}

PrintDrops::AssignedPrintReward PrintDrops::TakePrintRewards(int instanceId) {
    const auto entry = _assignedPrintRewards.extract(instanceId);
    // An enemy without prints yields zero counts, which GivePrintRewards ignores.
    return entry ? entry.mapped() : AssignedPrintReward{};
}

void PrintDrops::GivePrintRewards(int instanceId, const AssignedPrintReward& prints) {
    if (prints.BlueprintCount == 0 && prints.GreenprintCount == 0) return;
    AssignedPrintReward& carried = _assignedPrintRewards[instanceId];
    // The merged load is booked under the incoming wave, including what the unit carried before.
    carried.WaveIndex = prints.WaveIndex;
    carried.BlueprintCount += prints.BlueprintCount;
    carried.GreenprintCount += prints.GreenprintCount;
}

std::vector<BlueprintItem> PrintDrops::CommitEarnedBlueprintRewards() {
    return Commit<TurretRewards>(blueprints);
}

std::vector<GreenBlueprintItem> PrintDrops::CommitEarnedGreenprintRewards() {
    return Commit<AbilityRewards>(greenprints);
}

} // namespace economy
