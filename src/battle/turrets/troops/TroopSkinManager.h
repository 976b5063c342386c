#pragma once

#include "battle/enemies/visuals/SkinWearer.h"
#include "data/design/enemies/SkinSet.h"

namespace battle {

/// Dresses a troop in the skin of its level.
class TroopSkinManager : public SkinWearer {
public:
    /// These give the skin that is now worn, if any.
    Ref<SceneObject> ApplySkinForLevel(int level);
    Ref<SceneObject> ApplySkinTemplate(const Prefab& skinTemplate);

    void OnDestroyed() override;

    Asset<TroopSkinSet> skinSet;

private:
    FIELDS(visualRoot, skinSet)
};

} // namespace battle
