#pragma once

#include "battle/damage/DamageDto.h"
#include "data/save/run/DamageStatsSaveData.h"

namespace battle {

struct DamageStatsEntry {
    DamageSourceKind SourceKind = DamageSourceKind::None;
    data::TurretType TurretType = data::TurretType::None;
    data::AbilityType AbilityType = data::AbilityType::None;
    int ActiveCount = 0;
    int TotalPlacedCount = 0;
    int DisplayLevel = 0;
    int MaxDisplayLevel = 0;
    float TotalDamage = 0;
    /// Its share of the tracked total, from 0 to 1.
    float DamagePercent = 0;
};

struct DamageStatsSnapshot {
    float TotalDamage = 0;
    /// Damage that had no tower or ability as its source; it is no part of the total.
    float UntrackedDamage = 0;
    /// Most damage first; then the one placed or used more often.
    std::vector<DamageStatsEntry> Entries;
};

/// Counts what each tower type and ability does in one battle. The figures outlive the scene, until the next reset.
class DamageStatsService {
public:
    static void ResetRun();

    // Each of these passes over a missing tower or ability.
    static void RecordTurretPlaced(Ref<BaseTurret> turret);
    static void RecordTurretRemoved(Ref<BaseTurret> turret);
    static void RegisterRunAbility(Ref<BaseAbility> ability);
    static void RecordAbilityUsed(Ref<BaseAbility> ability);
    static void RecordTurretLevel(TurretType turretType, int displayLevel, int maxDisplayLevel);
    static void RecordAbilityLevel(AbilityType abilityType, int displayLevel, int maxDisplayLevel);

    static DamageStatsSnapshot GetSnapshot();
    static DamageStatsSaveData CreateSaveData();
    /// Replaces the figures; without data nothing changes.
    static void RestoreRun(const std::optional<DamageStatsSaveData>& saved);

    /// For development builds.
    static void LogUntrackedDamage();
};

} // namespace battle
