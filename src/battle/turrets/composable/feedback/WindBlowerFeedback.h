#pragma once

#include "battle/turrets/composable/feedback/BaseWeaponFeedback.h"
#include "engine/tween/Tween.h"

namespace battle {

/// The wind blower's fans, which idle once it is placed and race at each gust.
class WindBlowerFeedback : public BaseWeaponFeedback {
public:
    void Bind(const WeaponContext& context) override;
    void OnFrame() override;

private:
    void OnPlayAttack(int viewStep, Ref<Transform> source) override;
    void OnStopAttack() override;

    std::vector<Ref<Transform>> upgradeViews, headParts;
    /// They spin about their own x axis.
    std::vector<Ref<Transform>> turretFins;
    float finSlowSpeed = 200;
    float finAttackSpeed = 720;
    float finAttackDuration = 0.5f;
    Vec3 upgradeViewPunch{0, 0.25f, 0};
    float upgradeViewPunchDuration = 0.35f;
    Vec3 headPunch{0, 0, 0.15f};
    float headPunchDuration = 0.5f;
    FIELDS(upgradeViews, headParts, turretFins, finSlowSpeed, finAttackSpeed, finAttackDuration, upgradeViewPunch,
           upgradeViewPunchDuration, headPunch, headPunchDuration)

    float currentFinSpeed = 0;
    Tween finSpeedTween;
};

} // namespace battle
