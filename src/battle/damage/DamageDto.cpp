/*
 * Describes a turret or an ability as the source of a hit, with its kind, type, levels and owner,
 * so that a hit can be credited later.
 */
#include "battle/damage/DamageDto.h"

#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

namespace {
constexpr int kMaxTurretDisplayLevel = 6;
}

DamageSourceInfo DamageSourceInfo::FromTurret(const BaseTurret* turret) {
    if (!turret) return None;
    return {.SourceKind = DamageSourceKind::Turret,
            .TurretType = turret->TurretType(),
            .DisplayLevel = turret->UpgradeLevel() + 1,
            .MaxDisplayLevel = kMaxTurretDisplayLevel,
            .SourceObject = turret->Owner()};
}

DamageSourceInfo DamageSourceInfo::FromAbility(const BaseAbility* ability) {
    // Levels come from the in-game data, so an ability without it counts as no source.
    if (!ability || !ability->InGameData()) return None;
    const AbilityInGameData& stats = *ability->InGameData();
    // Upgrade levels start at 0, hence the added 1: three upgrade entries give a maximum of 4.
    return {.SourceKind = DamageSourceKind::Ability,
            .AbilityType = ability->AbilityType(),
            .DisplayLevel = stats.UpgradeLevel() + 1,
            .MaxDisplayLevel = static_cast<int>(stats.StaticData().staticUpgradeData.size()) + 1,
            .SourceObject = ability->Owner()};
}

} // namespace battle
