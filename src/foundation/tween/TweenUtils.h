#pragma once

#include "engine/core/Cancellation.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Path.h"
#include "engine/tween/Tweens.h"
#include "foundation/tween/TweenOptions.h"
#include "foundation/tween/TweenRegistry.h"

namespace engine {
class Camera;
class CanvasGroup;
class Graphic;
class MeshRenderer;
class RectTransform;
class ScrollView;
class Slider;
class SpriteRenderer;
} // namespace engine

/// The game's way to start tweens:
///
///     TweenUtils::DOScale(icon, 1.2f, 0.3f, {.ease = Ease::OutBack, .useUnscaledTime = true});
///
/// A missing target gives an empty handle, and a tween stops when its target goes. Unless noted, each is recorded
/// under the component that it animates, for `DOKill`. What a handle can do itself is in "engine/tween/Tween.h":
/// `OnComplete(owner, callback)`, `Stop`, `Complete`, `IsAlive`, `co_await`.
namespace foundation::TweenUtils {

using namespace engine;

/// Durations and differences up to this count as none.
inline constexpr float kEps = 0.0001f;

// Transforms. These start from the value that the target has when they begin: after the delay, or at their place in
// a sequence.

Tween DOScale(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});
Tween DOScale(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options = {});
/// Sets the scale at once, then tweens; `OutSine` unless given.
Tween DOScaleFrom(Ref<Transform> target, Vec3 endValue, float duration, float fromUniform,
                  const TweenOptions& options = {});
Tween DOScaleFrom(Ref<Transform> target, Vec3 endValue, float duration, Vec3 fromValue,
                  const TweenOptions& options = {});
Tween DOScaleX(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});
Tween DOScaleY(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});
/// `OutSine` unless given.
Tween DOScaleZ(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});

Tween DOMove(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options = {});
Tween DOMoveY(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});
Tween DOLocalMove(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options = {});
Tween DOLocalMoveX(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});
/// Recorded only with an easing or curve, or with a plain ease and no other option on a target outside the interface.
Tween DOLocalMoveY(Ref<Transform> target, float endValue, float duration, const TweenOptions& options = {});
/// Fewer than two waypoints give an empty handle.
Tween DOPath(Ref<Transform> target, std::vector<Vec3> waypoints, float duration,
             PathType pathType = PathType::CatmullRom, const TweenOptions& options = {});
Tween DOLocalPath(Ref<Transform> target, std::vector<Vec3> waypoints, float duration,
                  PathType pathType = PathType::CatmullRom, const TweenOptions& options = {});

/// To the orientation of the Euler angles, the short way.
Tween DORotate(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options = {});
/// Every mode but `Fast` adds the angles to the present ones, and so can pass a full turn.
Tween DORotate(Ref<Transform> target, Vec3 endValue, float duration, RotateMode mode, const TweenOptions& options);
Tween DOLocalRotate(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options = {});
Tween DOLocalRotate(Ref<Transform> target, Quat endValue, float duration, const TweenOptions& options = {});
/// Here `FastBeyond360` goes to the angles, and only the two `Add` modes add them.
Tween DOLocalRotate(Ref<Transform> target, Vec3 endValue, float duration, RotateMode rotateMode,
                    const TweenOptions& options);
Tween DORotateQuaternion(Ref<Transform> target, Quat endValue, float duration, const TweenOptions& options = {});
Tween DOLocalRotateQuaternion(Ref<Transform> target, Quat endValue, float duration, const TweenOptions& options = {});
/// Turns only about the given axes, if any are given.
Tween DOLookAt(Ref<Transform> target, Vec3 worldPos, float duration, AxisConstraint axis = AxisConstraint::None,
               Vec3 worldUp = kUp, const TweenOptions& options = {});
Tween DOLookAt(Ref<Transform> target, Ref<Transform> lookedAt, float duration,
               AxisConstraint axis = AxisConstraint::None, Vec3 worldUp = kUp, const TweenOptions& options = {});

Tween DOPunchScale(Ref<Transform> target, Vec3 punch, float duration, const TweenOptions& options = {});
Tween DOPunchRotation(Ref<Transform> target, Vec3 strength, float duration, const TweenOptions& options = {});
/// The punch is in world space; `OutBack` unless given.
Tween DOPunchPosition(Ref<Transform> target, Vec3 punch, float duration, const TweenOptions& options = {});
/// `OutBack` unless given. The form without options is not recorded.
Tween DOPunchLocalPosition(Ref<Transform> target, Vec3 punch, float duration);
Tween DOPunchLocalPosition(Ref<Transform> target, Vec3 punch, float duration, const TweenOptions& options);

// Mind the order: a shake takes its duration first.
Tween DOShakeRotation(Ref<Transform> target, float duration, Vec3 strength, const TweenOptions& options = {});
Tween DOShakeRotation(Ref<Transform> target, float duration, float strength, const TweenOptions& options = {});
Tween DOShakePosition(Ref<Transform> target, float duration, Vec3 strength, const TweenOptions& options = {});
Tween DOShakePosition(Ref<Transform> target, float duration, float strength, const TweenOptions& options = {});
Tween DOShakeScale(Ref<Transform> target, float duration, Vec3 strength, const TweenOptions& options = {});
Tween DOShakeScale(Ref<Transform> target, float duration, float strength, const TweenOptions& options = {});
/// Shakes a second, so that about `vibrato` of them fall in the duration.
float ShakeFrequency(int vibrato, float duration);

