/*
 * Works out tower spots from two neighbouring road points, and parks sturdy enemies on the road.
 */
#include "support/TowerField.h"

#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/ground/BoardGeometry.h"

#include <algorithm>

namespace support::TowerField {

using namespace battle;

Vec3 Along() {
    return BattleDriver::RoadPoint(kCorner + 1) - BattleDriver::RoadPoint(kCorner);
}

// One cell back from the corner: with road points 3 and 4 at x = 3 and x = 4, the step is 1 and
// the look-out lies at x = 2.
Vec3 LookOut() {
    return BattleDriver::RoadPoint(kCorner) - Along();
}

Vec3 SpotFor(TurretType type) {
    const bool isTrap = type == TurretType::Spike || type == TurretType::Mines || type == TurretType::FireWorks;
    return isTrap ? BattleDriver::RoadPoint(kCorner + 1) : LookOut();
}

Ref<BaseEnemy> Dummy(EnemyType type, int cellsFromHall) {
    constexpr float kHealth = 1e6f;
    const Ref<BaseEnemy> enemy = BattleDriver::SpawnEnemy(type);
    const std::vector<Vec3> points = enemy->Mover()->Paths();
    const Vec3 cell = BattleDriver::RoadPoint(cellsFromHall);
    // The mover takes an index into its own path, so the cell is turned into the closest path
    // point, measured on the ground plane.
    const auto nearest = std::ranges::min_element(points, {}, [cell](Vec3 point) { return DistanceXZ(point, cell); });
    enemy->Mover()->SetPaths(points, Vec3(0), static_cast<int>(nearest - points.begin()));
    enemy->Mover()->SetSpeed(0);
    enemy->GetHurtBox()->Health()->Init(kHealth);
    return enemy;
}

} // namespace support::TowerField
