#pragma once

#include "battle/turrets/items/detectors/PlacementChecker.h"
#include "engine/tween/Ease.h"

namespace battle {

class BaseTurret;
class ExtraRange;

/// Judges the spot under a held extra range: a tower that takes it, which it lifts to make room, or a free tile.
class ExtraRangePlacableDetector : public PlacementChecker {
public:
    void InitWithLayer(LayerMask ground) { Init(ground, rayDistance); }
    bool DetectCanPlace() override;
    std::string_view Refusal() const override;
    bool CanPlaceWithoutVisualUpdates();
    Ref<BaseTurret> CheckIfOnTurret() const;
    void ResetPreviousTurret();

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void Hover(Ref<BaseTurret> tower);
    void MoveModel(const BaseTurret& tower, float height) const;

    Ref<ExtraRange> extraRange;
    float turretHoverHeight = 0.45f;
    float turretHoverDuration = 0.24f;
    Ease turretHoverEase = Ease::OutCubic;
    FIELDS(extraRange, turretHoverHeight, turretHoverDuration, turretHoverEase)

    Ref<BaseTurret> previousTurret;
};

} // namespace battle
