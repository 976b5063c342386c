/*
 * Adds up frame time and reports a beat once the interval is reached.
 */
#include "battle/turrets/weapons/traps/PulseClock.h"

#include "foundation/Prelude.h"

namespace battle {

bool PulseClock::Advance(float interval) {
    time += Time::Delta();
    if (time < interval) return false;
    time -= interval;
    // With an interval of 1, a time of 1.2 leaves 0.2, while 2.5 leaves 0.
    if (time >= interval) time = 0;
    return true;
}

} // namespace battle
