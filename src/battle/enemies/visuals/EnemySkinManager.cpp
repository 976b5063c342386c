/*
 * Keeps a register of the levels seen for each enemy type, and dresses an enemy in the skin for
 * its level. A level picks a template from the skin set, the base class supplies the one copy of
 * it, and that copy is worn after the old skin is hidden and the pose reset.
 */
#include "battle/enemies/visuals/EnemySkinManager.h"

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
    // An unseen type gets an empty set here, so there is a set to refer to. Levels registered
    // later show through the same reference.
    return (*RegisteredLevels)[type];
}

REGISTER_COMPONENT(EnemySkinManager)

void EnemySkinManager::OnCreated() {
    // Recorded at creation, as the pose to which each newly applied skin returns the root.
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
        // Only a level not seen before gets past the insert. Levels that share a template also
        // share its copy.
        if (_preloadedLevels.insert(level).second) GetOrCreateSkinInstance(skinSet.GetSkinTemplateForLevel(level));
    }
}

void EnemySkinManager::ApplySkinTemplate(const Prefab& skin) {
    const Ref<SceneObject> instance = GetOrCreateSkinInstance(skin);
    // Hidden first, its animator lets go of the pose that the last life ended in.
    ClearSkin();
    // An empty template leaves the enemy bare, as the old skin is already off.
    if (!instance) return;
    ResetSkinTransform(*instance->GetTransform());
    Wear(instance);
}

void EnemySkinManager::ResetSkinTransform(Transform& skin) const {
    // Without a visual root the skin hangs on the unit itself, whose own rotation and scale are
    // left alone.
    if (visualRoot) {
        visualRoot->GetTransform()->SetLocalRotation(_visualRootDefaultRotation);
        visualRoot->GetTransform()->SetLocalScale(_visualRootDefaultScale);
    }
    skin.SetLocalPosition(Vec3(0));
    skin.SetLocalRotation(kNoRotation);
    skin.SetLocalScale(Vec3(1));
}

} // namespace battle
