/*
 * Finds the point at which an ability is worth using, or nothing when too few enemies stand
 * together. FindCrowd weighs the living enemies and takes the centre of the heaviest cluster.
 * AimOf then moves that point to suit the ability: to the nearest tower, to the road ahead, or
 * halfway there. Everything is read from the running battle's managers, so these must exist.
 */
#include "support/robot/AbilityAim.h"

#include "battle/GameManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"

#include <algorithm>

namespace support {

using namespace battle;

namespace {

constexpr float kCrowdRadius = 1.2f;
/// As many enemies as make a use worth it; a boss counts for as much.
constexpr int kCrowd = 4;
constexpr float kDangerDistance = 2.5f;
constexpr float kUnderFireDistance = 1.2f;

/// Bosses do not sleep, and the others are only worth stopping under fire.
bool IsWorthPuttingToSleep(Ref<IKillable> unit) {
    return !unit.As<BaseBoss>() && TurretManager::Instance()->IsTurretInRange(unit->GetTransform(), kUnderFireDistance);
}

std::optional<Vec3> FindCrowd(AbilityType ability) {
    const Vec3 hall = PathManager::Instance()->MainHall()->Position();
    std::vector<std::pair<Vec3, int>> threats;
    for (const Ref<IKillable>& unit : GameManager::Instance()->FindExistingEnemies()) {
        if (unit->IsDead() || (ability == AbilityType::SleepMist && !IsWorthPuttingToSleep(unit))) continue;
        const Vec3 position = WithY(unit->GetTransform()->Position(), 0);
        const int weight = unit.As<BaseBoss>() ? kCrowd : 1;
        // Being near the hall doubles the weight, so two ordinary enemies there count 4 and are a
        // crowd already.
        threats.emplace_back(position, DistanceXZ(position, hall) < kDangerDistance ? 2 * weight : weight);
    }

    std::optional<Vec3> best;
    // Starting at 3 makes 4 the least that passes. Of equal crowds the first one found stays.
    int most = kCrowd - 1;
    for (const auto& center : threats) {
        int crowd = 0;
        for (const auto& [position, weight] : threats)
            crowd += DistanceXZ(position, center.first) < kCrowdRadius ? weight : 0;
        if (crowd <= most) continue;
        most = crowd;
        best = center.first;
    }
    return best;
}

/// The cell of road that the crowd walks onto next.
Vec3 RoadAhead(Vec3 crowd) {
    const Ref<PathManager> paths = PathManager::Instance();
    // The path's index counts from one, the list from zero.
    const auto cells = paths->Paths().at(paths->GetIndexOfPathWithPosition(crowd) - 1).Segments();
    const auto at = std::ranges::min_element(cells, {}, [&](auto cell) { return DistanceXZ(cell->Position(), crowd); });
    // Segments run from the hall outwards, so the one before is the next step of the enemies. The
    // first segment has none before it and is used itself.
    return SnapToCell((*(at == cells.begin() ? at : at - 1))->Position());
}

std::optional<Vec3> NearestTower(Vec3 crowd) {
    const auto& towers = TurretManager::Instance()->Turrets();
    // Without a tower there is nothing to aim at, and the ability is kept.
    if (towers.empty()) return std::nullopt;
    const auto distance = [&](const Ref<BaseTurret>& tower) { return DistanceXZ(tower->Position(), crowd); };
    return SnapToCell(std::ranges::min(towers, {}, distance)->Position());
}

} // namespace

std::optional<Vec3> AimOf(AbilityType ability) {
    const std::optional<Vec3> crowd = FindCrowd(ability);
    if (!crowd) return std::nullopt;
    if (ability == AbilityType::CombatCharge) return NearestTower(*crowd);
    const Vec3 ahead = RoadAhead(*crowd);
    const bool blocksTheWay = ability == AbilityType::Shield || ability == AbilityType::TroopCalls;
    // A blocker goes in front of the crowd. The rest aim halfway, since the crowd keeps walking:
    // from 4 with the road ahead at 3, the aim is 3.5.
    return blocksTheWay ? ahead : (*crowd + ahead) / 2.0f;
}

} // namespace support
