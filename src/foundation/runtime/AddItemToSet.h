#pragma once

#include "foundation/runtime/RuntimeVariables.h"

namespace foundation {

/// Spare: keeps its item in a runtime set, once, while it is enabled.
template <class T>
class AddItemToSet : public Component {
public:
    void ExecuteAssign() {
        if (!set->Contains(item)) set->List.push_back(item);
    }

    void OnEnabled() override { ExecuteAssign(); }
    void OnFirstFrame() override {
        if (disableAfterFirstAdding) SetActive(false);
    }
    void OnDisabled() override {
        if (!dontRemoveWhenDisabled) set->Remove(item);
    }
    void OnDestroyed() override { set->Remove(item); }

private:
    T item{};
    Asset<SORuntimeSet<T>> set;
    bool dontRemoveWhenDisabled = false;
    bool disableAfterFirstAdding = false;
    FIELDS(item, set, dontRemoveWhenDisabled, disableAfterFirstAdding)
};

/// Spare: the same for a set that it starts to load when it is created. It does not look whether the item is there
/// already.
template <class T>
class AddItemToSetRef : public Component {
public:
    /// Does nothing before the component has been created.
    Task<> ExecuteAssign() {
        co_await load.Join();
        if (set) set->List.push_back(item);
    }

    void OnCreated() override { load = Start(Load()); }
    void OnEnabled() override { Start(ExecuteAssign()); }
    void OnDisabled() override {
        if (set) return set->Remove(item);
        Start(RemoveOnceLoaded());
    }

private:
    Task<> Load() { set = co_await LoadAssetAsync<SORuntimeSet<T>>(setRef); }
    Task<> RemoveOnceLoaded() {
        co_await load.Join();
        if (set) set->Remove(item);
    }

    T item{};
    std::string setRef;
    FIELDS(item, setRef)

    TaskHandle load;
    Asset<SORuntimeSet<T>> set;
};

using AddTransformToSet = AddItemToSet<Ref<Transform>>;
using AddTransformToSetRef = AddItemToSetRef<Ref<Transform>>;

} // namespace foundation
