#pragma once

#include "engine/core/RunState.h"
#include "engine/scene/Scenes.h"

namespace foundation {

void WarnOfMissingSingleton(const std::type_info& type);

/// The base of a manager that exists once. It is looked for at most once for each scene load, so one that is missing
/// or inactive at the first access stays out of reach until the next load.
template <class T>
class SceneSingleton : public engine::Component {
public:
    /// Empty, after one warning, when the scene has none.
    static engine::Ref<T> Instance() { return instance ? instance : Search(); }
    /// Whether an instance has been found and still lives. It never searches.
    static bool IsExist() { return static_cast<bool>(instance); }

private:
    static engine::Ref<T> Search() {
        const int load = engine::Scenes::LoadCount();
        if (std::exchange(*searchedLoad, load) == load) return {};
        instance = engine::Scenes::Find<T>();
        if (!instance) WarnOfMissingSingleton(typeid(T));
        return instance;
    }

    static inline engine::Ref<T> instance;
    static inline engine::RunState<std::optional<int>> searchedLoad;
};

} // namespace foundation
