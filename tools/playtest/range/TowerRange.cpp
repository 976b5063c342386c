/*
 * Measures a tower by the damage dealt to a column of enemies, repeated for six spacings and added
 * up. Each spacing gets a freshly entered battle, so the runs do not share towers or upgrades.
 * DamageToColumn builds and upgrades first, seeds the random draws, sends the column and reads the
 * total once the field has had time to clear.
 */
#include "playtest/range/FiringRange.h"

#include "battle/damage/DamageStatsService.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "support/BattleDriver.h"
#include "support/Harness.h"

namespace playtest::FiringRange {

using namespace battle;

namespace {

// Four of the 16 fly: numbers 3, 7, 11 and 15.
constexpr int kColumnLength = 16;
/// Several, since a slow tower hits more or fewer at a time by how its rhythm meets theirs.
constexpr double kSecondsApart[] = {0.8, 1.05, 1.3, 1.55, 1.8, 2.05};
constexpr double kSecondsAfterLast = 30;

float DamageToColumn(support::Harness& game, TurretType type, Step step, double secondsApart) {
    const ClassType towerClass = AppData::Instance()->GetClassTypeByTurretType(type);
    support::BattleDriver driver(game);
    Enter(driver, [&] {
        CurrentDeck().PlayerTurrets->AddCardToDeck({type, step.rank, towerClass});
        CurrentDeck().PlayerTurrets->Items().back()->level = CardLevel();
    });
    // The Tesla goes up first and gets the first choice of spot. The upgrades below name only the
    // measured type.
    if (towerClass == ClassType::Utility) Build(driver, TurretType::Tesla);
    Build(driver, type);
    for (int upgrade = 0; upgrade < step.upgrades; ++upgrade)
        TurretManager::Instance()->UpgradeTurrets(type);

    Random::Seed(1);
    for (int number = 0; number < kColumnLength; ++number) {
        SendEnemy(number);
        // Also waits after the last enemy, so a column takes 12.8 s at the tightest spacing and
        // 32.8 s at the widest.
        game.Wait(secondsApart);
    }
    // Only the plain card is pictured, not every rank and upgrade.
    if (step.rank == RarityType::Common && step.upgrades == 0) game.Shot(fmt::format("range-{}", type));
    game.Wait(kSecondsAfterLast);
    return DamageStatsService::GetSnapshot().TotalDamage;
}

} // namespace

// The result is a sum over the spacings, not an average, so changing their number changes the
// scale of every result.
float MeasureTower(support::Harness& game, TurretType type, Step step) {
    float total = 0;
    for (const double secondsApart : kSecondsApart)
        total += DamageToColumn(game, type, step, secondsApart);
    return total;
}

} // namespace playtest::FiringRange
