#pragma once

#include "data/rewards/Reward.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
}

namespace app {
class RewardView;
}

namespace menu {

/// The roulette's endless row of tiles under its pointer. It drifts, follows a drag, and spins to a given reward.
/// A tile that leaves on one side comes back on the other, as the next reward of the cycle.
class RouletteStrip : public Component, public IDragHandler {
public:
    /// False, with an error, when the template has no tiles.
    bool SetupPool(std::vector<Reward> wheelRewards);
    /// Ends when that reward's tile stands under the pointer and has pulsed. The strip then rests until `Release`.
    Task<> SpinTo(int rewardIndex);
    void Release();
    Ref<app::RewardView> CenteredTile() const;

    void OnFrame() override;
    void OnDisabled() override { EndRouletteDrag(); }
    /// The pager would take a sideways drag before it reaches the strip, so it is switched off as the finger lands.
    void OnPotentialDrag(PointerEvent&) override;
    /// An upward or downward drag is left to the shop's list.
    bool WantsDrag(const PointerEvent& event) const override;
    void OnDrag(PointerEvent& event) override;

private:
    struct PoolItem {
        Ref<app::RewardView> View;
        float x = 0;
        int RewardIndex = 0;
    };

    void ApplyReward(PoolItem& tile, int rewardIndex);
    int FindTargetPoolIndex(int rewardIndex) const;
    int GetClosestPoolIndexToCenter() const;
    int NormalizeRewardIndex(int index) const;
    bool CanAutoScroll() const;
    void PauseAutoScroll() { autoScrollPaused = true; }
    void HandleMovement();
    void Move(float deltaX);
    void HandleLooping();
    void UpdatePointerTick(float deltaX);
    void EndRouletteDrag();
    float Step(float speed) const { return Time::Delta() * speed * lastDirection; }
    Task<> HandleSpin();
    Task<> SettleWithOvershoot();
    Task<> FinishSpin();

    std::vector<Ref<app::RewardView>> roulettesInThePool;
    Ref<RectTransform> viewport;
    Ref<Transform> pointerHolder;
    Vec2 rewardInfoPopupOffset{0, 60};
    float pointerTickAngle = 12;
    float pointerTickDuration = 0.08f;
    float selectedItemScale = 1.12f;
    float selectedItemScaleDuration = 0.18f;
    float dragSensitivity = 1;
    float inertia = 6;
    float autoScrollSpeed = 40;
    float spinAcceleration = 120;
    float spinMaxSpeed = 900;
    float spinHoldTime = 1.2f;
    float spinDeceleration = 140;
    float spinSettleSpeed = 50;
    float centerThreshold = 10;
    float settleOvershootDistance = 18;
    float settleOvershootDuration = 0.12f;
    float settleReturnDuration = 0.16f;
    float itemSpacing = 220;
    FIELDS(roulettesInThePool, viewport, pointerHolder, rewardInfoPopupOffset, pointerTickAngle, pointerTickDuration,
           selectedItemScale, selectedItemScaleDuration, dragSensitivity, inertia, autoScrollSpeed, spinAcceleration,
           spinMaxSpeed, spinHoldTime, spinDeceleration, spinSettleSpeed, centerThreshold, settleOvershootDistance,
           settleOvershootDuration, settleReturnDuration, itemSpacing)

    std::vector<Reward> rewards;
    std::vector<PoolItem> pool;
    /// The tile that a spin stops on; set for as long as the strip spins or shows its result.
    std::optional<int> targetIndex;
    int centeredPoolIndex = -1;
    /// The glide after a drag, in layout units a frame.
    float velocityX = 0;
    float lastDirection = -1;
    float settleOffset = 0;
    /// A finger that landed on the strip is still down.
    bool isDragging = false;
    bool autoScrollPaused = false;
    Sequence pointerKick;
};

} // namespace menu
