/*
 * Tweens plain values for an owner, and stops, restarts, delays or extends tweens that already
 * exist. Stopping takes two routes: the registry ends what was recorded under an owner, and the
 * engine ends what has a given target. A transform uses the first, a scene object the second, and
 * other components both. Helpers that add a delay or a timed callback return a sequence around the
 * tween, which is then the handle to control.
 */
#include "foundation/tween/TweenUtils.h"

namespace foundation::TweenUtils {
namespace {

void KillTargeting(const Ref<Object>& target, bool complete) {
    complete ? Tweens::CompleteAll(target) : Tweens::StopAll(target);
}

// Calls `action` when the callback fires, so the task is made then and not at registration.
std::function<void()> StartUnder(Ref<Object> owner, std::function<Task<>()> action) {
    return [owner, action = std::move(action)] { owner->Start(action()); };
}

// `ended` is false when the token fires first, and only then is the tween killed. The parameters
// are taken by value because the coroutine outlives the call.
Task<> KillOnCancel(Tween tween, CancellationToken token, bool complete) {
    const bool ended = co_await RunUntilCancelled(WaitFor(tween), token);
    if (!ended) Kill(tween, complete);
}

} // namespace

Tween To(Ref<Object> owner, std::function<float()> getter, std::function<void(float)> setter, float endValue,
         float duration, const TweenOptions& options) {
    const float start = getter ? getter() : 0;
    if (duration > 0) return Tweens::Value(owner, start, endValue, duration, std::move(setter), options.Settings());
    setter(endValue);
    return {};
}

Tween ToInt(Ref<Object> owner, std::function<int()> getter, std::function<void(int)> setter, int endValue,
            float duration, const TweenOptions& options) {
    const int start = getter ? getter() : 0;
    if (duration <= 0) {
        setter(endValue);
        return {};
    }
    // In doubles: a float cannot hold every balance above sixteen million.
    auto write = [setter = std::move(setter), start, endValue, reported = start](float factor) mutable {
        // From 10 to 12, a factor of 0.2 gives 10.4, which rounds to the start value and stays
        // silent; 0.3 gives 10.6 and reports 11; 0.4 gives 10.8, again 11, and stays silent.
        const int value = RoundToInt(Tweens::Blend<double>(start, endValue, factor));
        if (std::exchange(reported, value) != value) setter(value);
    };
    return Tweens::Progress(owner, duration, std::move(write), options.Settings());
}

void KillOnTransform(Ref<Transform> t, bool complete, bool includeChildren) {
    if (!t) return;
    if (!includeChildren) return TweenRegistry::KillOwned(t, complete);
    for (const auto& transform : t->GetComponentsInChildren<Transform>(true))
        TweenRegistry::KillOwned(transform, complete);
}

void KillOnComponent(Ref<Component> component, bool complete) {
    TweenRegistry::KillOwned(component, complete);
    KillTargeting(component, complete);
}

void KillOnObject(Ref<SceneObject> object, bool complete, bool includeChildren, bool includeInactive) {
    if (!object) return;
    KillTargeting(object, complete);
    // An inactive object without `includeInactive` is not searched below, but tweens on its own
    // components still end.
    const bool searchesBelow = includeChildren && (includeInactive || object->IsActive());
    const auto components = searchesBelow ? object->GetComponentsInChildren<Component>(includeInactive)
                                          : object->GetComponents<Component>();
    for (const auto& component : components)
        KillTargeting(component, complete);
}

// Empties the caller's handle before ending the tween, so whatever the ending sets off can store a
// new tween there without losing it.
void DOKill(Tween& handle, bool complete) {
    Kill(std::exchange(handle, {}), complete);
}

void Kill(Tween tween, bool complete) {
    complete ? tween.Complete() : tween.Stop();
}

void KillAndClear(Tween& handle, const std::function<void()>& onKill, bool complete) {
    // Checked first because `DOKill` empties the handle; a dead one is left as it is and `onKill`
    // is not called.
    if (!handle.IsAlive()) return;
    DOKill(handle, complete);
    if (onKill) onKill();
}

void Restart(Tween tween) {
    tween.SetElapsedTotal(0);
    tween.SetPaused(false);
}

Sequence RestartOrRebuild(Sequence sequence, const std::function<Sequence()>& rebuild) {
    if (!sequence.IsAlive()) return rebuild();
    Restart(sequence);
    return sequence;
}

Sequence SetDelay(Tween tween, Ref<Object> owner, float delay, bool useUnscaledTime) {
    const Sequence sequence = Sequence::Create(owner, {.useUnscaledTime = useUnscaledTime});
    if (delay > kEps) sequence.ChainDelay(delay);
    return sequence.Chain(tween);
}

// Inserted at a time, not chained, so the callback does not wait for the tween to end.
Sequence OnStart(Tween tween, Ref<Object> owner, std::function<void()> callback, float delay, bool useUnscaledTime) {
    return TweenRegistry::AsSequence(tween, owner, useUnscaledTime).InsertCallback(delay, std::move(callback));
}

Sequence OnStart(Sequence sequence, std::function<void()> callback) {
    return sequence.InsertCallback(0, std::move(callback));
}

Sequence OnKill(Sequence s, std::function<void()> cb) {
    return s.ChainCallback(std::move(cb));
}

Tween WithOnComplete(Tween tween, Ref<Object> owner, std::function<void()> action) {
    return tween.OnComplete(owner, std::move(action));
}

Sequence WithOnComplete(Sequence sequence, std::function<void()> action) {
    return sequence.ChainCallback(std::move(action));
}

Tween OnCompleteAsync(Tween tween, Ref<Object> owner, std::function<Task<>()> action) {
    return tween.OnComplete(owner, StartUnder(owner, std::move(action)));
}

Sequence OnCompleteAsync(Sequence sequence, std::function<Task<>()> action) {
    return sequence.ChainCallback(StartUnder(sequence.Target(), std::move(action)));
}

// The watching task runs under the tween's target. A tween that has already ended needs no watcher
// and is returned as it is.
Tween WithCancellation(Tween tween, CancellationToken token, bool completeOnCancel) {
    if (tween.IsAlive()) tween.Target()->Start(KillOnCancel(tween, std::move(token), completeOnCancel));
    return tween;
}

CycleMode ToCycleMode(LoopType lt) {
    if (lt == LoopType::Yoyo) return CycleMode::Yoyo;
    return lt == LoopType::Incremental ? CycleMode::Incremental : CycleMode::Restart;
}

} // namespace foundation::TweenUtils
