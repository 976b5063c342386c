/*
 * Measures what an ability adds by playing the same stream of enemies twice, once without it and
 * once with it, and subtracting. Prepare loads an identical battle before each run and ends by
 * seeding the random draws, so the two runs start alike and differ in the ability's use. RunStream
 * then sends enemies at a steady pace, fires whenever the ability is ready and gathers both damage
 * and time on the road. MeasureAbility picks the one of the two that suits the ability.
 */
#include "playtest/range/FiringRange.h"

#include "battle/GameUI.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/powers/AbilityButton.h"
#include "data/CurrentSave.h"
#include "support/Harness.h"
#include "support/PowersDriver.h"

namespace playtest::FiringRange {

using namespace battle;
using support::PowersDriver;

namespace {

/// As in the later chapters, so that walls and troops are worn down.
constexpr int kEnemyLevel = 50;
constexpr double kSecondsApart = 1.3;
// The ability is held back this long, by which time 16 enemies have been sent (20 / 1.3 is a
// little over 15, and the first leaves at 0).
constexpr double kSecondsToFillRoad = 20;
constexpr double kSecondsInAll = 200;
constexpr double kGlanceSeconds = 0.1;
constexpr float kAtHallDistance = 1.2f;
// Used only when no tower stands on the field.
constexpr int kAimCellsFromHall = 7;

struct Outcome {
    float damage = 0;
    /// Summed over the enemies.
    double secondsOnRoad = 0;
};

void Prepare(support::Harness& game, AbilityType type, Step step) {
    support::BattleDriver driver(game);
    Enter(driver, [&] {
        CurrentDeck().PlayerAbilities->Items() = {PlayerData::CreateAbilityItem(type, step.rank)};
        CurrentDeck().PlayerAbilities->Items().back()->level = CardLevel();
    });
    // The only ability measured with a tower on the field; for the others the range stays without
    // one.
    if (type == AbilityType::CombatCharge) Build(driver, TurretType::Tesla);
    driver.Manager().ChangeUIState(GameUIState::GamePlayState);
    for (int upgrade = 0; upgrade < step.upgrades; ++upgrade)
        PowersDriver::Ability().DoUpgrade();
    // Comes last, so that draws made while loading and upgrading cannot shift those of the stream.
    Random::Seed(1);
}

Vec3 Aim() {
    const auto& towers = TurretManager::Instance()->Turrets();
    return towers.empty() ? support::BattleDriver::RoadPoint(kAimCellsFromHall) : towers.front()->Position();
}

/// It would only crowd the field.
bool RemoveIfAtHall(Ref<BaseEnemy> enemy) {
    // Height is left out of the distance, so flying enemies are judged like those on foot.
    if (DistanceXZ(enemy->GetTransform()->Position(), PathManager::Instance()->MainHall()->Position()) >
        kAtHallDistance)
        return false;
    enemy->Owner()->SetActive(false);
    return true;
}

// The send times are multiples of the interval from the start, not from the last enemy, so
// lateness does not add up. Over 200 s that makes 154 enemies, the last due at 198.9 s.
Outcome RunStream(support::Harness& game, bool usesAbility) {
    Outcome outcome;
    std::vector<Ref<BaseEnemy>> onRoad;
    const double start = Time::Now();
    for (int sent = 0; Time::Now() - start < kSecondsInAll;) {
        const double now = Time::Now();
        if (now - start >= sent * kSecondsApart) onRoad.push_back(SendEnemy(sent++, kEnemyLevel));
        const bool isDue = now - start >= kSecondsToFillRoad && PowersDriver::Button().TotalSecondsLeft() <= 0;
        if (usesAbility && isDue) PowersDriver(game).Fire(Aim());
        game.Wait(kGlanceSeconds);
        std::erase_if(onRoad, RemoveIfAtHall);
        // Ten enemies left after a glance of 0.1 s add 1 second. The time is measured, not
        // assumed, so any that passes while firing is counted too.
        outcome.secondsOnRoad += static_cast<double>(onRoad.size()) * (Time::Now() - now);
    }
    outcome.damage = DamageStatsService::GetSnapshot().TotalDamage;
    return outcome;
}

} // namespace

// If enemies spend 1,500 seconds on the road with the mist and 1,200 without, the result is 300.
// It can be negative when the ability gains nothing and the runs drift apart.
float MeasureAbility(support::Harness& game, AbilityType type, Step step) {
    Prepare(game, type, step);
    const Outcome without = RunStream(game, false);
    Prepare(game, type, step);
    const Outcome with = RunStream(game, true);
    const bool onlyDelays = type == AbilityType::Shield || type == AbilityType::SleepMist;
    return onlyDelays ? static_cast<float>(with.secondsOnRoad - without.secondsOnRoad) : with.damage - without.damage;
}

} // namespace playtest::FiringRange
