#pragma once

#include "foundation/Prelude.h"

namespace menu {

/// Puts a bubble above a button at this point of the screen, or below or beside it, between the menu's header and its
/// tab bar.
void PlaceBubble(Ref<SceneObject> bubble, Vec3 target);

} // namespace menu
