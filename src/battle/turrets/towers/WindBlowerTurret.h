#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

/// Spare: the wind blower is a `StandardTurret`, and a `DirectionalRangePresenter` shows its lane. Here the tower shows
/// it itself.
class WindBlowerTurret : public BaseTurret {
public:
    void ActiveRangeRadius(bool active, float targetRadius) override;

private:
    Ref<SceneObject> rangeView;
    FIELDS(rangeView)
};

} // namespace battle
