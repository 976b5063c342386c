#pragma once

#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/Recoil.h"

namespace battle {

/// Throws a boomerang along the road ahead of its tower, whenever something flies in that lane.
class BoomerangWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    void OnFrame() override;

private:
    Vec3 FirePosition() const { return firePoint ? firePoint->Position() : Position(); }
    Vec3 GetFireDirection() const;
    bool DetectAirEnemiesInPath(Vec3 direction) const;
    void Fire(Vec3 direction, int tileCount);

    OptionalRef<Transform> firePoint;
    float projectileSpeed = 1;
    float hitRadius = 0.5f;
    Vec3 detectionBoxSize{1};
    std::vector<Ref<Transform>> headParts;
    Recoil attackPulse{.scale = Vec3(0.08f), .scaleDuration = 0.2f};
    FIELDS(firePoint, projectileSpeed, hitRadius, detectionBoxSize, headParts, attackPulse)

    float critChance = 0;
};

} // namespace battle
