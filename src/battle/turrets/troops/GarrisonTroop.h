#pragma once

#include "battle/turrets/troops/BaseTroop.h"
#include "engine/tween/Ease.h"

namespace battle {

/// A troop that grows out of its tower before it sets off.
class GarrisonTroop : public BaseTroop {
public:
    int GetHealthBarLevel(int /*level*/) const override { return 1; }
    void Spawn(Ref<Transform> origin, Ref<Transform> flag) override;

private:
    float spawnDelay = 0.35f;
    float spawnScaleDuration = 0.24f;
    Ease spawnScaleEase = Ease::OutCubic;
    FIELDS(spawnDelay, spawnScaleDuration, spawnScaleEase)
};

} // namespace battle
