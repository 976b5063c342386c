/*
 * Keeps inactive copies of a template and looks for a free one on each request, making another
 * when none is found. objectList gives the search order, while _pooledObjects notes by id whether
 * a copy has been returned: HandOut clears that mark and BackToPool sets it. Copies destroyed
 * elsewhere leave empty references, which the late frame sweeps out at intervals.
 */
#include "foundation/pooling/ObjectPool.h"

#include "foundation/pooling/PoolableObject.h"

#include <algorithm>

namespace foundation {
namespace {

const Vec3 kParkingPlace{-1000, -1000, -1000};
constexpr int kCopiesPerFrame = 5;
constexpr int kMaxAttempts = 4;

void Warn(std::string_view what, std::string_view why) {
    Log::Warning(fmt::format("[ObjectPool] {} failed: {}", what, why));
}

} // namespace

REGISTER_COMPONENT(ObjectPool)

Task<> ObjectPool::Init() {
    objectList.clear();
    _pooledObjects.clear();
    // The pool may be destroyed during a wait, so its life is checked before each copy.
    for (int i = 0; i < count && IsAlive(); ++i) {
        CreateSceneObject();
        // The first copy is followed by a wait, then every fifth one: a count of 11 is made as 1,
        // 5 and 5.
        if (i % kCopiesPerFrame == 0) co_await NextFrame();
    }
}

void ObjectPool::CreateSceneObject() {
    try {
        const Ref<SceneObject> copy = targetObject.Instantiate(Owner());
        copy->GetTransform()->SetPosition(kParkingPlace);
        if (const auto poolable = copy->GetComponent<PoolableObject>()) poolable->pool = this;
        copy->SetActive(false);
        // Listed only after the steps above succeeded, because HandOut detects a failed creation
        // by the unchanged size of the list.
        objectList.push_back(copy);
        _pooledObjects[copy->Id()] = {copy, true};
    } catch (const std::exception& error) {
        Warn("CreateSceneObject", error.what());
    }
}

Ref<SceneObject> ObjectPool::HandOut(bool (*suits)(const SceneObject&)) {
    for (int attempt = 0; attempt < kMaxAttempts; ++attempt) {
        const Ref<SceneObject> copy = FindFreeCopy();
        if (copy) {
            // Cleared before activation, so that a return made while the copy wakes up is not
            // taken for a duplicate.
            _pooledObjects[copy->Id()].isParked = false;
            copy->SetParent({});
            copy->SetActive(true);
            if (suits(*copy)) return copy;
            if (!canGrow) return {};
        }
        const size_t copies = objectList.size();
        CreateSceneObject();
        if (objectList.size() == copies) return {}; // it has said why, and would only say so again
    }
    Warn("GetObject", "no usable copy of '" + targetObject.Path() + "' could be made");
    return {};
}

Ref<SceneObject> ObjectPool::FindFreeCopy() {
    // Being free depends on the active state, not on isParked, so a copy that was merely
    // deactivated can be handed out too.
    const auto isFree = [](const Ref<SceneObject>& copy) { return copy && !copy->IsActive() && !copy->IsDoomed(); };
    // Init may empty the list between two searches in one frame, hence the cap on the saved
    // position.
    auto found =
        std::find_if(objectList.begin() + std::min(searchedThisFrame, objectList.size()), objectList.end(), isFree);
    // A second pass from the start catches copies that were returned behind the saved position.
    if (found == objectList.end()) found = std::ranges::find_if(objectList, isFree);
    searchedThisFrame = found - objectList.begin();
    return found == objectList.end() ? nullptr : *found;
}

void ObjectPool::BackToPool(Ref<SceneObject> obj) {
    if (!obj) return;
    if (const auto poolable = obj->GetComponent<PoolableObject>()) poolable->PrepareForPooling();

    // An id without an entry gets a new one with isParked false, so that object is parked as well.
    Parking& parking = _pooledObjects[obj->Id()];
    if (parking.isParked) return;
    parking = {obj, true};
    if (obj->IsActive()) Park(*obj);
}

void ObjectPool::Park(SceneObject& copy) {
    try {
        copy.SetParent(Owner());
        copy.GetTransform()->SetPosition(kParkingPlace);
        copy.SetActive(false);
    } catch (const std::exception& error) {
        Warn("BackToPool", error.what());
    }
}

void ObjectPool::OnLateFrame() {
    searchedThisFrame = 0;
    if (Time::Now() - _lastCleanupTime < CleanupInterval) return;
    _lastCleanupTime = Time::Now();
    std::erase_if(_pooledObjects, [](const auto& entry) { return !entry.second.object; });
    std::erase_if(objectList, [](const Ref<SceneObject>& copy) { return !copy; });
}

} // namespace foundation
