#pragma once

#include "engine/tween/Sequence.h"

/// Records tweens under an owner, so that one call stops or completes all of them.
namespace foundation::TweenRegistry {

/// Each gives its handle back. A missing owner records nothing.
engine::Tween Track(engine::Tween t, engine::Ref<engine::Object> owner);
/// A sequence leaves the registry when it first reaches what is its end now; so one that repeats is recorded for its
/// first cycle only. `DOKill` on the component that was given to `Sequence::Create` stops it at any time.
engine::Sequence Track(engine::Sequence s, engine::Ref<engine::Object> owner);

/// The sequences first, then the tweens.
void KillOwned(engine::Ref<engine::Object> owner, bool complete = false);

/// A new sequence that holds the tween, if that is alive, and ends with `owner`. The sequence's clock holds.
engine::Sequence AsSequence(engine::Tween tw, engine::Ref<engine::Object> owner, bool useUnscaledTime = false);
engine::Sequence AsSequenceWithCallBack(engine::Tween tw, engine::Ref<engine::Object> owner,
                                        std::function<void()> callback, bool useUnscaledTime = false);

/// The handles held for all owners, dead ones included.
int RecordedCount();

} // namespace foundation::TweenRegistry
