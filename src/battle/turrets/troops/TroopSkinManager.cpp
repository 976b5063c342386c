#include "battle/turrets/troops/TroopSkinManager.h"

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
    if (skin == CurrentSkinInstance()) {
        skin->SetActive(true);
    } else {
        SetSkinActive(false);
        Wear(skin);
    }
    return skin;
}

void TroopSkinManager::OnDestroyed() {
    for (const auto& [path, skin] : std::exchange(_skinInstances, {})) {
        if (skin) skin->Destroy();
    }
}

} // namespace battle
