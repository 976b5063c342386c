/*
 * Registers BaseBooster with the component system and defines nothing else.
 */
#include "battle/enemies/boosters/BaseBooster.h"

namespace battle {

REGISTER_COMPONENT(BaseBooster)

} // namespace battle
