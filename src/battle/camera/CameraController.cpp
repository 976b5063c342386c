#include "battle/camera/CameraController.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraService.h"
#include "battle/ground/placing/IPlaclable.h"
#include "battle/hall/MainHall.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "foundation/input/InputManager.h"
#include "foundation/services/AppServiceLocator.h"

namespace battle {

namespace {

constexpr float kOpeningSize = 25;
constexpr float kSmallestSize = 0.01f;
constexpr float kBoundsMargin = 1;
constexpr float kItemScrollDurationFactor = 0.5f;
constexpr float kAbilityScrollDurationFactor = 3;
constexpr float kAsideDurationFactor = 3;
/// The share of the whole board's view below which a view was chosen to see a part from near.
constexpr float kCloseView = 0.9f;
/// Who closes one tower by a tap on the next taps there again.
constexpr double kNextLookSeconds = 2;
constexpr float kTapScrollFraction = 0.1f;
constexpr float kZoomPerWheelNotch = -0.1f;
constexpr float kLargestPinch = 0.12f;
constexpr float kSettledSize = 0.001f;
constexpr float kSettledVelocity = 0.01f;
/// The spring would blow up over a longer step.
constexpr float kLongestSpringStep = 0.05f;

Ref<IPlaclable> DraggedItem() {
    return GameManager::Instance() ? GameManager::Instance()->DeckItem() : nullptr;
}

bool IsHeld(const Touch& touch) {
    return touch.phase == TouchPhase::Moved || touch.phase == TouchPhase::Stationary;
}

} // namespace

REGISTER_COMPONENT(CameraController)

void CameraController::OnCreated() {
    myCamera = GetComponent<Camera>();
    compositionController =
        CameraCompositionController(CameraView(myCamera), distanceOffset, directionalFocusViewportOffset);
    myCamera->orthographicSize = _targetZoom = kOpeningSize;
    InputManager::OnClicked().Subscribe(this, &CameraController::OnClicked);
}

void CameraController::Init(Ref<MainHall> mainHall, std::optional<CameraCompositionSnapshot> initialPose,
                            bool applyDefaultFocus, bool applyDefaultZoom,
                            std::optional<float> startingOrthographicSize) {
    cameraService = AppServiceLocator::Get<ICameraService>();
    cameraService->OnStateChanged.Subscribe(this, &CameraController::OnCameraStateChanged);
    LevelManager::Instance()->onTileChanged.Subscribe(this, &CameraController::UpdateBounds);
    LevelManager::Instance()->onTileSpawned.Subscribe(this, &CameraController::UpdateBounds);
    UpdateBounds();

    CameraView& view = compositionController.view;
    if (startingOrthographicSize)
        view.AnimateOrthographicSize(std::max(*startingOrthographicSize, kSmallestSize), CameraTransition::Instant());
    StopSpringAt(applyDefaultZoom ? defaultFov : myCamera->orthographicSize);
    const CameraTransition opening = CameraTransition::Tween(startZoomDuration, startZoomEase);
    if (initialPose) {
        ApplyComposition(initialPose->ToComposition(), opening);
    } else {
        if (applyDefaultZoom) view.AnimateOrthographicSize(defaultFov, opening);
        if (applyDefaultFocus) MoveToTarget(mainHall->Position());
    }
    ResetPointer();
    isInit = true;
}

void CameraController::ApplyComposition(const CameraComposition& composition) {
    ApplyComposition(composition, CameraTransition::Tween(moveDuration, moveEase));
}

void CameraController::ApplyComposition(const CameraComposition& composition, CameraTransition transition,
                                        bool moveInstantly) {
    placeBeforeLook.reset();
    const CameraTransition movement = moveInstantly ? CameraTransition::Instant() : transition;
    const std::optional<float> size = compositionController.Apply(composition, movement, transition);
    if (!size) return;
    StopSpringAt(*size);
    isFramed = true;
    isComingBack = false;
}

CameraCompositionSnapshot CameraController::CaptureComposition() const {
    return {GetTransform()->Position(), GetTransform()->EulerAngles(), myCamera->orthographicSize};
}

void CameraController::KeepOwnView() {
    if (isFramed || isComingBack) return;
    ownView = CaptureComposition();
    ownView->Position = compositionController.CameraPositionFor(PlaceBeforeLook());
}

void CameraController::ReturnToOwnView() {
    // A board that a slip had pushed aside is right again by now.
    const bool isCloser = ownView && ownView->OrthographicSize <= _targetZoom * kCloseView;
    if (!isCloser && !isComingBack) return ForgetOwnView();
    if (!Input::PointerHeld()) return GlideToOwnView();
    isFramed = false;
    isComingBack = true; // once the finger has left the board alone
}

void CameraController::ComeBackHere() {
    if (isComingBack) ownView->Position = compositionController.CameraPositionFor(compositionController.TargetPosition);
}

void CameraController::GlideToOwnView() {
    ApplyComposition(ownView->ToComposition(), CameraTransition::Tween(moveDuration * kAsideDurationFactor, moveEase));
    isFramed = false;
    isComingBack = true;
}

void CameraController::FinishComingBack() {
    if (!isComingBack) return;
    if (Approximately(myCamera->orthographicSize, ownView->OrthographicSize)) return ForgetOwnView();
    // A new state of the battle, as when an ability is aimed, stops the board on its way.
    const bool isStopped = !Approximately(_targetZoom, ownView->OrthographicSize);
    if (isStopped && IsLeftAlone()) GlideToOwnView();
}

void CameraController::ForgetOwnView() {
    ownView.reset();
    isComingBack = false;
}

bool CameraController::IsLeftAlone() {
    if (Input::PointerHeld() || !GameUI::Instance()->IsBoardInPlay()) leftAloneSince = Time::RealNow();
    return Time::RealNow() >= leftAloneSince + kNextLookSeconds;
}

void CameraController::ReturnFromLook() {
    if (!placeBeforeLook || !IsLeftAlone()) return;
    const Vec3 place = compositionController.ClampToBounds(*placeBeforeLook);
    const Vec3 way = place - compositionController.TargetPosition;
    if (glm::length(way) > kSettledSize) return ShiftTarget(way, kAsideDurationFactor);
    // Kept until the board is there, for a new state of the battle stops it on its way.
    const Vec3 end = compositionController.CameraPositionFor(place);
    if (Distance(GetTransform()->Position(), end) < kSettledSize) placeBeforeLook.reset();
}

void CameraController::SnapToExactView(Vec3 position, Vec3 eulerAngles, float size) {
    ApplyComposition(CameraComposition::ExactPose(position, eulerAngles, size), CameraTransition::Instant());
}

void CameraController::MoveToTarget(Vec3 point) {
    ApplyComposition(CameraComposition::FocusPoint(point));
}

void CameraController::MoveWorldPointToDirectionalViewport(Vec3 point, Vec2 viewportDirection) {
    ApplyComposition(CameraComposition::DirectionalFocus(point, viewportDirection));
}

void CameraController::ZoomOnTarget(float zoomAmount) {
    StopSpringAt(zoomAmount);
    compositionController.view.AnimateOrthographicSize(_targetZoom,
                                                       CameraTransition::Tween(moveDuration, Ease::OutCubic));
}

void CameraController::MoveCamera(Vec3 cameraPosition, float durationFactor) {
    compositionController.MoveCameraPosition(cameraPosition,
                                             CameraTransition::Tween(moveDuration * durationFactor, moveEase));
}

void CameraController::MoveCameraPartial(Vec3 cameraPosition, float fraction, float durationFactor) {
    compositionController.MoveCameraPartial(cameraPosition, fraction,
                                            CameraTransition::Tween(moveDuration * durationFactor, moveEase));
}

float CameraController::PixelsPerUnitAhead() const {
    return Screen::Size().y / (2 * _targetZoom);
}

Vec2 CameraController::ScreenPointAhead(Vec3 point) const {
    const Vec3 fromMiddle = GetTransform()->InverseTransformDirection(point - compositionController.TargetPosition);
    return Screen::Size() / 2.0f + Vec2(fromMiddle) * PixelsPerUnitAhead();
}

void CameraController::MoveBoardAside(Vec2 pixels) {
    if (placeBeforeLook) return; // it comes back from a look first
    const Vec3 step = GetTransform()->TransformDirection(Vec3(-pixels / PixelsPerUnitAhead(), 0));
    ShiftTarget(compositionController.OnGround(step), kAsideDurationFactor);
}

void CameraController::UpdateBounds() {
    std::vector<Vec3> positions;
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
        positions.push_back(tile->Position());
    compositionController.SetMapBounds(positions, kBoundsMargin);
}

void CameraController::OnCameraStateChanged() {
    compositionController.view.StopMovement();
    compositionController.view.StopZoom();
    StopSpringAt(myCamera->orthographicSize);
    compositionController.SyncTargetFromView();
    ResetPointer();
}

void CameraController::ResetPointer() {
    _lastInputPosition = Input::PointerPosition();
}

void CameraController::OnLateFrame() {
    if (!isInit) return;
    const ECameraState state = cameraService->State();
    if (state == ECameraState::Normal) Pan();
    ReturnFromLook();
    FinishComingBack();
    if (state == ECameraState::TurretDragging) ScrollWithDraggedItem();
    if (state == ECameraState::AbilityDragging) ScrollWithAbility();
    if (state != ECameraState::Locked) ReadZoomInput();
    StepZoomSpring();
}

void CameraController::Pan() {
    // A pinch does not turn into a pan until every finger has lifted.
    _multiTouchActive = Input::TouchCount() > (_multiTouchActive ? 0 : 1);
    if (_multiTouchActive) return ResetPointer();
    // Also on a control, from where the finger may slip onto the board.
    if (Input::PointerPressed()) ResetPointer();
    if (!InputManager::Instance() || !InputManager::Instance()->IsDragging()) return;
    const Vec2 moved = Input::PointerPosition() - _lastInputPosition;
    ResetPointer();
    if (moved != Vec2(0)) TakeOver();
    ShiftTarget(compositionController.OnGround(-ScreenToWorldOffset(moved)), 1);
}

void CameraController::TakeOver() {
    isFramed = false;
    ForgetOwnView();
    placeBeforeLook.reset();
}

void CameraController::ShiftTarget(Vec3 offset, float durationFactor) {
    MoveCamera(compositionController.CameraPositionFor(compositionController.TargetPosition + offset), durationFactor);
}

void CameraController::ScrollWithDraggedItem() {
    const Ref<IPlaclable> item = DraggedItem();
    if (!item) return;
    // The item stands in the middle of a cell, which hardly ever lies in a margin. So the finger counts first.
    Vec2 depth = item->IsSelecting() ? DepthTowardsLand(Input::PointerPosition()) : Vec2(0);
    if (depth == Vec2(0)) depth = EdgeDepth(myCamera->WorldToScreenPoint(item->Position()));
    if (depth == Vec2(0)) return;
    const Vec2 share = glm::abs(depth) / EdgeMargins();
    const Vec2 push = glm::clamp(depth, -1.0f, 1.0f) *
                      Vec2(_moveEdgeX.Evaluate(share.x), _moveEdgeY.Evaluate(share.y)) * _cameraMoveSpeedMulti;
    const Vec3 step = GetTransform()->InverseTransformDirection({-push.x, 0, push.y});
    MoveCamera(GetTransform()->Position() + Vec3(-step.x, 0, step.z), kItemScrollDurationFactor);
}

void CameraController::OnClicked(Vec3 worldPoint) {
    if (!isInit || cameraService->State() != ECameraState::TurretDragging || !DraggedItem()) return;
    const Vec3 point = compositionController.ClampToBounds(worldPoint);
    if (EdgeDepth(myCamera->WorldToScreenPoint(point)) == Vec2(0)) return;
    MoveCameraPartial(compositionController.CameraPositionFor(point), kTapScrollFraction, moveDuration);
}

void CameraController::ScrollWithAbility() {
    if (!Input::PointerHeld() || InputManager::IsPointerOverUIElement()) return;
    const Vec2 depth = EdgeDepth(Input::PointerPosition());
    if (depth == Vec2(0)) return;
    const Vec2 share = glm::abs(depth) / EdgeMargins();
    const float speed = Clamp01(std::max(share.x, share.y)) * abilityDragScrollSpeed;
    ShiftTarget(WithY(ScreenToWorldOffset(depth), 0) * speed * Time::RealDelta(), kAbilityScrollDurationFactor);
    ComeBackHere();
}

Vec2 CameraController::EdgeMargins() const {
    return Screen::Size() * Vec2(screenEdgeX, screenEdgeY);
}

/// How far a point lies inside the margins, in pixels; negative at the left and the bottom.
Vec2 CameraController::EdgeDepth(Vec2 screenPoint) const {
    return screenPoint - glm::clamp(screenPoint, EdgeMargins(), Screen::Size() - EdgeMargins());
}

/// The same, but only at those edges beyond which the board goes on.
Vec2 CameraController::DepthTowardsLand(Vec2 screenPoint) const {
    const Vec2 depth = EdgeDepth(screenPoint);
    Vec2 land(0);
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
        land = glm::max(land, EdgeDepth(myCamera->WorldToScreenPoint(tile->Position())) * glm::sign(depth));
    return depth * glm::sign(land);
}

Vec3 CameraController::ScreenToWorldOffset(Vec2 pixels) const {
    return myCamera->ScreenToWorldPoint({pixels, 0}) - myCamera->ScreenToWorldPoint(Vec3(0));
}

void CameraController::ReadZoomInput() {
    if (Input::Wheel() != 0 && !InputManager::IsPointerOverUIElement())
        Zoom(Input::Wheel() * kZoomPerWheelNotch, mouseZoomSpeed);
    // A pinch would have let go of the item: the other finger is on a control.
    if (cameraService->State() == ECameraState::TurretDragging) return;
    const std::span<const Touch> touches = Input::Touches();
    if (touches.size() != 2 || !std::ranges::all_of(touches, IsHeld)) return;
    const float before =
        Distance(touches[0].position - touches[0].deltaPosition, touches[1].position - touches[1].deltaPosition);
    const float change =
        (before - Distance(touches[0].position, touches[1].position)) / std::max(Screen::Size().y, 1.0f);
    Zoom(std::clamp(change, -kLargestPinch, kLargestPinch), pinchZoomSpeed);
}

void CameraController::Zoom(float change, float speed) {
    if (change == 0) return;
    compositionController.view.StopZoom();
    TakeOver();
    _userZooming = true;
    _targetZoom = std::clamp(_targetZoom + change * speed, minZoom, maxZoom);
}

void CameraController::StepZoomSpring() {
    if (!_userZooming) return;
    const float step = std::min(Time::RealDelta(), kLongestSpringStep);
    float& size = myCamera->orthographicSize;
    _zoomVel -= step * zoomSmoothness * (2 * zoomDamping * _zoomVel + zoomSmoothness * (size - _targetZoom));
    size = std::clamp(size + step * _zoomVel, minZoom, maxZoom);
    if (size == minZoom) _zoomVel = std::max(_zoomVel, 0.0f);
    if (size == maxZoom) _zoomVel = std::min(_zoomVel, 0.0f);
    if (std::abs(size - _targetZoom) >= kSettledSize || std::abs(_zoomVel) >= kSettledVelocity) return;
    size = _targetZoom;
    StopSpringAt(size);
}

void CameraController::StopSpringAt(float size) {
    _userZooming = false;
    _zoomVel = 0;
    _targetZoom = std::clamp(size, minZoom, maxZoom);
}

} // namespace battle
