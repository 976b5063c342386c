#pragma once

#include "battle/turrets/composable/presenters/TowerPresenter.h"

namespace battle {

/// Shows a tower's lane whenever its range is shown.
class DirectionalRangePresenter : public TowerPresenter {
private:
    void Attach(BaseTurret& tower) override;
    void Detach(BaseTurret& tower) override;
    void HandleRangeVisibilityChanged(bool visible, float /*radius*/) { rangeView->SetActive(visible); }

    Ref<SceneObject> rangeView;
    FIELDS(rangeView)
};

} // namespace battle