/// With a plain ease and no snapping it is not recorded.
Tween DOAnchorPos(Ref<RectTransform> target, Vec2 endValue, float duration, const TweenOptions& options = {});
Tween DOAnchorPosX(Ref<RectTransform> target, float endValue, float duration, const TweenOptions& options = {});
Tween DOAnchorPosY(Ref<RectTransform> target, float endValue, float duration, const TweenOptions& options = {});

// Values. These start from the value that the target has at the call, so to fade in and then out within one sequence
// use `Tweens::Property`. Most give an empty handle when there is no duration, or nothing to change, and no delay.

Tween DOFade(Ref<CanvasGroup> target, float endValue, float duration, const TweenOptions& options = {});
Tween DOFade(Ref<Graphic> target, float endAlpha, float duration, const TweenOptions& options = {});
Tween DOValue(Ref<Slider> target, float endValue, float duration, const TweenOptions& options = {});
Tween DOValue01(Ref<Slider> target, float normalizedEnd, float duration, const TweenOptions& options = {});
Tween DONormalizedPos(Ref<ScrollView> target, Vec2 endValue, float duration, const TweenOptions& options = {});
Tween DOHorizontalNormalizedPos(Ref<ScrollView> target, float endX, float duration, const TweenOptions& options = {});
Tween DOVerticalNormalizedPos(Ref<ScrollView> target, float endY, float duration, const TweenOptions& options = {});

Tween DOColor(Ref<SpriteRenderer> target, Color endValue, float duration, const TweenOptions& options = {});
/// `OutSine` unless given.
Tween DOOrthoSize(Ref<Camera> target, float endValue, float duration, const TweenOptions& options = {});
/// One of the numbers by which a renderer differs from its shared model, such as `&MeshRenderer::dissolve`;
/// `OutSine` unless given.
Tween DOFloat(Ref<MeshRenderer> target, float endValue, float MeshRenderer::* property, float duration,
              const TweenOptions& options = {});

/// A value that belongs to no component. It ends with `owner`, and is not recorded. Without a duration the end value
/// is set at once.
Tween To(Ref<Object> owner, std::function<float()> getter, std::function<void(float)> setter, float endValue,
         float duration, const TweenOptions& options = {});
/// The same on whole numbers: the setter hears of each new one once, and not of the start value.
Tween ToInt(Ref<Object> owner, std::function<int()> getter, std::function<void(int)> setter, int endValue,
            float duration, const TweenOptions& options = {});

// Stopping and control.

void KillOnTransform(Ref<Transform> t, bool complete, bool includeChildren);
void KillOnComponent(Ref<Component> component, bool complete);
void KillOnObject(Ref<SceneObject> object, bool complete, bool includeChildren, bool includeInactive);

/// Stops or completes:
/// - for a transform, what is recorded under it;
/// - for any other component, that and every tween and sequence whose target or owner it is;
/// - for a scene object, every tween whose target is the object or one of its components, recorded or not.
template <class T>
void DOKill(Ref<T> target, bool complete = false, bool includeChildren = false, bool includeInactive = true) {
    if constexpr (std::is_same_v<T, SceneObject>) {
        KillOnObject(target, complete, includeChildren, includeInactive);
    } else if constexpr (std::is_base_of_v<Transform, T>) {
        KillOnTransform(target, complete, includeChildren);
    } else {
        KillOnComponent(target, complete);
    }
}
template <class T>
void DOKill(T* target, bool complete = false) {
    DOKill(Ref<T>(target), complete);
}
/// Also clears the handle.
void DOKill(Tween& handle, bool complete = false);

void Kill(Tween tween, bool complete = false);
/// When the tween is alive: ends it, calls `onKill` and clears the handle.
void KillAndClear(Tween& handle, const std::function<void()>& onKill = {}, bool complete = false);
void Restart(Tween tween);
Sequence RestartOrRebuild(Sequence sequence, const std::function<Sequence()>& rebuild);

/// -1 repeats without end.
template <std::derived_from<Tween> Handle>
Handle SetLoops(Handle tween, int loops) {
    return tween.SetRemainingCycles(loops);
}
/// A sequence that waits and then plays the tween. Mind that its clock, real time unless told, holds for both.
Sequence SetDelay(Tween tween, Ref<Object> owner, float delay, bool useUnscaledTime = true);
/// A sequence that plays the tween, and calls back `delay` seconds after it starts.
Sequence OnStart(Tween tween, Ref<Object> owner, std::function<void()> callback, float delay = 0,
                 bool useUnscaledTime = false);
Sequence OnStart(Sequence sequence, std::function<void()> callback);
/// Despite its name, the callback runs when the sequence reaches its end, and not when it is stopped.
Sequence OnKill(Sequence s, std::function<void()> cb);
Tween WithOnComplete(Tween tween, Ref<Object> owner, std::function<void()> action);
Sequence WithOnComplete(Sequence sequence, std::function<void()> action);
/// Starts the task that `action` returns, under the owner, without waiting for it.
Tween OnCompleteAsync(Tween tween, Ref<Object> owner, std::function<Task<>()> action);
Sequence OnCompleteAsync(Sequence sequence, std::function<Task<>()> action);
Tween WithCancellation(Tween tween, CancellationToken token, bool completeOnCancel = false);
CycleMode ToCycleMode(LoopType lt);

} // namespace foundation::TweenUtils
