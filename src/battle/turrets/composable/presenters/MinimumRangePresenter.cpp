#include "battle/turrets/composable/presenters/MinimumRangePresenter.h"

#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/RangeRadius.h"

namespace battle {

REGISTER_COMPONENT(MinimumRangePresenter)

void MinimumRangePresenter::Attach(BaseTurret& tower) {
    if (!rangeDisplay) rangeDisplay = GetComponentInChildren<RangeRadius>(true);
    tower.StatsChanged.Subscribe(this, &MinimumRangePresenter::HandleStatsChanged);
    tower.RangeVisibilityChanged.Subscribe(this, &MinimumRangePresenter::HandleRangeVisibilityChanged);
    HandleStatsChanged(tower.TurretStats());
}

void MinimumRangePresenter::Detach(BaseTurret& tower) {
    tower.StatsChanged.Unsubscribe(this);
    tower.RangeVisibilityChanged.Unsubscribe(this);
    HandleRangeVisibilityChanged(false, 0);
}

void MinimumRangePresenter::HandleStatsChanged(const StatList& stats) {
    minimumRange = std::max(0.0f, StatValue(stats, StatTypes::MinAttackRnage));
}

void MinimumRangePresenter::HandleRangeVisibilityChanged(bool visible, float) {
    if (rangeDisplay) rangeDisplay->ActiveMinRange(visible, minimumRange);
}

} // namespace battle
