#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// The path moved sideways, to the walker's right for a positive offset, with mitred corners.
std::vector<Vec3> BuildFormationPath(const std::vector<Vec3>& path, float lateralOffset);

} // namespace battle
