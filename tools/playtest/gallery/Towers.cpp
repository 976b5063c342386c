/*
 * Photographs towers at work and items held over the board. Towers goes through every turret type
 * in one battle: ShowKind builds it with targets at the corner, takes a picture at each tier
 * through ShowInAction, then clears the field for the next type. HeldItems shows deck cards before
 * they are placed, cancelling each so the next can be picked up, and ends with a garrison's flag.
 */
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/hall/MainHall.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "playtest/Playtest.h"
#include "support/TowerField.h"

namespace playtest {

using namespace battle;
using namespace support::TowerField;
using support::BattleDriver;

namespace {

constexpr int kTiers = 3;
constexpr float kCloseZoom = 5;

void LookClosely() {
    const Ref<CameraController> camera = BattleDriver::Manager().CameraController();
    camera->MoveToTarget(BattleDriver::RoadPoint(kCorner));
    camera->ZoomOnTarget(kCloseZoom);
}

/// Takes the picture just after a hit, or after a while for a kind that deals none.
void ShowInAction(support::Harness& game, const std::string& name) {
    // Copies of the signal share one state, so raising the handler's copy is seen by the wait
    // below. Capturing by value also keeps the handler valid after this method returns, as the
    // subscription is tied to the battle manager.
    const Signal hit;
    Health::OnDamageResolved().Subscribe(&BattleDriver::Manager(), [hit] { hit.Raise(); });
    // The 4.7 second limit is what ends the wait for a kind that never hits; the picture is taken
    // either way.
    game.WaitUntil([hit] { return hit.IsRaised(); }, 4.7);
    game.Step(3);
    TakePicture(game, name);
}

void ShowKind(support::Harness& game, BattleDriver& driver, TurretType type) {
    const Ref<TurretManager> registry = TurretManager::Instance();
    driver.PlaceTower(type, SpotFor(type));
    // Support is joined by a Cannon, placed one step back along the road from the lookout.
    if (type == TurretType::Support) driver.PlaceTower(TurretType::Cannon, LookOut() - Along());
    Dummy(EnemyType::Infantry, kCorner);
    Dummy(EnemyType::Infantry, kCorner + 1);
    // For FireWorks the flyer shares the second infantry's road point; for other types it stands
    // one point further on.
    Dummy(EnemyType::AirStriker, type == TurretType::FireWorks ? kCorner + 1 : kCorner + 2);
    LookClosely();
    for (int tier = 0; tier < kTiers; ++tier) {
        // Tiers are two levels apart: the loop upgrades until the level is at least 0, 2 and then
        // 4, for the pictures numbered 1, 2 and 3. It ends only if each upgrade raises the level.
        while (registry->GetTurretCurrentLevel(type) < tier * 2)
            registry->UpgradeTurrets(type);
        game.Wait(1.5);
        ShowInAction(game, fmt::format("tower-{}-{}", type, tier + 1));
    }
    // Walks a copy of the list, because destroying a turret changes the registry's own list during
    // the loop.
    for (const Ref<BaseTurret>& tower : std::vector(registry->Turrets()))
        registry->DestroyTurret(tower);
    // Targets left alive would still be at the corner when the next type is shown.
    for (const Ref<IKillable>& enemy : BattleDriver::Manager().FindExistingEnemies())
        enemy.As<BaseEnemy>()->InstantDieForReal();
    game.Wait(1);
}

void Towers(support::Harness& game) {
    BattleDriver driver(game);
    driver.Start();
    for (const TurretType type : EnumValues<TurretType>()) {
        if (type != TurretType::None) ShowKind(game, driver, type);
    }
}

void HeldItems(support::Harness& game) {
    BattleDriver driver(game);
    driver.Start();
    // Leaves the item in hand, so the caller must cancel or confirm it before holding another.
    const auto showHeld = [&](const std::string& card, Vec3 position) {
        driver.Hold(card, position)->CheckDetect();
        game.Wait(1.5);
        TakePicture(game, "held-" + card);
    };
    const std::pair<const char*, Vec3> cancelled[] = {{"Mortar", LookOut()},
                                                      {"Spike", LookOut()},
                                                      {"Boomerang", LookOut()},
                                                      {"Support", LookOut()},
                                                      {"Garrison", LookOut()},
                                                      {"DroneLauncher", LookOut()},
                                                      {"ExtraField", LookOut() - Along() * 2.0f}};
    for (const auto& [card, position] : cancelled) {
        showHeld(card, position);
        BattleDriver::Manager().CancelDeckItem();
        // One frame lets the cancellation take effect before the next card is held.
        game.Step();
    }
    showHeld("Laser", LevelManager::Instance()->MainHall()->Position() + kForward);
    BattleDriver::Manager().CancelDeckItem();
    // ExtraRange is held over an existing tower, so a Cannon is placed at that very spot first.
    driver.PlaceTower(TurretType::Cannon, LookOut());
    showHeld("ExtraRange", LookOut());
    driver.Confirm();

    // The flag belongs to a garrison already standing, so one is placed and made the current deck
    // item before its flag is selected.
    BattleDriver::Manager().SetDeckItem(driver.PlaceTower(TurretType::Garrison, BattleDriver::RoadPoint(1) - Along()));
    BattleDriver::Manager().SelectFlag();
    game.Wait(1);
    TakePicture(game, "held-Flag");
}

const GalleryEntry kTowers({"towers", Towers});
const GalleryEntry kHeldItems({"held-items", HeldItems});

} // namespace

} // namespace playtest
