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
    if (skin == _currentSkinInstance) return skin;

    SetSkinActive(false);
    _currentSkinInstance = skin;
    _currentAnimator = skin->GetComponentInChildren<engine::Animator>(true);
    SkinApplied(skin, _currentAnimator);
    return skin;
}

Ref<SceneObject> TroopSkinManager::GetOrCreateSkinInstance(const Prefab& skinTemplate) {
    Ref<SceneObject>& skin = _skinInstances[skinTemplate.Path()];
    if (!skin) skin = skinTemplate.InstantiateInactive(VisualRoot());
    return skin;
}

void TroopSkinManager::ClearSkin() {
    SetSkinActive(false);
    _currentSkinInstance = {};
    _currentAnimator = {};
}

void TroopSkinManager::SetSkinActive(bool active) {
    if (_currentSkinInstance) _currentSkinInstance->SetActive(active);
}

void TroopSkinManager::OnDestroyed() {
    for (const auto& [path, skin] : std::exchange(_skinInstances, {})) {
        if (skin) skin->Destroy();
    }
}

} // namespace battle
