#include "battle/powers/abilities/kinds/BombRainAbility.h"

namespace battle {

REGISTER_COMPONENT(BombRainAbility)

} // namespace battle
