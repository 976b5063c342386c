#pragma once

#include "foundation/scene/SceneSingleton.h"

namespace monetization {

/// A manager that lasts for the whole run. When the boot scene is loaded again, its new copy removes itself.
template <class T>
class LastingManager : public foundation::SceneSingleton<T> {
public:
    void OnCreated() override {
        if (T::Instance() != this) return this->Owner()->Destroy();
        this->Owner()->KeepAcrossScenes();
    }
};

} // namespace monetization
