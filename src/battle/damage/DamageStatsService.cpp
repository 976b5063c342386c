/*
 * Keeps the run's damage ledger, one entry per combination of source kind, turret type and ability
 * type. Resolved hits and ability upgrades reach it through events, while placements, removals and
 * uses come in through the static methods. Snapshots and saves are made from a filtered copy, so
 * reading never changes the ledger. Restoring cleans up saved figures before they replace the
 * current ones.
 */
#include "battle/damage/DamageStatsService.h"

#include "battle/damage/Health.h"
#include "data/design/cards/AbilityInGameData.h"

#include <algorithm>

namespace battle {

namespace {

/// A source's figures are kept in the form in which they are saved.
using DamageStatsAccumulator = DamageStatsSaveEntry;

// Levels never fall within a run: after a turret at level 3, placing another of that type at level
// 1 leaves the entry at 3.
void RaiseLevels(DamageStatsAccumulator& stats, int displayLevel, int maxDisplayLevel) {
    stats.displayLevel = std::max(stats.displayLevel, displayLevel);
    stats.maxDisplayLevel = std::max(stats.maxDisplayLevel, maxDisplayLevel);
}

bool HasAnyActivity(const DamageStatsAccumulator& stats) {
    return stats.totalDamage > 0 || stats.totalPlacedCount > 0;
}

// An ability registered for the run is listed even if it is never used. An entry made only by a
// level report stays hidden until it has damage or a placement.
bool IsListed(const DamageStatsAccumulator& stats) {
    return HasAnyActivity(stats) || stats.isRegisteredForRun;
}

/// The figures of the run. It listens for as long as it exists.
class Ledger : public Object {
public:
    Ledger() {
        Health::OnDamageResolved().Subscribe(this, &Ledger::HandleDamageResolved);
        AbilityInGameData::OnUpgrade.Subscribe(this, &Ledger::HandleAbilityUpgraded);
    }

    /// A deck holds a dozen sources, so a scan beats hashing.
    DamageStatsAccumulator* Find(DamageSourceKind kind, TurretType turret, AbilityType ability) {
        for (DamageStatsAccumulator& stats : run.entries) {
            if (stats.sourceKind == kind && stats.turretType == turret && stats.abilityType == ability) return &stats;
        }
        return nullptr;
    }

    // Use the returned reference before another entry is added, since growing the list may move
    // the entries.
    DamageStatsAccumulator& GetOrCreate(DamageSourceKind kind, TurretType turret, AbilityType ability) {
        if (DamageStatsAccumulator* stats = Find(kind, turret, ability)) return *stats;
        return run.entries.emplace_back(DamageStatsAccumulator{kind, turret, ability});
    }

    /// The source's figures, with their levels raised to its own.
    DamageStatsAccumulator& Note(const DamageSourceInfo& source) {
        DamageStatsAccumulator& stats = GetOrCreate(source.SourceKind, source.TurretType, source.AbilityType);
        RaiseLevels(stats, source.DisplayLevel, source.MaxDisplayLevel);
        return stats;
    }

    DamageStatsSaveData run;

private:
    void HandleDamageResolved(const DamageResolvedEvent& hit) {
        // Written as a negation so that NaN is turned away too; once added, it would spoil the
        // totals for good.
        if (!(hit.ActualDamage > 0)) return;
        if (!hit.Source.IsValid()) {
            // Kept out of totalDamage, so that the shares of the tracked sources still add up to
            // 1.
            run.untrackedDamage += hit.ActualDamage;
            return;
        }
        // The entry and the run total grow by the same amount. It is the health really removed, so
        // overkill does not count: a hit of 50 on 30 health adds 30.
        Note(hit.Source).totalDamage += hit.ActualDamage;
        run.totalDamage += hit.ActualDamage;
    }

