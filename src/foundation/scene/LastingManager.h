#pragma once

#include "foundation/Prelude.h"

namespace foundation {

/// A manager that lasts for the whole run. When the boot scene is loaded again, its new copy removes itself.
template <class T>
class LastingManager : public Component {
public:
    /// Empty until one has been created; callers skip their report then, so this does not warn.
    static Ref<T> Instance() { return live; }
    static bool IsExist() { return bool(live); }

    void OnCreated() override {
        if (live) return Owner()->Destroy();
        live = static_cast<T*>(this);
        Owner()->KeepAcrossScenes();
    }

private:
    static inline Ref<T> live;
};

} // namespace foundation
