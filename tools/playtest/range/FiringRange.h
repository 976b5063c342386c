#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace support {
class BattleDriver;
class Harness;
} // namespace support

namespace battle {
class BaseEnemy;
}

// A quiet field with one bend, on which one card is measured against enemies who cannot die.
namespace playtest::FiringRange {

/// A card as it stands in a battle.
struct Step {
    data::RarityType rank = data::RarityType::Common;
    int upgrades = 0;
};

/// What one tower deals to a column. One that deals nothing itself helps a plain Tesla, whose damage then counts.
float MeasureTower(support::Harness& game, data::TurretType type, Step step);
/// What an ability that is used whenever it is ready adds against a stream of enemies: damage, or for the wall and the
/// mist the seconds for which they keep enemies from the hall.
float MeasureAbility(support::Harness& game, data::AbilityType type, Step step);

/// Loads the field for a deck that holds nothing but what `fillDeck` adds.
void Enter(support::BattleDriver& driver, const std::function<void()>& fillDeck);
/// The highest that every rank allows, counted from 0.
int CardLevel();
/// Where the robot would put it.
void Build(support::BattleDriver& driver, data::TurretType type);
/// Every fourth one flies.
engine::Ref<battle::BaseEnemy> SendEnemy(int number, int level = 1);

} // namespace playtest::FiringRange
