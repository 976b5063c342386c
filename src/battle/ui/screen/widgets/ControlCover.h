#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// How far a round spot of the screen has to move, towards the middle, for a finger to reach all of it past the
/// battle's controls. The hand of cards does not count: it is gone after the next choice.
Vec2 WayFromUnderControls(Vec2 middle, float radius);

} // namespace battle
