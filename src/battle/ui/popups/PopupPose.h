#pragma once

#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
} // namespace engine

namespace battle {

/// How a popup that floats in the world stands to what it is about.
struct PopupStance {
    /// Its scale once it has opened, so that it does not change sides as it grows.
    float openScale = 1;
    /// In world units on the screen: from its foot down to the lower edge of what it is about.
    float subjectDepth = 0;
};

/// Turns a popup parallel to the screen, and moves it from its parent's position just far enough for `body` to lie in
/// the free part of the view. Where there is no room above its subject, it hangs below it. A popup whose parent is out
/// of sight stays with it.
void FaceCameraAndStayInView(Transform& root, const RectTransform& body, PopupStance stance);

/// Whether it could stand above or below its subject there, large enough to be read, once the camera has come to rest.
bool HasRoomInView(Vec3 foot, const RectTransform& body, PopupStance stance);

} // namespace battle
