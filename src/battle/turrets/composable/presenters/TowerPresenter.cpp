#include "battle/turrets/composable/presenters/TowerPresenter.h"

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

REGISTER_COMPONENT(TowerPresenter)

void TowerPresenter::OnEnabled() {
    if (!owner) owner = GetComponentInParent<BaseTurret>();
    if (owner) Attach(*owner);
}

void TowerPresenter::OnDisabled() {
    if (owner) Detach(*owner);
}

} // namespace battle
