#pragma once

#include "battle/ground/placing/BaseMisc.h"
#include "battle/roads/RoadRules.h"
#include "data/enums/BoardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

class RoadMisalignmentHint;
class RoadPlaceDetector;

/// A road piece: laid by the board's set-up, or dragged onto the board by the player to lengthen an enemy path.
class Road : public BaseMisc {
public:
    /// Two ends that are nearer than this meet.
    static constexpr float kTouchDistance = 0.1f;

    /// True once the player holds a piece over the board, and false when it lies there or is given up.
    static Event<bool>& OnHeld();
    /// The player has laid a piece, which is about to settle.
    static Event<>& OnLaid();

    RoadType roadType = RoadType::None;
    bool isAssignedToPath = false;

    /// The way points; once the piece is on a path, the first is the one towards the hall.
    const std::vector<Ref<Transform>>& Points() const { return points; }
    /// One segment for each cell, in the same order.
    const std::vector<Ref<Transform>>& RoadObjects() const { return roadObjects; }
    Ref<Transform> GetEndPoint() const { return points.back(); }
    /// From the last end into the piece.
    Vec3 Direction() const { return points.at(points.size() - 2)->Position() - GetEndPoint()->Position(); }
    Ref<RoadPlaceDetector> Detector() const { return detector; }
    void RversePoint();
    /// Only for a piece that no path holds yet.
    void DeleteFirstPoint();

    void Init() override;
    float DeckItemDragRadius() const override;
    bool CanPlace() override { return rules.EvaluatePlacement(*this).isValid; }
    std::string_view Refusal() const override { return Refusals::Road; }
    void CheckDetect() override { RefreshPlacementState(); }
    /// Turns the piece until it fits an open end.
    Vec3 TryQualifiedPlacing() override;
    /// It turns at its own pace, whatever is asked.
    void AnimatedRotate(Ease ease, float duration) override;
    Task<> PlaceItem() override;
    void CancelPLacement() override;
    void SetPlacementCheckerState(bool state) override { ChangeDetectorState(state); }
    void ChangeDetectorState(bool state);
    void AnimateSpawnedPreview();
    void PlaceItemWithoutAnimation();

    void OnDisabled() override { ClearActiveMisalignmentHint(); }

private:
    bool RefreshPlacementState();
    void PointArrow();
    void UpdateMisalignmentHint(Ref<Road> blockedRoad);
    void ClearActiveMisalignmentHint();
    bool RotateAndCheck(Ref<Transform> pivot, Vec3 target);
    void Register();
    float GetPlacementAnimationDuration() const;
    void PlayRoadPlacementAnimation(Ref<Transform> segment, float startDelay, bool playImpact);
    void HideTileUnderRoad(Ref<Transform> segment) const;
    void HandleAnalyticEvent() const;

    std::vector<Ref<Transform>> points;
    std::vector<Ref<Transform>> roadObjects;
    /// The centres of the first and the last cell.
    Ref<Transform> startPivot, endPivot;
    Ref<RoadPlaceDetector> detector;
    Ref<RoadMisalignmentHint> misalignmentHint;
    Ref<SceneObject> roadArrowGuid;
    Ref<ParticleSystem> groundImpactEffect;
    RoadRules rules;
    float previewScaleDuration = 0.22f;
    Ease previewScaleEase = Ease::OutCubic;
    float previewSegmentStagger = 0.05f;
    float placementLiftDuration = 0.18f;
    float placementSettleDuration = 0.22f;
    Ease placementLiftEase = Ease::OutCubic;
    Ease placementSettleEase = Ease::OutCubic;
    float placementSegmentStagger = 0.07f;
    float placementCompletionPadding = 0.06f;
    float startYOffset = 0.4f;
    float endYOffset = 0;
    float tileHideRaycastHeight = 2;
    float roadRotationDuration = 0.24f;
    Ease roadRotationEase = Ease::OutCubic;
    FIELDS(roadType, points, roadObjects, startPivot, endPivot, detector, misalignmentHint, roadArrowGuid,
           groundImpactEffect, rules, previewScaleDuration, previewScaleEase, previewSegmentStagger,
           placementLiftDuration, placementSettleDuration, placementLiftEase, placementSettleEase,
           placementSegmentStagger, placementCompletionPadding, startYOffset, endYOffset, tileHideRaycastHeight,
           roadRotationDuration, roadRotationEase)

    /// The hint of another road, which this piece covers without meeting it.
    Ref<RoadMisalignmentHint> activeMisalignmentHint;
};

} // namespace battle
