#include "battle/damage/feedback/FeedbackManager.h"

#include "app/settings/SettingSwitches.h"
#include "battle/damage/feedback/DamageFeedback.h"
#include "battle/damage/feedback/EffectSpawner.h"

namespace battle {

REGISTER_COMPONENT(FeedbackManager)

void FeedbackManager::OnCreated() {
    damageFeedback->showDamageText = app::StoredDamageTextSetting();
}

bool FeedbackManager::ShowDamageText() const {
    return damageFeedback->showDamageText;
}

void FeedbackManager::SetShowDamageFeedback(bool show) {
    app::StoreDamageTextSetting(show);
    damageFeedback->showDamageText = show;
}

void FeedbackManager::SpawnFloatingDamage(std::string_view text, Vec3 position, bool isCrit) {
    damageFeedback->SpwnFloatingDamge(text, position, isCrit);
}

void FeedbackManager::SpawnDamageFeedback(std::string text, Vec3 position, bool isCrit) {
    damageFeedback->SpawnDamageImpact(std::move(text), position, isCrit);
}

void FeedbackManager::SpawnExposion(Vec3 position) {
    explosionFeedback->Spawn(position);
}

} // namespace battle
