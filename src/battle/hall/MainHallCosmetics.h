#pragma once

#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace battle {

class MainHallWeaponVisual;

struct CosmeticCannon {
    /// The part that turns.
    Ref<Transform> aimRoot;
    OptionalRef<Transform> firePoint;
    ProjectileType projectileType = ProjectileType::MainHallSideCannon;
    /// Where the barrel points, in the aim root's space.
    Vec3 localAimDirection = kForward;
    Vec3 aimRotationOffsetEuler{0};
    FIELDS(aimRoot, firePoint, projectileType, localAimDirection, aimRotationOffsetEuler)

    Ref<MainHallWeaponVisual> visual;
    Quat defaultAimRotation = kNoRotation;
};

/// The main hall's side cannons and radars, which harm nobody. They are found by name, so any building model serves.
class MainHallCosmetics : public Component {
public:
    void DiscoverAndCacheCosmetics(Ref<SceneObject> model);
    void RotateCosmeticCannonsToFaceTarget(Vec3 target);
    /// `share` is how much of the way back they turn.
    void RotateCosmeticCannonsToDefault(float share);
    void FireCosmeticCannons(Ref<Transform> target);
    void RotateRadars(bool isHealing);

    const std::vector<CosmeticCannon>& Cannons() const { return cosmeticCannons; }

private:
    void FindParts(Ref<SceneObject> model);
    void FireShot(const CosmeticCannon& cannon, Ref<Transform> target) const;

    bool autoFindCosmeticParts = true;
    std::string sideCannonNameMarker = "Mainhall-SideCannon";
    std::string radarNameMarker = "Satellite";
    std::vector<CosmeticCannon> cosmeticCannons;
    std::vector<Ref<Transform>> radarRotators;
    float cosmeticCannonAimRotationSpeed = 5;
    bool spawnCosmeticCannonProjectiles = true;
    float cosmeticProjectileSpeed = 8;
    float cosmeticProjectileMaxLifetime = 3;
    float cosmeticProjectileArriveDistance = 0.05f;
    Vec3 radarRotationAxis = kUp;
    float radarRotationDegreesPerSecond = 70;
    float radarHealingSpeedMultiplier = 2;
    FIELDS(autoFindCosmeticParts, sideCannonNameMarker, radarNameMarker, cosmeticCannons, radarRotators,
           cosmeticCannonAimRotationSpeed, spawnCosmeticCannonProjectiles, cosmeticProjectileSpeed,
           cosmeticProjectileMaxLifetime, cosmeticProjectileArriveDistance, radarRotationAxis,
           radarRotationDegreesPerSecond, radarHealingSpeedMultiplier)
};

} // namespace battle
