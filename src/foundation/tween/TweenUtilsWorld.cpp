/*
 * Tweens plain public fields of world objects: a sprite's colour, a camera's size or a float of a
 * mesh renderer. The float versions share `AnimateField`, which reaches the field through a member
 * pointer, while colour has its own path.
 */
#include "engine/render/Camera.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"
#include "foundation/tween/TweenRules.h"

namespace foundation::TweenUtils {
namespace {

template <class Target>
Tween AnimateField(Ref<Target> target, float Target::* field, float end, float duration, const TweenOptions& options) {
    if (!target) return {};
    // `*target.*field` reads as `(*target).*field`, because the dereference binds tighter than
    // `.*`.
    const auto write = [target, field](float value) { *target.*field = value; };
    const Tween tween =
        AnimateValue(target, *target.*field, end, duration, options, write, WhenThere::StartNothing, Ease::OutSine);
    return TweenRegistry::Track(tween, target);
}

} // namespace

Tween DOColor(Ref<SpriteRenderer> target, Color endValue, float duration, const TweenOptions& options) {
    if (!target) return {};
    const auto write = [target](Color color) { target->color = color; };
    if (duration <= kEps) return SetWithoutTween(target, {}, [=] { write(endValue); });
    return TweenRegistry::Track(Tweens::Value(target, target->color, endValue, duration, write, options.Settings()),
                                target);
}

// A negative size is raised to zero before the tween is made, so -2 animates to 0.
Tween DOOrthoSize(Ref<Camera> target, float endValue, float duration, const TweenOptions& options) {
    return AnimateField(target, &Camera::orthographicSize, std::max(0.0f, endValue), duration, options);
}

Tween DOFloat(Ref<MeshRenderer> target, float endValue, float MeshRenderer::* property, float duration,
              const TweenOptions& options) {
    return AnimateField(target, property, endValue, duration, options);
}

} // namespace foundation::TweenUtils
