#pragma once

#include "battle/turrets/composable/presenters/TowerPresenter.h"
#include "data/design/StatData.h"

namespace battle {

class RangeRadius;

/// Spare: `TurretMortar` shows its ring itself. Shows the inner ring of a tower that cannot hit what is close.
class MinimumRangePresenter : public TowerPresenter {
private:
    void Attach(BaseTurret& tower) override;
    void Detach(BaseTurret& tower) override;
    void HandleStatsChanged(const StatList& stats);
    void HandleRangeVisibilityChanged(bool visible, float radius);

    OptionalRef<RangeRadius> rangeDisplay;
    FIELDS(rangeDisplay)

    float minimumRange = 0;
};

} // namespace battle
