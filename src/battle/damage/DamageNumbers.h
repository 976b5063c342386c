#pragma once

#include "battle/damage/IKillable.h"

namespace battle {

/// Where a hit on an enemy or boss is shown.
Vec3 HitFeedbackPoint(const IKillable& victim);
/// Only while the player has damage numbers switched on.
void ShowDamageNumber(const DamageDto& hit, const IKillable& victim);
void ShowHealNumber(float amount, Vec3 position);

} // namespace battle
