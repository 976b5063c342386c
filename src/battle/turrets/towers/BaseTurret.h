#pragma once

#include "battle/damage/IStatProvider.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/ground/placing/ItemMotion.h"
#include "battle/turrets/towers/IBuffable.h"
#include "battle/turrets/towers/TurretDataDto.h"
#include "battle/turrets/towers/TurretStats.h"
#include "data/design/cards/ItemDefinitions.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class BaseDetector;
class BaseWeapon;
class ExtraRange;
class RangeRadius;

/// The base of every tower. Its live stats are those of its kind, raised by a support tower's buff while one reaches
/// it, and then by the bonus of the extra range that it stands on.
class BaseTurret : public DeckItem, public IStatProvider, public IBuffable {
public:
    Event<const StatList&> StatsChanged;
    /// With the view tier.
    Event<int> ViewLevelChanged;
    Event<> Placed;
    Event<bool, float> RangeVisibilityChanged;
    Event<> OnCheckDetect;
    /// In this order: the removal begins, its animation has ended, the object is destroyed.
    Event<> Removing;
    Event<> DeletedTurret;
    Event<Ref<BaseTurret>> Destroyed;

    void Init() override;
    bool CanPlace() override;
    std::string_view Refusal() const override;
    std::vector<Vec3> AllowedCells() const override;
    Vec3 TryQualifiedPlacing() override;
    void CheckDetect() override;
    Task<> PlaceItem() override;
    void CancelPLacement() override;
    /// Shows or hides the marker, with its drag handle, under a tower that stands on the board.
    void SetPlacementCheckerState(bool state) override;
    virtual void Initialize(const TurretItemData& data);
    /// One in-battle level up, to these stats of its kind.
    virtual void UpgradeTurret(const StatList& stats);
    virtual void RemoveTurret();

    data::TurretType TurretType() const { return turretType; }
    const TurretItemData& TurretData() const { return turretData; }
    /// It stands on road cells, and not on tiles.
    virtual bool StandsOnRoad() const { return false; }
    Ref<BaseWeapon> Weapon() const { return weapon; }
    Ref<BaseDetector> PlacementChecker() const { return placementChecker; }
    Ref<Transform> View() const { return view; }
    Ref<Transform> GetView() const override { return view; }
    const std::vector<Ref<SceneObject>>& UpgradeViews() const { return upgradeViews; }
    int UpgradeLevel() const { return level; }
    int ViewTier() const { return ViewTierOf(level); }
    /// The radius of its range circle.
    float Radius() const { return radius; }
    static float RangeModifier();
    ClassType GetClassType() const override { return classType; }
    void SetClassType(ClassType value) override;

    // Stats and buffs (BaseTurretStats.cpp).
    const StatList& TurretStats() const { return turretStats; }
    StatData GetStatOfType(StatTypes type) const override;
    float StatValueOf(StatTypes type) const { return StatValue(turretStats, type); }
    bool HasStat(StatTypes type) const { return FindStat(turretStats, type) != nullptr; }
    /// Replaces the live stats, and hands them to the weapon.
    virtual void SetTurretData(const StatList& stats);
    void ModifyStat(StatTypes type, float percent);
    /// Undoes `ModifyStat`.
    void RemoveStat(StatTypes type);
    /// The raise takes effect once the tower has landed on the piece.
    void ModifyStatExtraRange(StatTypes type, float percent);
    void ModifyRangeStat(float percent);
    void RemoveExtraRangeStats();
    /// Not empty exactly while it has an extra-range bonus.
    const std::vector<StatTypes>& ModifiedStats() const { return modifiedStats; }
    const std::vector<Ref<BuffDetector>>& BuffSources() const override { return buffSources; }
    bool IsBuffed() const override { return !buffSources.empty(); }
    /// Not while it crumbles.
    bool IsBuffable() const override { return turretData.isBuffable && !isBeingRemoved; }
    void Buff(Ref<BuffDetector> detector) override;
    void Debuff(Ref<BuffDetector> detector) override;
    /// Takes that support tower's present values in place of the buff that it has.
    void RenewBuff(const BaseTurret& support);
    void DetectBuffs();

