#include "battle/powers/boosters/BaseBooster.h"

namespace battle {

REGISTER_COMPONENT(BaseBooster)

} // namespace battle
