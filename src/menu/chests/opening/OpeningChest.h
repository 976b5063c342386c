#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "engine/tween/Curve.h"
#include "engine/tween/Sequence.h"

namespace engine {
class ParticleSystem;
}

namespace app {
class ChestIconView;
}

namespace menu {

/// The chest of the opening presentation: it crouches, hops, bursts open before its turning glow, and pulses for each
/// reward. It rests at the origin of its parent.
class OpeningChest : public Component {
public:
    void ShowClosed(const Sprite& closedIcon);
    Sequence PlayChestOpenAnimation(const Sprite& openIcon);
    void PlayChestPunch();
    void Stop() const { chestTween.Stop(); }

    void OnBound() override;
    void OnFrame() override;

private:
    void ShowSprite(const Sprite& icon, const std::string& context);
    void Open(const Sprite& openIcon);
    /// Appends one phase of the hop.
    void AddPhase(float seconds, Vec3 scale, Vec2 offset, float tilt, const Easing& easing);

    Ref<app::ChestIconView> chestIconView;
    Ref<Transform> glowEffectTransform;
    Ref<ParticleSystem> openBurst;
    Ref<ParticleSystem> rewardBurst;
    /// Only its direction counts.
    Vec2 jumpEndValue{0, 1};
    float jumpPower = 0;
    /// Otherwise the hop takes the duration and the curve below, and waits only for its own delay.
    bool useUIMotionConfig = true;
    float jumpDuration = 0;
    Curve jumpEaseType;
    float jumpDelay = 0;
    /// Degrees of tilt during the hop.
    float rotationValue = 0;
    float chestSettleScale = 1.035f;
    float rewardPulseScale = 1.025f;
    float glowRotationSpeed = 100;
    FIELDS(chestIconView, glowEffectTransform, openBurst, rewardBurst, jumpEndValue, jumpPower, useUIMotionConfig,
           jumpDuration, jumpEaseType, jumpDelay, rotationValue, chestSettleScale, rewardPulseScale, glowRotationSpeed)

    Sequence chestTween;
    Vec3 glowCachedScale{1};
};

} // namespace menu
