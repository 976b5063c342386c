/*
 * Builds the tweens that move, fade and fill interface elements. A typical call checks its target,
 * brings the end value into range, and passes the present value and a small writer lambda to the
 * tween library. The result goes through `Track` under its target, the object by which tweens are
 * later found. Writers capture the target by value because they run on later frames, long after
 * the call has returned.
 */
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/tween/TweenRules.h"

namespace foundation::TweenUtils {
namespace {

using TweenRegistry::Track;

// Both single-axis moves come here and differ only in the axis index. The getter and setter handle
// the whole position, so the index tells `AnimateAxis` which component to animate.
Tween MoveAnchoredAxis(Ref<RectTransform> target, int axis, float end, float duration, const TweenOptions& options) {
    const Tween tween = AnimateAxis(target, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition, axis,
                                    end, duration, options.Settings());
    return Track(tween, target);
}

// Rounds only what is written. The tween keeps its fractional value, so a slow move still
// advances: 3.4 is placed at 3 and 3.6 at 4. An end of 99.6 comes to rest at 100.
Tween MoveAnchoredSnapped(Ref<RectTransform> target, Vec2 end, float duration, const TweenOptions& options) {
    const auto write = [target](Vec2 value) { target->SetAnchoredPosition({Round(value.x), Round(value.y)}); };
    return Track(Tweens::Value(target, target->AnchoredPosition(), end, duration, write, options.Settings()), target);
}

} // namespace

Tween DOAnchorPos(Ref<RectTransform> target, Vec2 endValue, float duration, const TweenOptions& options) {
    if (!target) return {};
    // A duration of practically nothing writes the end position directly instead of running a
    // tween.
    if (duration <= kEps)
        return Track(SetWithoutTween(target, options, [=] { target->SetAnchoredPosition(endValue); }), target);
    if (options.snapping) return MoveAnchoredSnapped(target, endValue, duration, options);

    const Tween tween = Tweens::Property(target, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition,
                                         endValue, duration, options.Settings());
    return options.ease.form == EaseChoice::Form::Plain ? tween : Track(tween, target);
}

Tween DOAnchorPosX(Ref<RectTransform> target, float endValue, float duration, const TweenOptions& options) {
    return MoveAnchoredAxis(target, kAxisX, endValue, duration, options);
}

Tween DOAnchorPosY(Ref<RectTransform> target, float endValue, float duration, const TweenOptions& options) {
    return MoveAnchoredAxis(target, kAxisY, endValue, duration, options);
}

// The starting alpha is read during this call, not when the tween gets its turn in a sequence.
// Whatever sets the alpha to start from must therefore run first.
Tween DOFade(Ref<CanvasGroup> target, float endValue, float duration, const TweenOptions& options) {
    if (!target) return {};
    const auto write = [target](float alpha) { target->SetAlpha(alpha); };
    return Track(Tweens::Value(target, target->Alpha(), endValue, duration, write, options.Settings()), target);
}

Tween DOFade(Ref<Graphic> target, float endAlpha, float duration, const TweenOptions& options) {
    if (!target) return {};
    const auto write = [target](float alpha) { target->SetAlpha(alpha); };
    // An alpha that is already at its end asks for no tween, unless the caller chose an `Easing`.
    const auto whenThere =
        options.ease.form == EaseChoice::Form::Easing ? WhenThere::TweenAnyway : WhenThere::StartNothing;
    return Track(AnimateValue(target, target->Alpha(), Clamp01(endAlpha), duration, options, write, whenThere), target);
}

Tween DOValue(Ref<Slider> target, float endValue, float duration, const TweenOptions& options) {
    if (!target) return {};
    // A slider of whole numbers rounds by itself.
    const auto write = [target, snapping = options.snapping, notify = options.notify](float value) {
        // `snapping` and `notify` were copied into the lambda, since `options` is a reference that
        // may be gone when a later frame writes.
        if (snapping) value = Round(value);
        notify ? target->SetValue(value) : target->SetValueWithoutNotify(value);
    };
    // Keeps the end within the slider's range: with a range of 0 to 10, 12 becomes 10 and -3
    // becomes 0.
    const float end = std::min(std::max(endValue, target->MinValue()), target->MaxValue());
    return Track(AnimateValue(target, target->Value(), end, duration, options, write), target);
}

// Turns a share of the range into a slider value: 0.25 of a range from 10 to 30 gives 15.
// `DOValue` then clamps it, so a share above 1 ends at the maximum.
Tween DOValue01(Ref<Slider> target, float normalizedEnd, float duration, const TweenOptions& options) {
    if (!target) return {};
    return DOValue(target, Lerp(target->MinValue(), target->MaxValue(), normalizedEnd), duration, options);
}

Tween DONormalizedPos(Ref<ScrollView> target, Vec2 endValue, float duration, const TweenOptions& options) {
    if (!target) return {};
    const auto write = [target](Vec2 position) { target->SetNormalizedPosition(position); };
    // Each axis is clamped by itself, so (1.2, 0.5) scrolls to (1, 0.5).
    const Vec2 end(Clamp01(endValue.x), Clamp01(endValue.y));
    return Track(AnimateValue(target, target->NormalizedPosition(), end, duration, options, write), target);
}

// Reads and writes the horizontal position alone, so it leaves the vertical one to other code or
// another tween.
Tween DOHorizontalNormalizedPos(Ref<ScrollView> target, float endX, float duration, const TweenOptions& options) {
    if (!target) return {};
    const auto write = [target](float x) { target->SetHorizontalNormalizedPosition(x); };
    const float start = target->HorizontalNormalizedPosition();
    return Track(AnimateValue(target, start, Clamp01(endX), duration, options, write), target);
}

Tween DOVerticalNormalizedPos(Ref<ScrollView> target, float endY, float duration, const TweenOptions& options) {
    if (!target) return {};
    const auto write = [target](float y) { target->SetVerticalNormalizedPosition(y); };
    const float start = target->VerticalNormalizedPosition();
    return Track(AnimateValue(target, start, Clamp01(endY), duration, options, write), target);
}

} // namespace foundation::TweenUtils