    // Presentation (BaseTurretLooks.cpp).
    virtual void ActiveRangeRadius(bool active, float targetRadius);
    virtual void ActiveExtraRangeRadius(bool active, float targetRadius);
    void AnimateRadius(bool active, float targetRadius, bool isExtraRange);
    void ShowTurretInfo();
    Task<> PlaceAnimationAsync(Vec3 offset);
    void PlaySelectableIdleAnimation();
    void PlayMoveSelectedStateAnimation();
    void StopMoveStateAnimation();
    void ResetPosition();
    void PlayUpgradeAnimation();
    void PlayExtraRangeAnimation();
    Vec3 GetIncreasedOffset() const { return extraRangeTurretOffset; }
    static Vec3 GetDefaultOffset() { return Vec3(0); }
    virtual void RotateTowardsNearestRoad();
    bool ShouldFaceRoadDuringPlacement() const { return turretData.faceRoadOnSpawn && !IsBeingRestored(); }
    bool IsActivePlacementPreview() const;
    /// The player has selected it where it stands.
    bool IsInspected() const;

    void OnLateFrame() override;
    void OnDestroyed() override;

protected:
    /// Called for each entry whenever the stats change.
    virtual void SetStats(const StatData& /*stat*/) {}
    /// While a saved board is put back, on which every tower keeps the facing that it had.
    static bool IsBeingRestored();

    data::TurretType turretType = data::TurretType::None;
    OptionalRef<BaseWeapon> weapon;
    Ref<BaseDetector> placementChecker;
    OptionalRef<RangeRadius> rangeRadius;
    std::vector<Ref<SceneObject>> upgradeViews;
    Ref<Transform> view;

private:
    Task<> LandOn(Ref<ExtraRange> piece);
    Task<> LandOnGround();
    void LeaveExtraRange();
    void PreviewRange(bool canPlace);
    void HideCircles();
    void ShowViewTier();
    /// Where the model rests: higher on an extra range, also on one that gives this kind nothing.
    Vec3 RestOffset() const;
    void RebuildStats();
    bool RequireStat(StatTypes type) const;
    Task<> RaiseAfterLanding(StatRaise raise);
    void MarkModified(StatTypes type);

    OptionalRef<ParticleSystem> levelUpParticle, buffParticle, groundImpactEffect;
    float rayDistance = 10;
    float detectionRadius = 0.5f;
    /// Where the model is carried while the tower is held, from where it rests.
    Vec3 defaulLocalOffset{0, 0.22f, 1};
    Vec3 defaulLocalPosition{0};
    Vec3 extraRangeTurretOffset{0, 0.4f, 0};
    float selectedLiftAmount = 0.48f;
    float selectedLiftDuration = 0.24f;
    Ease selectedLiftEase = Ease::OutCubic;
    Vec3 selectableIdleShakeStrength{0.7f};
    float selectableIdleShakeDuration = 1.1f;
    int selectableIdleShakeVibrato = 4;
    float extraRangeLiftAmount = 0.3f;
    float extraRangeLiftDuration = 0.22f;
    Ease extraRangeLiftEase = Ease::OutCubic;
    float upgradeScaleOutDuration = 0.22f;
    float upgradeScaleInDuration = 0.24f;
    Ease upgradeScaleOutEase = Ease::InCubic;
    Ease upgradeScaleInEase = Ease::OutCubic;
    PlacementMotion placement;
    RemovalMotion removal;
    FIELDS(turretType, weapon, placementChecker, rangeRadius, upgradeViews, view, levelUpParticle, buffParticle,
           groundImpactEffect, rayDistance, detectionRadius, defaulLocalOffset, defaulLocalPosition,
           extraRangeTurretOffset, selectedLiftAmount, selectedLiftDuration, selectedLiftEase,
           selectableIdleShakeStrength, selectableIdleShakeDuration, selectableIdleShakeVibrato, extraRangeLiftAmount,
           extraRangeLiftDuration, extraRangeLiftEase, upgradeScaleOutDuration, upgradeScaleInDuration,
           upgradeScaleOutEase, upgradeScaleInEase, placement, removal)

    TurretItemData turretData;
    ClassType classType = ClassType::None;
    int level = 0;
    float radius = 0;
    /// The radius without the extra-range bonus.
    float baseRadius = 0;

    StatList typeStats;
    std::vector<StatRaise> buffRaises, rangeRaises;
    StatList turretStats;
    std::vector<StatTypes> modifiedStats;
    std::vector<Ref<BuffDetector>> buffSources;
    std::vector<TaskHandle> pendingRaises;

    Tween moveTween, shakeTween, dipTween;
    bool isInAirSelected = false;
    bool isBeingRemoved = false;
};

} // namespace battle
