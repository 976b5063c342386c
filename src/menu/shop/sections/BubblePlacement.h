#pragma once

#include "foundation/Prelude.h"

namespace menu {

/// Puts a bubble's pivot on a point of the screen, or as near to it as keeps it between the menu's header and its tab
/// bar.
void PlaceBubble(Ref<SceneObject> bubble, Vec3 target);

} // namespace menu
