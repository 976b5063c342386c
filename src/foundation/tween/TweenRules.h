#pragma once

#include "foundation/tween/TweenUtils.h"

// What the facade's operations have in common. For its own use.
namespace foundation::TweenUtils {

inline bool IsImmediate(float duration, const TweenOptions& options) {
    return duration <= kEps && options.delay <= kEps;
}

inline bool IsNear(float a, float b) {
    return std::abs(a - b) <= kEps;
}

inline bool IsNear(Vec2 a, Vec2 b) {
    return SqrLength(Vec3(a - b, 0)) <= kEps * kEps;
}

/// For a tween without duration: writes the end value now, or after the delay.
template <class Write>
Tween SetWithoutTween(Ref<Object> target, const TweenOptions& options, Write writeEnd) {
    if (options.delay > kEps) return Tweens::Delay(target, options.delay, writeEnd, options.useUnscaledTime);
    writeEnd();
    return {};
}

enum class WhenThere { StartNothing, TweenAnyway };

/// A value tween with the usual shortcuts. It is not recorded.
template <class T, class Write>
Tween AnimateValue(Ref<Object> target, T from, T to, float duration, const TweenOptions& options, Write write,
                   WhenThere whenThere = WhenThere::StartNothing, Ease unlessGiven = Ease::Default) {
    if (duration <= kEps) return SetWithoutTween(target, options, [write, to] { write(to); });
    if (whenThere == WhenThere::StartNothing && options.delay <= kEps && IsNear(from, to)) return {};
    return Tweens::Value(target, from, to, duration, write, options.Settings(unlessGiven));
}

/// A recorded tween of one of a component's properties.
template <class Target, class Get, class Set, class T>
Tween AnimateProperty(Ref<Target> target, Get get, Set set, T to, float duration, TweenSettings settings) {
    return TweenRegistry::Track(Tweens::Property(target, get, set, to, duration, std::move(settings)), target);
}

/// A tween of one axis of a vector property, which leaves the other axes to whoever moves them. It is not recorded.
template <class Target, class Get, class Set>
Tween AnimateAxis(Ref<Target> target, Get get, Set set, int axis, float to, float duration, TweenSettings settings) {
    const auto getAxis = [get, axis](Target& object) { return (object.*get)()[axis]; };
    const auto setAxis = [get, set, axis](Target& object, float value) {
        auto vector = (object.*get)();
        vector[axis] = value;
        (object.*set)(vector);
    };
    return Tweens::Property(target, getAxis, setAxis, to, duration, std::move(settings));
}

inline constexpr int kAxisX = 0;
inline constexpr int kAxisY = 1;
inline constexpr int kAxisZ = 2;

} // namespace foundation::TweenUtils
