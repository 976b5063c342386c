#include "battle/turrets/items/ScaleOnSpawn.h"

namespace battle {

REGISTER_COMPONENT(ScaleOnSpawn)

} // namespace battle
