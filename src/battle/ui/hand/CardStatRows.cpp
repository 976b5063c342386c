/*
 * Builds the stat rows for cards: the present stats of a tower, and before-and-after values for
 * upgrades. GetUpgradePreviewRows sends an upgrade down the ability or the tower path. Both paths
 * use the current level as the index of the next step, apply its changes to the values now in
 * battle, and leave out values that stay the same. A missing record or a finished upgrade track
 * gives no rows from that path.
 */
#include "battle/ui/hand/CardStatRows.h"

#include "battle/GameManager.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/turrets/towers/TurretStats.h"
#include "battle/turrets/towers/TurretSupport.h"
#include "data/AppData.h"
#include "data/design/cards/AbilityInGameData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/UpgradeCardResources.h"
#include "engine/core/Format.h"

namespace battle {

namespace {

// The result points into the shared resource list, so callers copy what they need from it.
const StatIconData* FindStatEntry(StatTypes type) {
    const auto& entries = AppData::Instance()->statResources->statIconDatas;
    const auto found = std::ranges::find(entries, type, &StatIconData::statTypes);
    return found == entries.end() ? nullptr : &*found;
}

// Falls back to the enum's name when the stat has no entry or its entry has no name.
std::string TitleOf(StatTypes type) {
    const StatIconData* entry = FindStatEntry(type);
    return entry && !entry->name.empty() ? entry->name : EnumName(type);
}

StatList StatsBeforePlacing(const TurretItemData& tower) {
    if (tower.stats.empty()) BetterDebug::Log("DeckItemInfo: No stats found for turret {}", tower.turretType);
    return InitialStats(tower.turretType, tower.stats);
}

const StatList* FindNextStep(const PlacedTurretData& placed) {
    const auto& models = AppData::Instance()->upgradeCardResources->upgradeCardModels;
    const auto model = std::ranges::find(models, placed.turretType, &UpgradeCardModel::turretType);
    const auto level = static_cast<size_t>(placed.currentLevel);
    // The step at index currentLevel leads to the level after it. With three steps, level 0 takes
    // the first, level 2 the last, and level 3 has none left.
    if (model == models.end() || level >= model->LevelStatsData.size()) return nullptr;
    return &model->LevelStatsData[level].stats;
}

// Support towers are previewed by the tiles they cover. The first one found gives the level for
// the row, and no row is made when the next level covers the same number.
UpgradeRows SupportTilesRows() {
    const auto towers = TurretManager::Instance()->GetTurretsByType(TurretType::Support);
    if (towers.empty()) return {};
    const int level = towers.front()->UpgradeLevel();
    const int before = TurretSupport::TilesAt(level);
    const int after = TurretSupport::TilesAt(level + 1);
    if (after == before) return {};
    return {{"Tiles", float(before), float(after), StatTypes::SupportTiles, OperationType::Addition}};
}

} // namespace

// Searches only the abilities selected for this battle, so null means that the ability is not
// among them.
const AbilityInGameData* FindBattleAbility(AbilityType type) {
    for (const Ref<BaseAbility>& ability : GameManager::Instance()->SelectedAbilities()) {
        if (ability->AbilityType() == type) return ability->InGameData();
    }
    return nullptr;
}

StatList GetCurrentTurretInfoStats(const TurretItemData& tower) {
    const PlacedTurretData* placed = TurretManager::Instance()->FindRecord(tower.turretType);
    StatList rows;
    // A placed tower shows its in-battle stats, others their initial ones. Each stat is taken by
    // value, so setting its icon and name leaves the tower's record as it was.
    for (StatData stat : placed ? placed->stats : StatsBeforePlacing(tower)) {
        if (AppData::ShouldSkipStat(tower.turretType, stat.statType)) continue;
        const StatIconData* entry = FindStatEntry(stat.statType);
        // A stat without an entry is left out of the card, with a warning in the log.
        if (!entry) {
            BetterDebug::LogWarning(fmt::format("DeckItemInfo: No icon found for stat type {}", stat.statType));
            continue;
        }
        stat.icon = entry->icon;
        // A name set on the stat itself wins over the one in the shared entry.
        if (stat.name.empty()) stat.name = entry->name;
        rows.push_back(std::move(stat));
    }
    return rows;
}

// Pairs each stat of the placed tower with its change in the next step. The loop follows the
// tower's stats, so a change to a stat that the tower does not have yields no row.
UpgradeRows GetTurretUpgradeData(TurretType turretType, bool returnOnlyChanged) {
    const PlacedTurretData* placed = TurretManager::Instance()->FindRecord(turretType);
    if (!placed) {
        BetterDebug::Log("Card Test: No current stat found for turret type: {}", turretType);
        return {};
    }
    const StatList* step = FindNextStep(*placed);
    if (!step) {
        BetterDebug::Log("Card Test: Already at max level for turret: {}", turretType);
        return {};
    }

    UpgradeRows rows;
    for (const StatData& stat : placed->stats) {
        if (AppData::ShouldSkipStat(turretType, stat.statType)) continue;
        const StatData* change = FindStat(*step, stat.statType);
        if (!change) {
            BetterDebug::Log("Card Test: Stat not found in next level for: {}", stat.statType);
            continue;
        }
        const StatData* base = FindStat(placed->baseStats, stat.statType);
        // ModifyValue gets both the present value and the base value from before upgrades; the
        // present value stands in when no base is recorded.
        const float upgraded = change->ModifyValue(stat.statValue, base ? base->statValue : stat.statValue);
        // The comparison is approximate, so float rounding alone does not produce a row.
        if (returnOnlyChanged && Approximately(upgraded, stat.statValue)) continue;
        rows.push_back({TitleOf(stat.statType), stat.statValue, upgraded, stat.statType, change->operationType});
    }
    return rows;
}

UpgradeRows GetAbilityUpgradeData(AbilityType abilityType) {
    const AbilityInGameData* ability = FindBattleAbility(abilityType);
    if (!ability) {
        BetterDebug::Log("Card Test: No in-game data found for ability {}", abilityType);
        return {};
    }
    const auto& steps = ability->StaticData().staticUpgradeData;
    const auto level = static_cast<size_t>(ability->UpgradeLevel());
    // With two steps, levels 0 and 1 still have an upgrade ahead, and level 2 returns no rows.
    if (level >= steps.size()) {
        BetterDebug::Log("Card Test: Ability already at max level for {}", abilityType);
        return {};
    }

    UpgradeRows rows;
    // Here the loop follows the step's changes rather than the ability's stats, and the present
    // value is asked for by type.
    for (const StatData& change : steps[level].upgrades) {
        const float now = ability->GetStateValue(change.statType);
        const float upgraded = change.ModifyValue(now, ability->GetInitialStateValue(change.statType));
        if (Approximately(upgraded, now)) continue;
        rows.push_back({TitleOf(change.statType), now, upgraded, change.statType, change.operationType});
    }
    return rows;
}

UpgradeRows GetUpgradePreviewRows(const UpgradeItemData& upgrade) {
    // An upgrade without a tower type is taken to be for an ability.
    if (upgrade.turretType == TurretType::None) return GetAbilityUpgradeData(upgrade.abilityType);
    UpgradeRows rows = upgrade.turretType == TurretType::Support ? SupportTilesRows() : UpgradeRows{};
    // For a support tower the tiles row stays first, and its changed stats follow.
    std::ranges::copy(GetTurretUpgradeData(upgrade.turretType, true), std::back_inserter(rows));
    return rows;
}

} // namespace battle
