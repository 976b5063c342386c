#pragma once

#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/visuals/LooseEffect.h"

namespace battle {

/// Once in its life, destroys the oldest of the towers that stand near it.
class RiftWalkerBoss : public BaseBoss {
public:
    void Init(const BossData& data, int path, const BossLevelData* levelRow) override;

private:
    void DoLogic() override;
    void DestroyTowers();

    float pushDuration = 0;
    float destructionRadius = 0;
    int turretCount = 0;
    Ref<SceneObject> pushEffect;
    float pushEffectDuration = 0;
    FIELDS(pushDuration, destructionRadius, turretCount, pushEffect, pushEffectDuration)

    bool isRemovingTurrets = false;
    bool canRemoveTurrets = true;
    LooseEffect rift;
};

} // namespace battle
