/*
 * Registers four kinds whose behaviour is inherited or defined inline.
 */
#include "battle/enemies/units/kinds/MeleeEnemies.h"

namespace battle {

REGISTER_COMPONENT(InfantryEnemy)
REGISTER_COMPONENT(HeavyInfantry)
REGISTER_COMPONENT(SimpleEnemy)
REGISTER_COMPONENT(AirStrikerEnemy)

} // namespace battle
