#pragma once

#include "foundation/scene/SceneSingleton.h"

namespace foundation {

/// The base of a component that exists once and destroys the scene object of a duplicate. Every access searches the
/// scene while there is none, so use it only for what normally exists.
template <class T>
class SingletonComponent : public engine::Component {
public:
    /// Empty, with a warning, when the scene has none.
    static engine::Ref<T> Instance() {
        if (!TryGetInstance()) WarnOfMissingSingleton(typeid(T));
        return instance;
    }
    static engine::Ref<T> TryGetInstance() {
        if (!instance) instance = engine::Scenes::Find<T>();
        return instance;
    }
    /// It never searches.
    static bool IsExist() { return static_cast<bool>(instance); }

    /// A subclass that overrides this calls it first.
    void OnCreated() override {
        if (TryGetInstance() && instance != this) Owner()->Destroy();
    }

protected:
    /// Never replaces a living instance.
    static void SetInstance(engine::Ref<T> newInstance) {
        if (!instance) instance = newInstance;
    }

private:
    static inline engine::Ref<T> instance;
};

} // namespace foundation
