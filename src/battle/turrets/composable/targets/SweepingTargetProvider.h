#pragma once

#include "battle/turrets/composable/WeaponModules.h"
#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"
#include "engine/physics/Shape.h"

namespace battle {

/// The base of the rules that look along a direction by sweeping a box, a few times a second. They also tell their
/// attack effect which way to shoot.
class SweepingTargetProvider : public BaseTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;
    void ClearTarget() override;

protected:
    struct Sighting {
        Ref<Hurtbox> hurtbox;
        float distance = 0;
    };

    /// Looks for a new `target` and `shotDirection`, which have been cleared.
    virtual void Refresh(const WeaponContext& context, const Transform& origin) = 0;
    /// Whether to look again before the interval is over.
    virtual bool IsRefreshUrgent() const { return !IsLiving(target.Lock()); }
    /// Those that may be targeted among the first `maxHits`, nearest first; the list is reused.
    const std::vector<Sighting>& Sweep(const Shape& box, Vec3 direction, float distance, TargetType kinds,
                                       size_t maxHits);
    /// Its unit direction on the ground; nothing for a vector that points up or down.
    static std::optional<Vec3> Flatten(Vec3 direction);

    OptionalRef<Transform> directionSource;
    ActiveRef<IKillable> target;
    Vec3 shotDirection{0};

private:
    OptionalRef<Transform> detectionOrigin;
    LayerMask targetLayer;
    float refreshInterval = 0.1f;
    FIELDS(detectionOrigin, directionSource, targetLayer, refreshInterval)

    double nextRefreshTime = 0;
    std::vector<Sighting> sightings;
};

} // namespace battle
