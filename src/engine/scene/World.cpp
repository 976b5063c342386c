/*
 * Runs the components' hooks at each kind of step and carries out the destruction of objects and
 * components. StartStepping puts a component into the list of each step it takes part in, and
 * RunStep walks such a list after giving newcomers their first frame. Hooks may start, stop or
 * doom components in the middle of a walk, so the lists are walked by index, a stopped component
 * leaves a null in its slot, and doomed things wait for DestroyDoomed.
 */
#include "engine/scene/World.h"

#include "engine/core/Prefetch.h"
#include "engine/core/RunState.h"
#include "engine/scene/Scenes.h"

namespace engine::detail {

namespace {
RunState<World> world;

constexpr size_t kSlotsForEachGap = 8;
constexpr size_t kSlotsAhead = 12;
constexpr size_t kHookSlotsAhead = kSlotsAhead / 2;
constexpr std::array<void (Component::*)(), kStepKinds> kStepHooks = {&Component::OnFrame, &Component::OnLateFrame,
                                                                      &Component::OnFixedStep};

void PrefetchAfter(Component* const* slot, StepKind kind) {
    // Reads without a bounds check: the caller must make sure that kSlotsAhead more slots exist.
    // The nearer slot used for the fixed step is then in range too.
    Prefetch(slot[kSlotsAhead]);
    if (kind == kFixedStep && slot[kHookSlotsAhead]) slot[kHookSlotsAhead]->PrefetchFixedStep();
}
} // namespace

World& World::Get() {
    return *world;
}

void World::StartStepping(Component& component) {
    // A component that stops and starts again before its first frame is queued twice;
    // RunFirstFrames skips the second entry because hadFirstFrame is set by then.
    if (!component.hadFirstFrame) awaitingFirstFrame.emplace_back(&component);
    for (size_t kind = 0; kind < kStepKinds; ++kind) {
        if (component.hasStep[kind]) Enlist(component, kind);
    }
}

void World::StopStepping(Component& component) {
    for (size_t kind = 0; kind < kStepKinds; ++kind) {
        if (component.hasStep[kind]) Delist(component, kind);
    }
}

void World::Enlist(Component& component, size_t kind) {
    component.stepSlot[kind] = int(stepping[kind].size());
    stepping[kind].push_back(&component);
}

void World::Delist(Component& component, size_t kind) {
    // Erasing the slot would shift the later components, making their stepSlot wrong and upsetting
    // a RunStep in progress.
    stepping[kind][size_t(component.stepSlot[kind])] = nullptr;
    ++gaps[kind];
}

void World::RunFirstFrames() {
    // The size is read anew on each turn, so components started by a first-frame hook get their
    // own first frame in this same pass.
    for (size_t i = 0; i < awaitingFirstFrame.size(); ++i) {
        Component* component = awaitingFirstFrame[i].Get();
        if (!component || !component->running || component->hadFirstFrame) continue;
        component->hadFirstFrame = true;
        component->Call(&Component::OnFirstFrame);
    }
    awaitingFirstFrame.clear();
}

void World::RunStep(StepKind kind) {
    RunFirstFrames();
    CloseGaps(kind);
    const std::vector<Component*>& list = stepping[kind];
    // Taken before the walk, so a component enlisted by a hook waits for the next run of this
    // step. One that is delisted before its turn reads as null below and is skipped.
    const size_t count = list.size();
    for (size_t i = 0; i < count; ++i) {
        if (i + kSlotsAhead < count) PrefetchAfter(&list[i], kind);
        if (Component* component = list[i]) component->Call(kStepHooks[kind]);
    }
}

void World::CloseGaps(StepKind kind) {
    std::vector<Component*>& list = stepping[kind];
    // Renumbering touches every component, which costs far more than stepping over a few gaps.
    if (gaps[kind] * kSlotsForEachGap <= list.size()) return;
    gaps[kind] = 0;
    std::erase(list, nullptr);
    for (size_t i = 0; i < list.size(); ++i)
        list[i]->stepSlot[kind] = int(i);
}

void World::Broadcast(const std::function<void(Component&)>& call) {
    for (const Ref<Component>& component : Scenes::FindAll<Component>()) {
        if (component && component->created) RunGuarded(component, [&] { call(*component); });
    }
}

void World::DestroyDoomed() {
    while (!doomedObjects.empty() || !doomedComponents.empty()) {
        // Taking the list out first lets the hooks that run here doom more components; the outer
        // loop picks those up.
        for (const Ref<Component>& component : std::exchange(doomedComponents, {})) {
            if (component) component->Owner()->RemoveNow(*component);
        }
        for (const Ref<SceneObject>& object : std::exchange(doomedObjects, {})) {
            if (object) object->DestroyNow();
        }
    }
}

void World::DestroyRoots(bool includingKept) {
    // A leaving object's hooks may make or detach others, so this repeats until none is left.
    while (true) {
        std::vector<Ref<SceneObject>> leaving;
        for (const auto& root : roots) {
            if (includingKept || !root->keptAcrossScenes) leaving.emplace_back(root);
        }
        if (leaving.empty()) break;
        // All hooks run before any reference lapses, so the order of the roots does not matter to them.
        for (const auto& root : leaving)
            root->SetActive(false);
        for (const auto& root : leaving)
            root->SayFarewell();
        for (const auto& root : leaving) {
            // Destroying an earlier root may have taken this one along, so the reference is
            // checked again.
            if (root) root->DestroyNow();
        }
    }
    DestroyDoomed();
}

} // namespace engine::detail
