#pragma once

#include "foundation/Prelude.h"

namespace battle {

class EnemyEntrance;

/// Keeps the portals open while a wave spawns, except when a road card needs the view of the paths' ends.
class EntrancePortals : public Component {
public:
    void ShowEntranceVisuals();
    void HideEntranceVisuals();
    void SetRoadPlacementActive(bool active);

private:
    void Refresh();

    /// In the order of the paths.
    std::vector<Ref<EnemyEntrance>> portalSpawn;
    FIELDS(portalSpawn)

    bool entranceVisualsRequested = false;
    bool isRoadPlacementActive = false;
};

} // namespace battle
