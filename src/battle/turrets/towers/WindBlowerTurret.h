#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

/// The wind blower, which also shows the lane down which it blows.
class WindBlowerTurret : public BaseTurret {
public:
    void ActiveRangeRadius(bool active, float targetRadius) override;

private:
    Ref<SceneObject> rangeView;
    FIELDS(rangeView)
};

} // namespace battle
