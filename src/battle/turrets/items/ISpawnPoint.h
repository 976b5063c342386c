#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// A tower whose troops rally to a flag.
class ISpawnPoint {
public:
    virtual void SetFlagPoint(Ref<Transform> point) = 0;
    virtual Ref<Transform> GetFlagPoint() const = 0;
    virtual float GetFlagRange() const = 0;

protected:
    ~ISpawnPoint() = default;
};

} // namespace battle
