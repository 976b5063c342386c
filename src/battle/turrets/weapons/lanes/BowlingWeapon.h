#pragma once

#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/Recoil.h"

namespace battle {

/// Looks down each straight stretch of road around it, and rolls a stunning ball at the first enemy that it sees.
class BowlingWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    void Action() override;
    void OnFrame() override;

    /// How many cells of road follow one another in that direction.
    int DetectConnectedRoads(Vec3 origin, Vec3 direction, float stepLength) const;

private:
    Ref<Hurtbox> DetectTargetsForFirePoints() const;
    void ShootFromFirePoints(const Hurtbox& target);
    void FlapDoor() const;

    Ref<Transform> firePoint;
    /// In world space, in the order in which they are tried.
    std::vector<Vec3> firePointDirections;
    std::vector<Ref<Transform>> bodies, doorParents;
    LayerMask roadLayer;
    Vec3 doorClosedScale{1, 0.2f, 1};
    float doorPulseDuration = 0.22f;
    int doorPulseLoops = 2;
    Ease doorPulseEase = Ease::InOutSine;
    Recoil bodyPulse{.scale = {0.06f, 0.06f, 0}, .scaleDuration = 0.18f};
    FIELDS(firePoint, firePointDirections, bodies, doorParents, roadLayer, doorClosedScale, doorPulseDuration,
           doorPulseLoops, doorPulseEase, bodyPulse)

    float stunDuration = 0;
};

} // namespace battle
