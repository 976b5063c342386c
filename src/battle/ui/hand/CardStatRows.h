#pragma once

#include "battle/ui/hand/DeckItemStats.h"

namespace data {
class AbilityInGameData;
struct TurretItemData;
struct UpgradeItemData;
} // namespace data

namespace battle {

// The numbers that a card shows. They are only worked out here: the battle applies an upgrade itself.

/// Null for an ability that was not taken into this battle.
const AbilityInGameData* FindBattleAbility(AbilityType type);

/// The values in this battle once such a tower stands; before that, those of the player's card.
StatList GetCurrentTurretInfoStats(const TurretItemData& tower);
/// Empty for a tower that was never placed or is at its last level.
UpgradeRows GetTurretUpgradeData(TurretType turretType, bool returnOnlyChanged);
UpgradeRows GetAbilityUpgradeData(AbilityType abilityType);
/// What the face of an upgrade card lists.
UpgradeRows GetUpgradePreviewRows(const UpgradeItemData& upgrade);

} // namespace battle
