#include "battle/enemies/visuals/EnemySkinManager.h"

#include "engine/animation/Animator.h"

namespace battle {

namespace {
RunState<std::map<EnemyType, std::set<int>>> RegisteredLevels;
}

void EnemySkinPreloader::RegisterLevel(EnemyType type, int level) {
    (*RegisteredLevels)[type].insert(level);
}

void EnemySkinPreloader::RegisterLevels(EnemyType type, const std::vector<int>& levels) {
    (*RegisteredLevels)[type].insert(levels.begin(), levels.end());
}

const std::set<int>& EnemySkinPreloader::GetRegisteredLevels(EnemyType type) {
    return (*RegisteredLevels)[type];
}

REGISTER_COMPONENT(EnemySkinManager)

void EnemySkinManager::OnCreated() {
    if (visualRoot) {
        _visualRootDefaultRotation = visualRoot->GetTransform()->LocalRotation();
        _visualRootDefaultScale = visualRoot->GetTransform()->LocalScale();
    }
    PreloadLevels({preloadLevels.begin(), preloadLevels.end()});
}

void EnemySkinManager::OnDisabled() {
    SetSkinActive(false);
}

void EnemySkinManager::ApplySkinForLevel(int level) {
    if (!skinSet.fallbackSkin && skinSet.levelSkins.empty()) {
        BetterDebug::LogWarning("[EnemySkinManager] Missing SkinSet on " + Owner()->Name() + ".");
        ClearSkin();
        return;
    }
    ApplySkinTemplate(skinSet.GetSkinTemplateForLevel(level));
}

void EnemySkinManager::PreloadLevels(const std::set<int>& levels) {
    for (const int level : levels) {
        if (_preloadedLevels.insert(level).second) GetOrCreateSkinInstance(skinSet.GetSkinTemplateForLevel(level));
    }
}

void EnemySkinManager::SetSkinActive(bool active) {
    if (_currentSkinInstance) _currentSkinInstance->SetActive(active);
}

void EnemySkinManager::ApplySkinTemplate(const Prefab& skin) {
    const Ref<SceneObject> instance = GetOrCreateSkinInstance(skin);
    // Hidden first, its animator lets go of the pose that the last life ended in.
    ClearSkin();
    if (!instance) return;
    _currentSkinInstance = instance;
    ResetSkinTransform(*instance->GetTransform());
    instance->SetActive(true);
    _currentAnimator = instance->GetComponentInChildren<engine::Animator>();
    SkinApplied(instance, _currentAnimator);
}

Ref<SceneObject> EnemySkinManager::GetOrCreateSkinInstance(const Prefab& skin) {
    if (!skin) return {};
    Ref<SceneObject>& instance = _skinInstances[skin.Path()];
    if (!instance) instance = skin.InstantiateInactive(VisualRoot());
    return instance;
}

void EnemySkinManager::ResetSkinTransform(Transform& skin) const {
    if (visualRoot) {
        visualRoot->GetTransform()->SetLocalRotation(_visualRootDefaultRotation);
        visualRoot->GetTransform()->SetLocalScale(_visualRootDefaultScale);
    }
    skin.SetLocalPosition(Vec3(0));
    skin.SetLocalRotation(kNoRotation);
    skin.SetLocalScale(Vec3(1));
}

void EnemySkinManager::ClearSkin() {
    SetSkinActive(false);
    _currentSkinInstance = nullptr;
    _currentAnimator = nullptr;
}

} // namespace battle
