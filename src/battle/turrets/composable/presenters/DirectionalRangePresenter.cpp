#include "battle/turrets/composable/presenters/DirectionalRangePresenter.h"

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

REGISTER_COMPONENT(DirectionalRangePresenter)

void DirectionalRangePresenter::Attach(BaseTurret& tower) {
    tower.RangeVisibilityChanged.Subscribe(this, &DirectionalRangePresenter::HandleRangeVisibilityChanged);
}

void DirectionalRangePresenter::Detach(BaseTurret& tower) {
    tower.RangeVisibilityChanged.Unsubscribe(this);
    rangeView->SetActive(false);
}

} // namespace battle
