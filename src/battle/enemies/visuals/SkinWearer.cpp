/*
 * Keeps one copy of each skin by template path and swaps which one is visible. A derived class
 * fetches a copy, clears the old skin and then calls Wear.
 */
#include "battle/enemies/visuals/SkinWearer.h"

#include "engine/animation/Animator.h"

namespace battle {

void SkinWearer::SetSkinActive(bool active) {
    if (_currentSkinInstance) _currentSkinInstance->SetActive(active);
}

void SkinWearer::ClearSkin() {
    SetSkinActive(false);
    _currentSkinInstance = {};
    _currentAnimator = {};
}

Ref<SceneObject> SkinWearer::GetOrCreateSkinInstance(const Prefab& skin) {
    if (!skin) return {};
    // A new path gets an empty entry, which the next line fills.
    Ref<SceneObject>& instance = _skinInstances[skin.Path()];
    if (!instance) instance = skin.InstantiateInactive(VisualRoot());
    return instance;
}

void SkinWearer::Wear(Ref<SceneObject> skin) {
    _currentSkinInstance = skin;
    skin->SetActive(true);
    _currentAnimator = skin->GetComponentInChildren<engine::Animator>(true);
    // Raised last, so that listeners find the skin active and Animator() up to date.
    SkinApplied(skin, _currentAnimator);
}

} // namespace battle
