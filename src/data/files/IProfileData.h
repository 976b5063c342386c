#pragma once

#include "engine/core/Ref.h"

namespace data {

/// What the cloud save needs of the app-data facade.
class IProfileData {
public:
    virtual ~IProfileData() = default;
    /// May be empty.
    virtual engine::Ref<engine::SceneObject> RecoveryProfilePopup() const = 0;
};

} // namespace data
