#pragma once

#include "engine/scene/SceneObject.h"

#include <unordered_map>

namespace engine::detail {

/// Owns the scene objects, and keeps the lists of the components that have something to do at each step.
class World {
public:
    static World& Get();

    void StartStepping(Component& component);
    void StopStepping(Component& component);
    void Enlist(Component& component, size_t kind);
    void Delist(Component& component, size_t kind);
    void RunFirstFrames();
    void RunStep(StepKind kind);
    /// Calls a hook of every created component on an active object.
    void Broadcast(const std::function<void(Component&)>& call);

    void DestroyDoomed();
    void DestroyRoots(bool includingKept);

    /// By id. The tree holds plain pointers, which are cheap to shift when one of a thousand siblings leaves.
    std::unordered_map<int, std::shared_ptr<SceneObject>> objects;
    std::vector<SceneObject*> roots;
    std::vector<Ref<SceneObject>> doomedObjects;
    std::vector<Ref<Component>> doomedComponents;
    int lastObjectId = 0;

private:
    void CloseGaps(StepKind kind);

    /// In the order of enabling; a component that stops leaves a null.
    std::array<std::vector<Component*>, kStepKinds> stepping;
    std::array<size_t, kStepKinds> gaps{};
    std::vector<Ref<Component>> awaitingFirstFrame;
};

} // namespace engine::detail
