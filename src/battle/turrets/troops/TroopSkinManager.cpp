#include "battle/turrets/troops/TroopSkinManager.h"

#include "engine/animation/Animator.h"

namespace battle {

REGISTER_COMPONENT(TroopSkinManager)

Ref<SceneObject> TroopSkinManager::ApplySkinForLevel(int level) {
    if (!skinSet) Log::Warning("[TroopSkinManager] Missing SkinSet on " + Owner()->Name() + ".");
    return ApplySkinTemplate(skinSet ? skinSet->GetSkinTemplateForLevel(level) : Prefab());
}

Ref<SceneObject> TroopSkinManager::ApplySkinTemplate(const Prefab& skinTemplate) {
    if (!skinTemplate) {
        ClearSkin();
        return {};
    }
    const Ref<SceneObject> skin = GetOrCreateSkinInstance(skinTemplate);
    skin->SetActive(true);
    if (skin == currentSkinInstance) return skin;

    SetSkinActive(false);
    currentSkinInstance = skin;
    currentAnimator = skin->GetComponentInChildren<engine::Animator>(true);
    SkinApplied(skin, currentAnimator);
    return skin;
}

Ref<SceneObject> TroopSkinManager::GetOrCreateSkinInstance(const Prefab& skinTemplate) {
    Ref<SceneObject>& skin = skinInstances[skinTemplate.Path()];
    if (!skin) skin = skinTemplate.InstantiateInactive(VisualRoot());
    return skin;
}

void TroopSkinManager::ClearSkin() {
    SetSkinActive(false);
    currentSkinInstance = {};
    currentAnimator = {};
}

void TroopSkinManager::SetSkinActive(bool active) {
    if (currentSkinInstance) currentSkinInstance->SetActive(active);
}

void TroopSkinManager::OnDestroyed() {
    for (const auto& [path, skin] : std::exchange(skinInstances, {})) {
        if (skin) skin->Destroy();
    }
}

} // namespace battle
