#pragma once

#include "battle/enemies/units/EnemiesOfWaveData.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseBoss;
class BaseEnemy;
class IKillable;

/// The registry of a battle's living enemies and bosses. It counts kills, hands out their rewards, and tells when a
/// wave or the whole field is cleared. A unit is known by `Owner()->Id()`.
class EnemyManager : public SceneSingleton<EnemyManager> {
public:
    /// The last unit of a wave is gone; then the same with the wave's index.
    static Event<>& OnEleminateWave();
    static Event<int>& OnWaveEliminated();

    /// The wave to which new units belong.
    void SetWave(int waveIndex) { currentWave = waveIndex; }
    void AddActiveEnemy(Ref<BaseEnemy> enemy);
    void AddActiveBoss(Ref<BaseBoss> boss);
    /// `removeOnly` pays nothing, drops the unit's print reward and raises only the wave events.
    void RemoveEnemy(Ref<BaseEnemy> enemy, bool removeOnly);
    void RemoveBosses(Ref<BaseBoss> boss, bool removeOnly = false);
    /// Raises `OnEnemyRemovedAction` when no enemy and no boss is left.
    void AnnounceIfFieldIsEmpty();
    bool IsFieldEmpty() const { return activeEnemies.empty() && activeBosses.empty(); }
    /// Also one for whom an enemy stands in.
    bool HasBoss() const;

    /// The live lists, oldest first: copy one before doing what may spawn or remove a unit.
    const std::vector<Ref<BaseEnemy>>& ActiveEnemies() const { return activeEnemies; }
    const std::vector<Ref<BaseBoss>>& ActiveBosses() const { return activeBosses; }
    /// The enemies, then the bosses. The second form fills a list that the caller reuses.
    std::vector<Ref<IKillable>> AllEnemies() const;
    void AllEnemies(std::vector<Ref<IKillable>>& results) const;
    /// Without the bosses.
    std::vector<Ref<BaseEnemy>> GetEnemiesInRange(Ref<Transform> center, float range) const;
    const EnemiesOfWaveData& EnemiesOfWaves() const { return enemiesOfWaves; }
    /// Bosses do not count.
    int TotalKill() const { return totalKill; }
    /// Those of the run that this battle resumes.
    void AddEarlierKills(int kills) { totalKill += kills; }

    /// Character ids for the hit flash: 1, 2, 3...
    int GenerateUniqueId() { return ++lastCharacterId; }
    void PlayTauntOnAllEnemies();
    void StopTauntOnAllEnemies();
    /// Shares the wave's print drops out among its living units.
    void AssignInGameRewardsForWave(int waveIndex);

    /// What a kill brought in has arrived at the header.
    Event<float> OnGainXp;
    Event<> OnGainCoin;
    /// A kill left the field empty.
    Event<> OnEnemyRemovedAction;
    /// A kill, with the name of the unit's type.
    Event<const std::string&> OnEnemyRemoved;
    Event<const std::string&> OnBossRemoved;

private:
    void Enlist(const Component& unit);
    void Delist(const Component& unit);
    void PayKillRewards(const Component& unit, float xp);

    std::vector<Ref<BaseEnemy>> activeEnemies;
    std::vector<Ref<BaseBoss>> activeBosses;
    EnemiesOfWaveData enemiesOfWaves;
    int currentWave = 0;
    int totalKill = 0;
    int lastCharacterId = 0;
};

} // namespace battle
