/*
 * Places a window over a target, either at once or by a glide from where it stands. Both ways end
 * in the same arrival step, which runs the callback, shows the halo and sets _syncePosCenter. From
 * then on OnLateFrame places the window anew each frame, scaled with the target.
 */
#include "tutorial/focus/DarkBackground.h"

#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace tutorial {

namespace {
constexpr float kHiddenFrameSize = 2000;
constexpr float kSmallestScale = 0.01f;
} // namespace

REGISTER_COMPONENT(DarkBackground)

void DarkBackground::EnsureInitialized() {
    // The cutout doubles as the mark that this has run. A second pass would dim the images again:
    // at 0.93, an alpha of 1 would become 0.93 and then about 0.86.
    if (_focusCutout) return;
    if (centerImage) centerImage->SetEnabled(false);
    for (const Ref<SceneObject>& child : centerRect->Owner()->Children()) {
        const Ref<Image> image = child->GetComponent<Image>();
        if (image && child != halo->Owner()) image->SetAlpha(image->Alpha() * backgroundOpacity);
    }

    const Ref<SceneObject> object = SceneObject::Create<RectTransform>("Focus Shape Mask", centerRect->Owner());
    RectTransform::Of(object)->FillParent();
    object->SetSiblingIndex(halo->Owner()->SiblingIndex());
    _focusCutout = object->AddComponent<TutorialFocusCutout>();
    _focusCutout->SetRaycastTarget(false);
    _focusCutout->SetColor({0, 0, 0, backgroundOpacity});
}

void DarkBackground::SetTarget(Ref<RectTransform> newTarget, std::function<void()> onFocus, float sizeMultiplierX,
                               float sizeMultiplierY, TutorialFocusShape shape, bool instant) {
    EnsureInitialized();
    halo->SetActive(false);
    _target = newTarget;
    _focusCutout->SetShape(shape);
    // Left on, OnLateFrame would put the window on the target at once and spoil the glide.
    _syncePosCenter = false;
    glide.Stop();

    const Vec2 endSize = _target->Size() * Vec2(sizeMultiplierX, sizeMultiplierY) + offset;
    // Stored without the target's scale, which OnLateFrame multiplies back in. An end size of 220
    // at scale 1.1 is kept as 200, and at scale 1 the window is 200 wide. The lower bound avoids a
    // division by zero.
    sizeAtScaleOne = endSize / glm::max(Vec2(_target->LocalScale()), Vec2(kSmallestScale));
    const auto arrive = [this, onFocus = std::move(onFocus)] {
        if (onFocus) onFocus();
        halo->SetActive(true);
        _syncePosCenter = true;
    };
    const float duration = focusDuration.value_or(UIMotion::MoveDuration());
    if (instant || duration <= 0) {
        PlaceFrame(_target->WorldCenter(), endSize);
        return arrive();
    }

    const auto move = [this, endSize, start = centerRect->Position(), startSize = centerRect->Size()](float share) {
        // The centre is read at every step, so a target that moves during the glide is still met;
        // the end size is the one from the start.
        if (_target) PlaceFrame(Lerp(start, _target->WorldCenter(), share), Lerp(startSize, endSize, share));
    };
    glide =
        TweenUtils::To(this, [] { return 0.0f; }, move, 1, duration, {.ease = Ease::OutQuad, .useUnscaledTime = true});
    glide.OnComplete(this, arrive);
}

void DarkBackground::SnapToTarget(Ref<RectTransform> newTarget) {
    _target = newTarget;
    PlaceFrame(_target->WorldCenter(), _target->Size() + offset);
}

void DarkBackground::PlaceFrame(Vec3 position, Vec2 size) {
    centerRect->SetSize(size);
    centerRect->SetPosition(position);
}

void DarkBackground::OnLateFrame() {
    // A button that asks for a tap grows and shrinks.
    if (_syncePosCenter && _target) PlaceFrame(_target->WorldCenter(), sizeAtScaleOne * Vec2(_target->LocalScale()));
}

void DarkBackground::OnDisabled() {
    glide.Stop();
    // SetTarget glides from the current size, so the next glide closes in from this large frame.
    if (centerRect) centerRect->SetSize(Vec2(kHiddenFrameSize));
}

} // namespace tutorial
