#pragma once

#include "battle/turrets/items/detectors/PlacementMarker.h"

namespace battle {

/// Keeps a held rally flag within reach of its tower, and on ground where troops can stand.
class FlagDetector : public PlacementMarker {
public:
    void Init(Ref<Transform> tower, float range);
    bool DetectCanPlace() const;
    /// Of its tower.
    bool IsWithinReach(Vec3 position) const;
    void OnFrame() override;

private:
    LayerMask safeLayer;
    float rayDistance = 10;
    FIELDS(safeLayer, rayDistance)

    float maxRange = 0;
    Ref<Transform> parent;
};

} // namespace battle
