#include "battle/ui/screen/widgets/ScreenIndicator.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/camera/CameraController.h"
#include "battle/ui/screen/widgets/ControlCover.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

/// Of the place that it points to, in world units.
constexpr float kTargetRadius = 0.5f;
constexpr double kSecondsBetweenLooks = 0.25;
/// Nearer to the middle than this, the arrow has no direction.
constexpr float kLeastSquaredReach = 0.001f;

bool IsHandUp() {
    return GameManager::Instance() && GameManager::Instance()->GameState() == GameState::SuggestCard;
}

} // namespace

REGISTER_COMPONENT(ScreenIndicator)

void ScreenIndicator::OnBound() {
    indicatorButton->onClick.Subscribe(this, &ScreenIndicator::FocusTarget);
}

void ScreenIndicator::OnCreated() {
    _baseIndicatorScale = indicatorRect->LocalScale();
}

void ScreenIndicator::SetTarget(Ref<Transform> target, Ref<WaveLoadingView> view) {
    worldTarget = target;
    waveLoadingView = view;
}

void ScreenIndicator::SetIndicatorActive(bool active) {
    SetEnabled(active);
    indicatorRect->SetActive(active);
}

void ScreenIndicator::FocusTarget() {
    if (!IsActiveAndEnabled() || !worldTarget || !GameManager::Instance()) return;
    GameManager::Instance()->FocusOnWaveIndicator(worldTarget->Position(), _targetViewportDirection);
}

void ScreenIndicator::OnLateFrame() {
    if (!worldCamera) worldCamera = Camera::Main();
    const Vec2 screen = Screen::Size();
    if (!worldTarget || !worldCamera || screen.x <= 0 || screen.y <= 0) return;

    // The camera is orthographic, so a target behind it is not mirrored by the projection.
    const Vec2 point = worldCamera->WorldToScreenPoint(worldTarget->Position());
    _targetViewportDirection = point / screen - 0.5f;
    const Vec2 onScreen = glm::min(glm::max(point, Vec2(borderPadding)), screen - borderPadding);
    const Vec2 pastControls = FindWayPastControls(point);
    PlaceAt(onScreen + pastControls);

    const float beyond = Distance(point, onScreen) - FadeThreshold();
    const float farness = distanceToMinScale > 0 ? Clamp01(beyond / distanceToMinScale) : 1;
    indicatorRect->SetLocalScale(_baseIndicatorScale * Lerp(maxScaleMultiplier, minScaleMultiplier, farness));
    SetVisible(beyond >= 0 || pastControls != Vec2(0));
}

Vec2 ScreenIndicator::FindWayPastControls(Vec2 point) {
    if (!GameManager::Instance() || !GameUI::Instance()->IsBoardInPlay()) return Vec2(0);
    const Ref<CameraController> board = GameManager::Instance()->CameraController();
    const float radius = kTargetRadius * board->PixelsPerUnitAhead();
    if (board->IsFramed()) {
        wayPastControls = Vec2(0);
        const Vec2 ahead = board->ScreenPointAhead(worldTarget->Position());
        // A finger that is down may be about to press the place.
        if (!Input::PointerHeld() && IsTimeToLook(ahead)) MoveBoardAside(ahead, radius);
    } else if (IsTimeToLook(point)) {
        wayPastControls = WayFromUnderControls(point, radius);
    }
    return wayPastControls;
}

/// Looking through the whole interface in every frame would cost more than the rest of the battle's screen.
bool ScreenIndicator::IsTimeToLook(Vec2 place) {
    if (Distance(place, lastPlace) < 1 && Time::RealNow() < nextLook) return false;
    lastPlace = place;
    nextLook = Time::RealNow() + kSecondsBetweenLooks;
    return true;
}

void ScreenIndicator::MoveBoardAside(Vec2 place, float radius) {
    const Vec2 inView = glm::clamp(place, Vec2(radius), Screen::Size() - radius);
    // What lies farther out is left to the arrow.
    if (Distance(place, inView) > radius) return;
    const Vec2 free = inView + WayFromUnderControls(inView, radius);
    if (Distance(free, place) > 1) GameManager::Instance()->CameraController()->MoveBoardAside(free - place);
}

float ScreenIndicator::FadeThreshold() const {
    return waveLoadingView && waveLoadingView->IsWavePreviewOpen() ? previewOpenFadeThreshold : normalFadeThreshold;
}

void ScreenIndicator::PlaceAt(Vec2 screenPoint) {
    const Ref<RectTransform> area = indicatorRect->ParentRect();
    const Rect free = (IsHandUp() ? areaAboveHand : freeArea)->ScreenRect();
    const Vec2 place = glm::clamp(screenPoint, free.Min(), free.Max());
    indicatorRect->SetLocalPosition(Vec3(area->ScreenToLocal(place), 0));

    const Vec2 reach = area->ScreenToLocal(screenPoint) - area->GetRect().Center();
    if (!rotateIndicator || glm::dot(reach, reach) <= kLeastSquaredReach) return;
    indicatorImage->GetTransform()->SetLocalEulerAngles(
        {0, 0, std::atan2(reach.y, reach.x) * kRadToDeg + rotationOffset});
}

void ScreenIndicator::SetVisible(bool visible) {
    if (_isIndicatorVisible == visible) return;
    const bool isFirstDecision = !_isIndicatorVisible.has_value();
    _isIndicatorVisible = visible;
    indicatorButton->SetInteractable(visible);
    indicatorImage->SetRaycastTarget(visible);
    if (!canvasGroup) return;

    const float alpha = visible ? 1.0f : 0.0f;
    canvasGroup->SetBlocksRaycasts(visible);
    fadeTween.Stop();
    if (isFirstDecision) {
        canvasGroup->SetAlpha(alpha);
    } else {
        fadeTween = TweenUtils::DOFade(canvasGroup, alpha, fadeDuration, {.useUnscaledTime = true});
    }
}

} // namespace battle
