#pragma once

#include <deque>

#include "data/enums/CurrencyType.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
}

namespace app {
class RewardView;
}

namespace battle {

class SuctionPipe;

/// Shows each print that an enemy drops being sucked into a pipe at the screen's edge, one after another and on real
/// time. It only shows: the print is already earned.
class BlueprintDropController : public Component {
public:
    /// Builds the overlay under the nearest canvas, once.
    void Initialize();
    void PresentReward(Vec3 worldPosition, const RewardItemDTO& item);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    struct PendingBlueprintDrop {
        Vec3 WorldPosition;
        RewardItemDTO Reward;
    };

    void BuildView();
    void HandleRewardGranted(const RewardItemDTO& item, SinkSourceReason reason, Vec3 position);
    Task<> ProcessQueue();
    Task<> PlayDrop(PendingBlueprintDrop drop);
    Ref<RectTransform> CreateIcon(const RewardItemDTO& item, Vec2 point);
    Task<> AnimateRise(Ref<RectTransform> icon, Vec2 from, Vec2 to);
    Task<> AnimateSuction(Ref<RectTransform> icon, Vec2 from);
    Vec2 WorldToOverlayPoint(Vec3 worldPosition) const;
    Vec2 ClampItemPoint(Vec2 point) const;
    Vec2 ItemReach() const;
    void ResetPresentation();

    float itemPopDuration = 0.16f;
    float itemRiseDuration = 0.52f;
    float pipeEnterDuration = 0.3f;
    float suctionDuration = 0.38f;
    float pipeGulpDuration = 0.22f;
    float pipeExitDuration = 0.26f;
    float itemSize = 98;
    float flightCurveBulge = 84;
    float flightCurveEndOffset = 44;
    FIELDS(itemPopDuration, itemRiseDuration, pipeEnterDuration, suctionDuration, pipeGulpDuration, pipeExitDuration,
           itemSize, flightCurveBulge, flightCurveEndOffset)

    std::deque<PendingBlueprintDrop> pendingDrops;
    Ref<RectTransform> overlayRoot;
    Ref<SuctionPipe> pipe;
    Ref<app::RewardView> activeRewardView;
    bool initialized = false;
    bool processingQueue = false;
};

} // namespace battle
