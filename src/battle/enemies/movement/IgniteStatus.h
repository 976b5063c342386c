#pragma once

#include "battle/damage/IKillable.h"

namespace battle {

class EnemyVfxController;

/// Burns its unit once a second. Every enemy and boss template has one, which is enabled only while it burns.
class IgniteStatus : public Component {
public:
    /// A new burn replaces the time left and the numbers of a running one, whose rhythm goes on.
    void Apply(Ref<IKillable> victim, float damagePerSecond, float duration, float criticalChance, ClassType classType,
               const DamageSourceInfo& source = {});
    void StopIgnite();
    bool IsBurning() const { return isActive; }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    static constexpr float TickInterval = 1.0f;

    bool HasLivingTarget() const { return target && !target->IsDead(); }
    void Tick();

    Ref<IKillable> target;
    Ref<EnemyVfxController> vfxController;
    float remainingDuration = 0;
    float tickTimer = 0;
    float damagePerTick = 0;
    float critChance = 0;
    ClassType sourceClassType = ClassType::None;
    DamageSourceInfo damageSource;
    bool isActive = false;
};

} // namespace battle
