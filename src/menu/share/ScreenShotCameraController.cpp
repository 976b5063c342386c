#include "menu/share/ScreenShotCameraController.h"

#include "battle/ui/results/share/ShareStatScreen.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace menu {

REGISTER_COMPONENT(ScreenShotCameraController)

namespace {

constexpr float kStandBack = 10;
constexpr float kMargin = 5;

} // namespace

void ScreenShotCameraController::Setup(Vec3 position, Quat rotation, Vec3 topPoint, Vec3 bottomPoint) {
    const Ref<Transform> lens = screenshotCamera->GetTransform();
    lens->SetRotation(rotation);
    lens->SetPosition(position - kStandBack * lens->Forward());
    screenshotCamera->orthographicSize = Distance(topPoint, bottomPoint) / 2 + kMargin;
    screenShotCanvas->SetLocalScale(Vec3(2 * screenshotCamera->orthographicSize / screenShotCanvas->Size().y));
}

void ScreenShotCameraController::MatchLook(const Camera& other) {
    screenshotCamera->backgroundColor = other.backgroundColor;
    screenshotCamera->horizonColor = other.horizonColor;
    screenshotCamera->lightColor = other.lightColor;
    screenshotCamera->shadeColor = other.shadeColor;
}

Bitmap ScreenShotCameraController::Capture() {
    SetActive(true);
    const Finally putAway([this] { SetActive(false); });
    Canvas::ForceUpdateCanvases();
    const Vec2 size = screenShotCanvas->Size();
    return screenshotCamera->Capture(RoundToInt(size.x), RoundToInt(size.y));
}

Ref<battle::ShareStatScreen> ScreenShotCameraController::Card() const {
    return screenShotCanvas->GetComponentInChildren<battle::ShareStatScreen>(true);
}

} // namespace menu
