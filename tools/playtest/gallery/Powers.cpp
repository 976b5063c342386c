/*
 * Photographs battle abilities and boosters on a live road. Abilities plays one short battle per
 * ability, with pictures while aiming, just after release and once it is active. Boosters stays in
 * one battle and goes from an ability's cooldown to the opened booster panel and a bought booster.
 * Both use MarchEnemies to put targets on the road.
 */
#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/flow/GameTimer.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/CurrentSave.h"
#include "playtest/Playtest.h"
#include "support/PowersDriver.h"

namespace playtest {
namespace {

using namespace battle;
using support::BattleDriver;
using support::Harness;
using support::PowersDriver;

void MarchEnemies() {
    // Odd distances get Infantry and even ones HeavyInfantry, so 2 and 4 are heavy while 3 and 5
    // are not.
    for (const int pointsShort : {2, 3, 4, 5})
        PowersDriver::EnemyOnRoad(pointsShort % 2 ? EnemyType::Infantry : EnemyType::HeavyInfantry, pointsShort);
}

void Abilities(Harness& game) {
    using enum AbilityType;
    for (const AbilityType type :
         {RainBomb, Shield, ElectricalPath, TroopCalls, FrostFall, SleepMist, CombatCharge, BoomBlast, EarthAttack}) {
        // A reinstall per ability keeps one battle's towers, enemies and save out of the next
        // one's pictures.
        game.Reinstall();
        PowersDriver powers(game);
        powers.Start({type});
        FeedbackManager::Instance()->SetShowDamageFeedback(true);
        Vec3 target = PowersDriver::MidRoad();
        // CombatCharge is aimed at a tower, so one is placed for it; the others land in the middle
        // of the road.
        if (type == CombatCharge)
            target = BattleDriver(game).PlaceTower(TurretType::Cannon)->GetTransform()->Position();
        game.Wait(2);
        MarchEnemies();

        const std::string name = "ability-" + std::string(EnumName(type));
        powers.Aim(target);
        TakePicture(game, name + "-aimed");
        powers.Release();
        game.Wait(0.3);
        TakePicture(game, name + "-landing");
        // Adds to the 0.3 seconds above, so this picture comes 1.25 seconds after the release.
        game.Wait(0.95);
        TakePicture(game, name + "-active");
    }
}

void Boosters(Harness& game) {
    PowersDriver powers(game);
    support::Finger finger(game);
    powers.Start({AbilityType::RainBomb, AbilityType::FrostFall}, true);
    Hub().AddCurrency(100, CurrencyType::Gem, false, SinkSourceReason::InGameReward);
    powers.Fire(PowersDriver::MidRoad());
    PowersDriver::Ability().DoUpgrade();
    game.Wait(3);
    GameTimer::Instance()->AddSeconds(10);
    game.Wait(1.4);
    TakePicture(game, "powers-cooldown");

    finger.Tap("BoosterOpener");
    game.Wait(0.6);
    TakePicture(game, "boosters");
    MarchEnemies();
    BattleDriver::SpawnBoss(BossType(1));
    finger.Tap("Chicken/buy");
    game.Wait(0.6);
    TakePicture(game, "boosters-chickens");
}

const GalleryEntry kAbilities({"powers-abilities", Abilities});
const GalleryEntry kBoosters({"powers-boosters", Boosters});

} // namespace
} // namespace playtest
