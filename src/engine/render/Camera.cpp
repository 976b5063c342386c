/*
 * Turns points between world, viewport and screen space and keeps the list of enabled cameras. The
 * conversions all go through GetView, which the renderer uses too, so points match what is drawn
 * as long as the aspect is the same. The list is kept in the order of enabling, and Main depends
 * on that order.
 */
#include "engine/render/Camera.h"

#include "engine/input/Screen.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Registry.h"

#include <algorithm>

namespace engine {
namespace {

// Keeps the view's half size above zero, since WorldToViewportPoint divides by it.
constexpr float kSmallestSize = 1e-4f;

std::vector<Ref<Camera>> enabledCameras;

} // namespace

REGISTER_COMPONENT(Camera)

Ref<Camera> Camera::Main() {
    // Searched from the back to find the camera enabled last; refs that have gone empty are passed
    // over.
    const auto found = std::find_if(enabledCameras.rbegin(), enabledCameras.rend(),
                                    [](const Ref<Camera>& camera) { return camera && !camera->targetTexture; });
    return found != enabledCameras.rend() ? *found : Ref<Camera>();
}

const std::vector<Ref<Camera>>& Camera::Enabled() {
    return enabledCameras;
}

Vec2 Camera::PixelSize() const {
    if (targetTexture) return {targetTexture->Width(), targetTexture->Height()};
    // At least one pixel each way, so Aspect does not divide by a zero screen height.
    return glm::max(Screen::Size(), Vec2(1));
}

float Camera::Aspect() const {
    const Vec2 size = PixelSize();
    return size.x / size.y;
}

Vec3 Camera::WorldToViewportPoint(const Vec3& point) const {
    const View view = GetView(Aspect());
    const Vec3 seen = view.ToViewSpace(point);
    // Dividing by the half size gives -1 to 1, then 0 to 1: with a half height of 5, a point 2.5
    // above the centre lands at 0.75.
    return {Vec2(seen) / view.halfSize / 2.0f + 0.5f, seen.z};
}

Vec3 Camera::WorldToScreenPoint(const Vec3& point) const {
    return WorldToViewportPoint(point) * Vec3(PixelSize(), 1);
}

Vec3 Camera::ViewportToWorldPoint(const Vec3& point) const {
    const View view = GetView(Aspect());
    return view.ToWorld({(Vec2(point) * 2.0f - 1.0f) * view.halfSize, point.z});
}

Vec3 Camera::ScreenToWorldPoint(const Vec3& point) const {
    return ViewportToWorldPoint(point / Vec3(PixelSize(), 1));
}

Ray Camera::ViewportPointToRay(Vec2 point) const {
    // The view is orthographic, so rays differ in origin but share one direction.
    return {ViewportToWorldPoint({point, nearClip}), GetTransform()->Forward()};
}

Ray Camera::ScreenPointToRay(Vec2 point) const {
    return ViewportPointToRay(point / PixelSize());
}

Bitmap Camera::Capture(int width, int height) const {
    return CaptureRows(width, height, {0, 1});
}

// The width and height are those of the whole picture: height 1000 with rows 0.25 to 0.5 gives 250
// rows.
Bitmap Camera::CaptureRows(int width, int height, Vec2 rows) const {
    return Renderer::CaptureCamera(*this, {width, height}, rows);
}

View Camera::GetView(float aspect) const {
    View view{.position = GetTransform()->Position(),
              .halfSize = Vec2(aspect, 1) * std::max(orthographicSize, kSmallestSize),
              .nearClip = nearClip,
              .farClip = farClip,
              .lightColor = lightColor,
              .shadeColor = shadeColor};
    view.SetRotation(GetTransform()->Rotation());
    if (lightRotation) view.lightDirection = *lightRotation * kForward;
    return view;
}

void Camera::OnEnabled() {
    enabledCameras.emplace_back(this);
}

void Camera::OnDisabled() {
    // Also sweeps out refs whose camera is gone.
    std::erase_if(enabledCameras, [this](const Ref<Camera>& camera) { return !camera || camera == this; });
}

} // namespace engine
