#include "battle/damage/feedback/DamageFeedback.h"

#include "battle/damage/feedback/EffectSpawner.h"
#include "battle/damage/feedback/FloatingTextSpawner.h"

namespace battle {

REGISTER_COMPONENT(DamageFeedback)

void DamageFeedback::SpawnDamageImpact(std::string text, Vec3 position, bool isCrit) {
    impactSpawner->Spawn(position, kForward);
    if (showDamageText) Start(SpawnTextNextFrame(std::move(text), position, isCrit));
}

Task<> DamageFeedback::SpawnTextNextFrame(std::string text, Vec3 position, bool isCrit) {
    co_await NextFrame();
    SpwnFloatingDamge(text, position, isCrit);
}

void DamageFeedback::SpwnFloatingDamge(std::string_view text, Vec3 position, bool isCrit) {
    textSpawner->Spawn(text, position, isCrit);
}

bool DamageFeedback::CanSpawnFloatingText(int maxActiveTexts) const {
    return textSpawner->ActiveCount() < maxActiveTexts;
}

} // namespace battle
