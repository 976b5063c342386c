#pragma once

#include "support/BattleDriver.h"

// Places on the first layout of the first chapter, where the road turns three cells from the hall and then runs
// straight for three.
namespace support::TowerField {

inline constexpr int kCorner = 3;

/// The tile from which a tower looks down the straight run.
engine::Vec3 LookOut();
/// From the look-out down the run.
engine::Vec3 Along();
/// The middle of the run for the kinds that stand on the road, or else the look-out.
engine::Vec3 SpotFor(data::TurretType type);
/// An enemy that stands still on a cell of the road, and takes very long to kill.
engine::Ref<battle::BaseEnemy> Dummy(data::EnemyType type, int cellsFromHall);

} // namespace support::TowerField
