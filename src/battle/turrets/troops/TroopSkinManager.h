#pragma once

#include "data/design/enemies/SkinSet.h"

namespace engine {
class Animator;
}

namespace battle {

/// Dresses a troop in the skin of its level, and keeps each skin that it has made.
class TroopSkinManager : public Component {
public:
    /// These give the skin that is now worn, if any.
    Ref<SceneObject> ApplySkinForLevel(int level);
    Ref<SceneObject> ApplySkinTemplate(const Prefab& skinTemplate);
    /// A new one is hidden.
    Ref<SceneObject> GetOrCreateSkinInstance(const Prefab& skinTemplate);
    void ClearSkin();
    void SetSkinActive(bool active);

    Ref<SceneObject> VisualRoot() const { return visualRoot ? Ref<SceneObject>(visualRoot) : Owner(); }
    Ref<SceneObject> CurrentSkinInstance() const { return _currentSkinInstance; }
    Ref<engine::Animator> Animator() const { return _currentAnimator; }

    void OnDestroyed() override;

    Asset<TroopSkinSet> skinSet;
    Event<Ref<SceneObject>, Ref<engine::Animator>> SkinApplied;

private:
    OptionalRef<SceneObject> visualRoot;
    FIELDS(visualRoot, skinSet)

    Ref<SceneObject> _currentSkinInstance;
    Ref<engine::Animator> _currentAnimator;
    /// By the path of their template.
    std::map<std::string, Ref<SceneObject>> _skinInstances;
};

} // namespace battle
