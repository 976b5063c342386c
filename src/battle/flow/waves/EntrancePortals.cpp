#include "battle/flow/waves/EntrancePortals.h"

#include "battle/flow/waves/EnemyEntrance.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/roads/PathManager.h"

namespace battle {

REGISTER_COMPONENT(EntrancePortals)

void EntrancePortals::ShowEntranceVisuals() {
    entranceVisualsRequested = true;
    Refresh();
}

void EntrancePortals::HideEntranceVisuals() {
    entranceVisualsRequested = false;
    Refresh();
}

void EntrancePortals::SetRoadPlacementActive(bool active) {
    isRoadPlacementActive = active;
    Refresh();
}

void EntrancePortals::Refresh() {
    const bool areShown = entranceVisualsRequested && !isRoadPlacementActive;
    for (int path = 0; path < std::ssize(portalSpawn); ++path) {
        const bool exists = WaveManager::IsPathAvailable(PathManager::Instance()->GetEndPosition(path));
        portalSpawn[path]->Init(path);
        portalSpawn[path]->SetOpen(areShown && exists);
    }
}

} // namespace battle
