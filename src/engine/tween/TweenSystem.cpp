/*
 * Owns the running playbacks in one list and advances them by index on each Update. Ended ones
 * stay in the list until the next Update sweeps them out, which is why the queries test IsAlive()
 * themselves.
 */
#include "engine/tween/TweenSystem.h"

#include "engine/core/Prefetch.h"
#include "engine/core/RunState.h"
#include "engine/tween/Playback.h"

#include <algorithm>

namespace engine::TweenSystem {
namespace {

RunState<std::vector<std::shared_ptr<Playback>>> playing;

/// The target's address lies in the playback, which therefore has to be asked for sooner.
void PrefetchAfter(size_t index) {
    constexpr size_t kPlaybacksAhead = 16, kTargetsAhead = 8;
    constexpr size_t kUsualPlaybackBytes = 256, kUsualTargetBytes = 576;
    // The larger distance is checked, which covers the smaller one too. With 20 playbacks, only
    // indices 0 to 3 prefetch.
    if (index + kPlaybacksAhead >= playing->size()) return;
    Prefetch((*playing)[index + kPlaybacksAhead].get(), kUsualPlaybackBytes);
    Prefetch((*playing)[index + kTargetsAhead]->Target().Get(), kUsualTargetBytes);
}

void DropDead() {
    std::erase_if(*playing, [](const auto& playback) {
        if (playback->IsAlive()) return false;
        playback->Stop(); // a sequence that lost its owner takes its steps with it
        return true;
    });
}

} // namespace

Tween Play(std::shared_ptr<Playback> playback) {
    if (!playback->IsAlive()) return {};
    playing->push_back(std::move(playback));
    return Tween(playing->back());
}

void Update() {
    DropDead();
    // The count is fixed before the loop, so a playback that a callback appends waits for the next
    // call. Indexing stays valid when that append reallocates the list, where an iterator would
    // not.
    const size_t count = playing->size();
    for (size_t i = 0; i < count; ++i) {
        PrefetchAfter(i);
        (*playing)[i]->Advance(Time::Delta(), Time::RealDelta());
    }
}

std::vector<Tween> TweensOf(const Ref<Object>& target) {
    std::vector<Tween> found;
    for (const auto& playback : *playing) {
        if (playback->Target() == target && playback->IsAlive()) found.emplace_back(playback);
    }
    return found;
}

int LiveCount() {
    return static_cast<int>(std::ranges::count_if(*playing, [](const auto& playback) { return playback->IsAlive(); }));
}

} // namespace engine::TweenSystem
