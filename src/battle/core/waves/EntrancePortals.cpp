#include "battle/core/waves/EntrancePortals.h"

#include "battle/core/paths/PathManager.h"
#include "battle/core/waves/EnemyEntrance.h"
#include "battle/core/waves/WaveManager.h"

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
