#pragma once

#include "battle/camera/CameraCompositionController.h"
#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"

namespace battle {

class ICameraService;
class MainHall;

/// The battle's camera: the opening zoom, panning, pinch and wheel zoom, scrolling at the screen's edges, and
/// compositions on request.
class CameraController : public Component {
public:
    /// Until this the camera ignores input.
    void Init(Ref<MainHall> mainHall, std::optional<CameraCompositionSnapshot> initialPose = {},
              bool applyDefaultFocus = true, bool applyDefaultZoom = true,
              std::optional<float> startingOrthographicSize = {});

    void ApplyComposition(const CameraComposition& composition);
    void ApplyComposition(const CameraComposition& composition, CameraTransition transition,
                          bool moveInstantly = false);
    CameraCompositionSnapshot CaptureComposition() const;
    void SnapToExactView(Vec3 position, Vec3 eulerAngles, float size);
    void MoveToTarget(Vec3 point);
    void MoveWorldPointToDirectionalViewport(Vec3 point, Vec2 viewportDirection);
    void ZoomOnTarget(float zoomAmount);
    void MoveCamera(Vec3 cameraPosition, float durationFactor);
    void MoveCameraPartial(Vec3 cameraPosition, float fraction, float durationFactor);
    /// The battle has framed the board, and the player has not moved or zoomed it since. A mere look at a tower leaves
    /// him his view.
    bool IsFramed() const { return isFramed; }
    /// Remembers the view that the player has chosen, while the battle shows him something else.
    void KeepOwnView();
    /// Back to it if it was a closer one, unless he has chosen another since. A finger that is down delays it.
    void ReturnToOwnView();
    /// Whoever is still on the way to it has asked to see this place instead.
    void ComeBackHere();
    /// The ground point in the middle, or the one that was there before a look at something.
    Vec3 PlaceBeforeLook() const { return placeBeforeLook.value_or(compositionController.TargetPosition); }
    /// Glides back there once the board is in play and has been left alone, unless the view has been changed since.
    void KeepPlaceBeforeLook(Vec3 place) { placeBeforeLook = place; }
    /// Where that point is on the screen once the camera has come to rest.
    Vec2 ScreenPointAhead(Vec3 point) const;
    float PixelsPerUnitAhead() const;
    /// Brings the board to rest that many pixels beside where it would have been.
    void MoveBoardAside(Vec2 pixels);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void UpdateBounds();
    void OnCameraStateChanged();
    void OnClicked(Vec3 worldPoint);
    void ResetPointer();
    void Pan();
    void ShiftTarget(Vec3 offset, float durationFactor);
    void TakeOver();
    void GlideToOwnView();
    void FinishComingBack();
    void ForgetOwnView();
    /// For so long that nobody is about to tap on what he has just seen.
    bool IsLeftAlone();
    void ReturnFromLook();
    void ScrollWithDraggedItem();
    void ScrollWithAbility();
    Vec2 EdgeMargins() const;
    Vec2 EdgeDepth(Vec2 screenPoint) const;
    Vec2 DepthTowardsLand(Vec2 screenPoint) const;
    Vec3 ScreenToWorldOffset(Vec2 pixels) const;
    void ReadZoomInput();
    void Zoom(float change, float speed);
    void StepZoomSpring();
    void StopSpringAt(float size);

    float mouseZoomSpeed = 15;
    float pinchZoomSpeed = 30;
    float zoomSmoothness = 12;
    float zoomDamping = 0.7f;
    float minZoom = 5;
    float maxZoom = 20;
    float defaultFov = 6.5f;
    float startZoomDuration = 2;
    Ease startZoomEase = Ease::InOutCubic;
    float moveDuration = 0.2f;
    Ease moveEase = Ease::OutQuad;
    float distanceOffset = -14;
    float directionalFocusViewportOffset = 1.0f / 6;
    float screenEdgeX = 0.05f;
    float screenEdgeY = 0.05f;
    Curve _moveEdgeX, _moveEdgeY;
    float _cameraMoveSpeedMulti = 5;
    float abilityDragScrollSpeed = 2;
    FIELDS(mouseZoomSpeed, pinchZoomSpeed, zoomSmoothness, zoomDamping, minZoom, maxZoom, defaultFov, startZoomDuration,
           startZoomEase, moveDuration, moveEase, distanceOffset, directionalFocusViewportOffset, screenEdgeX,
           screenEdgeY, _moveEdgeX, _moveEdgeY, _cameraMoveSpeedMulti, abilityDragScrollSpeed)

    Ref<Camera> myCamera;
    std::shared_ptr<ICameraService> cameraService;
    CameraCompositionController compositionController;
    Vec2 _lastInputPosition{0};
    float _targetZoom = 0;
    float _zoomVel = 0;
    std::optional<CameraCompositionSnapshot> ownView;
    /// On the way to it.
    bool isComingBack = false;
    std::optional<Vec3> placeBeforeLook;
    double leftAloneSince = 0;
    bool isInit = false;
    bool isFramed = true;
    bool _userZooming = false;
    bool _multiTouchActive = false;
};

} // namespace battle
