/*
 * Tells damage by a turret from damage by an ability.
 */
#pragma once

#include "foundation/Prelude.h"

namespace data {

ENUM(DamageSourceKind, None = 0, Turret = 1, Ability = 2)

} // namespace data
