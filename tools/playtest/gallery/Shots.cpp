/*
 * Stages one battle with a garrison at the road's corner and the camera close on it, then brings
 * in the shooting enemies one at a time. Each is photographed with its shot in the air and removed
 * before the next.
 */
#include "battle/camera/CameraController.h"
#include "battle/damage/shots/BaseProjectile.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "playtest/Playtest.h"
#include "support/TowerField.h"

namespace playtest {

using namespace battle;
using support::BattleDriver;

namespace {

/// The enemies that shoot, against a garrison, each with its shot in flight.
void EnemyShots(support::Harness& game) {
    BattleDriver driver(game);
    driver.Start();
    driver.PlaceTower(TurretType::Garrison, support::TowerField::LookOut());
    const Ref<CameraController> camera = BattleDriver::Manager().CameraController();
    camera->MoveToTarget(BattleDriver::RoadPoint(support::TowerField::kCorner));
    camera->ZoomOnTarget(5);
    game.Wait(4);
    TakePicture(game, "troops");

    for (const EnemyType type : {EnemyType::Ranger, EnemyType::LaserDrone, EnemyType::HeavyBomber}) {
        const Ref<BaseEnemy> enemy = driver.SpawnEnemy(type, 10);
        // Accepts any projectile in the scene, which is why the previous enemy must be gone first.
        // The five steps after it let the shot get clear of its shooter.
        game.WaitUntil([] { return static_cast<bool>(Scenes::Find<BaseProjectile>()); });
        game.Step(5);
        TakePicture(game, fmt::format("shot-{}", type));
        enemy->InstantDieForReal();
        // Time for the last shots to disappear, so they can't satisfy the next wait.
        game.Wait(2);
    }
}

const GalleryEntry kEnemyShots({"enemy-shots", EnemyShots});

} // namespace

} // namespace playtest
