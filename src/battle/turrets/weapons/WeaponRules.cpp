/*
 * Small rules that take plain values and keep no state, for weapons to call wherever they need
 * them.
 */
#include "battle/turrets/weapons/WeaponRules.h"

#include "battle/enemies/movement/IgniteStatus.h"

namespace battle {

namespace {
constexpr float kCriticalFactor = 2;
constexpr float kLeastGustForce = 0.4f;
constexpr float kGustForceDivisor = 10;
constexpr float kPastTheHit = 0.01f;
} // namespace

CalculateDamage::Roll RollTowerHit(float damage, float critChance) {
    // The chance is a percentage. Zero is tested first, for a draw of exactly 0 would otherwise
    // pass as critical.
    const bool isCrit = critChance > 0 && Random::Range(0.0f, 100.0f) <= critChance;
    return {isCrit ? damage * kCriticalFactor : damage, isCrit};
}

float GustForce(float push, int cardLevel) {
    // The logarithm flattens the gain: a push of 2 gives 0.4 at level 0 and about 0.54 at level 1.
    return push * std::log(static_cast<float>(cardLevel + 1)) / kGustForceDivisor + kLeastGustForce;
}

int CountRoadCells(Ray ray, float stepLength, LayerMask roadLayer, int most) {
    int cells = 0;
    for (; cells < most; ++cells) {
        const std::optional<RaycastHit> hit = Physics::Raycast(ray, stepLength, roadLayer);
        if (!hit) break;
        // Starts the next ray just beyond this hit, so that the same surface is not counted again.
        ray.origin = hit->point + Normalized(ray.direction) * kPastTheHit;
    }
    return cells;
}

Ref<IgniteStatus> BurnStatusOf(const IKillable& unit) {
    const Ref<SceneObject> object = unit.GetTransform()->Owner();
    const Ref<IgniteStatus> burn = object->GetComponent<IgniteStatus>();
    return burn ? burn : object->AddComponent<IgniteStatus>();
}

} // namespace battle
