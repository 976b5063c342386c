#pragma once

#include "engine/render/Bitmap.h"
#include "foundation/Prelude.h"

namespace engine {
class Camera;
class RectTransform;
} // namespace engine

namespace battle {
class ShareStatScreen;
}

namespace menu {

/// The camera of shared pictures, with the statistics card hung before its lens. It is inactive between captures.
class ScreenShotCameraController : public Component {
public:
    /// Looks at `position`, and sees a margin beyond the distance between the two points.
    void Setup(Vec3 position, Quat rotation, Vec3 topPoint, Vec3 bottomPoint);
    /// So that the picture has the battle's sky and light.
    void MatchLook(const Camera& other);
    /// As large as the card. Empty where nothing can be drawn.
    Bitmap Capture();

    Ref<Camera> ScreenshotCamera() const { return screenshotCamera; }
    Ref<battle::ShareStatScreen> Card() const;

private:
    Ref<Camera> screenshotCamera;
    Ref<RectTransform> screenShotCanvas;
    FIELDS(screenshotCamera, screenShotCanvas)
};

} // namespace menu
