#pragma once

#include "engine/render/View.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

namespace engine {

class Bitmap;
class Texture;

/// An orthographic camera that looks along its object's +z, at the screen or into a texture. Screen points are pixels
/// and viewport points 0 to 1, both from the bottom left; their z is the distance ahead of the camera.
class Camera : public Component {
public:
    /// The one that the screen shows: of the enabled cameras without a texture, the one enabled last.
    static Ref<Camera> Main();
    static const std::vector<Ref<Camera>>& Enabled();

    Vec2 PixelSize() const;
    /// Width over height.
    float Aspect() const;
    Vec3 WorldToViewportPoint(const Vec3& point) const;
    Vec3 WorldToScreenPoint(const Vec3& point) const;
    Vec3 ViewportToWorldPoint(const Vec3& point) const;
    Vec3 ScreenToWorldPoint(const Vec3& point) const;
    /// Rays start on the near plane.
    Ray ViewportPointToRay(Vec2 point) const;
    Ray ScreenPointToRay(Vec2 point) const;

    /// Draws its world once, without the screen's interface, and reads that back. Empty with no GL.
    Bitmap Capture(int width, int height) const;
    /// The same for the part of the height from `rows.x` to `rows.y`, with 0 at the bottom and 1 at the top.
    Bitmap CaptureRows(int width, int height, Vec2 rows) const;
    View GetView(float aspect) const;

    void OnEnabled() override;
    void OnDisabled() override;

    /// Half the height of what it sees, in world units.
    float orthographicSize = 5;
    float nearClip = -10;
    float farClip = 200;
    Color backgroundColor{0.25f, 0.60f, 0.94f, 1};
    /// When set, the sky runs from `backgroundColor` at the top to this at the bottom.
    std::optional<Color> horizonColor;
    Color lightColor = View::kSunlight;
    Color shadeColor = View::kShade;
    /// The sunlight travels along this rotation's +z; see `View::ToLight`.
    std::optional<Quat> lightRotation;
    LayerMask cullingMask = LayerMask::Everything();
    /// A render target that it draws into every frame instead of the screen.
    std::shared_ptr<Texture> targetTexture;
    FIELDS(orthographicSize, nearClip, farClip, backgroundColor, horizonColor, lightColor, shadeColor, cullingMask)
};

} // namespace engine
