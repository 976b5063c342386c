#pragma once

#include "battle/ground/placing/BaseMisc.h"
#include "data/enums/CardTypes.h"
#include "data/enums/StatTypes.h"

namespace battle {

class BaseTurret;
class ExtraRangePlacableDetector;
class RangeRadius;

/// A platform that raises the range of the tower on it. It is dropped under a tower, or on a free tile to wait for one.
class ExtraRange : public BaseMisc {
public:
    /// The piece on that position's cell, if any.
    static Ref<ExtraRange> FindUnder(Vec3 position);

    void Init() override;
    bool CanPlace() override;
    std::string_view Refusal() const override;
    Vec3 TryQualifiedPlacing() override;
    Task<> PlaceItem() override;

    bool Accepts(TurretType type) const;
    /// The tower's kind is accepted, and it has no bonus yet.
    bool CanAttachTo(Ref<BaseTurret> tower) const;
    /// Empty detaches.
    void SetTurret(Ref<BaseTurret> tower);
    Ref<BaseTurret> SelectedTurret() const { return selectedTurret; }
    bool UnderTurret() const { return static_cast<bool>(selectedTurret); }
    float StatModifier() const { return statModifier; }
    const std::vector<TurretType>& NonAcceptableTypes() const { return nonAcceptableTypes; }

    float GetCurrentTurretRange(const BaseTurret& tower) const;
    float GetNextLevelTurretRange(const BaseTurret& tower) const;
    void SetRadiusState(bool show, float radius, bool isExtra);
    void HideCircles();
    Vec3 GetCameraCenterOnBoard() const;
    void RemoveTurret() { ShrinkAndDestroy(); }

private:
    StatTypes RangeStatOf(const BaseTurret& tower) const;
    void OnRemoveSelectedTurret() { SetTurret({}); }
    void UpdateRangeVisuals();
    Task<> PlaceAnimationAsync();
    bool TryPlaceOnAvailableTile(const std::vector<Vec3>& tiles);

    Ref<ExtraRangePlacableDetector> placableDetector;
    StatTypes statType = StatTypes::AttackRange;
    StatTypes statTypeMortar = StatTypes::MaxAttackRange;
    std::vector<TurretType> nonAcceptableTypes;
    Ref<RangeRadius> rangeRadius;
    PlacementMotion placement{
        .liftDuration = 0.14f, .dropDuration = 0.14f, .scaleSettleDuration = 0.12f, .scaleRestDuration = 0.1f};
    Vec3 defaulLocalOffset{0, 0.22f, 1};
    Vec3 defaulLocalPosition{0};
    FIELDS(placableDetector, statType, statTypeMortar, nonAcceptableTypes, rangeRadius, placement, defaulLocalOffset,
           defaulLocalPosition)

    Ref<BaseTurret> selectedTurret;
    float statModifier = 1;
};

} // namespace battle
