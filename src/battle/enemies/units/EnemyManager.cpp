#include "battle/enemies/units/EnemyManager.h"

#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"

#include <algorithm>

namespace battle {

namespace {
RunState<Event<>> eliminateWave;
RunState<Event<int>> waveEliminated;

/// Null in a scene without a reward system.
economy::BattleRewards* FindRewards() {
    const Ref<economy::RewardSystem> rewards = economy::RewardSystem::Instance();
    return rewards ? &rewards->Battle() : nullptr;
}

void DiscardPrints(const Component& unit) {
    if (economy::BattleRewards* rewards = FindRewards()) rewards->Prints().DiscardEnemyPrintRewards(unit.Owner()->Id());
}

bool StandsForBoss(const Ref<BaseEnemy>& enemy) {
    return enemy->StandsFor() != BossType::None;
}

template <class Unit>
bool Holds(const std::vector<Ref<Unit>>& units, Ref<Unit> unit) {
    return unit && std::ranges::find(units, unit) != units.end();
}
} // namespace

REGISTER_COMPONENT(EnemyManager)

Event<>& EnemyManager::OnEleminateWave() {
    return *eliminateWave;
}

Event<int>& EnemyManager::OnWaveEliminated() {
    return *waveEliminated;
}

void EnemyManager::AddActiveEnemy(Ref<BaseEnemy> enemy) {
    activeEnemies.push_back(enemy);
    Enlist(*enemy);
}

void EnemyManager::AddActiveBoss(Ref<BaseBoss> boss) {
    activeBosses.push_back(boss);
    Enlist(*boss);
}

void EnemyManager::RemoveEnemy(Ref<BaseEnemy> enemy, bool removeOnly) {
    if (!Holds(activeEnemies, enemy)) return;
    if (removeOnly) {
        DiscardPrints(*enemy);
    } else {
        if (!StandsForBoss(enemy)) ++totalKill;
        PayKillRewards(*enemy, enemy->XP());
    }
    Delist(*enemy);
    std::erase(activeEnemies, enemy);
    if (removeOnly) return;
    if (StandsForBoss(enemy))
        OnBossRemoved(EnumName(enemy->StandsFor()));
    else
        OnEnemyRemoved(EnumName(enemy->EnemyType()));
    AnnounceIfFieldIsEmpty();
}

void EnemyManager::RemoveBosses(Ref<BaseBoss> boss, bool removeOnly) {
    if (!Holds(activeBosses, boss)) return;
    if (removeOnly) {
        DiscardPrints(*boss);
    } else {
        PayKillRewards(*boss, boss->XP());
    }
    std::erase(activeBosses, boss);
    if (!removeOnly) OnBossRemoved(EnumName(boss->BossType()));
    Delist(*boss);
    if (!removeOnly) AnnounceIfFieldIsEmpty();
}

void EnemyManager::AnnounceIfFieldIsEmpty() {
    if (IsFieldEmpty()) OnEnemyRemovedAction();
}

void EnemyManager::Enlist(const Component& unit) {
    enemiesOfWaves.Add(currentWave, unit.Owner()->Id());
}

void EnemyManager::Delist(const Component& unit) {
    const std::optional<int> clearedWave = enemiesOfWaves.Remove(unit.Owner()->Id());
    if (!clearedWave) return;
    OnEleminateWave()();
    OnWaveEliminated()(*clearedWave);
}

void EnemyManager::PayKillRewards(const Component& unit, float xp) {
    const Vec3 position = unit.GetTransform()->Position();
    if (economy::BattleRewards* rewards = FindRewards()) {
        rewards->CollectKillCoins();
        rewards->Prints().ProcessEnemyDeathRewards(unit.Owner()->Id(), position);
    }
    SpawnManager::Instance()->SpawnKillRewards(position, WhileAlive(this, [this, xp] { OnGainXp(xp); }),
                                               WhileAlive(this, [this] { OnGainCoin(); }));
}

bool EnemyManager::HasBoss() const {
    return !activeBosses.empty() || std::ranges::any_of(activeEnemies, StandsForBoss);
}

std::vector<Ref<IKillable>> EnemyManager::AllEnemies() const {
    std::vector<Ref<IKillable>> all;
    AllEnemies(all);
    return all;
}

void EnemyManager::AllEnemies(std::vector<Ref<IKillable>>& results) const {
    results.assign(activeEnemies.begin(), activeEnemies.end());
    results.insert(results.end(), activeBosses.begin(), activeBosses.end());
}

std::vector<Ref<BaseEnemy>> EnemyManager::GetEnemiesInRange(Ref<Transform> center, float range) const {
    std::vector<Ref<BaseEnemy>> near;
    for (const Ref<BaseEnemy>& enemy : activeEnemies) {
        if (Distance(enemy->GetTransform()->Position(), center->Position()) <= range) near.push_back(enemy);
    }
    return near;
}

void EnemyManager::PlayTauntOnAllEnemies() {
    for (const Ref<BaseEnemy>& enemy : activeEnemies)
        enemy->StartTaunting();
}

void EnemyManager::StopTauntOnAllEnemies() {
    for (const Ref<BaseEnemy>& enemy : activeEnemies)
        enemy->StopTaunting();
}

void EnemyManager::AssignInGameRewardsForWave(int waveIndex) {
    economy::BattleRewards* rewards = FindRewards();
    const std::set<int> ids = enemiesOfWaves.GetEnemyIds(waveIndex);
    if (!rewards || ids.empty()) return;

    std::vector<economy::InGameRewardCandidate> candidates;
    const auto addThoseOfTheWave = [&](const auto& units) {
        for (const auto& unit : units) {
            if (ids.contains(unit->Owner()->Id())) candidates.push_back({unit->Owner()->Id(), unit->MaxHealth()});
        }
    };
    addThoseOfTheWave(activeEnemies);
    addThoseOfTheWave(activeBosses);
    rewards->Prints().AssignWavePrintRewards(waveIndex, std::move(candidates));
}

} // namespace battle
