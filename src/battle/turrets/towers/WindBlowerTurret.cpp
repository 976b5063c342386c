/*
 * Switches its own range view on and off together with the base class's range display, logging
 * each call.
 */
#include "battle/turrets/towers/WindBlowerTurret.h"

#include "foundation/logging/BetterDebug.h"

namespace battle {

REGISTER_COMPONENT(WindBlowerTurret)

void WindBlowerTurret::ActiveRangeRadius(bool active, float targetRadius) {
    BetterDebug::Log("ActiveRangeRadius");
    BaseTurret::ActiveRangeRadius(active, targetRadius);
    rangeView->SetActive(active);
}

} // namespace battle
