#include "app/time/HoldsTime.h"

namespace app {

REGISTER_COMPONENT(HoldsTime)

} // namespace app
