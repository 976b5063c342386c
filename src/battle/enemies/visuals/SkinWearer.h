#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Animator;
}

namespace battle {

/// Wears one of its skins, and keeps a hidden copy of each other that it has needed.
class SkinWearer : public Component {
public:
    void SetSkinActive(bool active);
    void ClearSkin();
    /// Empty for an empty template; a new one is hidden.
    Ref<SceneObject> GetOrCreateSkinInstance(const Prefab& skin);

    Ref<SceneObject> VisualRoot() const { return visualRoot ? Ref<SceneObject>(visualRoot) : Owner(); }
    Ref<SceneObject> CurrentSkinInstance() const { return _currentSkinInstance; }
    Ref<engine::Animator> Animator() const { return _currentAnimator; }

    Event<Ref<SceneObject>, Ref<engine::Animator>> SkinApplied;

protected:
    void Wear(Ref<SceneObject> skin);

    OptionalRef<SceneObject> visualRoot;
    /// By template path.
    std::map<std::string, Ref<SceneObject>> _skinInstances;

private:
    Ref<SceneObject> _currentSkinInstance;
    Ref<engine::Animator> _currentAnimator;
};

} // namespace battle
