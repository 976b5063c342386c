#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BaseTurret;

/// A garrison's rally point, which is valid while it lies within the flag range of the tower.
class GarrisonFlagController : public Component {
public:
    void Bind(Ref<BaseTurret> turret) { owner = turret; }
    void ApplyRange(float maxRange);
    bool ValidateCurrentFlag();
    /// Takes the nearest cell of road however far it is, and answers whether the flag is then valid.
    bool TrySelectNearestRoadPoint();
    void SetFlagPoint(Ref<Transform> roadPoint);
    void SetValidity(bool isValid);

    Ref<Transform> CurrentFlagPoint() const { return currentFlagPoint; }
    float FlagRange() const { return std::max(0.0f, baseRange + additionalRange); }
    bool HasValidFlag() const { return currentFlagPoint && !isOutOfRange; }
    bool IsOutOfRange() const { return isOutOfRange; }

    Event<bool> ValidityChanged;

private:
    Ref<Transform> currentFlagPoint;
    /// Shown while the flag is invalid.
    OptionalRef<SceneObject> sleepVfx;
    float additionalRange = 1;
    FIELDS(currentFlagPoint, sleepVfx, additionalRange)

    Ref<BaseTurret> owner;
    float baseRange = 0;
    bool isOutOfRange = false;
};

} // namespace battle
