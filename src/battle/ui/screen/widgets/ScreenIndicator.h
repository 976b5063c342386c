#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Button;
class Camera;
class CanvasGroup;
class Image;
class RectTransform;
} // namespace engine

namespace battle {

class WaveLoadingView;

/// An arrow at the screen's edge that points to a place outside the view. A tap takes the camera there. It also keeps
/// the place from lying under a control: a board as the battle framed it moves aside, and where the player has moved
/// the board himself, the arrow comes.
class ScreenIndicator : public Component {
public:
    void SetIndicatorActive(bool active);
    /// For an arrow that is not in the same template as what it points to.
    void SetTarget(Ref<Transform> target, Ref<WaveLoadingView> view);

    void OnBound() override;
    void OnCreated() override;
    void OnEnabled() override { _isIndicatorVisible.reset(); }
    void OnDisabled() override { fadeTween.Stop(); }
    void OnLateFrame() override;

private:
    void FocusTarget();
    /// From where the place is on the screen; none while nothing covers it.
    Vec2 FindWayPastControls(Vec2 point);
    bool IsTimeToLook(Vec2 place);
    void MoveBoardAside(Vec2 place, float radius);
    void PlaceAt(Vec2 screenPoint);
    void SetVisible(bool visible);
    float FadeThreshold() const;

    OptionalRef<WaveLoadingView> waveLoadingView;
    OptionalRef<Transform> worldTarget;
    /// Clear of the battle's controls, which are drawn over the arrow.
    Ref<RectTransform> freeArea;
    Ref<RectTransform> areaAboveHand;
    Ref<RectTransform> indicatorRect;
    Ref<Image> indicatorImage;
    Ref<Button> indicatorButton;
    OptionalRef<Camera> worldCamera;
    OptionalRef<CanvasGroup> canvasGroup;
    // Distances are in screen pixels.
    float borderPadding = 50;
    float normalFadeThreshold = 100;
    float previewOpenFadeThreshold = 200;
    float fadeDuration = UIMotion::MicroDuration();
    float minScaleMultiplier = 0.65f;
    float maxScaleMultiplier = 1;
    bool rotateIndicator = false;
    float rotationOffset = 0;
    float distanceToMinScale = 500;
    FIELDS(waveLoadingView, worldTarget, freeArea, areaAboveHand, indicatorRect, indicatorImage, indicatorButton,
           worldCamera, canvasGroup, borderPadding, normalFadeThreshold, previewOpenFadeThreshold, fadeDuration,
           minScaleMultiplier, maxScaleMultiplier, rotateIndicator, rotationOffset, distanceToMinScale)

    Tween fadeTween;
    std::optional<bool> _isIndicatorVisible;
    Vec3 _baseIndicatorScale{1};
    Vec2 _targetViewportDirection{0};
    Vec2 wayPastControls{0};
    Vec2 lastPlace{0};
    double nextLook = 0;
};

} // namespace battle
