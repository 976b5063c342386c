/*
 * Builds punches and shakes on a transform's local scale, rotation or position. Both fill the same
 * engine settings but differ in rate: a punch swings at a constant frequency, while a shake
 * derives its own from `vibrato` and the duration. `Shake` records its tween itself, whereas
 * `Punch` leaves that to its callers, since one of them returns it unrecorded.
 */
#include "engine/tween/Shake.h"
#include "foundation/tween/TweenUtils.h"

namespace foundation::TweenUtils {
namespace {

using TweenRegistry::Track;

constexpr float kPunchFrequency = 10;

// The values go in by position, so their order must match the members of `ShakeSettings`.
ShakeSettings SwingOf(Vec3 strength, float duration, float frequency, const TweenSettings& settings) {
    return {strength, duration, frequency, settings.ease, settings.delay, settings.useUnscaledTime, settings.cycles};
}

// A punch has no end value to write, so without a duration nothing happens, even when a delay is
// given.
Tween Punch(Ref<Transform> target, ShakeChannel channel, Vec3 punch, float duration, const TweenSettings& settings) {
    if (duration <= kEps) return {};
    return Tweens::Punch(target, channel, SwingOf(punch, duration, kPunchFrequency, settings));
}

Tween Shake(Ref<Transform> target, ShakeChannel channel, Vec3 strength, float duration, const TweenOptions& options) {
    if (duration <= kEps) return {};
    const float frequency = ShakeFrequency(options.vibrato, duration);
    return Track(Tweens::Shake(target, channel, SwingOf(strength, duration, frequency, options.Settings())), target);
}

} // namespace

// Ten shakes in 0.5 seconds give 20 a second; one in 4 seconds gives 0.25, which rounds to 0 and
// is raised to 1. The lower bound on the duration avoids a division by zero.
float ShakeFrequency(int vibrato, float duration) {
    return std::max(1.0f, Round(static_cast<float>(vibrato) / std::max(duration, kEps)));
}

Tween DOPunchScale(Ref<Transform> target, Vec3 punch, float duration, const TweenOptions& options) {
    return Track(Punch(target, ShakeChannel::LocalScale, punch, duration, options.Settings()), target);
}

Tween DOPunchRotation(Ref<Transform> target, Vec3 strength, float duration, const TweenOptions& options) {
    return Track(Punch(target, ShakeChannel::LocalRotation, strength, duration, options.Settings()), target);
}

Tween DOPunchPosition(Ref<Transform> target, Vec3 punch, float duration, const TweenOptions& options) {
    if (!target) return {};
    // Converts the offset by way of a point, because the parent's position maps to its local
    // origin. With an unrotated parent at (5, 0, 0) and scale 2, a punch of (1, 0, 0) becomes the
    // point (6, 0, 0) and then (0.5, 0, 0). Without a parent, world and local offsets agree.
    if (const Ref<Transform> parent = target->Parent())
        punch = parent->InverseTransformPoint(parent->Position() + punch);
    return DOPunchLocalPosition(target, punch, duration, options);
}

Tween DOPunchLocalPosition(Ref<Transform> target, Vec3 punch, float duration) {
    return Punch(target, ShakeChannel::LocalPosition, punch, duration, {.ease = Ease::OutBack});
}

Tween DOPunchLocalPosition(Ref<Transform> target, Vec3 punch, float duration, const TweenOptions& options) {
    return Track(Punch(target, ShakeChannel::LocalPosition, punch, duration, options.Settings(Ease::OutBack)), target);
}

Tween DOShakeRotation(Ref<Transform> target, float duration, Vec3 strength, const TweenOptions& options) {
    return Shake(target, ShakeChannel::LocalRotation, strength, duration, options);
}

Tween DOShakeRotation(Ref<Transform> target, float duration, float strength, const TweenOptions& options) {
    return DOShakeRotation(target, duration, Vec3(strength), options);
}

Tween DOShakePosition(Ref<Transform> target, float duration, Vec3 strength, const TweenOptions& options) {
    return Shake(target, ShakeChannel::LocalPosition, strength, duration, options);
}

Tween DOShakePosition(Ref<Transform> target, float duration, float strength, const TweenOptions& options) {
    return DOShakePosition(target, duration, Vec3(strength), options);
}

Tween DOShakeScale(Ref<Transform> target, float duration, Vec3 strength, const TweenOptions& options) {
    return Shake(target, ShakeChannel::LocalScale, strength, duration, options);
}

Tween DOShakeScale(Ref<Transform> target, float duration, float strength, const TweenOptions& options) {
    return DOShakeScale(target, duration, Vec3(strength), options);
}

} // namespace foundation::TweenUtils
