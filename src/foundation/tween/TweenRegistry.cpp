/*
 * Keeps lists of tween and sequence handles for each owner, so that they can be stopped or
 * completed together. `Track` files a handle under its owner, and `KillOwned` empties the lists
 * again. Dead handles go when the same list next records something, and destroyed owners go in an
 * occasional sweep of the table.
 */
#include "foundation/tween/TweenRegistry.h"

#include "engine/core/RunState.h"

#include <unordered_map>

namespace foundation::TweenRegistry {

using namespace engine;

namespace {

constexpr size_t kFewestOwnersToSweep = 64;

struct Owned {
    Ref<Object> owner;
    std::vector<Tween> sequences;
    std::vector<Tween> tweens;
};

struct Records {
    /// By the slot of the owner's life.
    std::unordered_map<uint32_t, Owned> owners;
    size_t sweepAt = kFewestOwnersToSweep;
};

RunState<Records> records;

Owned* Find(const Ref<Object>& owner) {
    const auto found = records->owners.find(owner.GetLife().slot);
    // A slot can pass to a later object, so the stored reference must match as well.
    return owner && found != records->owners.end() && found->second.owner == owner ? &found->second : nullptr;
}

/// Sweeps out destroyed owners each time the table has doubled, which keeps recording cheap.
Owned& FindOrAdd(const Ref<Object>& owner) {
    if (Owned* owned = Find(owner)) return *owned;
    if (records->owners.size() >= records->sweepAt) {
        std::erase_if(records->owners, [](const auto& entry) { return !entry.second.owner; });
        // With 50 owners left the next sweep comes at 100; with 20 left, the minimum of 64
        // applies.
        records->sweepAt = std::max(kFewestOwnersToSweep, records->owners.size() * 2);
    }
    // Assigning the whole record also replaces what a destroyed owner may have left in this slot.
    return records->owners[owner.GetLife().slot] = {owner, {}, {}};
}

void Record(std::vector<Tween>& list, const Tween& tween) {
    // Clears dead handles and an earlier copy of this one, so a tween is listed once however often
    // it is tracked.
    std::erase_if(list, [&](const Tween& recorded) { return !recorded.IsAlive() || recorded == tween; });
    list.push_back(tween);
}

} // namespace

Tween Track(Tween t, Ref<Object> owner) {
    if (owner && t.IsAlive()) Record(FindOrAdd(owner).tweens, t);
    return t;
}

Sequence Track(Sequence s, Ref<Object> owner) {
    if (!owner || !s.IsAlive()) return s;
    Record(FindOrAdd(owner).sequences, s);
    return s.InsertCallback(s.CycleDuration(), [s, owner] {
        // Looks the owner up afresh, because its record may have been swept out or emptied by the
        // time this runs.
        if (Owned* owned = Find(owner)) std::erase(owned->sequences, s);
    });
}

void KillOwned(Ref<Object> owner, bool complete) {
    for (const auto list : {&Owned::sequences, &Owned::tweens}) {
        // Looked up again for each list, since callbacks during the first pass may change the
        // table.
        Owned* owned = Find(owner);
        if (!owned) return;
        // Taken out first: a completion may record new tweens, and those must stay within reach.
        for (const Tween& tween : std::exchange(owned->*list, {}))
            complete ? tween.Complete() : tween.Stop();
    }
}

Sequence AsSequence(Tween tw, Ref<Object> owner, bool useUnscaledTime) {
    return Sequence::Create(owner, {.useUnscaledTime = useUnscaledTime}).Chain(tw);
}

Sequence AsSequenceWithCallBack(Tween tw, Ref<Object> owner, std::function<void()> callback, bool useUnscaledTime) {
    // Chained after the tween, so the callback runs once the tween's part of the sequence is over.
    return AsSequence(tw, owner, useUnscaledTime).ChainCallback(std::move(callback));
}

int RecordedCount() {
    size_t count = 0;
    for (const auto& [slot, owned] : records->owners)
        count += owned.sequences.size() + owned.tweens.size();
    return static_cast<int>(count);
}

} // namespace foundation::TweenRegistry
