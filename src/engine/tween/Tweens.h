#pragma once

#include "engine/core/Math.h"
#include "engine/tween/TweenSystem.h"
#include "engine/tween/ValuePlayback.h"

#include <optional>
#include <type_traits>

/// Starts tweens. Each ends with its target, and makes its first write in the tween step that follows.
namespace engine::Tweens {

/// What a tween shows at a factor, which an overshooting ease takes beyond 0..1. It arrives exactly.
template <class T>
T Blend(const T& from, const T& to, float factor) {
    return factor == 1 ? to : LerpUnclamped(from, to, factor);
}
Quat Blend(const Quat& from, const Quat& to, float factor);

/// Calls `write` with the eased factor: 0 at the start, 1 at the end.
template <std::invocable<float> Write>
Tween Progress(Ref<Object> target, float duration, Write write, TweenSettings settings = {}) {
    return TweenSystem::Play(
        std::make_shared<WriterPlayback<Write>>(target, duration, std::move(settings), std::move(write)));
}

/// Calls `write` with every value of a number, vector, colour or orientation.
template <class T, class Write>
Tween Value(Ref<Object> target, T from, std::type_identity_t<T> to, float duration, Write write,
            TweenSettings settings = {}) {
    const auto blend = [from, to, write](float factor) { write(Blend(from, to, factor)); };
    return Progress(target, duration, blend, std::move(settings));
}

/// Tweens a property from the value that it has when the tween begins: after its delay, or at its place in a sequence.
/// `get` and `set` are the target's methods, or callables that take the target first.
///
///     Tweens::Property(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0.0f, 0.3f)
template <class Target, class Get, class Set, class T>
Tween Property(Ref<Target> target, Get get, Set set, T to, float duration, TweenSettings settings = {}) {
    auto write = [target, get, set, to, from = std::optional<T>()](float factor) mutable {
        if (!from) from = std::invoke(get, *target);
        std::invoke(set, *target, Blend(*from, to, factor));
    };
    return Progress(target, duration, std::move(write), std::move(settings));
}

/// Only waits, and then runs the callback, if there is one.
Tween Delay(Ref<Object> owner, float seconds, std::function<void()> callback = {}, bool useUnscaledTime = false);

/// Stop or complete every tween whose target is the object.
void StopAll(const Ref<Object>& target);
void CompleteAll(const Ref<Object>& target);
void SetPausedAll(const Ref<Object>& target, bool paused);

} // namespace engine::Tweens
