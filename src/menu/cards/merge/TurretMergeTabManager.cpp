#include "menu/cards/merge/TurretMergeTabManager.h"

#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace menu {

REGISTER_COMPONENT(TurretMergeTabManager)

std::vector<Ref<UnlockedTowerView>> TurretMergeTabManager::GetTurretsView(TurretType type, RarityType rank) const {
    return FindCardViews<UnlockedTowerView>(type, rank);
}

} // namespace menu
