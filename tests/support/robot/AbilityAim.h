#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace support {

/// Where a sensible player would use that ability now: at a crowd, a boss, or whatever is at the hall. Nothing when
/// it is better kept.
std::optional<engine::Vec3> AimOf(data::AbilityType ability);

} // namespace support
