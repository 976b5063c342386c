#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

/// Spare: the Vulcan fights with `VulcanDirectDamageEffect`. A rapid gun that hits the closest enemy directly; its
/// stream of bullets is only for show.
class VulkanWeapon : public TurningWeapon {
public:
    void OnFrame() override;

private:
    void Fire();

    std::vector<Ref<Transform>> rotatingBarrels;
    Ref<SceneObject> particle;
    float attackShakeDuration = 0.08f;
    float attackPositionShake = 0.01f;
    float attackRotationShake = 0.06f;
    int attackShakeVibrato = 1;
    Ease attackShakeEase = Ease::InOutSine;
    float barrelRotationAngle = 360;
    float barrelRotationDuration = 0.28f;
    FIELDS(rotatingBarrels, particle, attackShakeDuration, attackPositionShake, attackRotationShake, attackShakeVibrato,
           attackShakeEase, barrelRotationAngle, barrelRotationDuration)
};

} // namespace battle
