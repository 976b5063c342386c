#pragma once

#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
} // namespace engine

namespace battle {

/// Turns a popup that floats in the world parallel to the screen, and moves it from its parent's position just far
/// enough for `body` to lie in the free part of the view. A popup whose parent is out of sight stays with it.
void FaceCameraAndStayInView(Transform& root, const RectTransform& body);

} // namespace battle
