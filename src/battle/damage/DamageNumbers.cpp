/*
 * Shows floating numbers for hits and heals through the feedback managers. Without a
 * FeedbackManager nothing is shown.
 */
#include "battle/damage/DamageNumbers.h"

#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/damage/feedback/VfxFloatingTextManager.h"

namespace battle {

namespace {
constexpr float kFeedbackHeight = 0.5f;
}

Vec3 HitFeedbackPoint(const IKillable& victim) {
    return victim.GetTransform()->Position() + kUp * kFeedbackHeight;
}

// The caller's hit supplies the number as it stands: no class advantage is worked out here, and an
// amount of 12.4 is passed on as 12.
void ShowDamageNumber(const DamageDto& hit, const IKillable& victim) {
    const Ref<FeedbackManager> feedback = FeedbackManager::Instance();
    if (!feedback || !feedback->ShowDamageText()) return;
    VfxFloatingTextManager::Instance()->ShowDamageText(HitFeedbackPoint(victim), RoundToInt(hit.Amount), hit.IsCrit,
                                                       hit.SourceClass, victim.GetClassType());
}

void ShowHealNumber(float amount, Vec3 position) {
    // ShowDamageText is not consulted here, unlike for hits.
    if (const Ref<FeedbackManager> feedback = FeedbackManager::Instance())
        feedback->SpawnFloatingDamage(fmt::format("+{}", RoundToInt(amount)), position);
}

} // namespace battle
