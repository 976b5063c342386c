#pragma once

#include "engine/tween/Tween.h"
#include "tutorial/focus/TutorialFocusCutout.h"

namespace engine {
class Image;
}

namespace tutorial {

/// Dims the screen around a frame, which glides to a target, takes its size and then follows it.
class DarkBackground : public Component {
public:
    /// `onFocus` runs once the frame has arrived.
    void SetTarget(Ref<RectTransform> newTarget, std::function<void()> onFocus, float sizeMultiplierX,
                   float sizeMultiplierY, TutorialFocusShape shape, bool instant);
    /// Neither shows the halo nor follows.
    void SnapToTarget(Ref<RectTransform> newTarget);
    void EnsureInitialized();
    Ref<RectTransform> CenterRect() const { return centerRect; }

    void OnCreated() override { EnsureInitialized(); }
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void PlaceFrame(Vec3 position, Vec2 size);

    /// Its children are the dimming images around the window, and the halo.
    Ref<RectTransform> centerRect;
    Ref<RectTransform> halo;
    OptionalRef<Image> centerImage;
    /// Added to the target's width and height.
    float offset = 0;
    /// Unless given, that of the interface's moves.
    std::optional<float> focusDuration;
    float backgroundOpacity = 0.93f;
    FIELDS(centerRect, halo, centerImage, offset, focusDuration, backgroundOpacity)

    Ref<RectTransform> _target;
    Ref<TutorialFocusCutout> _focusCutout;
    Vec2 sizeAtScaleOne{0};
    Tween glide;
    bool _syncePosCenter = false;
};

} // namespace tutorial
