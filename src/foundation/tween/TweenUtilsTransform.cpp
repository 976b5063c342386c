/*
 * Moves, scales and turns transforms. Plain moves, scalings and quaternion turns pass a getter and
 * setter to a property tween, which reads the start value when it begins; paths and Euler turns
 * write through a callback instead. A quaternion holds only an orientation, while the Euler route
 * treats angles as plain numbers and can pass full turns. Recording matters because `DOKill` on a
 * transform finds only what the registry holds, so a helper either records its tween or leaves
 * that to its caller.
 */
#include "engine/ui/RectTransform.h"
#include "foundation/tween/TweenRules.h"

namespace foundation::TweenUtils {
namespace {

using TweenRegistry::Track;
using VectorSetter = void (Transform::*)(Vec3);

Tween ScaleAxis(Ref<Transform> target, int axis, float end, float duration, const TweenSettings& settings) {
    return Track(AnimateAxis(target, &Transform::LocalScale, &Transform::SetLocalScale, axis, end, duration, settings),
                 target);
}

// Returned unrecorded, because `DOLocalMoveY` records only in some cases while `DOLocalMoveX` does
// so each time.
Tween MoveLocalAxis(Ref<Transform> target, int axis, float end, float duration, const TweenOptions& options) {
    return AnimateAxis(target, &Transform::LocalPosition, &Transform::SetLocalPosition, axis, end, duration,
                       options.Settings());
}

// An easing is recorded whatever the other options are, a plain ease only if delay, clock and
// cycle mode have the values tested here. So a plain ease with a delay of 0.2 is not recorded, and
// `DOKill` on the transform will not find it.
bool IsLocalMoveYRecorded(Ref<Transform> target, const TweenOptions& options) {
    if (options.ease.form != EaseChoice::Form::Plain) return options.ease.form == EaseChoice::Form::Easing;
    const bool easeAlone = options.delay == 0 && !options.useUnscaledTime && options.cycleMode == CycleMode::Restart;
    return easeAlone && !target.As<RectTransform>();
}

Tween FollowPath(Ref<Transform> target, VectorSetter set, std::vector<Vec3> waypoints, float duration,
                 PathType pathType, const TweenOptions& options) {
    if (waypoints.size() < 2) return {};
    // Each path type but `Linear` is evaluated as Catmull-Rom.
    const auto pointAt = pathType == PathType::Linear ? EvalLinear : EvalCatmullRom;
    const auto write = [target, set, pointAt, path = std::move(waypoints)](float u) {
        (*target.*set)(pointAt(path, u));
    };
    return Track(Tweens::Progress(target, duration, write, options.Settings()), target);
}

// Blends the angles as plain numbers, so 0 to 720 makes two full turns; as quaternions both ends
// would be the same orientation.
Tween TurnAngles(Ref<Transform> target, VectorSetter set, Vec3 from, Vec3 to, float duration,
                 const TweenOptions& options) {
    const auto write = [target, set](Vec3 angles) { (*target.*set)(angles); };
    return Track(Tweens::Value(target, from, to, duration, write, options.Settings()), target);
}

// The start angles are read at the call, not after the delay, so the target must be checked first.
// The sum is not wrapped: 30 plus 360 runs to 390. `local` picks getter and setter together, since
// both must use the same space.
Tween AddAngles(Ref<Transform> target, bool local, Vec3 angles, float duration, const TweenOptions& options) {
    if (!target) return {};
    const Vec3 from = local ? target->LocalEulerAngles() : target->EulerAngles();
    const VectorSetter set = local ? &Transform::SetLocalEulerAngles : &Transform::SetEulerAngles;
    return TurnAngles(target, set, from, from + angles, duration, options);
}

Tween Turn(Ref<Transform> target, Quat end, float duration, const TweenOptions& options) {
    return AnimateProperty(target, &Transform::Rotation, &Transform::SetRotation, end, duration, options.Settings());
}

// Mixes Euler angles: the axes named in the mask come from `wanted` and the rest stay as in
// `current`. `None` has to return early, or the loop would keep each present angle and nothing
// would turn.
Quat KeepOtherAxes(Quat current, Quat wanted, AxisConstraint axes) {
    if (axes == AxisConstraint::None || axes == AxisConstraint::All) return wanted;
    Vec3 angles = EulerAngles(current);
    for (const int axis : {kAxisX, kAxisY, kAxisZ}) {
        // The shift binds before the `&`, so bits 0, 1 and 2 of the constraint select X, Y and Z;
        // a value of 2 takes only the Y angle.
        if (static_cast<int>(axes) & 1 << axis) angles[axis] = EulerAngles(wanted)[axis];
    }
    return Euler(angles);
}

} // namespace

Tween DOScale(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    return DOScale(target, Vec3(endValue), duration, options);
}

Tween DOScale(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options) {
    return AnimateProperty(target, &Transform::LocalScale, &Transform::SetLocalScale, endValue, duration,
                           options.Settings());
}

Tween DOScaleFrom(Ref<Transform> target, Vec3 endValue, float duration, float fromUniform,
                  const TweenOptions& options) {
    return DOScaleFrom(target, endValue, duration, Vec3(fromUniform), options);
}

Tween DOScaleFrom(Ref<Transform> target, Vec3 endValue, float duration, Vec3 fromValue, const TweenOptions& options) {
    if (!target) return {};
    // Written even if a delay follows, so the target waits at `fromValue`. The tween reads its
    // start from the target, so a change made during the delay becomes the start.
    target->SetLocalScale(fromValue);
    return AnimateProperty(target, &Transform::LocalScale, &Transform::SetLocalScale, endValue, duration,
                           options.Settings(Ease::OutSine));
}

Tween DOScaleX(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    return ScaleAxis(target, kAxisX, endValue, duration, options.Settings());
}

Tween DOScaleY(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    return ScaleAxis(target, kAxisY, endValue, duration, options.Settings());
}

Tween DOScaleZ(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    return ScaleAxis(target, kAxisZ, endValue, duration, options.Settings(Ease::OutSine));
}

Tween DOMove(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options) {
    return AnimateProperty(target, &Transform::Position, &Transform::SetPosition, endValue, duration,
                           options.Settings());
}

Tween DOMoveY(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    const Tween tween = AnimateAxis(target, &Transform::Position, &Transform::SetPosition, kAxisY, endValue, duration,
                                    options.Settings());
    return Track(tween, target);
}

Tween DOLocalMove(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options) {
    return AnimateProperty(target, &Transform::LocalPosition, &Transform::SetLocalPosition, endValue, duration,
                           options.Settings());
}

Tween DOLocalMoveX(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    return Track(MoveLocalAxis(target, kAxisX, endValue, duration, options), target);
}

Tween DOLocalMoveY(Ref<Transform> target, float endValue, float duration, const TweenOptions& options) {
    const Tween tween = MoveLocalAxis(target, kAxisY, endValue, duration, options);
    return IsLocalMoveYRecorded(target, options) ? Track(tween, target) : tween;
}

Tween DOPath(Ref<Transform> target, std::vector<Vec3> waypoints, float duration, PathType pathType,
             const TweenOptions& options) {
    return FollowPath(target, &Transform::SetPosition, std::move(waypoints), duration, pathType, options);
}

Tween DOLocalPath(Ref<Transform> target, std::vector<Vec3> waypoints, float duration, PathType pathType,
                  const TweenOptions& options) {
    return FollowPath(target, &Transform::SetLocalPosition, std::move(waypoints), duration, pathType, options);
}

// The conversion to a quaternion drops whole turns: 370 degrees gives the same orientation as 10.
Tween DORotate(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options) {
    return Turn(target, Euler(endValue), duration, options);
}

Tween DORotate(Ref<Transform> target, Vec3 endValue, float duration, RotateMode mode, const TweenOptions& options) {
    if (mode == RotateMode::Fast) return DORotate(target, endValue, duration, options);
    // `LocalAxisAdd` works on local angles, each remaining mode on world angles.
    return AddAngles(target, mode == RotateMode::LocalAxisAdd, endValue, duration, options);
}

Tween DOLocalRotate(Ref<Transform> target, Vec3 endValue, float duration, const TweenOptions& options) {
    return DOLocalRotate(target, Euler(endValue), duration, options);
}

Tween DOLocalRotate(Ref<Transform> target, Quat endValue, float duration, const TweenOptions& options) {
    return AnimateProperty(target, &Transform::LocalRotation, &Transform::SetLocalRotation, endValue, duration,
                           options.Settings());
}

Tween DOLocalRotate(Ref<Transform> target, Vec3 endValue, float duration, RotateMode rotateMode,
                    const TweenOptions& options) {
    if (!target) return {};
    if (rotateMode == RotateMode::Fast) return DOLocalRotate(target, endValue, duration, options);
    // From a local angle of 10, an end value of 360 turns by 350 degrees here, but by a full 360
    // in the adding modes.
    if (rotateMode == RotateMode::FastBeyond360)
        return TurnAngles(target, &Transform::SetLocalEulerAngles, target->LocalEulerAngles(), endValue, duration,
                          options);
    return AddAngles(target, rotateMode == RotateMode::LocalAxisAdd, endValue, duration, options);
}

Tween DORotateQuaternion(Ref<Transform> target, Quat endValue, float duration, const TweenOptions& options) {
    // With neither duration nor delay the rotation is written now and the handle is empty. A delay
    // alone still goes through the property tween, which is given that delay.
    if (!IsImmediate(duration, options)) return Turn(target, endValue, duration, options);
    if (target) target->SetRotation(endValue);
    return {};
}

Tween DOLocalRotateQuaternion(Ref<Transform> target, Quat endValue, float duration, const TweenOptions& options) {
    if (!IsImmediate(duration, options)) return DOLocalRotate(target, endValue, duration, options);
    if (target) target->SetLocalRotation(endValue);
    return {};
}

Tween DOLookAt(Ref<Transform> target, Vec3 worldPos, float duration, AxisConstraint axis, Vec3 worldUp,
               const TweenOptions& options) {
    if (!target) return {};
    const Vec3 direction = worldPos - target->Position();
    // A point at the target's own position gives no direction to normalize, so the rotation is
    // left alone. Both sides are squared, which makes the limit a distance of `kEps`.
    if (SqrLength(direction) <= kEps * kEps) return {};
    const Quat look = KeepOtherAxes(target->Rotation(), LookRotation(Normalized(direction), worldUp), axis);
    return DORotateQuaternion(target, look, duration, options);
}

// Reads the other transform's position once, at the call, so later movement is not followed.
Tween DOLookAt(Ref<Transform> target, Ref<Transform> lookedAt, float duration, AxisConstraint axis, Vec3 worldUp,
               const TweenOptions& options) {
    return lookedAt ? DOLookAt(target, lookedAt->Position(), duration, axis, worldUp, options) : Tween();
}

} // namespace foundation::TweenUtils