    void HandleAbilityUpgraded(const AbilityInGameData& ability) {
        const AbilityData& definition = ability.StaticData();
        // This may create an entry for an ability that has done nothing yet; IsListed keeps it out
        // of snapshots and saves.
        DamageStatsService::RecordAbilityLevel(definition.abilityType, ability.UpgradeLevel() + 1,
                                               static_cast<int>(definition.staticUpgradeData.size()) + 1);
    }
};

RunState<Ledger> ledger;

} // namespace

void DamageStatsService::ResetRun() {
    // Only the figures are replaced. The ledger object stays, and with it its event subscriptions.
    ledger->run = {};
}

void DamageStatsService::RecordTurretPlaced(Ref<BaseTurret> turret) {
    if (!turret) return;
    DamageStatsAccumulator& stats = ledger->Note(DamageSourceInfo::FromTurret(turret.Get()));
    // activeCount falls again on removal, while totalPlacedCount only grows and also decides ties
    // in the snapshot.
    ++stats.activeCount;
    ++stats.totalPlacedCount;
}

void DamageStatsService::RecordTurretRemoved(Ref<BaseTurret> turret) {
    if (!turret) return;
    const DamageSourceInfo source = DamageSourceInfo::FromTurret(turret.Get());
    // Find rather than GetOrCreate, so that removing an unknown turret leaves no empty entry. The
    // count stops at 0.
    if (DamageStatsAccumulator* stats = ledger->Find(source.SourceKind, source.TurretType, source.AbilityType))
        stats->activeCount = std::max(0, stats->activeCount - 1);
}

void DamageStatsService::RegisterRunAbility(Ref<BaseAbility> ability) {
    const DamageSourceInfo source = DamageSourceInfo::FromAbility(ability.Get());
    // FromAbility turns a null ability into an invalid source, so this one check covers both
    // cases.
    if (source.IsValid()) ledger->Note(source).isRegisteredForRun = true;
}

void DamageStatsService::RecordAbilityUsed(Ref<BaseAbility> ability) {
    const DamageSourceInfo source = DamageSourceInfo::FromAbility(ability.Get());
    if (!source.IsValid()) return;
    DamageStatsAccumulator& stats = ledger->Note(source);
    ++stats.totalPlacedCount;
    // An ability is active from its first use and stays at 1: three uses give a totalPlacedCount
    // of 3 but an activeCount of 1.
    stats.activeCount = std::max(1, stats.activeCount);
}

void DamageStatsService::RecordTurretLevel(TurretType turretType, int displayLevel, int maxDisplayLevel) {
    // The unused type must be None, as in the sources that DamageSourceInfo builds; otherwise the
    // level would land in a separate entry.
    DamageStatsAccumulator& stats = ledger->GetOrCreate(DamageSourceKind::Turret, turretType, AbilityType::None);
    RaiseLevels(stats, displayLevel, maxDisplayLevel);
}

void DamageStatsService::RecordAbilityLevel(AbilityType abilityType, int displayLevel, int maxDisplayLevel) {
    DamageStatsAccumulator& stats = ledger->GetOrCreate(DamageSourceKind::Ability, TurretType::None, abilityType);
    RaiseLevels(stats, displayLevel, maxDisplayLevel);
}

DamageStatsSnapshot DamageStatsService::GetSnapshot() {
    // Going through the save data applies the same filter, so the snapshot and the save list the
    // same sources.
    const DamageStatsSaveData run = CreateSaveData();
    DamageStatsSnapshot snapshot{run.totalDamage, run.untrackedDamage, {}};
    for (const DamageStatsAccumulator& stats : run.entries) {
        // A source with 30 of 120 damage gets 0.25. Before any tracked damage the share is 0,
        // which avoids dividing by zero.
        const float share = run.totalDamage > 0 ? stats.totalDamage / run.totalDamage : 0;
        snapshot.Entries.push_back({stats.sourceKind, stats.turretType, stats.abilityType, stats.activeCount,
                                    stats.totalPlacedCount, stats.displayLevel, stats.maxDisplayLevel,
                                    stats.totalDamage, share});
    }
    // Pairs compare damage first and placements second, in descending order. Sources equal in both
    // keep the ledger's order, because the sort is stable.
    std::ranges::stable_sort(snapshot.Entries, std::greater(), [](const DamageStatsEntry& entry) {
        return std::pair(entry.TotalDamage, entry.TotalPlacedCount);
    });
    return snapshot;
}

DamageStatsSaveData DamageStatsService::CreateSaveData() {
    DamageStatsSaveData saved = ledger->run;
    // The filter works on the copy, so hidden entries remain in the ledger and can still become
    // active.
    std::erase_if(saved.entries, std::not_fn(IsListed));
    return saved;
}

void DamageStatsService::RestoreRun(const std::optional<DamageStatsSaveData>& saved) {
    if (!saved) return;
    // Both totals are taken from the save and not summed again from the entries. Negative values
    // become 0.
    ledger->run = {std::max(0.0f, saved->totalDamage), std::max(0.0f, saved->untrackedDamage), {}};
    // Copied by value, so that the clamping below leaves the caller's data alone.
    for (DamageStatsAccumulator entry : saved->entries) {
        // An entry without a source kind belongs to no turret or ability and is dropped.
        if (entry.sourceKind == DamageSourceKind::None) continue;
        for (int* count : {&entry.activeCount, &entry.totalPlacedCount, &entry.displayLevel, &entry.maxDisplayLevel})
            *count = std::max(0, *count);
        entry.totalDamage = std::max(0.0f, entry.totalDamage);
        // If the save holds the same key twice, the later entry replaces the earlier one instead
        // of adding to it.
        ledger->GetOrCreate(entry.sourceKind, entry.turretType, entry.abilityType) = entry;
    }
}

void DamageStatsService::LogUntrackedDamage() {
    const float untracked = ledger->run.untrackedDamage;
    if (untracked <= 0) return;
    BetterDebug::LogWarning(
        fmt::format("DamageStatsService tracked {} damage without a turret or ability source.", untracked));
}

} // namespace battle
