#pragma once

#include "battle/damage/CalculateDamage.h"
#include "engine/physics/Physics.h"

namespace battle {

// The rules that the classic weapons and the composable one have in common.

class IgniteStatus;
class IKillable;

/// A tower's roll: unlike that of a troop or a burn, a draw equal to the chance is critical.
CalculateDamage::Roll RollTowerHit(float damage, float critChance);

/// How far a gust pushes, which grows with the level of the player's card.
float GustForce(float push, int cardLevel);

/// How many cells of road follow one another along the ray, each within a step of the last.
int CountRoadCells(Ray ray, float stepLength, LayerMask roadLayer, int most = std::numeric_limits<int>::max());

/// Adds one to a unit that has none.
Ref<IgniteStatus> BurnStatusOf(const IKillable& unit);

} // namespace battle
