#pragma once

#include "foundation/Prelude.h"

#include <unordered_map>

namespace foundation {

/// Makes copies of one template in advance, hands them out and takes them back. A parked copy is an inactive child
/// of the pool, far outside the world. Its errors are warnings in the engine's log and never reach the caller.
class ObjectPool : public Component {
public:
    /// Makes `count` copies, a few in each frame. Copies of an earlier call are forgotten.
    Task<> Init();
    void SetCount(int value) { count = value; }
    /// For a pool that is made in code.
    void SetTargetObject(Prefab value) { targetObject = std::move(value); }

    /// Activates an inactive copy, or a new one, at the scene's root and still at the parking place, and gives
    /// the component on its root. The caller places it.
    template <class T>
    Ref<T> GetObject() {
        const auto hasComponent = [](const SceneObject& copy) { return static_cast<bool>(copy.GetComponent<T>()); };
        const Ref<SceneObject> copy = HandOut(hasComponent);
        return copy ? copy->GetComponent<T>() : Ref<T>();
    }
    void BackToPool(Ref<SceneObject> obj);
    /// Makes one parked copy.
    void CreateSceneObject();

    void OnLateFrame() override;

private:
    static constexpr float CleanupInterval = 5;

    struct Parking {
        Ref<SceneObject> object;
        bool isParked = false;
    };

    Ref<SceneObject> HandOut(bool (*suits)(const SceneObject&));
    Ref<SceneObject> FindFreeCopy();
    void Park(SceneObject& copy);

    Prefab targetObject;
    int count = 0;
    /// Whether to try a further copy when one lacks the component asked for. A pool that runs dry grows regardless.
    bool canGrow = false;
    FIELDS(targetObject, count, canGrow)

    std::vector<Ref<SceneObject>> objectList;
    /// A frame's next search goes on from here, so that a burst does not walk the busy copies again and again.
    size_t searchedThisFrame = 0;
    /// By object id. An entry stays while its copy is out, so that a round trip allocates nothing.
    std::unordered_map<int, Parking> _pooledObjects;
    double _lastCleanupTime = 0;
};

} // namespace foundation
